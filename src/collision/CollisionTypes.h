#pragma once
#include <vector>
#include "kit/Platform.h"

class Sprite;
namespace engine {
class TileMap;
}

/// The registries that are searched. Entries may be inactive or gone.
using SpriteList = std::vector<Ref<Sprite>>;
using TileMapList = std::vector<Ref<engine::TileMap>>;

namespace Collision {

enum class CollideAgainst { Tiles, Sprites, TilesAndSprites, Nothing };
/// Which of two obstacles at the same distance counts.
enum class SearchPriority {
  PreferStunBottomOverHurtsTouch,
  PreferHurtsTouchOverStunBottom,
  PreferCanSquashMainCharacter
};
enum class StretchFromPoint { Center, LeftEdge, RightEdge };
enum class StepSounds { Stone, Sand, Grass };
enum class ReceiveFloorShadowOptions { FromMainCharacterOnly, FromEverything, FromNothing };
enum class FloorShadowTypes { Standard, SideOn, Invisible };

inline constexpr float minDistanceToObstacle = 0.05f;  // between a pushed body and what pushes it
inline constexpr float motionBoundsExpandDistance = 0.21f;

}  // namespace Collision
