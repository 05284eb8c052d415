// How the heroine walks over the tile grid: slope tiles lift her by the front foot and lower her by the back foot.
#include "collision/Sprite.h"
#include "collision/TileMaps.h"
#include "heroine/CharacterPhysics.h"
#include "heroine/states/FloorStates.h"
#include "kit/ExtensionMethods.h"

using CharacterPhysics = MainCharacterMove::CharacterPhysics;
using engine::TileMap;

namespace {

constexpr float feetApart = 0.3f;
constexpr float elsewhere = 0.01f;  // farther from the end of a step than rounding explains

/// A move never goes beyond the nearer tile edge under one of the feet.
struct Steps {
  float toFrontEdge, toBackEdge;

  Steps(float front, float back) : toFrontEdge(front), toBackEdge(back) {
    if (Sign(front) == Sign(back)) return;
    (std::abs(front) > std::abs(back) ? toBackEdge : toFrontEdge) = 0;
  }
  float ToNearerEdge() const { return ExtraMaths::MinAbs(toFrontEdge, toBackEdge); }
  bool ReachesFrontEdge() const { return std::abs(toFrontEdge) <= std::abs(toBackEdge); }
  bool ReachesBackEdge() const { return std::abs(toFrontEdge) >= std::abs(toBackEdge); }
};

/// The side to which a slope falls; `Invalid` for any other tile.
Side FindLowerSide(Point tile, const TileMap& tileMap) {
  const auto* info = TileCollision::FindInfo(tile, tileMap);
  return info && info->isSlope ? TileCollision::GetSlopeTileLowerSide(*info) : Side::Invalid;
}

}  // namespace

Vector3 CharacterPhysics::Foot(Side side) const {
  Box box = heroine.MakeBounds();
  return {side == Side::Right ? box.Max().x : box.Min().x, box.Min().y, box.center.z};
}

// The height from where she is to where she would walk on that tile.
float CharacterPhysics::FindRise(float footX, Point tile, const TileMap& tileMap) const {
  return TileCollision::GetTileTop(Vector3(footX, 0, 0), tile, tileMap) + States::OnTheFloor::LockToDistanceFromFloor -
         heroine.MakeBounds().Min().y;
}

float CharacterPhysics::WalkOrMove(float displacement, bool stopAtNonsolidHurtsTouchObstacles,
                                   bool ignoreSolidBlockEmptySprites) {
  Side front = displacement > 0 ? Side::Right : Side::Left;
  TileMap* tileMap = collisionEnabled ? TileMaps::FindNearAt(Foot(front)) : nullptr;
  return tileMap ? MoveHorizontallyConsideringSlopeTiles(displacement, *tileMap, ignoreSolidBlockEmptySprites)
                 : Move(displacement, false, stopAtNonsolidHurtsTouchObstacles, ignoreSolidBlockEmptySprites);
}

float CharacterPhysics::MoveHorizontallyConsideringSlopeTiles(float displacement, TileMap& tileMap,
                                                              bool ignoreSolidBlockEmptySprites) {
  bool movingRight = displacement > 0;
  Side front = movingRight ? Side::Right : Side::Left;
  float backwards = movingRight ? -feetApart : feetApart;
  Point frontTile = TileCollision::GetTileIndex(Foot(front), tileMap);
  Point backTile = TileCollision::GetTileIndex(Foot(front.Inverted()), tileMap);

  bool wasDying = heroine.IsDyingOrAppearing();
  float total = 0;
  for (float left = displacement; left != 0;) {
    bool wasOnTheFloor = heroine.IsOnTheFloor();
    frontTile = TileCollision::FindFloorSlopeTile(frontTile, tileMap);
    backTile = TileCollision::FindFloorSlopeTile(backTile, tileMap);
    Vector3 foot = Foot(front);
    Steps steps(TileCollision::GetDisplacementToTileEdge(foot, front, frontTile, tileMap),
                TileCollision::GetDisplacementToTileEdge(foot + Vector3(backwards, 0, 0), front, backTile, tileMap));
    float toEdge = steps.ToNearerEdge();
    float step = ExtraMaths::MinAbs(left, toEdge);
    float moved = step == 0 ? 0 : Move(step, false, StopsAtHurtsTouch(), ignoreSolidBlockEmptySprites);
    total += moved;
    if (glm::distance(Foot(front), foot + Vector3(moved, 0, 0)) > elsewhere) break;  // a zone has moved her
    bool isLifted = LiftFrontFoot(front, foot.x + moved, frontTile, tileMap, ignoreSolidBlockEmptySprites);
    if (wasOnTheFloor && !isLifted)
      LowerBackFoot(front, foot.x + backwards + moved, backTile, tileMap, ignoreSolidBlockEmptySprites);
    if (std::abs(left) <= std::abs(toEdge) || moved != step || heroine.IsDyingOrAppearing() != wasDying) break;

    if (steps.ReachesFrontEdge()) frontTile = TileCollision::FindNextTileIndex(movingRight, frontTile, tileMap);
    if (steps.ReachesBackEdge()) {
      FallOverPeak(front, backTile, tileMap);
      backTile = TileCollision::FindNextTileIndex(movingRight, backTile, tileMap);
    }
    left -= toEdge;
  }
  return total;
}

// Uphill, and onto a slope that she falls on, unless she has just died on the way.
bool CharacterPhysics::LiftFrontFoot(Side direction, float footX, Point tile, TileMap& tileMap,
                                     bool ignoreSolidBlockEmptySprites) {
  float rise = FindRise(footX, tile, tileMap);
  if (FindLowerSide(tile, tileMap) != direction.Inverted() || rise <= 0) return false;
  Move(rise, true, StopsAtHurtsTouch(), ignoreSolidBlockEmptySprites);
  if (!heroine.states->Current().LandsOnSlopes() || heroine.IsDying()) return true;
  heroine.states->RechargeFloatyBoots();
  heroine.states->SwitchTo<States::OnTheFloorWalking>(FloorUnderFeet{nullptr, &tileMap, tile}, false);
  return true;
}

// Downhill and off ledges, but never into what is below her.
void CharacterPhysics::LowerBackFoot(Side direction, float footX, Point tile, const TileMap& tileMap,
                                     bool ignoreSolidBlockEmptySprites) {
  constexpr float clearance = States::OnTheFloor::LockToDistanceFromFloor;
  Side lowerSide = FindLowerSide(tile, tileMap);
  float drop = FindRise(footX, tile, tileMap);
  if (drop >= 0 || (lowerSide != Side::Invalid && direction != lowerSide)) return;
  const SpriteList& sprites = heroine.IsDying() ? Sprite::solidSpritesExceptEnemyAndShot : Sprite::solidSprites;
  Collision::Obstacle below;
  if (FindObstacle(Side::Bottom, -1, sprites, below, Collision::SearchPriority::PreferHurtsTouchOverStunBottom, true))
    drop = std::max(drop, -std::max(0.0f, below.distance - clearance));
  if (drop != 0) Move(drop, true, !IsInvulnerable(), ignoreSolidBlockEmptySprites);
}

// On a slope the corner of her box touches the ground; her feet are in its middle.
float CharacterPhysics::GapUnderFeet() const {
  if (!heroine.IsOnTheFloor() || StandingOnSprite()) return 0;
  Vector3 foot = (Foot(Side::Left) + Foot(Side::Right)) * 0.5f;
  TileMap* tileMap = TileMaps::FindNearAt(foot);
  if (!tileMap) return 0;
  Point tile = TileCollision::GetTileIndex(foot, *tileMap);
  if (!TileCollision::IsSlopeTile(tile, *tileMap)) tile = tile - Point{0, 1};
  return Clamp(-FindRise(foot.x, tile, *tileMap), 0, feetApart * 0.5f);
}

// Running over the top of a hill she leaves the ground for a moment.
void CharacterPhysics::FallOverPeak(Side direction, Point tile, const TileMap& tileMap) {
  constexpr float flightTime = 0.07f;
  const TileColliderInfo* info = TileCollision::FindInfo(tile, tileMap);
  if (!info || !info->HasAtLeastOneSolidSide() || heroine.floor->IsDragging() || heroine.IsDying()) return;
  if (!TileCollision::IsTileSidePeak(tile, direction, tileMap)) return;
  Box beyond = TileCollision::GetTileBounds(tile + direction.ToIncrement(), tileMap);
  float ahead = direction == Side::Right ? feetApart * 0.5f : feetApart * -0.5f;
  heroine.states->SwitchToFallingAndDoNotLandWhile(flightTime, beyond.Min().x + ahead, beyond.Max().x + ahead);
}
