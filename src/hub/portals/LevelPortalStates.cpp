#include "hub/portals/LevelPortalStates.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "heroine/MainCharacterMove.h"
#include "hub/power/EnergyCable.h"
#include "hub/power/EnergyCableConnector.h"
#include "kit/Haptics.h"
#include "kit/MiscMethods.h"
#include "levelgen/Progression.h"
#include "pickups/TriggerPickup.h"
#include "services/SaveGame.h"
#include "ui/pages/UISaveNotification.h"

using States = LevelPortal::States;
using VexaUI::TakenScreen;

States::States(LevelPortal& portal, bool isStageComplete) : StatesOf(portal) { Initialize(isStageComplete); }

void States::Initialize(bool newIsStageComplete) {
  LevelPortal& portal = mainObject;
  isStageComplete = newIsStageComplete;
  switch (portal.behaviour) {
    case Behaviours::SubLevel: return SwitchTo<Hidden>();
    case Behaviours::PortalRoom: return SwitchTo<WaitingToAppear>(true);
    case Behaviours::OnFloatingIsland:
      return isStageComplete ? SwitchTo<Complete>(false, false) : SwitchTo<LockedOnFloatingIsland>();
    case Behaviours::ChallengeLevel:
      Logging::LogError(portal.object().name + ": no portal leads to a challenge");
      return SwitchTo<Hidden>();
    case Behaviours::MainLevel:
    case Behaviours::MainLevelBiome: break;
  }
  isStageComplete = portal.HasShownCompletingSequence();
  if (isStageComplete) return SwitchTo<Complete>(portal.HasJustBeenSaved(), false);
  if (newIsStageComplete) {
    if (portal.prevEnergyCable) portal.prevEnergyCable->PoweredDown();
    return SwitchTo<Incomplete>(false, false);
  }
  bool isLocked = SaveGame::GetLevelPortalDataStateLocked(portal.object().name);
  const LevelPortal* before = portal.prevLevelPortal;
  if (portal.behaviour == Behaviours::MainLevelBiome) {
    const SaveGame::LevelGenerationData& progress = SaveGame::GetLevelGenerationData();
    if (before && !before->HasShownCompletingSequence() && before->IsStageComplete())
      return SwitchTo<UnlockedProgressBetween>(1.0f);
    if (before && isLocked && LevelGeneration::IsNextUnlockedBiome(portal.stageName, progress.progressionRank)) {
      int needed = LevelGeneration::GetBiomePearlScoreToCompleteBiome(before->stageName);
      auto collected = static_cast<float>(progress.unlockingBiomeAccumulatedPearlScore);
      return SwitchTo<UnlockedProgressBetween>(needed > 0 ? collected / static_cast<float>(needed) : 1.0f);
    }
  }
  isLocked ? SwitchTo<Locked>() : SwitchTo<Incomplete>(true, false);
}

void States::Update() {
  stateMachine.update(mainObject.GameTimeDelta());
  UpdateMainCharacterTeleportingFromLevel();
}

// In the floor, or away

void States::Locked::begin() {
  LevelPortal& portal = Thing();
  portal.animator->Play("Base Layer.locked");
  portal.button->Press(false);
  portal.SetIcon(Look::Incomplete);
  portal.HideInside(true);
  portal.frame->PlayFrom("frame_locked");
  portal.SetParticleSystemHidden(true);
}

void States::Locked::end(StateType) {
  Thing().HideInside(false);
  Thing().SetParticleSystemHidden(false);
}

void States::Hidden::ShowRenderers(bool show) const {
  for (auto& renderer : Thing().allRenderers)
    if (renderer) renderer->visible = show;
}

void States::WaitingToAppear::begin() {
  Locked::begin();
  if (!Thing().appearTrigger) return;
  Thing().appearTrigger->object().SetActive(true);
  Thing().appearTrigger->Arm();
}

void States::WaitingToAppear::update(float) {
  if (Thing().appearTrigger && Thing().appearTrigger->HasBeenEntered()) SwitchTo<Appearing>(appearingComplete);
}

void States::WaitingToAppear::end(StateType switchingTo) {
  Locked::end(switchingTo);
  if (Thing().appearTrigger) Thing().appearTrigger->object().SetActive(false);
}

// It rises

void States::EmergingFromFloor::begin() {
  LevelPortal& portal = Thing();
  hasStartedFrameAnimation = hasStartedLightsAnimation = hasShownParticles = hasPlayedSound = false;
  nextSpawnDustTime = -1;
  if (portal.HasIcon()) {
    portal.SetIcon(Look::Flash);
    Rumble();
    if (portal.IsVisible()) AudioManager::PlayHubPortalCharge();
  }
  portal.frame->PlayFrom("frame_unlocking");
  portal.frame->SetPaused(true);
  FollowFrame();
  portal.SetParticleSystemHidden(true);
  portal.lights->object().SetActive(false);
}

void States::EmergingFromFloor::Rumble() {
  constexpr float strength = 20;
  if (Thing().IsVisible()) Thing().AddBump(Thing().GameTimeDelta() * strength, 0);
}

void States::EmergingFromFloor::update(float) {
  constexpr float moveAfter = 0.4f, soundAfter = 0.5f, particlesAfter = 3;
  constexpr float shaking = 5, leastShaking = 0.15f;
  LevelPortal& portal = Thing();
  if (Passed() > moveAfter && !std::exchange(hasStartedFrameAnimation, true)) portal.frame->SetPaused(false);
  FollowFrame();
  if (hasStartedFrameAnimation && !portal.frame->IsPlaying("frame_unlocking") &&
      !std::exchange(hasStartedLightsAnimation, true)) {
    portal.lights->object().SetActive(true);
    portal.lights->PlayFrom(IsLevelComplete() ? "lights_unlockingComplete" : "lights_unlockingIncomplete");
    Rumble();
  }
  if (Passed() >= particlesAfter && !std::exchange(hasShownParticles, true)) {
    portal.SetParticleSystemComplete(IsLevelComplete(), false);
    portal.SetParticleSystemHidden(false);
  }
  if (!hasStartedLightsAnimation && portal.IsVisible()) {
    const Bump* bump = portal.CameraBump();
    if (bump && bump->BumpPower().y < leastShaking) portal.AddBump(0, portal.GameTimeDelta() * shaking);
    if (GameTime::time >= nextSpawnDustTime) {
      nextSpawnDustTime = GameTime::time + Random::Range(0.1f, 0.25f);
      SpawnCeilingDust(4, 0);
    }
  }
  bool haveLightsSettled = hasStartedLightsAnimation && !portal.lights->IsPlaying();
  if (haveLightsSettled && hasShownParticles && portal.IsStateAnimationComplete(StateAnimation()))
    return OnCompletedAnimation();
  if (Passed() > soundAfter && !std::exchange(hasPlayedSound, true)) {
    AudioPlayer::levelPortalUnlocking.Play();
    Haptics::Vibrate(HapticsPattern::FailureNotification);
  }
}

void States::EmergingFromFloor::end(StateType) {
  Thing().frame->SetPaused(false);
  Thing().lights->object().SetActive(true);
}

// What the frame holds moves with it.
void States::EmergingFromFloor::FollowFrame() const {
  constexpr Vector3 toHalo{0.4f, -2.55f, 0}, toPicture{0.35f, -3.4f, 0};
  std::optional<Vector3> hook = Thing().GetFrameAttachPointWorld();
  if (!hook) return;
  for (auto& halo : {Thing().haloComplete, Thing().haloIncomplete}) halo->object().SetPosition(*hook + toHalo);
  Thing().portalSeeInside->object().SetPosition(*hook + toPicture);
}

void States::EmergingFromFloor::SpawnCeilingDust(int maxDustCount, int sortingOrderOffset) {
  constexpr float band = 0.5f;
  constexpr int inFront = 3;
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera) return;
  Box view = MiscMethods::CalculateCameraBounds(1, 1, *camera);
  for (int left = Random::Range(1, maxDustCount); left > 0; --left) {
    Vector3 place{Random::Range(view.Min().x, view.Max().x), view.Max().y - Random::Range(0.0f, band), 0};
    FxSprite::Spawn(place, FxSprite::Clips::LevelPortal_CeilingDust1,
                    {.movingRight = Random::Value() > 0.5f,
                     .order = sortingOrderOffset + inFront,
                     .fpsMultiplier = Random::Range(0.8f, 1.2f)});
  }
}

void States::Appearing::begin() {
  EmergingFromFloor::begin();
  if (Thing().behaviour != Behaviours::PortalRoom) screen.Take(TakenScreen::scene);
}

void States::Appearing::Initialize(bool newAppearingComplete) {
  Machine().isStageComplete = appearingComplete = newAppearingComplete;
  Thing().animator->Play(StateAnimation());
}

std::string_view States::Appearing::StateAnimation() const {
  return appearingComplete ? "Base Layer.appearingComplete" : "Base Layer.appearingIncomplete";
}

void States::Appearing::OnCompletedAnimation() const {
  appearingComplete ? SwitchTo<Complete>(false, false) : SwitchTo<Incomplete>(true, false);
}

void States::Appearing::end(StateType switchingTo) {
  EmergingFromFloor::end(switchingTo);
  screen.GiveBack();
}

void States::Unlocking::begin() {
  constexpr float fadeTime = 2;
  EmergingFromFloor::begin();
  Thing().animator->Play(StateAnimation());
  SaveGame::UpdateLevelPortalData(Thing().object().name, SaveGame::LevelPortalData::States::NotShownCompletingSequence);
  if (Thing().IsUsedInHub()) Thing().FadeDecorations(fadeTime, 0, 1);
}

void States::Unlocking::OnCompletedAnimation() const { SwitchTo<Incomplete>(true, false); }

// It stands

void States::Incomplete::begin() {
  LevelPortal& portal = Thing();
  portal.button->Unpress(false);
  portal.SetIcon(Look::Selected);
  portal.frame->PlayFrom("frame_unlocked");
  portal.lights->PlayFrom("lights_incomplete");
  portal.SetParticleSystemHidden(false);
  portal.SetParticleSystemComplete(false, false);
  portal.ShowDecorations();
  if (!portal.isStatsCanvasDisplayed) portal.SetStatsUI();
  if (portal.behaviour == Behaviours::OnFloatingIsland) portal.sidePillars->SetActive(true);
}

void States::Incomplete::restart() {
  ForgetArguments();
  begin();
}

void States::Incomplete::Initialize(bool showEnergyCable, bool playTeleportingOutAnimation) {
  LevelPortal& portal = Thing();
  portal.animator->Play(playTeleportingOutAnimation ? "Base Layer.incompleteTeleportingOut" : "Base Layer.incomplete");
  if (!portal.prevEnergyCable) return;
  if (!showEnergyCable) return portal.prevEnergyCable->PoweredDown();
  portal.prevEnergyCable->PoweredUpFromConnectorToEndAndDontDisappear();
  if (EnergyCableConnector* connector = portal.Connector()) connector->SwitchToTurnedOn(portal.IconIndex());
}

void States::Incomplete::end(StateType) {
  if (Thing().sidePillars) Thing().sidePillars->SetActive(false);
}

void States::Complete::begin() {
  LevelPortal& portal = Thing();
  portal.SetIcon(Look::Complete);
  portal.frame->PlayFrom("frame_unlocked");
  portal.lights->PlayFrom("lights_complete");
  if (!portal.button->IsOverlappingMainCharacter()) portal.button->Unpress(false);
  portal.SetParticleSystemHidden(false);
  portal.SetParticleSystemComplete(true, false);
  portal.ShowDecorations();
  if (!portal.isStatsCanvasDisplayed) portal.SetStatsUI();
}

void States::Complete::restart() {
  ForgetArguments();
  startTime = GameTime::time;
  begin();
}

void States::Complete::Initialize(bool newShowSaveIcon, bool playTeleportingOutAnimation) {
  showSaveIcon = newShowSaveIcon;
  Thing().animator->Play(playTeleportingOutAnimation ? "Base Layer.completeTeleportingOut" : "Base Layer.complete");
}

void States::Complete::update(float) {
  constexpr float showAfter = 3, holdTime = 1;
  if (Passed() > showAfter && std::exchange(showSaveIcon, false)) VexaUI::UISaveNotification::Show(0, holdTime);
}

// She stands on its button, and goes in

void States::Charging::begin() {
  LevelPortal& portal = Thing();
  bool isComplete = Machine().isStageComplete;
  enteringTime.reset();
  hasFadedOutAudio = hasLoadedLevel = false;
  portal.animator->SetTrigger(isComplete ? "completeToCharging" : "incompleteToCharging");
  portal.SetIcon(isComplete ? Look::Complete : Look::Incomplete);
  if (isComplete) portal.SetParticleSystemComplete(false, true);
  portal.SetFrameChargeFactor(portal.frameChargeFactor);
  screen.Take(TakenScreen::Gear);
}

void States::Charging::update(float) {
  constexpr float chargeTime = 1.5f, standingStill = 0.2f, flashAfter = 0.5f, brightAfter = 0.5f;
  constexpr float silentAfter = 2.2f, loadAfter = 3.5f;  // since she goes in
  const Color bright(1, 1, 1, 0.75f);
  LevelPortal& portal = Thing();
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return;
  if (!enteringTime && Passed() > chargeTime && std::abs(heroine->HorizontalVelocity()) < standingStill) Enter();
  if (enteringTime) {
    float passed = GameTime::time - *enteringTime;
    if (passed > silentAfter && !std::exchange(hasFadedOutAudio, true))
      AudioManager::FadeVolumeGameplay(1, 0, 0.2f, 0.2f);
    if (passed > loadAfter && !std::exchange(hasLoadedLevel, true)) portal.LoadLevel();
  } else {
    portal.SetFrameChargeFactor(portal.frameChargeFactor);
    std::string_view flash = Machine().isStageComplete ? "lights_completeFlash" : "lights_incompleteFlash";
    if (Passed() > flashAfter && !portal.lights->IsPlaying(flash)) portal.lights->PlayFrom(flash);
  }
  portal.SetLightColor(Lerp(portal.lightStartColor, bright, Clamp01(Passed() / brightAfter)));
  if (heroine->IsDying()) SwitchTo<Discharging>();
}

void States::Charging::Enter() {
  Thing().MainCharacterStartTeleportingToLevelAnimation();
  Thing().lights->PlayFrom(Machine().isStageComplete ? "lights_complete" : "lights_incomplete");
  Thing().frame->PlayFrom("frame_discharge");
  enteringTime = GameTime::time;
}

void States::Charging::end(StateType) {
  LevelPortal& portal = Thing();
  bool isComplete = Machine().isStageComplete;
  portal.frame->PlayFrom("frame_unlocked");
  portal.lights->PlayFrom(isComplete ? "lights_complete" : "lights_incomplete");
  if (isComplete) portal.SetParticleSystemComplete(true, true);
  screen.GiveBack();
}

void States::Discharging::begin() {
  LevelPortal& portal = Thing();
  hasBegun = false;
  portal.animator->SetTrigger(Machine().isStageComplete ? "chargingToComplete" : "chargingToIncomplete");
  portal.SetFrameChargeFactor(portal.frameChargeFactor);
  if (portal.lightSprite) startColor = portal.lightSprite->color;
}

void States::Discharging::update(float) {
  LevelPortal& portal = Thing();
  portal.SetLightColor(Lerp(startColor, portal.lightStartColor, portal.animator->TransitionTime()));
  if (portal.animator->InTransition() || !std::exchange(hasBegun, true))
    return portal.SetFrameChargeFactor(portal.frameChargeFactor);
  Machine().isStageComplete ? SwitchTo<Complete>(false, false) : SwitchTo<Incomplete>(true, false);
}

void States::Discharging::end(StateType) {
  Thing().frame->PlayFrom("frame_unlocked");
  Thing().SetLightColor(Thing().lightStartColor);
}

// It goes

void States::DisappearingPortal::begin() { Thing().button->Press(false); }

void States::DisappearingPortal::Initialize(bool newFromComplete) {
  constexpr float fadeTime = 2;
  fromComplete = newFromComplete;
  Thing().animator->Play(fromComplete ? "Base Layer.disappearingPortalComplete"
                                      : "Base Layer.disappearingPortalIncomplete");
  if (Thing().IsUsedInHub()) Thing().FadeDecorations(fadeTime, 1, 0);
  Thing().SetStatsUI();
}

void States::DisappearingPortal::update(float) {
  constexpr float disappearTime = 0.2f;
  float alpha = 1 - std::min(Passed() / disappearTime, 1.0f);
  Thing().portalSeeInside->ShownOn().color.a = alpha;
  if (alpha == 0 && Thing().IsStateAnimationComplete(Thing().animator->StateName()))
    SwitchTo<DisappearedPortal>(fromComplete);
}

void States::DisappearingPortal::end(StateType) {
  Thing().SetParticleSystemComplete(fromComplete, false);
  Thing().portalSeeInside->ShownOn().color.a = 1;
}

void States::DisappearedPortal::begin() {
  Thing().completeFader.SetAlpha(0);
  Thing().incompleteFader.SetAlpha(0);
  Thing().portalSeeInside->ShownOn().color.a = 0;
}

void States::DisappearedPortal::end(StateType) {
  Thing().SetParticleSystemComplete(fromComplete, false);
  Thing().portalSeeInside->ShownOn().color.a = 1;
}
