#include "effects/WallSlamSmoke.h"

#include "collision/Collision.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/ExtensionMethods.h"

namespace {

void Mirror(Object& point) {
  Vector3 place = point.LocalPosition();
  point.SetLocalPosition({-place.x, place.y, 0});
  float angle = point.LocalAngle();
  if (engine::DeltaAngle(angle, 0) < 10 || engine::DeltaAngle(angle, 90) < 10) point.SetLocalAngle(angle + 180);
}

}  // namespace

WallSlamSmoke::WallSlamSmoke(const Object& root, int order, float showProbability, bool flipX)
    : order(order), showProbability(showProbability) {
  for (Object* point : ExtensionMethods::FindInHierarchyStartingWith(root, "wallSlamSmokePoint")) {
    if (flipX) Mirror(*point);
    spawnPoints.push_back(point);
  }
}

void WallSlamSmoke::Spawn() const {
  using Random::Value;
  for (const Object* point : spawnPoints) {
    if (!point || Value() <= 1 - showProbability) continue;
    Vector3 place = Collision::AlignedToPixel(point->Position());
    FxSprite::Spawn({place.x, place.y, 0},
                    Value() > 0.5f ? FxSprite::Clips::WallSlamSmoke0 : FxSprite::Clips::WallSlamSmoke1,
                    {.order = order, .fpsMultiplier = Random::Range(0.7f, 1.2f), .rotation = point->Angle()});
  }
}
