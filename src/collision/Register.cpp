#include "collision/CheckTileMapCollisions.h"
#include "collision/PhysicsSprite.h"
#include "collision/TiletrackCap.h"

void RegisterCollision() {
  constexpr engine::Order sprites{.create = 210, .late = 200};
  Register<GenericSprite>(sprites);
  Register<PhysicsSprite>(sprites);
  Register<EmptySprite>(sprites);
  Register<EmptySpriteShadow>(sprites);
  Register<SolidBlockEmptySprite>(sprites);
  Register<CollisionUpdate>({.late = 300});
  Register<TiletrackCap>();
  Register<CheckTileMapCollisions>();
}
