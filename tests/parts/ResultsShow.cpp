#include "engine/device/Device.h"
#include "services/AchievementsSystem.h"
#include "services/Leaderboards.h"
#include "services/SaveGame.h"
#include "services/backend/LocalBackend.h"
#include "ui/menu/UIInGameMenu.h"
#include "ui/results/UIEndOfRun.h"
#include "ui/results/UIPopupSlateCollected.h"

/// The results of a run, again and again: `./play results`. Other runs: -run=best, -run=worse, -run=ruins,
/// -run=endless, -run=enough, -run=power and -run=heap. With -run=menu the menu opens and has results to look up, with
/// -run=slate a piece has been found, and with -run=offline the server does not answer.
class ResultsShow : public Component {
 protected:
  void OnFirstRun() override {
    CallAfter(0.5f, [] { Post(4000); });
    CallAfter(1, [this] { Show(); });
  }

 private:
  static constexpr int score = 11060;

  static void Post(int value) {
    for (const char* board : {"TutorialStory", "SpikesStory", "SpikesEndless"})
      Achievements::LeaderboardsSystem::UpdatePlayerValueInLeaderboard(board, value);
  }

  static bool Is(std::string_view run) {
    auto arguments = engine::Device::Arguments();
    return std::find(arguments.begin(), arguments.end(), "-run=" + std::string(run)) != arguments.end();
  }

  void Show() {
    if (Is("offline"))
      dynamic_cast<GameServices::LocalBackend&>(GameServices::BackendClient::Get()).isReachable = false;
    Post(score);
    if (Is("menu")) {
      using enum CleanLevelLoader::StageNames;
      for (auto stage : {S1_1, S1_2, S1_4})
        SaveGame::UpdateStageData(stage, SaveGame::StageData::States::Completed, 900, 100, 5);
      for (auto id : {"Story_TakingFlight", "Story_TreasureHoarder", "Endless_FreeFalling", "Story_Lvl2_NewBeginnings"})
        Achievements::AchievementsSystem::Increment(id, 2600, false);
      return VexaUI::UIInGameMenu::Instance()->OpenScreen();
    }
    using namespace VexaUI;
    auto& known = GameServices::GameSettings::Instance();
    known.HasSeenEoRStoryPearlsTutorial = known.HasSeenEoRStoryTimeTutorial = known.HasSeenEoRStoryDeathsTutorial =
        known.HasSeenEoREndlessPearlsTutorial = known.HasSeenEoREndlessTimeTutorial =
            known.HasSeenEoREndlessFloorsTutorial = !Is("first");
    if (Is("slate"))
      return UIPopupSlateCollected::OpenScreen(RedcoinCollectedSlateIds::Stage1_3_B, {this, [this] { Show(); }});
    CurrentGameData::BaseGameData run;
    UIEndOfRun::OnExit again(this, [](UIEndOfRunExitType) {
      CurrentGameData::Clear();
      engine::Scenes::Load("results");
    });
    if (Is("endless") || Is("enough") || Is("power") || Is("heap")) {
      run.floors = 6;
      run.pearls = Is("enough") ? 3200 : 640;
      SaveGame::LevelGenerationData& before = SaveGame::GetLevelGenerationData();
      before.unlockingBiomeAccumulatedPearlScore = 1080;
      if (Is("power")) {
        before.activeBiomeStageName = CleanLevelLoader::StageNames::S1_6;
        before.progressionRank = LevelGeneration::ProgressionRanks::Biome4Sky33;
      } else if (Is("heap")) {
        before.progressionRank = LevelGeneration::ProgressionRanks::Biome1Water00;
        SaveGame::AddExtraPearlsAccumulated(run.pearls);
      }
      return UIEndOfRun::OpenEndlessScreen(before, {}, run, score, again);
    }
    run.pearls = Is("worse") ? 80 : 1120;
    run.deaths = Is("worse") ? 9 : 2;
    run.totalPassedTime = Is("worse") ? 190 : 87;
    run.hasSetEndTime = true;
    run.collectedSlateIds = {RedcoinCollectedSlateIds::Stage1_1};
    using enum SaveGame::StageData::States;
    SaveGame::StageData before{Is("ruins") ? CleanLevelLoader::StageNames::S1_1 : CleanLevelLoader::StageNames::S1_2,
                               Is("best") ? NotCompleted : Completed, 550, 170, 10};
    UIEndOfRun::OpenStoryScreen(before, {}, run, score, again);
  }
};

static const bool isKnown = (Register<ResultsShow>(), true);
