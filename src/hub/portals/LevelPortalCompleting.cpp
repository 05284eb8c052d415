#include "audio/AudioPlayer.h"
#include "camera/CameraSettings.h"
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortalStates.h"
#include "hub/power/EnergyCable.h"
#include "hub/power/EnergyCableConnector.h"
#include "hub/power/PowerBlock.h"
#include "hub/slates/Shrine.h"
#include "kit/Haptics.h"
#include "objects/Elevator.h"
#include "pickups/Spawner.h"
#include "services/SaveGame.h"
#include "ui/pages/UISaveNotification.h"
#include "ui/play/UICutsceneBorders.h"
#include "ui/play/UIGearButton.h"

using States = LevelPortal::States;
using VexaUI::TakenScreen, VexaUI::UICutsceneBorders, VexaUI::UISaveNotification;

namespace {

/// Whether the shrine takes the screen, because she has brought it something for the first time.
bool IsShrinePoweringUp(bool save) {
  Shrine* shrine = instancesOf<Shrine>.FindFirst([](const Shrine&) { return true; });
  if (!shrine || !shrine->ShouldPlayPoweringSequence()) return false;
  shrine->PlayPoweringSequence(save);
  return true;
}

bool IsTreasureRoomDue() { return SaveGame::UnlockedTreasureRoom() && !SaveGame::HasSeenTreasureRoomUnlockSequence(); }

}  // namespace

// She comes out

void States::StartMainCharacterTeleportingFromLevelSequence(bool newIsLevelComplete) {
  LevelPortal& portal = mainObject;
  if (portal.behaviour == Behaviours::ChallengeLevel || portal.behaviour == Behaviours::OnFloatingIsland)
    return Logging::LogError(portal.object().name + ": nobody comes out of it");
  isLevelComplete = newIsLevelComplete;
  Initialize(isLevelComplete);
  teleportingStartTime = portal.GameTimeTime();
  hasWaited = false;
  screen.Take(TakenScreen::scene);
  if (portal.cameraSettings) portal.cameraSettings->ForceTrigger(true);
  if (CameraFollow* camera = CameraFollow::Instance(); camera && portal.cameraSettings) camera->SaveSettings();

  bool hasBeenShown = portal.HasShownCompletingSequence();
  isLongAnimation = isLevelComplete && !hasBeenShown;
  MainCharacterMove::Instance()->SwitchToExitingPortal(isLevelComplete,
                                                       portal.object().Child("mainCharacterSpawnPoint")->Position(),
                                                       portal.faceDirection == FaceDirections::Right, isLongAnimation);
  if (isLongAnimation) return SwitchTo<Completing>(portal.IsUsedInHub());
  if (hasBeenShown) return SwitchTo<Complete>(portal.HasJustBeenSaved(), true);
  SwitchTo<Incomplete>(portal.IsUsedInHub(), true);
}

void States::UpdateMainCharacterTeleportingFromLevel() {
  constexpr float hallTime = 3.5f, longTime = 5, shortTime = 2.3f;
  if (!teleportingStartTime) return;
  const LevelPortal& portal = mainObject;
  float wait = portal.IsUsedInHub() ? hallTime : isLongAnimation ? longTime : shortTime;
  if (portal.GameTimeTime() - *teleportingStartTime < wait) return;
  if (!std::exchange(hasWaited, true) && !portal.IsUsedInHub()) EndInStage();
  if (Is<DisappearingPortal>() || Is<Completing>()) return;
  bool mayShrineFollow = !portal.IsLastLevel() || portal.IsStageComplete();
  if (portal.IsUsedInHub() && mayShrineFollow && IsShrinePoweringUp(true)) return;
  teleportingStartTime.reset();
  screen.GiveBack();
  bool isOnlyShrineLeft = SaveGame::AlternateEnding() == LockedContent::Unlocked;
  if (portal.IsUsedInHub() && isOnlyShrineLeft) SwitchTo<DisappearingPortal>(isStageComplete);
}

// A portal within a stage was only there for her to come out of.
void States::EndInStage() {
  SwitchTo<DisappearingPortal>(isLevelComplete);
  if (mainObject.behaviour == Behaviours::SubLevel && isLevelComplete && !mainObject.HasShownCompletingSequence())
    mainObject.UpdateSaveGameToShownCompletingSequence(true);
}

// Light leaves for the next portal

void States::Completing::begin() {
  LevelPortal& portal = Thing();
  hasSpawned = mayBeFastForwarded = hasTurnedOnConnector = hasLeftConnector = isReturning = false;
  opensTime = arrivalTime = std::nullopt;
  portal.animator->Play(StateAnimation());
  portal.frame->PlayFrom("frame_unlocked");
  portal.SetIcon(Look::Incomplete);
  if (portal.nextEnergyCable) portal.nextEnergyCable->ClearLastStartPoweringUpTime();
  portal.SetParticleSystemHidden(false);
  portal.SetParticleSystemComplete(false, false);
  if (EnergyCableConnector* connector = portal.Connector()) connector->SwitchToTurnedOn(portal.IconIndex());
}

std::string_view States::Completing::StateAnimation() const {
  return Thing().IsUsedInHub() ? "Base Layer.completing" : "Base Layer.completingSubLevel";
}

void States::Completing::update(float) {
  constexpr float spawnAfter = 8.5f, fastForwardAfter = 6.5f, restAfter = 3;
  LevelPortal& portal = Thing();
  if (Passed() > spawnAfter && !std::exchange(hasSpawned, true) && portal.spawnOnFirstCompleted)
    portal.spawnOnFirstCompleted->ForceTrigger();
  bool isStoryEnding = portal.IsLastLevel() && hasTurnedOnConnector;
  if (Passed() > fastForwardAfter && portal.levelIndex > 0 && !isStoryEnding &&
      !std::exchange(mayBeFastForwarded, true))
    UICutsceneBorders::AllowFastForward(true);
  LightConnector();
  LightPathToNext();
  OpenNext();
  ReturnToHer();
  if (!arrivalTime) Finish();
  if (arrivalTime && GameTime::time - *arrivalTime >= restAfter) {
    Machine().isStageComplete = true;
    SwitchTo<Complete>(false, false);
  }
}

void States::Completing::LightConnector() {
  constexpr float share = 0.75f;  // of the light's path to it
  const EnergyCable* cable = Thing().nextEnergyCable;
  if (hasTurnedOnConnector || !cable || cable->LastStartPoweringUpTime() < 0) return;
  float time = cable->FindAnimationTimeFromStartToConnectorAndDisappear();
  if (GameTime::time < cable->LastStartPoweringUpTime() + share * time) return;
  hasTurnedOnConnector = true;
  if (Thing().IsLastLevel()) UICutsceneBorders::AllowFastForward(false);
  if (EnergyCableConnector* connector = Thing().Connector()) connector->SwitchToTurningOn(Thing().IconIndex() + 1);
}

void States::Completing::LightPathToNext() {
  constexpr float connectorTime = 4.1f;
  if (!hasTurnedOnConnector || hasLeftConnector) return;
  EnergyCable& cable = *Thing().nextEnergyCable;
  float time = cable.FindAnimationTimeFromStartToConnectorAndDisappear();
  if (GameTime::time < cable.LastStartPoweringUpTime() + time + connectorTime) return;
  hasLeftConnector = true;
  std::optional<Vector2> end;
  if (const LevelPortal* next = Thing().nextLevelPortal)
    end = next->CameraFramePosition();
  else if (const PowerBlock* block = PowerBlock::Instance(); block && !Thing().IsLastLevel() && IsTreasureRoomDue())
    end = Flat(block->FallingWallPosition());
  if (!end) return;
  cable.StartPoweringUpFromConnectorToEndAndDontDisappear(*end);
  AudioPlayer::energyCable_portalToPortal.Play();
}

void States::Completing::OpenNext() {
  constexpr float wallTime = 1.5f;
  if (!hasLeftConnector || opensTime || Thing().nextEnergyCable->IsPoweringUp()) return;
  opensTime = GameTime::time;
  if (LevelPortal* next = Thing().nextLevelPortal) {
    if (!next->IsStateIncomplete()) next->Unlock();
    return;
  }
  *opensTime += wallTime;
  if (PowerBlock* block = PowerBlock::Instance(); block && !Thing().IsLastLevel() && IsTreasureRoomDue())
    block->StartHubUnlockSequence();
}

void States::Completing::ReturnToHer() {
  constexpr float pause = 0.2f;
  const LevelPortal* next = Thing().nextLevelPortal;
  if (isReturning || !opensTime || GameTime::time - *opensTime <= pause || (next && !next->IsStateIncomplete())) return;
  isReturning = true;
  if (CameraFollow* camera = CameraFollow::Instance()) camera->MoveToMainCharacterPosition(1);
}

void States::Completing::Finish() {
  constexpr float delay = 0.4f, holdTime = 1;
  const LevelPortal& portal = Thing();
  const CameraFollow* camera = CameraFollow::Instance();
  if (!isReturning || (camera && camera->IsMovingToMainCharacterPosition())) return;
  if (!portal.IsStateAnimationComplete(StateAnimation())) return;
  if (portal.IsLastLevel()) return FinishStory();
  if (IsShrinePoweringUp(false)) return;  // then this comes again
  UICutsceneBorders::AllowFastForward(false);
  if (showSaveIcon) UISaveNotification::Show(delay, holdTime);
  portal.UpdateSaveGameToShownCompletingSequence(false);
  if (const LevelPortal* next = portal.nextLevelPortal;
      next && SaveGame::GetLevelPortalDataStateLocked(next->object().name))
    SaveGame::UpdateLevelPortalData(next->object().name, SaveGame::LevelPortalData::States::NotShownCompletingSequence);
  SaveGame::Save();
  arrivalTime = GameTime::time;
}

// With all stages given back, no door is needed. Only the lift up is left; the save is told when she has taken it.
void States::Completing::FinishStory() const {
  for (auto* button : engine::Scenes::All<BaseFloorButton>(Inactive::Include)) {
    const Object* owner = button->object().Parent();
    if (!owner || owner->name != Elevator::elevator1_0ExitName) button->Press(false);
  }
  if (Object* alternate = engine::Scenes::Find(Elevator::elevator1_0AlternateExitName))
    alternate->Require<Elevator>().TurnOn(false, false);
  VexaUI::UIGearButton::ShowSlateIcon(false);
  instancesOf<LevelPortal>.ForEach([](LevelPortal& portal) { portal.SwitchToDisappearingPortal(true); });
}

void States::Completing::end(StateType) { UICutsceneBorders::AllowFastForward(false); }

// Pearls lift it out of the floor

void States::Measured::begin() {
  LevelPortal& portal = Thing();
  portal.button->Press(false);
  portal.SetParticleSystemHidden(true);
  portal.SetParticleSystemComplete(false, false);
  portal.lights->PlayFrom("lights_incomplete");
  portal.lights->object().SetActive(false);
  portal.animator->Play("Base Layer.locked");
  portal.haloComplete->PlayFrom("halo_complete_unlockingManual");
  portal.haloIncomplete->PlayFrom("halo_incomplete_unlockingManual");
  portal.frame->PlayFrom("frame_unlocking_unlockingManual");  // whose posts sink when it opens
  portal.frame->SetPaused(true);
  if (portal.IsMeasured()) portal.sidePillars->SetActive(true);
}

void States::Measured::end(StateType) {
  Thing().frame->SetPaused(false);
  Thing().SetParticleSystemHidden(false);
  Thing().lights->object().SetActive(true);
  if (Thing().sidePillars) Thing().sidePillars->SetActive(false);
}

void States::UnlockingProgressBetween::begin() {
  Measured::begin();
  hasFlashed = false;
  if (!Thing().IsUsedInHub()) AudioPlayer::uiPortalUnlockRiseBegin.Play();
}

void States::UnlockingProgressBetween::restart() {
  ForgetArguments();
  begin();
}

float States::UnlockingProgressBetween::Share(float value) const {
  return unlockValueTotal > 0 ? value / static_cast<float>(unlockValueTotal) : 1;
}

void States::UnlockingProgressBetween::Initialize(int newStart, int newEnd, int newTotal) {
  constexpr float bump = 0.5f;
  unlockValueStart = unlockValueTarget = newStart;
  unlockValueEnd = newEnd;
  unlockValueTotal = newTotal;
  unlockValueCurrent = static_cast<float>(newStart);
  Thing().SetFrameManualUnlockFactor(Share(unlockValueCurrent));
  if (newStart == newEnd) return;
  Thing().AddBump(bump, bump);
  Haptics::Vibrate(HapticsPattern::FailureNotification);
}

void States::UnlockingProgressBetween::AddToTarget(int value) {
  unlockValueTarget = std::min(unlockValueTarget + value, unlockValueTotal);
  if (!Thing().IsIconPlayingAnimation("iconFloatingIsland_ripple")) Thing().SetIcon(Look::Flash, !hasFlashed);
  hasFlashed = true;
}

void States::UnlockingProgressBetween::update(float deltaTime) {
  constexpr float pace = 1.3f;  // of the whole distance, a second
  constexpr float shaking = 2, leastShaking = 0.15f;
  if (unlockValueStart >= unlockValueEnd)
    return SwitchTo<UnlockedProgressBetween>(Share(static_cast<float>(unlockValueEnd)));
  auto target = static_cast<float>(unlockValueTarget);
  if (unlockValueCurrent >= target) return;
  unlockValueCurrent += static_cast<float>(unlockValueEnd - unlockValueStart) * pace * deltaTime;
  unlockValueCurrent = std::min(unlockValueCurrent, target);
  Thing().SetFrameManualUnlockFactor(Share(unlockValueCurrent));
  const Bump* bump = Thing().CameraBump();
  if (bump && bump->BumpPower().y < leastShaking) Thing().AddBump(shaking * deltaTime, shaking * deltaTime);
  if (unlockValueCurrent == target && unlockValueTarget >= unlockValueEnd) Arrive();
}

void States::UnlockingProgressBetween::Arrive() {
  constexpr float bump = 0.25f;
  constexpr int mostDust = 6, overPages = 100;
  float share = Share(static_cast<float>(unlockValueEnd));
  Thing().SetFrameManualUnlockFactor(share);
  EmergingFromFloor::SpawnCeilingDust(mostDust, overPages);
  Thing().AddBump(bump, bump);
  Haptics::Vibrate(HapticsPattern::SuccessNotification);
  share >= 1 ? SwitchTo<UnlockedProgressBetweenUnlockAnimation>() : SwitchTo<UnlockedProgressBetween>(share);
}

void States::UnlockingProgressBetween::end(StateType switchingTo) {
  Measured::end(switchingTo);
  AudioPlayer::uiPortalUnlockRiseBegin.Stop();
}

void States::UnlockedProgressBetween::begin() {
  Measured::begin();
  Thing().SetParticleSystemHidden(false);
  if (Thing().IsUsedInHub())
    Thing().SetIcon(Look::Incomplete);
  else
    AudioPlayer::uiPortalUnlockRiseFinish.Play();
}

void States::UnlockedProgressBetween::end(StateType switchingTo) {
  Measured::end(switchingTo);
  if (!Thing().IsUsedInHub()) AudioPlayer::uiPortalUnlockRiseFinish.Stop();
}

void States::UnlockedProgressBetweenUnlockAnimation::begin() {
  constexpr float fadeTime = 1;
  LevelPortal& portal = Thing();
  guiStartTime = GameTime::guiTime;
  hasPlayedUnlockSound = false;
  portal.SetFrameManualUnlockFactor(1);
  portal.SetParticleSystemHidden(false);
  portal.lights->object().SetActive(true);
  portal.lights->PlayFrom("lights_incomplete");
  portal.animator->Play("Base Layer.unlocking");
  portal.frame->PlayFrom("frame_unlocking_unlockingManual");
  if (!portal.IsUsedInHub()) AudioPlayer::uiPortalUnlockRiseFinish.Play();
  if (!portal.IsMeasured()) return;
  portal.sidePillars->SetActive(true);
  portal.FadeDecorations(fadeTime, 0, 1);
  if (portal.IsVisible()) AudioPlayer::levelPortalEMOpen.Play();
}

void States::UnlockedProgressBetweenUnlockAnimation::update(float) {
  constexpr float soundAfter = 3;
  bool isDue = !Thing().IsUsedInHub() && GameTime::guiTime - guiStartTime > soundAfter;
  if (isDue && !std::exchange(hasPlayedUnlockSound, true)) AudioPlayer::uiPortalUnlockActivate.Play();
  if (Thing().IsStateAnimationComplete("Base Layer.unlocking"))
    SwitchTo<Incomplete>(Thing().behaviour == Behaviours::MainLevelBiome, false);
}

void States::UnlockedProgressBetweenUnlockAnimation::end(StateType) {
  if (Thing().sidePillars) Thing().sidePillars->SetActive(false);
}

// The copy on the page after a run

void States::LockedOnFloatingIsland::begin() {
  Measured::begin();
  Thing().SetIcon(Look::Selected);
}

void States::DisappearingOnFloatingIsland::begin() {
  Thing().SetParticleSystemHidden(true);
  Thing().lights->object().SetActive(false);
  guiStartTime = GameTime::guiTime;
}

void States::DisappearingOnFloatingIsland::update(float) {
  constexpr float disappearTime = 0.2f;
  SetAlpha(1 - std::min((GameTime::guiTime - guiStartTime) / disappearTime, 1.0f));
}

void States::DisappearingOnFloatingIsland::end(StateType) {
  Thing().SetParticleSystemHidden(false);
  Thing().lights->object().SetActive(true);
  SetAlpha(1);
}

void States::DisappearingOnFloatingIsland::SetAlpha(float alpha) const {
  constexpr float innerGoneAt = 0.9f;  // the halos would shine through the rest
  LevelPortal& portal = Thing();
  for (auto& part : {portal.frame, portal.icon, portal.iconFrame, portal.iconBack}) part->ShownOn().color.a = alpha;
  portal.haloAlphaScale = portal.portalSeeInside->ShownOn().color.a = InverseLerp(innerGoneAt, 1, alpha);
  portal.lightIntensityScale = alpha;
  if (portal.floorSprite) portal.floorSprite->color.a = alpha;
  portal.button->SetAlpha(alpha);
}
