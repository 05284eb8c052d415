#include "effects/FloorShadow.h"

#include "collision/Sprite.h"
#include "engine/scene/Templates.h"
#include "engine/sprites/Sprite.h"
#include "heroine/Heroine.h"
#include "kit/Logging.h"
#include "kit/SceneMemory.h"

namespace {

std::vector<Ref<FloorShadow>> instances, instancesUnused;
Ref<Object> root;
bool isWaitingForLevelToLoad = false;

FloorShadow* Make() {
  Object* made = Instantiate(engine::Templates::Find("_prefabs/floorShadow"), {}, engine::unturned, root);
  return made ? made->Get<FloorShadow>() : nullptr;
}

}  // namespace

void FloorShadow::Initialize(Object& newRoot) { root = &newRoot; }

FloorShadow* FloorShadow::Spawn() {
  if (isWaitingForLevelToLoad) {
    Logging::LogWarning("returning a dummy instance because we're waiting to load on a new level");
    return Make();
  }
  if (!instancesUnused.empty()) {
    FloorShadow* shadow = instancesUnused.back();
    instancesUnused.pop_back();
    if (shadow) shadow->object().SetActive(true);
    return shadow;
  }
  FloorShadow* shadow = Make();
  if (shadow) instances.push_back(shadow);
  return shadow;
}

void FloorShadow::SetDimensions(float x, float y, float width, float height) {
  object().SetPosition({x, y, object().Position().z});
  object().SetLocalScale({width, height + 0.0002f, 1});
}

void FloorShadow::SetAlpha(float alpha) {
  auto& sprite = object().Require<engine::Sprite>();
  sprite.color = sprite.color.WithAlpha(alpha);
}

void FloorShadow::DespawnAllInstances() {
  if (isWaitingForLevelToLoad) return Logging::LogWarning("returning because we're waiting to load on a new level");
  instancesUnused.clear();
  for (const auto& shadow : instances) {
    if (!shadow) continue;
    shadow->object().SetPosition({-1000, -1000, 0});
    shadow->object().SetActive(false);
    instancesUnused.push_back(shadow);
  }
}

const ForgetScene forgetShadows([](SceneMemory::Moment moment) {
  if (moment != SceneMemory::Moment::LevelAboutToUnload) return;
  instances.clear();
  instancesUnused.clear();
  isWaitingForLevelToLoad = true;
});

void FloorShadow::OnLevelLoaded() {
  isWaitingForLevelToLoad = false;
  root = nullptr;
}

void DrawShadows::OnLateStep() {
  Sprite::DrawShadows();
  if (Heroine* heroine = Heroine::Instance()) heroine->DrawShadow();
}
