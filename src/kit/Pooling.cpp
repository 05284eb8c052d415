#include "kit/Pooling.h"

#include "engine/files/Files.h"
#include "engine/scene/Templates.h"
#include "kit/GlobalRandom.h"
#include "kit/Logging.h"

FastPool::FastPool(const Object& template_, int preloadCount) : prefab(const_cast<Object*>(&template_)) {
  std::vector<Spawnable*> preloaded;
  for (int i = 0; i < preloadCount; ++i) preloaded.push_back(Spawn({}));
  for (auto last = preloaded.rbegin(); last != preloaded.rend(); ++last)  // so that the first made is used first
    if (*last) (*last)->DespawnOrDestroy();
}

Spawnable* FastPool::Spawn(Vector3 position, Quaternion rotation) {
  std::erase(despawnedInstances, nullptr);  // somebody destroyed them
  Spawnable* spawned;
  if (despawnedInstances.empty()) {
    GlobalRandom::Undisturbed floor;
    spawned = &Instantiate(prefab, position, rotation)->Require<Spawnable>();
    spawned->fastPool = this;
    spawned->isDespawned = true;
  } else {
    spawned = despawnedInstances.back();
    despawnedInstances.pop_back();
    Object& object = spawned->object();
    object.SetActive(true);
    object.SetPosition(position);
    object.SetRotation(rotation);
    object.SetLocalScale({1, 1, 1});
  }
  spawned->OnSpawned();
  return spawned;
}

void FastPool::Despawn(Spawnable& spawnable) {
  constexpr float far = -10000;
  Object& object = spawnable.object();
  object.SetPosition({far, far, far});
  object.SetRotation(engine::unturned);
  despawnedInstances.push_back(&spawnable);
  spawnable.OnDespawned();
  object.SetActive(false);
  object.SetParent(nullptr);
}

namespace {

// The template of each kind; an empty path means that there is no pool.
std::string TemplatePath(Pooling::Prefab prefab) {
  using enum Pooling::Prefab;
  std::string name = engine::NameOf(prefab);
  name[0] = static_cast<char>(std::tolower(name[0]));
  if (name.starts_with("dummy") || prefab == ProgressBarMoonPoint) return "";
  if (prefab == DiscShotNoPhysics) return "_prefabs/discShotNoPhysicsStraightLine";
  if (prefab == LevelPortalBackgroundStarMiddleground0) return "_prefabs/levelPortalIslandStarBackground0";
  if (prefab == LevelPortalBackgroundStarMiddleground1) return "_prefabs/levelPortalIslandStarBackground1";
  if (prefab == LevelPortalBackgroundStarBackground0 || prefab == LevelPortalBackgroundStarBackground1)
    return "_prefabs/levelPortalIslandStarMiddleground0";
  if (name.starts_with("topExitSequence")) return "_prefabs/_topExitSequence/" + name;
  std::string pickup = "_prefabs/_pickups/" + name;
  return engine::Files::FindContent("resources/" + pickup + ".json") ? pickup : "_prefabs/" + name;
}

}  // namespace

void Pooling::OnCreate() {
  SetInstance(this);
  for (size_t i = 0; i < fastPools.size(); ++i) {
    std::string path = TemplatePath(static_cast<Prefab>(i));
    bool exists = engine::Files::FindContent("resources/" + path + ".json").has_value();
    const Object* found = exists ? engine::Templates::Find(path) : nullptr;
    if (!found) continue;
    if (!found->Get<Spawnable>()) {
      Logging::LogError("pooled template " + found->name + " has no Spawnable");
      continue;
    }
    fastPools[i] = std::make_unique<FastPool>(*found, i < preloadInstanceCounts.size() ? preloadInstanceCounts[i] : 0);
  }
}

Spawnable* Pooling::Spawn(Prefab prefab, Vector3 position, Quaternion rotation) {
  auto index = static_cast<size_t>(prefab);
  if (index < fastPools.size() && fastPools[index]) return fastPools[index]->Spawn(position, rotation);
  static std::set<Prefab> reported;
  if (reported.insert(prefab).second) Logging::LogWarning("there is no pool for " + engine::NameOf(prefab));
  return nullptr;
}

const Object* Pooling::Template(Prefab prefab) const {
  auto index = static_cast<size_t>(prefab);
  return index < fastPools.size() && fastPools[index] ? &fastPools[index]->Prefab() : nullptr;
}
