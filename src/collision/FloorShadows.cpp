#include "collision/FloorShadows.h"

#include "collision/Sprite.h"
#include "effects/FloorShadow.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"

namespace Collision {

namespace {

using TileCollision::TileColliderInfo;

constexpr float outwards = 0.0005f;  // beyond the caster's own ends
constexpr float deepest = 10;        // below the caster
constexpr float justBelow = 0.01f;

/// Where a caster's lower edge comes to lie: a part that rests on the surface and a part that hangs over a drop.
struct Landing {
  Vector3 solidLeft, solidRight, emptyLeft, emptyRight;
  bool isAllSolid = false;
  engine::TileMap* tileMap = nullptr;
  TileColliderInfo tile = TileColliderInfo::Default;
  Sprite* sprite = nullptr;
};

struct Projection {
  bool isFromMainCharacter;
  const TileMapList& tileMaps;
  const SpriteList& sprites;
  float startHeight;

  void Run(Box box, float extendDistance, int iterations) {
    if (iterations == 0) return Logging::LogWarning("too many iterations");
    if (box.Size().x > 0.35f) box.SetSize({0.35f, box.Size().y, box.Size().z});
    Box landed = box;
    Landing found;
    if (!ProjectDown(landed, found)) return;
    float surface = found.solidLeft.y;
    FloorShadowTypes type = found.tile.floorShadowType;
    if (found.sprite) {
      SpriteColliderInfo info = found.sprite->Info();
      type = info.floorShadowType;
      if (!Accepts(info.receiveFloorShadowOption)) {
        if (startHeight - surface > deepest) return;
        box.center.y = surface + box.extents.y - 0.05f;
        return Run(box, 0, iterations - 1);
      }
    } else if (!Accepts(found.tile.receiveFloorShadowOption)) {
      return;
    }
    if (type != FloorShadowTypes::Invisible) Draw(found, extendDistance, type == FloorShadowTypes::SideOn);
    if (found.isAllSolid || startHeight - found.emptyLeft.y > deepest) return;
    Vector3 middle = (found.emptyLeft + found.emptyRight) * 0.5f;
    Run({middle + Vector3(0, 0.06f, 0), {found.emptyRight.x - found.emptyLeft.x, 0.1f, 10}}, 0, iterations - 1);
  }

 private:
  bool Accepts(ReceiveFloorShadowOptions option) const {
    return option == ReceiveFloorShadowOptions::FromEverything ||
           (option == ReceiveFloorShadowOptions::FromMainCharacterOnly && isFromMainCharacter);
  }

  void Draw(Landing& found, float extendDistance, bool isSideOn) const {
    float left = Extended(found, found.solidLeft, -extendDistance),
          right = Extended(found, found.solidRight, extendDistance);
    if (FloorShadow* shadow = FloorShadow::Spawn())
      shadow->SetDimensions((left + right) * 0.5f, found.solidLeft.y - (isSideOn ? 0.025f : 0), right - left,
                            isSideOn ? 0.05f : 0.1f);
  }

  bool ProjectDown(Box& box, Landing& found) const {
    if (box.extents.x <= 0.001f) return false;
    box.extents.x -= outwards;
    if (TileCollision::CheckIntersectsSolidTile(box, true, false, tileMaps)) return false;
    ObstacleSearch search;
    search.searchDirection = Side::Bottom;
    search.searchDistance = deepest;
    search.tileMaps = &tileMaps;
    search.sprites = &sprites;
    search.stopAtNonsolidHurtsTouchObstacles = true;
    search.searchPriority = SearchPriority::PreferCanSquashMainCharacter;
    Obstacle obstacle;
    if (!FindObstacle(box, search, obstacle)) return false;
    box.center.y -= obstacle.distance;
    found = {};
    found.sprite = obstacle.sprite;
    found.tileMap = obstacle.tileMap;
    return obstacle.sprite ? LandOnSprite(box, found) : LandOnTile(box, obstacle.tileColliderInfo, found);
  }

  static Vector3 At(const Box& box, float x) { return {x, box.Min().y, box.center.z}; }

  /// The surface ends at `x`; on the other side of it the caster hangs over a drop.
  static void Split(const Box& box, Landing& found, float x, bool isLeftSolid) {
    Vector3 left = At(box, box.Min().x - outwards), edge = At(box, x), right = At(box, box.Max().x + outwards);
    found.solidLeft = isLeftSolid ? left : edge;
    found.solidRight = isLeftSolid ? edge : right;
    found.emptyLeft = isLeftSolid ? edge : left;
    found.emptyRight = isLeftSolid ? right : edge;
  }

  static bool AllSolid(const Box& box, Landing& found) {
    found.solidLeft = At(box, box.Min().x - outwards);
    found.solidRight = At(box, box.Max().x + outwards);
    return found.isAllSolid = true;
  }

  static bool LandOnSprite(const Box& box, Landing& found) {
    Box sprite = found.sprite->Bounds();
    if (box.Max().x > sprite.Max().x)
      Split(box, found, sprite.Max().x, true);
    else if (box.Min().x < sprite.Min().x)
      Split(box, found, sprite.Min().x, false);
    else
      AllSolid(box, found);
    return true;
  }

  /// What lies below one end of the caster.
  struct Cell {
    Point index;
    TileColliderInfo info = TileColliderInfo::Default;
    bool isSolid = false, isHidden = true;

    Cell(Point index, const engine::TileMap& map) : index(index) {
      const TileColliderInfo* found = TileCollision::FindInfo(index, map);
      if (!found) return;
      info = *found;
      isSolid = info.solidTop || info.IsSideHurtsTouch(Side::Top);
      isHidden = info.floorShadowType == FloorShadowTypes::Invisible;
    }
    bool IsVisible() const { return isSolid && !isHidden; }
  };

  static bool LandOnTile(const Box& box, const TileColliderInfo& hit, Landing& found) {
    const engine::TileMap& map = *found.tileMap;
    found.tile = hit;
    Vector3 below(0, -justBelow, 0);
    Cell left(TileCollision::GetTileIndex(At(box, box.Min().x) + below, map), map);
    Cell right(TileCollision::GetTileIndex(At(box, box.Max().x) + below, map), map);
    if (left.index == right.index) return hit.floorShadowType != FloorShadowTypes::Invisible && AllSolid(box, found);

    // On a slope the floor goes on in another row.
    bool isLeftSolid = left.isSolid, isRightSolid = right.isSolid;
    if (left.info.isSlope && left.IsVisible() && !right.IsVisible())
      right = Cell(TileCollision::FindNextTileIndexProjectDown(true, left.index, map), map);
    else if (right.info.isSlope && right.IsVisible() && !left.IsVisible())
      left = Cell(TileCollision::FindNextTileIndexProjectDown(false, right.index, map), map);
    if (left.IsVisible() && right.IsVisible()) return AllSolid(box, found);
    left.isSolid = isLeftSolid;
    right.isSolid = isRightSolid;
    return SplitBetween(left, right, box, found);
  }

  static bool SplitBetween(const Cell& left, const Cell& right, const Box& box, Landing& found) {
    const engine::TileMap& map = *found.tileMap;
    if (left.isSolid && right.isSolid && left.isHidden && right.isHidden) return false;
    float leftEnd = TileCollision::GetTileBounds(left.index, map).Max().x;
    float rightStart = TileCollision::GetTileBounds(right.index, map).Min().x;
    bool isLeftShown = left.IsVisible(), isRightShown = !isLeftShown && right.IsVisible();
    bool restsOnLeft = isLeftShown || (!isRightShown && left.info.solidTop);
    Split(box, found, isLeftShown ? leftEnd : rightStart, restsOnLeft);
    found.isAllSolid = (isLeftShown && right.isSolid) || (isRightShown && left.isSolid);
    found.tile = restsOnLeft ? left.info : right.info;
    return true;
  }

  /// One end of a strip moved outwards, as far as the surface goes on.
  static float Extended(const Landing& found, Vector3 end, float extension) {
    float target = end.x + extension;
    if (extension == 0) return target;
    if (found.sprite) return Clamp(target, found.sprite->Bounds().Min().x, found.sprite->Bounds().Max().x);
    bool toTheRight = extension > 0;
    Point index =
        TileCollision::GetTileIndex(end + Vector3(toTheRight ? -justBelow : justBelow, -justBelow, 0), *found.tileMap);
    const TileColliderInfo* info = TileCollision::FindInfo(index, *found.tileMap);
    if (!info || !info->solidTop) return target;
    Box tile = TileCollision::GetTileBounds(index, *found.tileMap);
    bool staysInside = target >= tile.Min().x && target <= tile.Max().x;
    if (staysInside || GoesOnBeyond(toTheRight, index, *info, *found.tileMap)) return target;
    return toTheRight ? tile.Max().x : tile.Min().x;
  }

  static bool GoesOnBeyond(bool toTheRight, Point index, const TileColliderInfo& info, const engine::TileMap& map) {
    Side side = toTheRight ? Side::Right : Side::Left, face = side.Inverted();
    Point next = index + side.ToIncrement();
    auto blocks = [&](const TileColliderInfo* tile) { return tile && tile->IsSideSolid(face) && !tile->isSlope; };
    if (info.isSlope) {
      if (TileCollision::GetSlopeTileSideHeight(info, side) == 8) next = next + Point{0, 1};
      const TileColliderInfo* tile = TileCollision::FindInfo(next, map);
      return tile && !blocks(tile);
    }
    return !blocks(TileCollision::FindInfo(next + Point{0, 1}, map)) && TileCollision::FindInfo(next, map);
  }
};

}  // namespace

void DrawShadows(const Box& bounds, float extendDistance, bool isCastingFromMainCharacter, const TileMapList& tileMaps,
                 const SpriteList& sprites, const Sprite* ignoreSprite, float startHeight, int iterationCount) {
  if (CheckIntersectsSolid(bounds, CollideAgainst::TilesAndSprites, true, false, sprites, tileMaps, ignoreSprite))
    return;
  Projection{isCastingFromMainCharacter, tileMaps, sprites, startHeight}.Run(bounds, extendDistance, iterationCount);
}

}  // namespace Collision
