#include "effects/LiquidSplashSpawner.h"

#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

using Random::Range, Random::Value;

void LiquidSplashSpawner::Describe(Fields& fields) {
  MEMBERS(fields, liquidType, spawnRate);
  MEMBERS(fields, spawnTop, spawnBottom, spawnLeft, spawnRight);
  MEMBERS(fields, sortingLayer, sortingOrder, padding, offset);
}

Box LiquidSplashSpawner::Bounds() const {
  Vector3 size = glm::abs(object().DirectionToWorld(Vector3(padding, 0)));
  return {object().ToWorld(Vector3(offset, 0)), {size.x, size.y, 50}};
}

void LiquidSplashSpawner::WaitForNext() { nextSpawnTime = GameTime::time + Range(0.016f, 1 / spawnRate); }

void LiquidSplashSpawner::OnStep() {
  if (GameTime::time < nextSpawnTime) return;
  if (spawnTop) Burst(Side::Top);
  if (spawnBottom) Burst(Side::Bottom);
  if (spawnLeft) Burst(Side::Left);
  if (spawnRight) Burst(Side::Right);
  WaitForNext();
}

void LiquidSplashSpawner::Burst(Side edge) const {
  Vector3 start, end;
  ExtensionMethods::GetEdgeEndPoints(Bounds(), edge, true, start, end);
  int count = static_cast<int>(Clamp(Range(0.2f, 0.7f) * glm::distance(start, end), 1, 2));
  for (; count > 0; --count) {
    Vector3 place = Lerp(start, end, Value()) + edge.ToVector(Range(-0.1f, 0.1f));
    bool flipX;
    FxSprite::Clips clip = FxSprite::GetSplash(liquidType, edge, flipX);
    FxSprite::Spawn(place, clip,
                    {.movingRight = !flipX, .order = sortingOrder, .randomizeSpeed = 0.55f, .layer = sortingLayer});
  }
}
