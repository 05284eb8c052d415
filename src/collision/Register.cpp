#include "collision/PhysicsSprite.h"
#include "collision/TiletrackCap.h"
#include "kit/Notices.h"

void RegisterCollision() {
  constexpr engine::Order sprites{.create = 210, .late = 200};
  Register<GenericSprite>(sprites);
  Register<PhysicsSprite>(sprites);
  Register<EmptySprite>(sprites);
  Register<EmptySpriteShadow>(sprites);
  Register<SolidBlockEmptySprite>(sprites);
  Register<CollisionUpdate>({.late = 300});
  Register<TiletrackCap>();
  Notices::levelAboutToUnload.Add(3, Sprite::OnLevelAboutToUnload);
  Notices::levelAboutToUnload.Add(4, [] { PhysicsSprite::ClearInstances(true); });
  Notices::levelAboutToUnload.Add(14, TiletrackCap::ClearInstances);
  Notices::clearInstances.Add(3, [] { Sprite::ClearInstances(false); });
  Notices::clearInstances.Add(4, [] { PhysicsSprite::ClearInstances(false); });
  Notices::clearInstances.Add(12, TiletrackCap::ClearInstances);
}
