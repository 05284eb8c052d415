#include "effects/WallSlamSmoke.h"

#include "collision/Collision.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/ExtensionMethods.h"

WallSlamSmoke::WallSlamSmoke(const Object& root, int order, float showProbability)
    : order(order), showProbability(showProbability) {
  for (Object* point : ExtensionMethods::FindInHierarchyStartingWith(root, "wallSlamSmokePoint"))
    spawnPoints.push_back(point);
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
