#include "collision/SurfaceSeat.h"

#include "collision/Collision.h"
#include "kit/ExtensionMethods.h"

std::optional<SurfaceSeat::Found> SurfaceSeat::Find(const Box& from, Side towards, Vector3 place,
                                                    const SpriteList& sprites) {
  sprite = nullptr;
  Collision::ObstacleSearch search = Collision::SearchForSolid(towards);
  search.sprites = &sprites;
  search.findPassableSprites = true;  // or things on a platform that is off just now would fall through
  Collision::Obstacle ground;
  constexpr float gap = 0.05f;  // or a box that touches the surface may find what lies behind it
  if (!Collision::FindObstacle({from.center - towards.ToVector(gap), from.Size()}, search, ground)) return {};
  if (ground.sprite) {
    sprite = ground.sprite;
    edge = towards.Inverted();
    edgeCoordinate = ExtensionMethods::GetEdgeNormalizedCoordinate(ground.sprite->Bounds(), edge, place, true);
  }
  return Found{ground.sprite, ground.tileMap, ground.distance - gap};
}

Vector3 SurfaceSeat::Place() const {
  return ExtensionMethods::GetWorldPositionFromEdgeNormalizedCoordinate(sprite->Bounds(), edgeCoordinate, edge, true);
}
