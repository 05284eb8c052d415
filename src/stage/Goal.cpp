#include "stage/Goal.h"

#include "audio/AudioManager.h"
#include "camera/CameraFollow.h"
#include "camera/OverlayFx.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "ui/UIGameHudStats.h"
#include "ui/UIGearButton.h"

namespace {

void KeepResult() {
  CurrentGameData::StopCountingTime();
  const CurrentGameData::BaseGameData& run = CurrentGameData::GameData();
  SaveGame::UpdateStageData(CleanLevelLoader::CurrentStageName(), SaveGame::StageData::States::Completed, run.pearls,
                            run.PassedTime(), run.deaths);
  SaveGame::Save();
}

}  // namespace

struct Goal::States : StatesOf<Goal::States, Goal> {
  explicit States(Goal& goal) : StatesOf(goal) { Start<NotTriggered>(); }

  void SwitchToAfterTriggeredState() {
    switch (mainObject.afterTriggerBehaviour) {
      case AfterTriggerBehaviours::LevelEnd: UNBUILT(); [[fallthrough]];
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

  struct TriggeredFadeOut : BaseState {
    static constexpr float fadeTime = 1.5f;

    void begin() override {
      auto* heroine = MainCharacterMove::Instance();
      if (heroine && !heroine->Controls().IsWalkingForTime()) heroine->Controls().isIgnoringControls = true;
      KeepResult();
      OverlayFx::Instance().QueueFadeInCommand(GameTime::time, fadeTime, Thing().fadeOutColor);
      AudioManager::FadeVolumeGameplay(1, 0, 0.2f, 0.2f);
      VexaUI::UIGearButton::SetButtonState(VexaUI::UIGearButtonState::Hidden);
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
      AudioManager::StopMainCharacterFallClothFlapAudioClip(true);
      AudioManager::SetVolumeMainCharacterLandAudioClip(0);
      AudioManager::FadeVolumeGameplay(1, 0, 0.3f, 0.3f, true);
      UIGameHudStats::SetStatsVisibility(false, false);
      VexaUI::UIGearButton::SetButtonState(VexaUI::UIGearButtonState::Hidden);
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
};

void Goal::Describe(Fields& fields) {
  MEMBERS(fields, stageName, afterTriggerBehaviour, fadeOutColor);
  MEMBERS(fields, waitAfterTriggeredTime, waitAfterFadeCompletedToLoadLevel, subLevelEndFlyUp);
}

void Goal::OnCreate() {
  ZoneBehaviour::OnCreate();
  SetInstance(this);
  states.Make(*this);
}

void Goal::OnEntered(Side) { states->SwitchTo<States::Triggered>(); }
void Goal::OnStep() { states->Update(); }
void Goal::SimulateTriggeredGoal() { states->SwitchToAfterTriggeredState(); }

void Goal::LoadLevel(Color loadingColor) const {
  bool isSubLevel = afterTriggerBehaviour == AfterTriggerBehaviours::SubLevelEnd;
  CleanLevelLoader::LoadLevelAfterCleaning(stageName, loadingColor, isSubLevel, false);
}
