/*
 * Moves the heroine's box through tiles and sprites and tells her what it touches. Update turns
 * forces into velocity, then makes a sideways and a vertical step; Sweep repeats FindObstacle
 * until the way is used up or something stops her. Things she passes go into the ignore lists of
 * that move, while the overlapping lists and inFxTile last between moves, so that leaving can be
 * noticed later. Level objects come in through Push, IsSquashed and OnSpriteRequestBoundsUpdate.
 * After a respawn she must already be in her new place when ClearAfterRespawn runs, because it
 * reads the liquid there.
 */
#include "heroine/CharacterPhysics.h"

#include "camera/CameraFollow.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "heroine/Controls.h"
#include "heroine/HeroineStates.h"
#include "heroine/PushingLiquidFx.h"
#include "hub/tale/TopExitSequence.h"
#include "kit/GameTime.h"
#include "pickups/BuriedPickupSensor.h"
#include "pickups/TriggerPickup.h"

using CharacterPhysics = MainCharacterMove::CharacterPhysics;
using Collision::minDistanceToObstacle;
using TileCollision::TileFxNames;

namespace {

const Tag pickup = "pickup", cloud = "cloud", nonSolid = "nonSolid", buriedPickupSensor = "buriedPickupSensor",
          pushingWater = "pushingWater", solidBlockEmptySprite = "solidBlockEmptySprite";

constexpr float width = 0.3f, depth = 50;
constexpr float unitsPerVelocity = 7;  // a second
constexpr float stairsLoop = 10.400001f;

template <class T>
bool Lists(const std::vector<Ref<T>>& list, const T* searched) {
  return std::find(list.begin(), list.end(), searched) != list.end();
}

}  // namespace

Box CharacterPhysics::MakeBounds(Vector3 position, bool isFlying) {
  // Both boxes end 0.5 below the position: the low one is 1 high around it, the flying one is 1.4
  // high around a centre 0.2 higher, and 0.7 - 0.2 = 0.5.
  return {position + GetBoundsOffset(isFlying), {width, isFlying ? 1.4f : 1, depth}};
}

Box CharacterPhysics::MakeBoundsBack(Vector3 position, bool facingRight) {
  constexpr float backWidth = 0.18f;
  // Half of both widths, (0.3 + 0.18) / 2 = 0.24, puts the narrow box edge to edge with hers, from
  // 0.15 to 0.33 behind her.
  float offset = (width + backWidth) * 0.5f;
  return {{position.x + (facingRight ? -offset : offset), position.y, position.z}, {backWidth, 1, depth}};
}

Box CharacterPhysics::EnlargeExtraBounds(Box box, bool makeWider) {
  constexpr float extra = 0.001f;
  // Only the axis of the search grows, so a sideways search does not reach further up or down, and
  // a vertical one no further sideways.
  box.Expand(makeWider ? Vector3(extra, 0, 0) : Vector3(0, extra, 0));
  return box;
}

bool CharacterPhysics::FindObstacle(Side searchDirection, float searchDistance, const SpriteList& sprites,
                                    Collision::Obstacle& obstacle, Collision::SearchPriority priority,
                                    bool stopAtNonsolidHurtsTouchObstacles, bool ignoreSolidBlockEmptySprites) const {
  Collision::ObstacleSearch search;
  search.searchDirection = searchDirection;
  search.searchDistance = searchDistance;
  search.collideAgainst =
      collisionEnabled ? Collision::CollideAgainst::TilesAndSprites : Collision::CollideAgainst::Nothing;
  search.tileMaps = &TileMaps::TileMapsInMainCharacterActionArea();
  search.sprites = &sprites;
  search.stopAtNonsolidHurtsTouchObstacles = stopAtNonsolidHurtsTouchObstacles;
  search.searchPriority = priority;
  // Outside liquid its tiles must count as obstacles, or Sweep would not learn that she enters;
  // once inFxTile is set they must not stop her any more.
  search.considerNonSolidFxTilesToBeSolid = inFxTile == TileFxNames::None;
  search.canMoveHorizontallyThroughUphillSlopeTiles = true;
  search.ignoreTiles = &ignoreTiles;
  search.ignoreSprites = &ignoreSprites;
  search.ignoreSolidBlockEmptySprites = ignoreSolidBlockEmptySprites;
  return Collision::FindObstacle(EnlargeExtraBounds(heroine.MakeBounds(), searchDirection.IsHorizontal()), search,
                                 obstacle);
}

// The step

void CharacterPhysics::Update() {
  Accelerate();
  Vector3 displacement = velocity * (GameTime::deltaTime * unitsPerVelocity);
  if (IsOnInfiniteStairs()) {
    if (auto* stars = TopExitSequence::Instance()) stars->DisplaceStars(stairsLoop, -stairsLoop / 2);
    displacement.x += stairsLoop;
  }
  bool wasDying = heroine.IsDyingOrAppearing();
  MoveSideways(displacement.x);
  // Starting to die on the way sideways ends the step at once; if she was dying before, the
  // vertical part still runs, so her body can go on falling.
  if (heroine.IsDyingOrAppearing() && !wasDying) return;
  float risen = displacement.y == 0 ? 0 : Move(displacement.y, true, StopsAtHurtsTouch());
  // Rising resets the depth, standing keeps it: 2 fallen and a move of -0.3 make 2.3.
  distanceFallen = risen > 0 ? 0 : distanceFallen - risen;
  if (!heroine.IsDyingOrAppearing()) PullBuriedPickups();
}

// Endless stairs: she is put back at their foot each time, without noticing.
bool CharacterPhysics::IsOnInfiniteStairs() const {
  constexpr float stairsEnd = 54;
  Vector3 position = heroine.object().Position();
  return heroine.isInfiniteStairsEnabled && position.x < stairsEnd && position.y >= heroine.disableRunningDustAbove;
}

void CharacterPhysics::Accelerate() {
  constexpr float weight = 0.18f, forceScale = 1.5f, drag = 1.2f * 7.4f, dragForceMax = 200;
  float dt = GameTime::deltaTime;
  Vector3 force;
  // This speeds her fall by 9.2 * 0.18 * 1.5 = 2.484 velocity units each second.
  if (heroine.states->Current().FallsByGravity()) force.y = -Gravity * weight;
  // Drag grows with the square of the speed: 8.88 at velocity 1, 35.52 at 2, and the cap of 200
  // holds from about 4.75 on.
  if (horizontalDragEnabled && velocity.x != 0)
    force.x = -Sign(velocity.x) * std::min(velocity.x * velocity.x * drag, dragForceMax);
  velocity += force * (dt * forceScale);
  // Drag fades with the speed and would leave her creeping, so very small sideways velocities are
  // cut to zero here.
  if (enforceMinimumVelocityEnabled) velocity = EnforceMinimumVelocity(velocity);
}

Vector3 CharacterPhysics::EnforceMinimumVelocity(Vector3 velocity) {
  constexpr float slowest = 0.049999997f;
  return std::abs(velocity.x) < slowest ? Vector3(0, velocity.y, velocity.z) : velocity;
}

Vector3 CharacterPhysics::EnforceMaximumVelocity(Vector3 velocity) {
  constexpr float fastest = 5;
  // All axes shrink by the same factor, which keeps the direction: (6, 8, 0) is 10 long and
  // becomes (3, 4, 0).
  return glm::length(velocity) > fastest ? Normalized(velocity) * fastest : velocity;
}

void CharacterPhysics::MoveSideways(float displacement) {
  // Reset first, so a frame without sideways movement reports zero instead of the last distance.
  lastRealHorizontalDisplacement = 0;
  displacement -= heroine.floor->LastDisplacement();  // the player drags the ground, not her
  if (displacement == 0) return;
  bool pushesCamera = dynamic_cast<TouchscreenControls*>(&heroine.Controls());
  CameraFollow* camera = pushesCamera ? CameraFollow::Instance() : nullptr;
  if (camera && camera->HorizontalPush() * displacement < 0) camera->AddToHorizontalPush(displacement * 0.7f);
  float moved = WalkOrMove(displacement, StopsAtHurtsTouch(), false);
  if (std::abs(moved) >= 5e-6f) lastRealHorizontalDisplacement = moved;
  // With a step of 0.3 of which she makes 0.1, the camera gets the other 0.2.
  if (camera && heroine.floor->IsDragging() && heroine.IsOnTheFloor())  // a wall swallows the rest: the view leads
    camera->AddToHorizontalPush(displacement - lastRealHorizontalDisplacement);
}

bool CharacterPhysics::StopsAtHurtsTouch() const { return !IsInvulnerable() && !heroine.IsDying(); }

void CharacterPhysics::MoveBy(float displacement, bool movingVertically) {
  Vector3 offset = movingVertically ? Vector3(0, displacement, 0) : Vector3(displacement, 0, 0);
  heroine.object().SetPosition(heroine.object().Position() + offset);
}

// A sweep and what it meets

float CharacterPhysics::Move(float displacement, bool movingVertically, bool stopAtNonsolidHurtsTouchObstacles,
                             bool ignoreSolidBlockEmptySprites) {
  if (displacement == 0) {
    Logging::LogError("displacement should never be zero");
    return 0;
  }
  // A thing passed in an earlier move has to be found again in this one, so the lists start empty.
  ignoreSprites.clear();
  ignoreTiles.clear();
  float moved = Sweep(displacement, movingVertically, stopAtNonsolidHurtsTouchObstacles, ignoreSolidBlockEmptySprites);
  Side direction = Side::FromDisplacement(displacement, movingVertically);
  // Leaving is judged from where the sweep ended, so a cloud entered and left within one move is
  // reported as both, in that order.
  CheckLeftFxTile(direction);
  CheckLeftSprites(direction);
  return moved;
}

// Passes through whatever lets her, and ends at the first thing that does not.
float CharacterPhysics::Sweep(float displacement, bool movingVertically, bool stopAtNonsolidHurtsTouchObstacles,
                              bool ignoreSolidBlockEmptySprites) {
  using enum Collision::SearchPriority;
  Side direction = Side::FromDisplacement(displacement, movingVertically);
  float sign = displacement < 0 ? -1.0f : 1.0f, left = std::abs(displacement);
  for (int tries = 100; tries > 0; --tries) {  // each pearl of a heap is one
    const SpriteList& sprites = heroine.IsDying() ? Sprite::allSpritesExceptEnemyAndShot : Sprite::allSprites;
    auto priority =
        direction == Side::Top && IsInvulnerable() ? PreferStunBottomOverHurtsTouch : PreferHurtsTouchOverStunBottom;
    Collision::Obstacle obstacle;
    // The search gets true even when she may pass hurting things: it must still find them, and
    // PassTile or PassSprite then decides.
    bool isFree = !FindObstacle(direction, left, sprites, obstacle, priority, true, ignoreSolidBlockEmptySprites);
    // She stops short of the obstacle by the minimum distance; if she is already closer, the clamp
    // makes the step zero instead of backing her off.
    float step = isFree ? left : Clamp(obstacle.distance - minDistanceToObstacle, 0, left);
    if (step > 0) MoveBy(step * sign, movingVertically);
    left -= step;
    if (left <= 0) return displacement;

    Side face = direction.Inverted();
    bool passes = obstacle.tileObstacle ? PassTile(obstacle, face, stopAtNonsolidHurtsTouchObstacles)
                                        : PassSprite(*obstacle.sprite, face, stopAtNonsolidHurtsTouchObstacles);
    if (!passes) return displacement - left * sign;
  }
  Logging::LogError("detected too many iterations");
  return displacement - left * sign;
}

bool CharacterPhysics::PassTile(const Collision::Obstacle& obstacle, Side face, bool stopsAtHurtsTouch) {
  const TileColliderInfo& info = obstacle.tileColliderInfo;
  bool isSolid = info.IsSideSolid(face), hurts = info.IsSideHurtsTouch(face);
  bool isLiquid = info.tileFxName != TileFxNames::None;
  // A solid face stops her. A hurting one lets her through only if the caller allows it, and a
  // harmless one only if it is liquid.
  bool passes = !isSolid && (hurts ? !stopsAtHurtsTouch : isLiquid);
  if (!passes) heroine.OnTileCollision({obstacle.iTile, face, info, obstacle.tileMap});
  if (isLiquid && inFxTile == TileFxNames::None) EnterFxTile(obstacle, face);
  // Harmless liquid needs no entry, as inFxTile already takes it out of the next search; a hurting
  // tile could be found again without one.
  if (passes && hurts) ignoreTiles.push_back({obstacle.iTile, obstacle.tileMap});
  return passes;
}

bool CharacterPhysics::PassSprite(Sprite& sprite, Side face, bool stopsAtHurtsTouch) {
  SpriteColliderInfo info = sprite.Info();
  Tag tag = sprite.object().tag;
  bool hurts = info.IsSideHurtsTouch(face);
  bool isPassable = tag == pickup || tag == cloud || tag == nonSolid || tag == buriedPickupSensor ||
                    (tag == pushingWater && (!hurts || heroine.IsDyingOrAppearing()));
  // Other sprites let her through only when three things hold: the caller allows it, the face
  // hurts and it is not solid.
  if (!isPassable && (stopsAtHurtsTouch || !hurts || info.IsSideSolid(face, false))) {
    heroine.OnSpriteCollision({sprite, face});
    return false;
  }
  // Listed before the handlers run; without this the sweep would find the same sprite until its
  // tries ran out.
  ignoreSprites.push_back(&sprite);
  if (tag == pickup) {
    heroine.OnSpriteCollision({sprite, face});
    if (auto* zone = sprite.object().Get<TriggerPickup>()) AddOverlapping(*zone);
  } else if (tag == cloud && !Lists(overlappingClouds, &sprite)) {
    overlappingClouds.push_back(&sprite);
    heroine.OnSpriteCollision({sprite, face});
  } else if (tag == pushingWater && !heroine.states->IsInsidePushingLiquidStream()) {
    heroine.OnSpriteCollision({sprite, face});
  } else if (auto* sensor = tag == buriedPickupSensor ? sprite.object().Get<BuriedPickupSensor>() : nullptr;
             sensor && !Lists(overlappingBuriedPickupSensors, sensor)) {
    overlappingBuriedPickupSensors.push_back(sensor);
  }
  return true;
}

void CharacterPhysics::AddOverlapping(TriggerPickup& zone) {
  // A zone listed twice would be told twice that she left.
  if (!Lists(overlappingTriggerPickups, &zone)) overlappingTriggerPickups.push_back(&zone);
}

// Dragging the ground pulls out the pickups that are buried in it.
void CharacterPhysics::PullBuriedPickups() {
  bool isPulling = heroine.floor->IsDragging() && heroine.IsOnTheFloor() && heroine.floor->LastDisplacement() != 0;
  // Sensors leave their list here and not in CheckLeftSprites: one goes when it is destroyed or
  // its box no longer overlaps hers, after a last pull if she is dragging the ground.
  std::erase_if(overlappingBuriedPickupSensors, [&](BuriedPickupSensor* sensor) {
    if (sensor && isPulling) sensor->PullOut(heroine.floor->FilteredVelocity());
    return !sensor || !sensor->Body().Bounds().Overlaps(heroine.MakeBounds());
  });
}

void CharacterPhysics::EnterFxTile(const Collision::Obstacle& obstacle, Side face) {
  inFxTile = obstacle.tileColliderInfo.tileFxName;  // first of all, or she would meet it again
  heroine.OnEnteredFxTile(obstacle.tileColliderInfo, face, obstacle.iTile, *obstacle.tileMap);
}

TileFxNames CharacterPhysics::LiquidAroundHer(bool checkingIfStillOverlapping) const {
  return TileCollision::GetOverlappingFxTile(heroine.MakeBounds(), TileMaps::TileMapsInMainCharacterActionArea(),
                                             checkingIfStillOverlapping);
}

void CharacterPhysics::CheckLeftFxTile(Side moveDirection) {
  if (inFxTile == TileFxNames::None) return;
  TileFxNames now = LiquidAroundHer(true);
  // Going from one tile name to another of the same element is no exit. With a different element
  // she leaves the old one now, and inFxTile becomes None, which lets a later search report the
  // new one.
  if (now == inFxTile || (now != TileFxNames::None && TileCollision::IsSameTileFxElement(now, inFxTile))) return;
  heroine.OnLeftFxTile(moveDirection, std::exchange(inFxTile, TileFxNames::None));
}

// Handlers that are called here may empty the lists.
void CharacterPhysics::CheckLeftSprites(Side moveDirection) {
  auto hasLeft = [&](Sprite* sprite) {
    return !sprite || !SpriteCollision::AreBoundsStillOverlapping(heroine.MakeBounds(), sprite->Bounds());
  };
  // Walking backwards keeps the lower indexes valid after an erase, and the size is checked again
  // because a handler may have emptied the list.
  for (size_t i = overlappingClouds.size(); i-- > 0;) {
    if (i >= overlappingClouds.size() || !hasLeft(overlappingClouds[i])) continue;
    Ref<Sprite> left = overlappingClouds[i];
    overlappingClouds.erase(overlappingClouds.begin() + static_cast<std::ptrdiff_t>(i));
    if (left) heroine.ShowCloudEnterDust(*left, moveDirection);
  }
  for (size_t i = overlappingTriggerPickups.size(); i-- > 0;) {
    if (i >= overlappingTriggerPickups.size()) continue;
    Ref<TriggerPickup> zone = overlappingTriggerPickups[i];
    if (zone && !hasLeft(zone->object().Get<Sprite>())) continue;
    // Erased before the call, so the handler finds a list without this zone.
    overlappingTriggerPickups.erase(overlappingTriggerPickups.begin() + static_cast<std::ptrdiff_t>(i));
    if (zone) zone->MainCharacterLeftFromSide(moveDirection);
  }
  Sprite* stream = heroine.states->InsidePushingLiquidStreamSprite();
  if (stream && hasLeft(stream)) heroine.states->OnLeftPushingLiquidStream(*stream, moveDirection);
  stream = heroine.pushingLiquidFx->InsidePushingLiquidStreamSprite();
  if (stream && hasLeft(stream)) heroine.pushingLiquidFx->OnLeftPushingLiquidStream(moveDirection);
}

void CharacterPhysics::Clear(bool clearVelocity) {
  if (clearVelocity) velocity = {}, distanceFallen = 0;
  overlappingClouds.clear();
  // A negative time means no dust yet, so the next push that qualifies makes some at once.
  lastPushDustSpawnTime = -1;
}

void CharacterPhysics::ClearAfterRespawn(bool clearVelocity) {
  Clear(clearVelocity);
  overlappingTriggerPickups.clear();
  overlappingBuriedPickupSensors.clear();
  // Liquid she respawns in is taken over silently, without OnEnteredFxTile.
  inFxTile = LiquidAroundHer(false);
  collisionEnabled = horizontalDragEnabled = enforceMinimumVelocityEnabled = true;
}

// As a body that level objects push

bool CharacterPhysics::IsDying() const { return heroine.IsDyingOrAppearing(); }
bool CharacterPhysics::IsInvulnerable() const { return heroine.states->isInvulnerable; }
Sprite* CharacterPhysics::LastSpriteStoodOn() const { return heroine.states->lastSpriteStoodOn; }
float CharacterPhysics::LastTimeStoodOnSprite() const { return heroine.states->lastTimeStoodOnSprite; }
void CharacterPhysics::StartHurting(float, LiquidType liquidType) {
  heroine.states->StartHurting(TileFxNames::None, liquidType);
}
bool CharacterPhysics::CanBounceOff(const SpriteColliderInfo& info) const {
  return heroine.HasBouncyBootsPowerup() && heroine.states->CanBounceOff(info);
}
void CharacterPhysics::BounceOff(Sprite& sprite, const Box& spriteNewBounds) {
  heroine.states->BounceOffEnemy(sprite, spriteNewBounds, sprite.Info().hurtsTouchTop);
}

void CharacterPhysics::Push(float displacement, bool movingVertically, Sprite& pushingSprite) {
  if (!collisionEnabled || displacement == 0) return;
  // A sprite moving right touches her with its right side, so the direction is itself the face
  // here, while Sweep has to invert it.
  Side side = Side::FromDisplacement(displacement, movingVertically);
  if (BasePickup* pushingPickup = pushingSprite.object().Get<BasePickup>())
    return heroine.Pickup(*pushingPickup, side, false);
  Tag tag = pushingSprite.object().tag;
  if (tag == buriedPickupSensor || tag == nonSolid || tag == cloud) return;
  if (tag == pushingWater) return PushByLiquid(pushingSprite, side);

  Sprite* standingOn = StandingOnSprite();
  bool isCarried = standingOn == &pushingSprite;
  bool ignoresEmptyBlocks = isCarried && tag == solidBlockEmptySprite;
  if (movingVertically) {
    // Hurting things that are not solid stop this move only while the sprite she stands on goes
    // down; otherwise she is pushed through them.
    Move(displacement, true, isCarried && displacement < 0, ignoresEmptyBlocks);
    return;
  }
  WalkOrMove(displacement, false, ignoresEmptyBlocks);
  constexpr float dustPause = 0.2f;
  // At most one puff in 0.2 seconds: after one at 3.0, a push at 3.1 makes none and one at 3.25
  // does.
  bool isDustDue = lastPushDustSpawnTime < 0 || GameTime::time - lastPushDustSpawnTime >= dustPause;
  if (isCarried || !heroine.IsOnTheFloor() || !isDustDue) return;
  lastPushDustSpawnTime = GameTime::time;
  heroine.StoreDustFxSprite(
      FxSprite::Spawn(heroine.object().Position(), FxSprite::Clips::MainCharacterRunDust, displacement > 0));
}

void CharacterPhysics::PushByLiquid(Sprite& pushingSprite, Side side) {
  if (pushingSprite.Info().IsSideHurtsTouch(side)) return;
  if (!heroine.IsDyingOrAppearing() && !heroine.states->IsInsidePushingLiquidStream())
    heroine.states->OnEnteredPushingLiquidStream(pushingSprite, side);
  // Asked again, because the call above may have started her dying.
  if (!heroine.IsDyingOrAppearing() && !heroine.pushingLiquidFx->InsidePushingLiquidStreamSprite())
    heroine.pushingLiquidFx->OnEnteredPushingLiquidStream(pushingSprite, side);
}

bool CharacterPhysics::IsSquashed(Side side, bool canPushingSpriteSquashMainCharacter, TileFxNames& squashedBy) {
  if (!collisionEnabled || !canPushingSpriteSquashMainCharacter) return false;
  float distance = minDistanceToObstacle + 0.0001f;
  if (side == Side::Bottom) distance += 0.11f;  // she hovers a little above her floor
  const SpriteList& sprites = heroine.IsDying() ? Sprite::solidSpritesExceptEnemyAndShot : Sprite::solidSprites;
  // Left-over entries from the last move would hide obstacles from this search.
  ignoreSprites.clear();
  ignoreTiles.clear();
  Collision::Obstacle found;
  bool isSquashed =
      FindObstacle(side, distance, sprites, found, Collision::SearchPriority::PreferCanSquashMainCharacter) &&
      found.distance <= distance && found.CanSquash();
  squashedBy = found.tileColliderInfo.tileFxName;
  return isSquashed;
}

void CharacterPhysics::OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) {
  // This comes first, as the exit is judged from the boxes after the response.
  Collision::RespondToSpriteBoundsUpdate(sprite, newBounds, *this, heroine.MakeBounds());
  Side exit = SpriteCollision::FindSpriteExitSide(heroine.MakeBounds(), sprite.Bounds());
  if (exit == Side::Invalid) return;
  // CheckLeftSprites runs after her own moves; a stream that moves away from her is noticed here.
  if (heroine.states->InsidePushingLiquidStreamSprite() == &sprite)
    heroine.states->OnLeftPushingLiquidStream(sprite, exit);
  if (heroine.pushingLiquidFx->InsidePushingLiquidStreamSprite() == &sprite)
    heroine.pushingLiquidFx->OnLeftPushingLiquidStream(exit);
}
