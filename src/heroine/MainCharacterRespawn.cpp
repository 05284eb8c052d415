// How the heroine begins a new life or is moved across the level at once, and everything that must be told of it.
#include "audio/AudioManager.h"
#include "camera/ActionArea.h"
#include "camera/CameraFollow.h"
#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "effects/SpriteTrail.h"
#include "heroine/EndOfGeneratedLevelRunSequence.h"
#include "heroine/PushingLiquidFx.h"
#include "heroine/states/DyingStates.h"
#include "heroine/states/FloorStates.h"
#include "kit/GameTime.h"
#include "kit/Notices.h"
#include "levelgen/BaseLevelGenerator.h"
#include "objects/Elevator.h"
#include "stage/MainLoop.h"
#include "stage/SaveTotem.h"
#include "ui/play/UIGameHudStats.h"

using States = MainCharacterMove::States;

void MainCharacterMove::RefreshSurroundings() {
  if (ActionArea* area = ActionArea::Instance(); area && Instance())
    area->Refresh(Flat(Instance()->object().Position()));
  TileMaps::Update();
}

void MainCharacterMove::RespawnTo(Vector3 position, RespawnTypes resetType, bool disablePortalAppearEffect) {
  bool isUnnoticeable = resetType == RespawnTypes::RespawnUnnoticeable;
  bool isNewLife = resetType == RespawnTypes::RespawnToOnTheFloorAppearing;
  if (isUnnoticeable) {
    floor->ClearDisplacements();
  } else {
    floor->OnHorizontalCollision();
    AudioManager::StopMainCharacterFallClothFlapAudioClip(false);
  }
  if (isNewLife) {
    if (!states->IsIn(States::Families::FallingIntoHurtingLiquid))
      FxSprite::Spawn(object().Position() - Vector3(0, 3 * engine::unitsPerPixel, 0),
                      FxSprite::Clips::MainCharacterDisappear, true);
    bool waitsForLanding = std::exchange(lockFloorAndCameraUntilLanded, false);
    if (waitsForLanding && IsFloorLocked() && !states->IsDying()) floor->UnlockPosition();  // else her death unlocks it
  }
  CameraFollow* camera = CameraFollow::Instance();
  if (camera && isUnnoticeable && lockFloorAndCameraUntilLanded) {
    float above = camera->object().Position().y - object().Position().y;
    camera->HeightLock({.y = position.y + above, .adjustYToKeepInView = false, .adjustYToKeepInViewTop = false}, true);
  }
  object().SetPosition(position);
  RefreshSurroundings();
  characterPhysics->ClearAfterRespawn(!isUnnoticeable);
  states->Reset(resetType, disablePortalAppearEffect);
  pushingLiquidFx->Reset();
  lastPositionStandingOn = object().Position();
  bouncyFlowerFallingCameraSettings = {};
  TakeCameraAlong(isNewLife);
  TileMaps::Update();
  if (isNewLife) FaceSide(respawnIsLookingRight, false);
  behaviour = respawnBehaviour;
  UIGameHudStats::OnMainCharacterSpawn();
  Notices::mainCharacterSpawn.Call(isUnnoticeable);
  RefreshSurroundings();
  isFloorShadowEnabled = true;
}

void MainCharacterMove::TakeCameraAlong(bool isNewLife) const {
  CameraFollow* camera = CameraFollow::Instance();
  if (!camera) return;
  if (camera->IsStoppedMoving()) camera->CancelStopMoving();
  if (!isNewLife) return camera->OnMainCharacterTeleported();
  camera->SetEnabled(true);  // a scene may have held it, which her death has ended
  camera->OnMainCharacterSpawn(respawnSaveTotem ? respawnSaveTotem->timeAlongTileTrack : -1);
}

Vector3 MainCharacterMove::RespawnPosition() const {
  if (!respawnSaveTotem) return startSpawnPosition;
  Box totem = respawnSaveTotem->GetSprite().Bounds();
  float y = totem.Max().y + States::OnTheFloor::LockToDistanceFromFloor + MakeBounds().extents.y -
            CharacterPhysics::GetBoundsOffset(IsFlyingBehaviour()).y;
  return {totem.center.x, y, object().Position().z};
}

void MainCharacterMove::MoveToSpawnPosition(Vector3 position, bool faceRight) {
  object().SetPosition(position);
  FaceSide(faceRight, false);
  Elevator::ResetAllPositionToMainCharacter();
  states->ResetToFloor<States::OnTheFloorStandingStill>();
  startSpawnPosition = MakeBounds().center;
  RefreshSurroundings();
}

void MainCharacterMove::SaveRespawnPosition(SaveTotem& saveTotem) {
  respawnSaveTotem = &saveTotem;
  respawnIsLookingRight = IsLookingRight();
  respawnBehaviour = behaviour;
  Notices::checkpointUsed.Call(saveTotem);
  states->OnActivatedSaveTotem();
}

void MainCharacterMove::TeleportToPosition(Vector2 offset) {
  object().SetPosition(object().Position() + Vector3(offset, 0));
  floor->ClearDisplacements();
  states->ResetDetectedTurnAround();
  if (CameraFollow* camera = CameraFollow::Instance()) camera->OnMainCharacterTeleported();
  if (spriteTrail) spriteTrail->OnMainCharacterTeleported(offset);
  BouncyBubble::OnMainCharacterTeleported(offset);
  SpikeBlock::OnMainCharacterTeleported(offset);
  RefreshSurroundings();
}

void MainCharacterMove::TeleportDustFxSpritesToPosition(Vector2 offset) {
  for (const auto& dust : dustFxSprites)
    if (dust) dust->object().SetPosition(dust->object().Position() + Vector3(offset, 0));
}

void MainCharacterMove::HitBottomlessPit() {
  if (states->IsDying())  // her body drops into it
    states->SwitchTo<States::FallingIntoBottomlessPit>();
  else
    states->DieOrGoInsideBubble(TileCollision::TileFxNames::None, -1, true);
}

// Scenes and lifts may take her out of the level.
bool MainCharacterMove::IsOutsideLevel() const {
  bool isInScene = IsFloorLocked() && !lockFloorAndCameraUntilLanded;  // out there she never lands
  if (!CanDie() || isInScene || StandingOnSprite()) return false;
  const MainLoop* loop = MainLoop::Instance();
  const BaseLevelGenerator* generator = loop ? loop->BaseLevelGenerator() : nullptr;
  Vector3 place = object().Position();
  return !(generator ? generator->Contains(Flat(place)) : TileMaps::Contain(place));
}

/// Whoever gets out of the level, however that happened, would fall for ever. So all around it is a pit.
void MainCharacterMove::CatchOutsideLevel() {
  constexpr float patience = 2;  // seconds, for a flight that comes back
  outsideLevelTime = IsOutsideLevel() ? outsideLevelTime + GameTime::deltaTime : 0;
  if (outsideLevelTime > patience) HitBottomlessPit();
}

void MainCharacterMove::RespawnOrStartEndOfGeneratedLevelRunSequence() {
  if (!endOfGeneratedLevelRunSequence)
    RespawnTo(RespawnPosition(), RespawnTypes::RespawnToOnTheFloorAppearing, false);
  else if (endOfGeneratedLevelRunSequence->IsStopped())
    endOfGeneratedLevelRunSequence->Start();
}

/// Whoever closes the game while she dies on endless floors has ended the run, and keeps its pearls.
void MainCharacterMove::OnQuit() {
  if (endOfGeneratedLevelRunSequence && IsDying()) RespawnOrStartEndOfGeneratedLevelRunSequence();
}

void MainCharacterMove::OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType) {
  if (endOfGeneratedLevelRunSequence) endOfGeneratedLevelRunSequence->OnEndOfRunScreenExit(exitType);
}
