#include "challenges/SkullMark.h"

#include "engine/scene/Templates.h"
#include "pickups/BaseSpawner.h"

/// Beside the middle of its trail.
static Vector3 FindPlace(const BaseSpawner& spawner) {
  constexpr float beside = 0.85f;
  Vector2 trail = spawner.FirstToLast();
  Vector2 aside = std::abs(trail.x) < std::abs(trail.y) ? Vector2(beside, 0) : Vector2(0, beside);
  return spawner.PrizeSpawnPoint() + Vector3(trail * 0.5f + aside, 0);
}

void SkullMark::ShowAll() {
  const Object* mark = engine::Templates::Find("_prefabs/_challenges/skullMark");
  for (BaseSpawner* spawner : engine::Scenes::All<BaseSpawner>())
    if (spawner->ChunkWithinSectionIndex() >= 0 && spawner->OwesPrize())
      Instantiate(mark, FindPlace(*spawner), engine::unturned, &spawner->object());
}

void SkullMark::HideAll() {
  for (SkullMark* mark : engine::Scenes::All<SkullMark>()) mark->object().Destroy();
}

void SkullMark::OnStep() {
  if (!object().Parent()->Require<BaseSpawner>().OwesPrize()) object().Destroy();
}
