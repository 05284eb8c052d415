#include "stage/Goal.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "camera/Bump.h"
#include "camera/CameraFollow.h"
#include "camera/OverlayFx.h"
#include "engine/device/Device.h"
#include "engine/graphics/ParticleSystem.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"
#include "pickups/TriggerPickup.h"
#include "services/AchievementsManager.h"
#include "services/AnalyticsManager.h"
#include "services/LeaderboardScore.h"
#include "services/Leaderboards.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "ui/pages/TakenScreen.h"
#include "ui/results/UIEndOfRun.h"

using VexaUI::TakenScreen;

namespace {

void Keep() {
  const CurrentGameData::BaseGameData& run = CurrentGameData::GameData();
  SaveGame::UpdateStageData(CleanLevelLoader::CurrentStageName(), SaveGame::StageData::States::Completed, run.pearls,
                            run.PassedTime(), run.deaths);
  SaveGame::Save();
}

void KeepResult() {
  CurrentGameData::StopCountingTime();
  Keep();
}

void IgnoreControls() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (heroine && !heroine->Controls().IsWalkingForTime()) heroine->Controls().isIgnoringControls = true;
}

/// Silences her fall and her landing.
void Hush() {
  AudioManager::StopMainCharacterFallClothFlapAudioClip(true);
  AudioManager::SetVolumeMainCharacterLandAudioClip(0);
}

}  // namespace

struct Goal::States : StatesOf<Goal::States, Goal> {
  explicit States(Goal& goal) : StatesOf(goal) { Start<NotTriggered>(); }

  void SwitchToAfterTriggeredState() {
    switch (mainObject.afterTriggerBehaviour) {
      case AfterTriggerBehaviours::LevelEnd: return SwitchTo<LevelEnding>();
      case AfterTriggerBehaviours::FadeOut: return SwitchTo<TriggeredFadeOut>();
      case AfterTriggerBehaviours::Default:
        KeepResult();
        mainObject.LoadLevel(Color::black);
        return SwitchTo<Left>();
      case AfterTriggerBehaviours::SubLevelEnd: return SwitchTo<SubLevelEnding>();
    }
  }

  struct NotTriggered : BaseState {};

  struct Triggered : BaseState {
    void update(float) override {
      if (Passed() >= Thing().waitAfterTriggeredTime) Machine().SwitchToAfterTriggeredState();
    }
  };

  /// She falls into the portal, and the camera glides down with her.
  struct LevelEnding : BaseState {
    void begin() override {
      Machine().screen.Take(TakenScreen::Gear | TakenScreen::Counters);
      IgnoreControls();
      Hush();
      CleanLevelLoader::StageNames stage = CleanLevelLoader::CurrentStageName();
      previousResult = SaveGame::HasStageData(stage) ? SaveGame::GetStageData(stage) : std::nullopt;
      KeepResult();
      hasShownPortal = hasShownStars = hasShownLevelEnd = false;
      enteredTime.reset();
      if (auto* follow = CameraFollow::Instance()) follow->SetEnabled(false);
      Object& camera = Camera().object();
      startHeight = camera.Position().y;
      endHeight = startHeight - (Camera().View().Min().y - PortalHeight()) - Thing().cameraAdjustY;
    }

    void update(float) override {
      Goal& goal = Thing();
      Object& camera = Camera().object();
      float weight = goal.cameraSlowDownCurve.At(Clamp01(Passed() * goal.cameraSpeed));
      camera.SetPosition({camera.Position().x, Lerp(endHeight, startHeight, weight), camera.Position().z});
      Vector3 she = MainCharacterMove::Instance()->MakeBounds().center;
      float above = she.y - PortalHeight();
      if (!hasShownPortal) goal.portalParent->SetPosition({she.x, PortalHeight(), 0});  // its stars may come first
      if (above <= goal.distanceToShowPortal && !std::exchange(hasShownPortal, true)) ShowPortal();
      if (above <= goal.starsPreActivateY && !std::exchange(hasShownStars, true)) ShowStars();
      if ((above <= 0 || goal.isSimulatingTriggeredGoal) && !enteredTime) Enter();
      if (enteredTime && GameTime::time - *enteredTime > goal.waitForEndScreen) Finish();
    }

    void Finish() {
      if (!std::exchange(hasShownLevelEnd, true)) ShowResults();
    }

   private:
    static engine::Camera& Camera() { return *MainLoop::Instance()->MainCamera(); }
    float PortalHeight() const { return Thing().portalParent->Position().y; }

    void ShowPortal() const {
      bool isFirstTime = !previousResult || previousResult->state == SaveGame::StageData::States::NotCompleted;
      (isFirstTime ? Thing().portalAnimationsFirstTime : Thing().portalAnimations)->SetActive(true);
    }

    void ShowStars() const {
      constexpr float lowScreen = 6.4f;  // half its height, in units
      float share = Clamp01((Camera().View().extents.y - lowScreen) / lowScreen);
      Thing().starsParticles->SetActive(true);
      for (auto* stars : Thing().starsParticles->AllBelow<engine::ParticleSystem>()) {
        stars->speedOverLife.min *= Lerp(Thing().starsMinAspectMult, Thing().starsMaxAspectMult, share);
        stars->speedOverLife.max *= Lerp(Thing().starsMinAspectMult, Thing().starsMaxAspectMult, share);
      }
    }

    void Enter() {
      enteredTime = GameTime::time;
      MainCharacterMove::Instance()->DisappearIntoLevelPortal();
      if (Bump* bump = Bump::OfMainCamera()) bump->AddBump(1.5f, 2);
      AudioManager::PlayMainCharacterEndOfLevelExplosionAudioClip();
      AudioPlayer::mainCharacterEndOfLevelFall.Stop();
      Haptics::Vibrate(HapticsPattern::WarningNotification);
      AudioManager::FadeVolumeGameplay(1, 0, 0.3f, 0.3f, true, 7);
    }

    void ShowResults() const {
      Keep();  // once more, with the pearls of her fall
      CleanLevelLoader::StageNames stage = CleanLevelLoader::CurrentStageName();
      const CurrentGameData::BaseGameData& run = CurrentGameData::GameData();
      float time = run.PassedTime();
      std::string board = Achievements::LeaderboardUtils::TempleLevelNameToLeaderboardId(stage);
      int score = board.empty() ? 0
                                : LeaderboardScore::GetTotalStoryLeaderboardScore(run.pearls, static_cast<int>(time),
                                                                                  run.deaths, stage);
      if (!board.empty()) Achievements::LeaderboardsSystem::UpdatePlayerValueInLeaderboard(board, score);
      Achievements::AchievementsManager::StoryLevelCompleted(stage);
      AnalyticsManager::TempleEnded(stage, time, run.pearls, run.deaths,
                                    static_cast<int>(run.collectedSlateIds.size()));
      auto slates =
          SaveGame::HasStageCollectedSlateIdData(stage) ? SaveGame::GetStageCollectedSlateIdData(stage) : std::nullopt;
      VexaUI::UIEndOfRun::OpenStoryScreen(previousResult, slates, run, score, {&Thing(), &Goal::OnEndOfRunScreenExit});
      Achievements::AchievementsManager::StoryGoldMedalsAchievements();
      GameServices::SaveGameManager::SaveIfRequested();
    }

    std::optional<SaveGame::StageData> previousResult;  // kept for the page: the save has the new one already
    bool hasShownPortal = false, hasShownStars = false, hasShownLevelEnd = false;
    std::optional<float> enteredTime;
    float startHeight = 0, endHeight = 0;
  };

  struct TriggeredFadeOut : BaseState {
    static constexpr float fadeTime = 1.5f;

    void begin() override {
      Machine().screen.Take(TakenScreen::Gear);
      IgnoreControls();
      KeepResult();
      OverlayFx::Instance().QueueFadeInCommand(GameTime::time, fadeTime, Thing().fadeOutColor);
      AudioManager::FadeVolumeGameplay(1, 0, 0.2f, 0.2f);
    }
    void update(float) override {
      if (Passed() <= fadeTime + Thing().waitAfterFadeCompletedToLoadLevel) return;
      Thing().LoadLevel(Thing().fadeOutColor);
      SwitchTo<Left>();
    }
  };

  // She falls or flies slowly into the dark. The run goes on behind it, so it is not kept yet.
  struct SubLevelEnding : BaseState {
    static constexpr float slowDownTime = 0.25f, slowScale = 0.25f;
    static constexpr float fadeAfter = 0.1f, fadeTime = 2, darkenTime = 0.1f, leaveAfter = 2.3f;  // at full speed

    void begin() override {
      start = GameTime::guiTime;
      Machine().screen.Take(TakenScreen::Gear | TakenScreen::Counters);
      Hush();
      AudioManager::FadeVolumeGameplay(1, 0, 0.3f, 0.3f, true);
      if (auto* camera = CameraFollow::Instance()) camera->SetActiveVertical(false);
      CurrentGameData::StopCountingTime();
      Color color = Thing().fadeOutColor;
      OverlayFx::Instance().QueueFadeInCommand(start + fadeAfter, fadeTime, color, {.useGameTime = false});
      OverlayFx::Instance().QueueColorCommand(start + fadeAfter + fadeTime + darkenTime, darkenTime, color,
                                              Color::black,
                                              {.removeAllCommandsOfSameType = false, .useGameTime = false});
      GameTime::SetTimeScale(1, slowScale, slowDownTime);
      SaveGame::UpdateStageData(CleanLevelLoader::CurrentStageNameNotOverridden(),
                                SaveGame::StageData::States::Completed, 0, 0, 0);
      SaveGame::Save();
      if (auto* heroine = MainCharacterMove::Instance(); heroine && Thing().subLevelEndFlyUp)
        heroine->FlyingFlyUpContinuously(true);
    }
    void update(float) override {
      if (GameTime::guiTime - start <= leaveAfter) return;
      Thing().LoadLevel(Color::black);
      SwitchTo<Left>();
    }
    float start = 0;
  };

  struct Left : BaseState {};  // the next stage has been asked for

  TakenScreen screen;  // while an ending is shown
};

void Goal::Describe(Fields& fields) {
  MEMBERS(fields, stageName, afterTriggerBehaviour, fadeOutColor);
  MEMBERS(fields, waitAfterTriggeredTime, waitAfterFadeCompletedToLoadLevel, subLevelEndFlyUp);
  MEMBERS(fields, portalParent, portalAnimationsFirstTime, portalAnimations, starsParticles);
  MEMBERS(fields, cameraSlowDownCurve, cameraSpeed, cameraAdjustY);
  MEMBERS(fields, distanceToShowPortal, starsPreActivateY, starsMinAspectMult, starsMaxAspectMult, waitForEndScreen);
  MEMBERS(fields, layerSortingOrder);
}

void Goal::OnCreate() {
  ZoneBehaviour::OnCreate();
  SetInstance(this);
  states.Make(*this);
  engine::Device::onBackground.Add({this, &Goal::OnQuit});  // perhaps nobody comes back
  if (!portalParent) return;
  for (auto* picture : portalParent->AllBelow<engine::Renderer>(Inactive::Include)) {
    picture->sortingLayer = engine::SortingLayer::Foreground;
    picture->order = layerSortingOrder;
  }
}

void Goal::OnFirstRun() {
  ZoneBehaviour::OnFirstRun();
  if (afterTriggerBehaviour == AfterTriggerBehaviours::LevelEnd) VexaUI::UIEndOfRun::Prepare();
}

void Goal::OnEntered(Side) {
  if (states->Is<States::NotTriggered>()) states->SwitchTo<States::Triggered>();
}
void Goal::OnStep() {
  // If the stage is being left in another way, its run is over and has no result.
  if (CleanLevelLoader::NextStageToLoad() == CleanLevelLoader::StageNames::None) states->Update();
}

/// Whoever closes the game in her last fall has won what the results would have shown.
void Goal::OnQuit() {
  if (auto* ending = states->As<States::LevelEnding>()) ending->Finish();
}

void Goal::SimulateTriggeredGoal() {
  if (const auto* heroine = MainCharacterMove::Instance()) object().SetPosition(heroine->object().Position());
  isSimulatingTriggeredGoal = true;
  states->SwitchToAfterTriggeredState();
}

void Goal::Reset() {
  if (!states->Is<States::Triggered>()) return;
  Zone().Arm();
  states->SwitchTo<States::NotTriggered>();
}

void Goal::OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType) {
  bool again = exitType == VexaUI::UIEndOfRunExitType::Replay;
  CleanLevelLoader::LoadLevelAfterCleaning(again ? CleanLevelLoader::CurrentStageName()
                                                 : CleanLevelLoader::StageNames::S1_0);
}

void Goal::LoadLevel(Color loadingColor) const {
  bool isSubLevel = afterTriggerBehaviour == AfterTriggerBehaviours::SubLevelEnd;
  CleanLevelLoader::LoadLevelAfterCleaning(stageName, loadingColor, isSubLevel, false);
}
