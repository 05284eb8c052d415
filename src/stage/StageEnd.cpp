#include "stage/StageEnd.h"

#include "camera/OverlayFx.h"
#include "effects/FxSprite.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "scenery/LightSprites.h"
#include "services/AchievementsManager.h"
#include "services/AnalyticsManager.h"
#include "services/LeaderboardScore.h"
#include "services/Leaderboards.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"

void StageEnd::KeepResult() const {
  using StageNames = CleanLevelLoader::StageNames;
  StageNames stage = CleanLevelLoader::CurrentStageName();
  if (stage == StageNames::None) return;  // a scene for trying things out
  CurrentGameData::StopCountingTime();
  const CurrentGameData::BaseGameData& run = CurrentGameData::GameData();
  float time = run.PassedTime();
  Achievements::LeaderboardsSystem::UpdatePlayerValueInLeaderboard(
      Achievements::LeaderboardUtils::TempleLevelNameToLeaderboardId(stage),
      LeaderboardScore::GetTotalStoryLeaderboardScore(run.pearls, static_cast<int>(time), run.deaths, stage));
  SaveGame::UpdateStageData(stage, SaveGame::StageData::States::Completed, run.pearls, time, run.deaths);
  if (nextStage < CleanLevelLoader::endlessModeStageName) SaveGame::UpdateLastStoryStageEnteredName(nextStage);
  SaveGame::Save();
  Achievements::AchievementsManager::StoryLevelCompleted(stage);
  AnalyticsManager::TempleEnded(stage, time, run.pearls, run.deaths, static_cast<int>(run.collectedSlateIds.size()));
}

void StageEnd::OnEntered(Side) {
  constexpr float fadeAfter = 1.6f, fadeTime = 1.4f;  // seconds
  constexpr float lightHeight = 11;                   // units: it reaches down to her feet
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine->CanDie()) return;
  KeepResult();
  Vector3 place = heroine->object().Position();
  FxSprite::Spawn(place, FxSprite::Clips::MainCharacterPortalClose, true, 0);
  FxSprite::Spawn(place, FxSprite::Clips::MainCharacterPortalGradientClose, true, 1);
  heroine->DisappearIntoLevelPortal();
  if (auto* light = TeleportDropLight::Spawn(place + Vector3(0, lightHeight, 0)))
    CallAfter(fadeAfter, [light = Ref<TeleportDropLight>(light)] {
      if (light) light->FadeOut(true);
    });
  OverlayFx::Instance().QueueFadeInCommand(GameTime::time + fadeAfter, fadeTime, Color::black);
  CallAfter(fadeAfter + fadeTime, [this] { LeadOn(); });
}

void StageEnd::LeadOn() const {
  using namespace CleanLevelLoader;
  LoadLevelAfterCleaning(nextStage == StageNames::None ? CurrentStageNameNotOverridden() : nextStage);
}
