/*
 * Moves a loose body once per Update: forces change the velocity, the body moves sideways along
 * slopes, then vertically, and the floor is looked up last. The forces therefore use the floor
 * found in the step before. Every move goes through Move and Sweep, which shift the object itself,
 * so MakeBounds always reflects the latest place. The sweeps of one axis share ignoreSprites, the
 * sprites already entered, and Update empties it before each axis. Contacts reach the owner
 * through OnCollide, which also ends motion at constant velocity.
 */
#include "collision/SpritePhysics.h"

#include "collision/PushingLiquidStream.h"
#include "collision/TileMaps.h"
#include "effects/LiquidStreamBubbles.h"
#include "engine/maths/Random.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

using Random::Range;

namespace {

// A mark for "no time", compared by equality, so it must stay a value that the game clock can't
// show.
constexpr float never = -100;
constexpr float skin = Collision::minDistanceToObstacle;
// Must stay larger than skin: a sweep leaves that gap above the floor, and a body at rest would
// otherwise count as falling.
constexpr float floorReach = 0.06f;
// A velocity of 1 over a step of 0.02 moves the body by 0.14 units.
constexpr float unitsPerVelocity = 7;
const Tag pushingWater = "pushingWater";

}  // namespace

SpritePhysics::SpritePhysics(Object& object, const Box& bounds, bool canBeSquashed)
    : object(&object),
      size(bounds.Size()),
      boundsOffsetFromPosition(bounds.center - object.Position()),
      canBeSquashed(canBeSquashed) {
  ResetPhysics();
}

// Puts the public settings back to their defaults too, collideAgainst among them, so an owner must
// apply its own values afterwards. The callbacks are kept.
void SpritePhysics::ResetPhysics() {
  autojump = {};
  SetGravity(1);
  SetDrag(1);
  SetDragForceMax(1);
  maxVelocity = slopeReboundDamp = 1;
  noSlopeReboundDamp = 0.6f;
  // Each body gets its own phase and pace, so two bodies in one stream bob out of step.
  liquidPushRandomOffset = Range(0.0f, 10.0f);
  liquidPushRandomScale = Range(1.0f, 1.7f);
  canBePushedByLiquid = canStandOnSomething = enforceMinVelocity = isTileFxSplashesEnabled = true;
  isMovingAtConstantVelocity = isStandingOnSomething = isStateSquashed = isFrozen = disableVelocityIntegration = false;
  velocity = constantVelocity = {};
  standingOnSprite = lastSpriteStoodOn = lastWasPushedBySprite = nullptr;
  lastTimeStoodOnSprite = hasLowVelocitySinceTime = lastWasPushedTime = never;
  collideAgainst = Collision::CollideAgainst::Nothing;
  for (auto* bubbles : {&bubblesInsidePushingLiquidStream, &bubblesInsideLiquidTile}) {
    if (*bubbles) (*bubbles)->SetEmission(false);
    *bubbles = nullptr;
  }
  overlappingEnterFxSprites.clear();
  // Streams that already surround the body are listed directly, without EnterFxSprite, so they
  // count as entered from the start.
  for (PushingLiquidStream* stream : PushingLiquidStream::Overlapping(MakeBounds()))
    overlappingEnterFxSprites.push_back(stream->BodySprite());
  inTileFxName =
      TileMaps::AllTileMaps().empty()
          ? TileFxNames::None
          : TileCollision::GetOverlappingFxTile(MakeBounds(), TileMaps::TileMapsInMainCharacterActionArea(), false);
}

Box SpritePhysics::MakeBounds() const { return {object->Position() + boundsOffsetFromPosition, size}; }

void SpritePhysics::Freeze() {
  isFrozen = true;
  velocity = {};
}
void SpritePhysics::Defreeze() {
  isFrozen = false;
  velocity = {};
}

// Lasts until OnCollide ends it. A second call before then is refused and keeps the first
// velocity.
void SpritePhysics::MoveAtConstantVelocity(Vector3 newVelocity) {
  if (isMovingAtConstantVelocity) return Logging::LogError("already constant velocity");
  isMovingAtConstantVelocity = true;
  constantVelocity = newVelocity;
}

// The step

void SpritePhysics::Update() {
  if (isStateSquashed || isFrozen) return;
  // With integration disabled, the velocity stays as the owner set it, but the body still moves by
  // it.
  if (isMovingAtConstantVelocity && !disableVelocityIntegration)
    velocity = constantVelocity;
  else if (!disableVelocityIntegration)
    IntegrateVelocity();
  Vector3 move = velocity * GameTime::deltaTime * unitsPerVelocity;
  ignoreSprites.clear();
  // Sweep reports a zero displacement as an error, so it is kept out here and below.
  if (move.x != 0) MoveHorizontally(move.x);
  ignoreSprites.clear();
  if (move.y != 0) Move(move.y, true);
  UpdateFloor();
  for (LiquidStreamBubbles* bubbles : {bubblesInsidePushingLiquidStream.Find(), bubblesInsideLiquidTile.Find()})
    if (bubbles) bubbles->object().SetPosition(object->Position());
}

// With the default factors, gravity pulls with 5 * 0.25 = 1.25 and drag is capped at 0.6, of which
// 0.32 acts vertically, 0.192. Drag alone can't stop a fall, so the speed limit of 1.5 does, which
// is 10.5 units per unit of time.
void SpritePhysics::IntegrateVelocity() {
  Vector3 force;
  if (!isStandingOnSomething)
    force.y -= gravity * 0.25f;
  else if (!standingOnSprite)
    AddSlopePull();
  if (canBePushedByLiquid) force.y += FindLiquidPush();

  float speed = glm::length(velocity);
  // On a floor the drag is a fixed friction whatever the speed. In the air it grows with the
  // square of the speed and by default meets its cap at about 0.15.
  float dragForce =
      isStandingOnSomething ? std::min(50.0f, dragForceMax) : std::min(drag * speed * speed * 7.4f, dragForceMax);
  Vector3 direction = Normalized(velocity);
  force -= Vector3(direction.x, direction.y * 0.32f, 0) * dragForce;
  velocity += force * GameTime::deltaTime * 1.5f;

  speed = glm::length(velocity);
  // Remembers when the body became slow, not how long it has been so; Rebound uses it to bring the
  // body to rest on slopes.
  if (speed > 0.08f)
    hasLowVelocitySinceTime = never;
  else if (hasLowVelocitySinceTime == never)
    hasLowVelocitySinceTime = GameTime::time;
  if (float limit = maxVelocity * 1.5f; speed > limit) velocity *= limit / speed;
  if (!enforceMinVelocity) return;
  // Fixed friction would overshoot zero: at a step of 0.02 it takes 0.018, turning 0.01 into
  // -0.008 and rocking the body. Small sideways speeds are therefore cut to zero.
  if (std::abs(velocity.x) < 0.04f) velocity.x = 0;
  if (isStandingOnSomething && velocity.y < 0 && velocity.y > -0.008f) velocity.y = 0;
}

// Looks under the left corner, then the right, and the first slope found ends the search, so a
// body across two slopes is pulled once. The normal leans downhill, which gives the pull its
// direction.
void SpritePhysics::AddSlopePull() {
  Box box = MakeBounds();
  for (float x : {box.Min().x, box.Max().x}) {
    Vector3 foot{x, box.Min().y, box.center.z};
    const engine::TileMap* tileMap = TileMaps::FindNearAt(foot);
    auto* info = tileMap ? TileCollision::FindInfo(TileCollision::GetTileIndex(foot, *tileMap), *tileMap) : nullptr;
    if (!info || !info->isSlope) continue;
    velocity.x += info->slopeNormal.x * 0.05f;
    return;
  }
}

// The first stream whose top isn't below the object's position decides, and later ones are not
// added. The wobble runs from 0.8 to 1.6, so a push force of 1 gives between 1.8 and 3.6.
float SpritePhysics::FindLiquidPush() const {
  for (const auto& sprite : overlappingEnterFxSprites) {
    if (!sprite || sprite->object().tag != pushingWater || sprite->Bounds().Max().y < object->Position().y) continue;
    PushingLiquidStream* stream = sprite->ParentPushingLiquidStream();
    float wobble = std::sin(GameTime::time * liquidPushRandomScale + liquidPushRandomOffset) * 0.4f + 1.2f;
    return stream ? stream->PushForce() * 2.25f * wobble : 0;
  }
  return 0;
}

void SpritePhysics::MoveHorizontally(float distance) {
  Box box = MakeBounds();
  // Carries the sign of the movement, which makes front the leading bottom corner in both
  // directions.
  float half = distance > 0 ? box.extents.x : -box.extents.x;
  Vector3 foot = ExtensionMethods::GetEdgeCenter(box, Side::Bottom), front = foot + Vector3(half, 0, 0),
          back = foot - Vector3(half, 0, 0);
  if (const engine::TileMap* tileMap = TileMaps::FindNearAt(front))
    MoveAlongSlopes(front, TileCollision::GetTileIndex(front, *tileMap), TileCollision::GetTileIndex(back, *tileMap),
                    *tileMap, distance);
  else
    Move(distance, false);
}

// Landing is reported once, on the change from falling to standing; while the body stands, only
// the floor is refreshed. If canStandOnSomething is off, the body keeps counting as falling and
// each step that touches the floor reports again.
void SpritePhysics::UpdateFloor() {
  Floor floor;
  bool touches = IsTouchingFloor(&floor);
  if (isStandingOnSomething) {
    isStandingOnSomething = touches;
    // Without contact the floor keeps its empty defaults, so this also clears the sprite.
    standingOnSprite = floor.sprite;
  } else if (touches) {
    Collision::Obstacle landing;
    landing.tileObstacle = floor.isTile;
    landing.iTile = floor.iTile;
    landing.tileMap = floor.tileMap;
    landing.sprite = floor.sprite;
    if (floor.isTile) landing.tileColliderInfo = *TileCollision::FindInfo(floor.iTile, *floor.tileMap);
    OnCollide(Side::Bottom, landing);
    if (canStandOnSomething) {
      isStandingOnSomething = true;
      standingOnSprite = floor.sprite;
    }
  }
  if (!standingOnSprite) return;
  lastSpriteStoodOn = standingOnSprite;
  lastTimeStoodOnSprite = GameTime::time;
}

Collision::ObstacleSearch SpritePhysics::FloorSearch(float distance) const {
  Collision::ObstacleSearch search;
  search.searchDirection = Side::Bottom;
  search.searchDistance = distance;
  search.collideAgainst = collideAgainst;
  search.canMoveHorizontallyThroughUphillSlopeTiles = true;
  search.tileMaps = &TileMaps::AllTileMaps();
  search.sprites = &Sprite::solidSpritesExceptEnemyAndShot;
  search.ignorePhysicsSpriteOnlyTiles = false;
  return search;
}

Vector2 SpritePhysics::GetPositionInFloorSurfaceLocalCoordinates(Vector3 point) const {
  if (!standingOnSprite) return Flat(point);
  Box floor = standingOnSprite->Bounds();
  return {ExtensionMethods::GetEdgeNormalizedCoordinate(floor, Side::Top, point, true), point.y - floor.Max().y};
}

bool SpritePhysics::IsTouchingFloor(Floor* floor) const {
  Collision::Obstacle found;
  // The search area has a margin beyond the asked distance, so the distance found is checked
  // again.
  bool touches = Collision::FindObstacle(MakeBounds(), FloorSearch(floorReach), found) && found.distance <= floorReach;
  if (floor && touches) *floor = {found.tileObstacle, found.iTile, found.tileMap, found.sprite};
  return touches;
}

// Moves

float SpritePhysics::Move(float displacement, bool movingVertically, const Sprite* staysInside) {
  constexpr int passes = 10;
  float moved = Sweep(displacement, movingVertically, passes);
  if (displacement != 0) LeaveFxSpritesBehind(Side::FromDisplacement(displacement, movingVertically), staysInside);
  return moved;
}

float SpritePhysics::Sweep(float displacement, bool movingVertically, int passesLeft) {
  if (displacement == 0 || passesLeft == 0) {
    Logging::LogError(displacement == 0 ? "displacement should never be zero" : "detected too many iterations");
    return 0;
  }
  Side direction = Side::FromDisplacement(displacement, movingVertically), face = direction.Inverted();
  float distance = std::abs(displacement);
  auto advance = [&](float by) { object->SetPosition(object->Position() + direction.ToVector(by)); };

  Collision::ObstacleSearch search = FloorSearch(distance);
  search.searchDirection = direction;
  // Outside any effect tile, non-solid ones stop the sweep so that entering them is noticed; once
  // inside, they no longer do.
  search.considerNonSolidFxTilesToBeSolid = inTileFxName == TileFxNames::None;
  search.tileMaps = &TileMaps::TileMapsInMainCharacterActionArea();
  search.sprites = &Sprite::solidSpritesExceptEnemyAndShotWithEnterFx;
  search.ignoreSprites = &ignoreSprites;
  Collision::Obstacle obstacle;
  bool isBlocked = Collision::FindObstacle(MakeBounds(), search, obstacle);
  // Never below zero, so a body already closer than the skin stays put instead of being moved
  // back.
  float free = isBlocked ? std::max(0.0f, std::min(distance, obstacle.distance - skin)) : distance;
  advance(free);
  if (free == distance) {
    CheckFxTile(direction);
    return displacement;
  }

  float moved = displacement > 0 ? free : -free;
  const TileColliderInfo& tile = obstacle.tileColliderInfo;
  bool isFxSprite = obstacle.sprite && Sprite::IsEnterFxTag(obstacle.sprite->object());
  bool isPassable = isFxSprite || (obstacle.tileObstacle && !tile.IsSideSolid(face));
  if (isFxSprite) EnterFxSprite(*obstacle.sprite, face);
  // Downward contact is left to UpdateFloor, or a landing would be reported twice.
  if (!isPassable && direction != Side::Bottom) OnCollide(direction, obstacle);
  if (obstacle.tileObstacle && tile.tileFxName != TileFxNames::None)
    EnterFxTile(tile, face, obstacle.iTile, *obstacle.tileMap);
  if (isPassable) {
    // Without this the next pass would meet the same sprite again at once and use up the passes.
    if (obstacle.sprite) ignoreSprites.push_back(obstacle.sprite);
    moved += Sweep(displacement - moved, movingVertically, passesLeft - 1);
  } else {
    Rebound(obstacle, direction, displacement);
  }
  CheckFxTile(direction);
  return moved;
}

void SpritePhysics::Rebound(const Collision::Obstacle& obstacle, Side direction, float displacement) {
  constexpr float restTime = 0.04f;
  float spread = Range(0.8f, 1.2f);
  if (direction == Side::Bottom && obstacle.tileObstacle && obstacle.tileColliderInfo.isSlope) {
    velocity = engine::Reflect(velocity, -obstacle.tileColliderInfo.slopeNormal) * slopeReboundDamp * spread;
    velocity.z = 0;
    if (hasLowVelocitySinceTime != never && GameTime::time - hasLowVelocitySinceTime > restTime) velocity = {};
  } else {
    float& along = direction.IsVertical() ? velocity.x : velocity.y;
    // The sign comes from the move, not from the velocity, so the body leaves the obstacle in any
    // case. Falling at -1, with a damp of 0.6, it rises at 0.48 to 0.72, depending on the spread.
    along = -std::abs(along) * Sign(displacement) * noSlopeReboundDamp * spread;
  }
  // With an autojump set, a landing replaces the whole velocity with it. A wall only turns its
  // sideways part, ready for the next landing.
  if (glm::dot(autojump, autojump) < 1e-10f) return;
  if (direction == Side::Bottom)
    velocity = {autojump, 0};
  else if (direction.IsVertical())
    autojump.x = -std::abs(autojump.x) * Sign(displacement);
}

void SpritePhysics::OnCollide(Side direction, const Collision::Obstacle& obstacle) {
  // The owner is told before the constant motion is cleared, so one started inside the callback
  // doesn't last.
  if (onCollideMethod)
    onCollideMethod({direction, obstacle.tileObstacle, obstacle.iTile, obstacle.tileMap != nullptr,
                     obstacle.tileColliderInfo, obstacle.sprite});
  isMovingAtConstantVelocity = false;
  constantVelocity = {};
}

// Advances to the nearest tile edge under either foot, fits the height, and repeats. For a
// distance of 0.5 with edges 0.2 ahead of the front foot and 0.35 ahead of the back one, the steps
// are 0.2, 0.15 and 0.15, if no other edge is nearer.
void SpritePhysics::MoveAlongSlopes(Vector3 frontFoot, Point frontTile, Point backTile, const engine::TileMap& tileMap,
                                    float distance) {
  using namespace TileCollision;
  bool toTheRight = distance > 0;
  Side side = toTheRight ? Side::Right : Side::Left;
  float width = toTheRight ? size.x : -size.x;
  for (;;) {  // from tile edge to tile edge
    bool wasStanding = isStandingOnSomething;
    frontTile = FindFloorSlopeTile(frontTile, tileMap);
    backTile = FindFloorSlopeTile(backTile, tileMap);
    float toFrontEdge = GetDisplacementToTileEdge(frontFoot, side, frontTile, tileMap);
    float toBackEdge = GetDisplacementToTileEdge(frontFoot - Vector3(width, 0, 0), side, backTile, tileMap);
    float toEdge = ExtraMaths::MinAbs(toFrontEdge, toBackEdge), step = ExtraMaths::MinAbs(distance, toEdge);
    float moved = step == 0 ? 0 : Move(step, false);
    bool isRaised = MoveVerticallyBecauseAdvancingOnSlope(side, true, frontFoot.x + moved, frontTile, tileMap);
    // Only a body that stood is drawn down a slope by its back foot; one in the air keeps its own
    // path.
    if (wasStanding && !isRaised)
      MoveVerticallyBecauseAdvancingOnSlope(side, false, frontFoot.x - width + moved, backTile, tileMap);
    // Ends when the distance doesn't pass the next edge, or when something blocked the step.
    if (!(std::abs(distance) > std::abs(toEdge)) || std::abs(moved) < std::abs(step)) return;
    // If both feet reach their edges together, both tiles advance.
    if (std::abs(toFrontEdge) <= std::abs(toBackEdge)) frontTile = FindNextTileIndex(toTheRight, frontTile, tileMap);
    if (std::abs(toBackEdge) <= std::abs(toFrontEdge)) backTile = FindNextTileIndex(toTheRight, backTile, tileMap);
    distance -= toEdge;
    frontFoot = ExtensionMethods::GetEdgeCenter(MakeBounds(), Side::Bottom) + Vector3(width * 0.5f, 0, 0);
  }
}

// Finds how far the centre must shift for the bottom to sit one skin above the tile at footX. With
// the tile's top at 2, a height of 1 and the centre at 2.3, that is 0.2 plus the skin. True means
// the body was raised, and then the caller doesn't try to lower it.
bool SpritePhysics::MoveVerticallyBecauseAdvancingOnSlope(Side direction, bool upwards, float footX, Point tile,
                                                          const engine::TileMap& tileMap) {
  const TileColliderInfo* info = TileCollision::FindInfo(tile, tileMap);
  bool isSlope = info && info->isSlope;
  // A tile that is no slope counts as downhill: it never lifts the body, but can lower it when it
  // comes off a slope.
  bool isDownhill = !isSlope || TileCollision::GetSlopeTileLowerSide(*info) == direction;
  float top = TileCollision::GetTileTop(Vector3(footX, 0, 0), tile, tileMap);
  float rise = top + skin + size.y * 0.5f - MakeBounds().center.y;
  if (upwards) {
    if (isDownhill || rise <= 0) return false;
    constexpr float rounding = 1e-4f;  // of a move in several passes
    // A rise that falls short means something above holds the body against the slope, so it is
    // squashed.
    if (Move(rise, true) < rise - rounding) OnSquash(TileFxNames::None);
    return true;
  }
  if (!isDownhill || rise >= 0) return false;
  // Searches without a distance limit, because a nearer floor must shorten the descent: a drop of
  // 0.3 with only 0.1 free becomes 0.1.
  Collision::ObstacleSearch search = FloorSearch(-1);
  search.ignoreSprites = &ignoreSprites;
  Collision::Obstacle floor;
  if (Collision::FindObstacle(MakeBounds(), search, floor))
    rise = std::max(rise, -std::max(0.0f, floor.distance - skin));
  if (rise != 0) Move(rise, true);
  return false;
}
