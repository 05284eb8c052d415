#pragma once
#include <array>

#include "services/GameSettings.h"
#include "services/SaveData.h"
#include "stage/CurrentGameData.h"

namespace VexaUI {

/// A kind of medal: what it is given for.
struct MedalKind {
  const char* icon;
  const char* nameTerm;
  const char* tutorialTerm;
  bool GameServices::GameSettings::*hasSeenTutorial;
  bool isTime = false;
  bool isWonByNothing = false;
};

/// A medal of a run: what it counts, what it asks for, and its share of the run's score. All of it comes from the
/// tables that the stage's score is worked out by.
struct MedalResult {
  const MedalKind* kind = nullptr;
  int score = 0;
  bool isBest = false;
  int savedColor = 0, color = 0;  // won before, and now: 0 none to 3 gold
  std::array<int, 3> targets{};   // for bronze, silver and gold
  int leaderboardScore = 0;

  int BetterColor() const { return std::max(savedColor, color); }
  bool IsWorthShowing() const { return score > 0 || kind->isWonByNothing; }

  // In their order, compared with what the save held before the run; `showsAll` adds what a stage has no medal for
  static std::vector<MedalResult> OfStory(CleanLevelLoader::StageNames stage,
                                          const std::optional<SaveGame::StageData>& before,
                                          const CurrentGameData::BaseGameData& run, bool showsAll = false);
  static std::vector<MedalResult> OfEndless(const SaveGame::LevelGenerationData& before,
                                            const CurrentGameData::BaseGameData& run);
};

}  // namespace VexaUI
