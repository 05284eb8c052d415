#include "scenery/BackgroundCloudSpawner.h"

#include "collision/Collision.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Random.h"
#include "engine/time/Time.h"
#include "kit/GameTime.h"

using Random::Range;

void BackgroundCloud::OnCreate() {
  sprite = object().GetBelow<engine::Sprite>();
  collider = sprite->object().Get<engine::BoxCollider>();
}

void BackgroundCloud::OnStep() {
  object().SetPosition(object().Position() + Vector3(moveSpeed * 0.1f * GameTime::deltaTime, 0, 0));
}

void BackgroundCloudSpawner::Describe(Fields& fields) {
  MEMBERS(fields, cloudCount, cloudPrefabs);
  MEMBERS(fields, spawnPositionMinY, spawnPositionMaxY);
  MEMBERS(fields, cloudMoveSpeedMin, cloudMoveSpeedMax);
  MEMBERS(fields, sortingLayer, sortingOrder);
}

void BackgroundCloudSpawner::OnFirstRun() {
  engine::Camera* camera = engine::Camera::Main();
  std::erase_if(cloudPrefabs, [](const auto& prefab) { return !prefab; });  // of those that can't be read
  if (!camera || cloudPrefabs.empty()) return;
  spawnAreaDimensions = camera->View().Size() * 1.4f;
  for (int i = 0; i < cloudCount; ++i) {
    const Object* prefab = cloudPrefabs[static_cast<size_t>(Range(0, static_cast<int>(cloudPrefabs.size())))];
    auto& cloud = Instantiate(prefab, {}, engine::unturned, &object())->Require<BackgroundCloud>();
    cloud.Sprite().sortingLayer = sortingLayer;
    cloud.Sprite().order = sortingOrder;
    ResetCloud(cloud);
    clouds.push_back(&cloud);
  }
  ResetPositions();
}

Box BackgroundCloudSpawner::SpawnArea() const {
  return {engine::Camera::Main()->object().Position(), {spawnAreaDimensions.x, spawnAreaDimensions.y, 50}};
}

float BackgroundCloudSpawner::RandomHeight() const {
  return object().Position().y + Range(spawnPositionMinY, spawnPositionMaxY);
}

void BackgroundCloudSpawner::ResetCloud(BackgroundCloud& cloud) {
  cloud.moveSpeed = Range(cloudMoveSpeedMin, cloudMoveSpeedMax);
  cloud.Sprite().flipX = Random::Value() > 0.5f;
}

void BackgroundCloudSpawner::ResetPositions() {
  for (BackgroundCloud* cloud : clouds) {
    Box area = SpawnArea();
    if (cloud)
      cloud->object().SetPosition(Collision::AlignedToPixel({Range(area.Min().x, area.Max().x), RandomHeight(), 0}));
  }
}

void BackgroundCloudSpawner::OnLateStep() {
  if (clouds.empty() || !engine::Camera::Main()) return;
  if (std::exchange(mustResetPositions, false)) ResetPositions();
  constexpr float margin = 5.01f;
  Box area = SpawnArea();
  for (BackgroundCloud* cloud : clouds) {
    if (!cloud) continue;
    Box bounds = cloud->Bounds();
    if (bounds.Max().x < area.Min().x - margin || bounds.Min().x > area.Max().x + margin) BringBack(*cloud, area);
  }
}

void BackgroundCloudSpawner::BringBack(BackgroundCloud& cloud, const Box& area) {
  float beyond = cloud.Bounds().extents.x + Range(0.0f, 5.0f);
  bool isRight = cloud.object().Position().x > area.center.x;
  cloud.object().SetPosition({isRight ? area.Min().x - beyond : area.Max().x + beyond, RandomHeight(), 0});
  ResetCloud(cloud);
}

void CloudMovement::OnStep() {
  object().SetPosition(object().Position() + Vector3(speed * engine::Time::Delta(), 0, 0));
}
