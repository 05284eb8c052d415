#include "collision/TileMaps.h"

#include "engine/tilemaps/TileMap.h"
#include "engine/tilemaps/TilePicture.h"
#include "heroine/Heroine.h"

namespace TileMaps {

namespace {

TileMapList all, near;
bool hasFoundNear = false;

}  // namespace

void Reset() {
  all.clear();
  for (engine::TileMap* tileMap : engine::Scenes::All<engine::TileMap>()) {
    const std::string& name = tileMap->object().name;
    if (name.find("Ignore") == name.npos && name.find("ignore") == name.npos) all.push_back(tileMap);
  }
  near.clear();
  hasFoundNear = all.size() <= 1;  // an endless level has none at first
  if (hasFoundNear) near = all;
}

void Update() {
  Heroine* heroine = Heroine::Instance();
  if (all.size() == 1 || !heroine) return;
  Box area(heroine->object().Position(), Vector3(heroine->ActionAreaDimensions(), 50));
  near.clear();
  for (const auto& tileMap : all)
    if (tileMap && IntersectsBounds(*tileMap, 0, area)) near.push_back(tileMap);
  hasFoundNear = true;
}

const TileMapList& AllTileMaps() { return all; }

// Until she is there, all of them count.
const TileMapList& TileMapsInMainCharacterActionArea() { return hasFoundNear ? near : all; }

engine::TileMap* FindNearAt(Vector3 point) {
  int x, y;
  for (const auto& tileMap : TileMapsInMainCharacterActionArea())
    if (tileMap && tileMap->CellAt(point, x, y)) return tileMap;
  return nullptr;
}

bool Contain(Vector3 point) {
  int x, y;
  return std::any_of(all.begin(), all.end(), [&](auto& tileMap) { return tileMap && tileMap->CellAt(point, x, y); });
}

bool IntersectsBounds(const engine::TileMap& tileMap, int layer, const Box& box) {
  const Object* picture = tileMap.Picture(layer);
  if (!picture) return false;
  for (Object* block : picture->Children())
    if (auto* drawn = block->Get<engine::TilePicture>()) {
      Box bounds = drawn->Bounds();
      bounds.SetSize({bounds.Size().x, bounds.Size().y, 1});
      if (bounds.Overlaps(box)) return true;
    }
  return false;
}

}  // namespace TileMaps
