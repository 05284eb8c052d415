#include "challenges/ChallengeFloorEntrance.h"

#include "audio/AudioManager.h"
#include "camera/CameraFollow.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "challenges/ChallengeFloorEntranceLights.h"
#include "challenges/ChallengeFloorSlots.h"
#include "challenges/ChallengeRules.h"
#include "heroine/MainCharacterMove.h"
#include "hub/power/EnergyCable.h"
#include "kit/MiscMethods.h"
#include "objects/BaseFloorButton.h"
#include "objects/FallingWall.h"
#include "pickups/Spawner.h"
#include "pickups/TriggerPickup.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"
#include "ui/Terms.h"
#include "ui/play/UIChallengeFloor.h"
#include "ui/play/UIObjectiveNotification.h"
#include "ui/play/UITutorialPrompt.h"

using ChallengeFloorChallenges::Modifiers;
using VexaUI::TakenScreen;

// Its place

bool ChallengeFloorEntrance::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order0)
    MoveToMarker("startChallengeTrigger", section, "moveStartChallengeTriggerTo");
  return true;
}

// She comes

void ChallengeFloorEntrance::OnFirstRun() {
  slots = &Part<ChallengeFloorSlots>("slots");
  slots->SetOnStartPullingMethod({this, &ChallengeFloorEntrance::OnStartPulling});
  slots->SetOnFinishPullingSlotMethod({this, &ChallengeFloorEntrance::OnFinishPullingSlot});
  slots->SetOnFinishPullingMethod({this, &ChallengeFloorEntrance::OnFinishPulling});
  for (const char* wall : {"fallingWallEntrance", "fallingWallAcceptChallenge"}) Part<FallingWall>(wall).Expand();
  Part<TriggerPickup>("startChallengeTrigger").SetOnPickedUpMethod({this, &ChallengeFloorEntrance::OnStartLine});
}

void ChallengeFloorEntrance::OnStep() {
  if (IsFirstEntered("openEntranceTrigger")) OnOpen();
  if (IsFirstEntered("rejectChallengeTrigger")) OnReject();
}

void ChallengeFloorEntrance::OnOpen() {
  ChallengeFloorChallenges::OnEnterChallengeFloorEntrance(*slots);
  Part<FallingWall>("fallingWallEntrance").Contract();
  Part<TriggeredSpawner>("triggeredSpawnerEntrance").ForceTrigger();
}

// The machine says the rule

void ChallengeFloorEntrance::OnStartPulling() {
  constexpr float musicTime = 2, cameraTime = 0.5f;
  screen.Take(TakenScreen::scene);
  AudioManager::FadeOutCoreMusicLayers(musicTime, false);
  CameraFollow& camera = *CameraFollow::Instance();
  float height = MainCharacterMove::Instance()->object().Position().y + camera.WantToSeparateFromMainCharacter().y;
  camera.ShowRawPoint({slots->object().Position().x, height, 0}, cameraTime, true, false);
  object().GetBelow<ChallengeFloorEntranceLights>()->IncreaseFlashSpeed();
}

void ChallengeFloorEntrance::OnFinishPullingSlot(int slot, bool isDoorClosed) {
  if (!isDoorClosed)
    Part<EnergyCable>("energyCable" + std::to_string(slot)).StartPoweringUpFromStartToEndAndDontDisappear();
}

void ChallengeFloorEntrance::OnFinishPulling() {
  constexpr float cameraTime = 0.5f;
  if (!ChallengeFloorChallenges::IsChallengeActive()) return screen.GiveBack();  // she died before the machine
  bool closesBehindHer = SaveGame::GetLevelGenerationData().activeBiomeStageName == CleanLevelLoader::StageNames::S1_2;
  if (closesBehindHer) Part<FallingWall>("fallingWallEntrance").Expand();
  Part<FallingWall>("fallingWallAcceptChallenge").Contract();
  Part<TriggeredSpawner>("triggeredSpawnerReward").ForceTrigger();
  CameraFollow::Instance()->ShowWayBack(cameraTime, false);
  object().GetBelow<ChallengeFloorEntranceLights>()->StartFlashing();
  StartRoutine(ExplainRule());
}

Routine ChallengeFloorEntrance::ExplainRule() {
  constexpr float wait = 0.6f;
  co_await MiscMethods::Wait(wait);
  CameraFollow::Instance()->StopShowingPoint();
  if (!ChallengeFloorChallenges::IsChallengeActive()) co_return screen.GiveBack();
  VexaUI::UIObjectiveNotification::Show(slots->ChallengeCombo());
  if (ChallengeFloorChallenges::IsPowerupModifier(slots->ChallengeCombo().modifiers)) co_await TakePowerup();
  screen.GiveBack();
  if (slots->ChallengeCombo().modifiers == Modifiers::FloatyBoots) ExplainFloatyBoots();
}

Routine ChallengeFloorEntrance::TakePowerup() {
  constexpr float time = 3;
  Modifiers modifier = slots->ChallengeCombo().modifiers;
  MainCharacterMove::Instance()->SwitchToOnTheFloorReceivingPowerup(
      time, ChallengeFloorChallenges::PowerupModifierToMainCharacterMovePowerup(modifier));
  do co_yield {};
  while (MainCharacterMove::Instance()->IsOnTheFloorReceivingPowerup());
  if (modifier == Modifiers::PearlMagnet) Part<TriggeredSpawner>("triggeredSpawnerMagnet").ForceTrigger();
}

void ChallengeFloorEntrance::ExplainFloatyBoots() {
  using GameServices::GameSettings;
  if (std::exchange(GameSettings::Instance().HasSeenFloatyBootsTutorial, true)) return;
  if (auto* prompt = VexaUI::UITutorialPrompt::Instance()) prompt->Show(Terms::explainFloatyBoots, true);
  GameSettings::Save();
}

// She takes it, or not

void ChallengeFloorEntrance::OnReject() {
  ChallengeFloorChallenges::RejectActiveChallenge();
  MainCharacterMove::Instance()->LosePowerup(true);
  UIChallengeFloor::DestroyPowerup();
}

void ChallengeFloorEntrance::OnStartLine(BasePickup&, Side) {
  ChallengeFloorChallenges::ActiveChallengeStart();
  Part<BaseFloorButton>("startChallengeFloorButton").Press(true);
  Part<engine::Sprite>("startLine").Show("startLineCrossed");
}
