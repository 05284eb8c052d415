/*
 * Runs the ways she dies away from a floor: dropping while the dying clip plays, leaving the level
 * through a pit, and sinking into water or lava. A state locks the ground as it begins, unless it
 * is locked already, and unlocks it in end. After that update only watches the time passed until
 * she gets a new life. The drop can also change course: a floor under her hands the clip on to
 * OnTheFloorDying, and a liquid tile gets the same treatment as a fall into liquid.
 */
#include "heroine/states/DyingStates.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "heroine/PushingLiquidFx.h"
#include "heroine/states/FloorStates.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "stage/MainLoop.h"

using States = MainCharacterMove::States;

// In the air

void States::DyingFalling::begin() {
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
  Physics().Clear();
  Machine().startedFallingTime = GameTime::time;
}

void States::DyingFalling::update(float) {
  Machine().WaitForNewLife(Passed(), 3, 4.5f);
  FloorUnderFeet floor;
  // WaitForNewLife may already have moved her to another state, so the floor is looked for only
  // while this one is current.
  if (!IsCurrent() || !Machine().IsTouchingFloor(OnTheFloor::LockToDistanceFromFloor, floor)) return;
  constexpr float lyingDown = 3 / 7.0f;  // seconds into the clip
  // Caps the clip just past the frame where she lies: 0.2 s into the clip goes on at 0.2 s, but
  // 0.9 s goes back to about 0.43 s.
  float clipTime = std::min(Animator().Seconds(), lyingDown + 0.001f);
  SwitchTo<OnTheFloorDying>(floor, false);
  // OnTheFloorDying starts its clip at 0 when it begins, so the time is set after the switch, and
  // only if she is still in that state.
  if (Machine().Is<OnTheFloorDying>()) static_cast<OnTheFloorDying&>(Machine().Current()).PlayFrom(clipTime);
}

void States::DyingFalling::OnEnteredFxTile(const TileCollision::TileColliderInfo& info, Point iTile,
                                           engine::TileMap& tileMap) {
  if (!TileCollision::IsLiquidTileFx(info.tileFxName)) return Logging::LogError("entered unexpected fx tile");
  She().isFloorShadowEnabled = false;
  // The top of the tile counts as the surface. Once she is clipped the line stays put, or each
  // deeper tile would pull it down with her.
  BaseFallingIntoHurtingLiquid::OnEnteredLiquidTile(TileCollision::GetTileBounds(iTile, tileMap).Max().y,
                                                    !She().isClippedBelow, Machine());
}

// Into a pit

void States::FallingIntoBottomlessPit::begin() {
  if (CameraFollow* camera = CameraFollow::Instance()) camera->StopMoving();
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
  Play("fallingIntoBottomlessPit");
  Physics().collisionEnabled = false;
  fallOutOfScreenTime = -1;
}

void States::FallingIntoBottomlessPit::update(float) {
  constexpr float patience = 1.5f;  // seconds, before and after she has left the view
  float now = GameTime::time;
  // Two waits follow each other. The first lasts while she is visible, but at most 1.5 s; the
  // second is another 1.5 s. If she leaves the view after 0.4 s, the respawn comes after about 1.9
  // s; if she stays visible, after about 3 s. Without a camera the second wait starts at once.
  if (fallOutOfScreenTime < 0) {
    engine::Camera* camera = MainLoop::Instance() ? MainLoop::Instance()->MainCamera() : nullptr;
    if (camera && MiscMethods::IsVisible(Machine().Bounds(), *camera) && Passed() <= patience) return;
    fallOutOfScreenTime = now;
    if (She().useDeathPickups) Machine().StartDeathPickups(true);
  }
  if (now - fallOutOfScreenTime > patience) She().RespawnOrStartEndOfGeneratedLevelRunSequence();
}

void States::FallingIntoBottomlessPit::end(StateType) {
  Ground().UnlockPosition();
  // Begin turned collisions off to let her drop through everything, so they must come back before
  // the next state needs a floor.
  Physics().collisionEnabled = true;
}

// Into water or lava

void States::BaseFallingIntoHurtingLiquid::begin() {
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
  Physics().Clear();
}

void States::BaseFallingIntoHurtingLiquid::OnEnteredLiquidTile(float liquidSurfaceY, bool clipBelowLiquidSurface,
                                                               States& owner) {
  if (clipBelowLiquidSurface) owner.mainObject.SetClipBelow(liquidSurfaceY);
  AudioManager::StopMainCharacterFallClothFlapAudioClip(false);
  // The reason is reset together with the clip, so the two agree that nothing is flapping.
  owner.reasonForFlappingSound = ReasonForFlappingSound::NotFlapping;
  owner.mainObject.pushingLiquidFx->DisableBubbleEmission();
}

void States::BaseFallingIntoHurtingLiquid::update(float) { Machine().WaitForNewLife(Passed(), 1.5f, 3); }

void States::Drowning::begin() {
  BaseFallingIntoHurtingLiquid::begin();
  AudioPlayer::mainCharacterDrown.Play();
  Play("fallingIntoWater");
}

void States::FallingIntoLava::begin() {
  BaseFallingIntoHurtingLiquid::begin();
  AudioPlayer::mainCharacterFallLavaPool.Play();
  Play("fallingIntoLava");
}
