#pragma once
#include "collision/CollisionTypes.h"
#include "engine/maths/Box.h"

/// The level's tile maps, and those near the heroine, in which everything around her is searched.
namespace TileMaps {

void Reset();   // takes in the maps of the scene as it is now
void Update();  // once a frame, and after she was moved

const TileMapList& AllTileMaps();
const TileMapList& TileMapsInMainCharacterActionArea();  // none when she is far from all
engine::TileMap* FindNearAt(Vector3 point);              // the one of them that has a cell there

/// Whether one of the maps has a cell there, be it an empty one.
bool Contain(Vector3 point);
/// Whether the drawn parts of a layer touch the box.
bool IntersectsBounds(const engine::TileMap& tileMap, int layer, const Box& box);

}  // namespace TileMaps
