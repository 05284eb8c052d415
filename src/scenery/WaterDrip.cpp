#include "scenery/WaterDrip.h"

#include "audio/AudioManager.h"
#include "camera/ActionArea.h"
#include "collision/Collision.h"
#include "collision/Sprite.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"
#include "kit/Pooling.h"

using Random::Range;

WaterDrip* WaterDrip::Spawn(Vector3 position, float floorCollisionHeight) {
  Pooling* pooling = Pooling::Instance();
  auto* drop = pooling ? pooling->Spawn<WaterDrip>(Pooling::Prefab::WaterDrip, position) : nullptr;
  if (drop) drop->Initialize(floorCollisionHeight);
  return drop;
}

void WaterDrip::Initialize(float floorCollisionHeight) {
  cachedFloorCollisionHeight = floorCollisionHeight;
  isFalling = true;
  startTime = GameTime::time;
  mainSpriteAnimator->ShownOn().flipX = false;
  mainSpriteAnimator->PlayFrom("falling");
}

Box WaterDrip::MakeCollisionBounds(Vector3 position) {
  return {position + Vector3(0.025f, 0.1f, 0), {0.05f, 0.4f, 50}};
}

void WaterDrip::OnCreate() { mainSpriteAnimator = object().GetBelow<SpriteAnimator>(); }

void WaterDrip::OnStep() {
  constexpr float farAway = 20;
  const Heroine* heroine = Heroine::Instance();
  if (heroine && glm::distance(object().Position(), heroine->object().Position()) > farAway) return DespawnOrDestroy();
  if (isFalling)
    Fall();
  else if (!mainSpriteAnimator->IsPlaying())
    DespawnOrDestroy();
}

void WaterDrip::Fall() {
  float velocity = fallVelocity.At((GameTime::time - startTime) / 0.6f);
  Vector3 position = object().Position();
  position.y -= velocity * GameTime::deltaTime * 5.4f;
  Vector3 scale = object().LocalScale();
  scale.y = Lerp(0.6f, 1.8f, InverseLerp(1.3f, 3, velocity));
  object().SetLocalScale(scale);
  object().SetPosition(position);
  if (position.y <= cachedFloorCollisionHeight) Splash();
}

void WaterDrip::Splash() {
  isFalling = false;
  Vector3 place{object().Position().x, cachedFloorCollisionHeight, 0};
  object().SetPosition(place);
  object().SetLocalScale({1, 1, 1});
  mainSpriteAnimator->ShownOn().flipX = Random::Value() > 0.5f;
  mainSpriteAnimator->PlayFrom("splash");
  engine::Camera* camera = engine::Camera::Main();
  if (camera && MiscMethods::IsVisible({place, {1, 1, 1}}, *camera)) AudioManager::PlayWaterDropAudioClip();
}

void WaterDripSpawner::OnCreate() {
  mainSpriteAnimator = object().GetBelow<SpriteAnimator>();
  mainSpriteAnimator->ShownOn().visible = false;
  if (!isUsedInProceduralLevel) SetUp();
}

bool WaterDripSpawner::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order0) return true;
  SetUp();
  if (auto* element = object().Get<ActionAreaElement>()) {  // awake while any part of the drop's path is near
    Vector3 place = object().Position();
    Box path{place, {1, 1, 50}};
    path.Enclose({place.x, cachedFloorCollisionHeight, place.z});
    element->OverrideBounds(path);
  }
  return true;
}

void WaterDripSpawner::SetUp() {
  isSetUp = true;
  StickToCeiling();
  FindFloor();
  Wait();
}

void WaterDripSpawner::StickToCeiling() {
  Vector3 place = object().Position();
  Collision::Obstacle ceiling;
  if (!Collision::FindObstacle({place - Vector3(0, 0.035f, 0), {0.2f, 0.05f, 50}}, Collision::SearchForSolid(Side::Top),
                               ceiling))
    return Logging::LogError("couldn't find a ceiling");
  object().SetPosition(place + Vector3(0, ceiling.distance - 0.1f, 0));
}

void WaterDripSpawner::FindFloor() {
  Vector3 place = object().Position();
  Collision::ObstacleSearch search = Collision::SearchForSolid(Side::Bottom);
  search.considerNonSolidFxTilesToBeSolid = true;  // drops splash on water
  Collision::Obstacle floor;
  bool isFound = Collision::FindObstacle(WaterDrip::MakeCollisionBounds(place), search, floor);
  cachedFloorCollisionHeight = isFound ? place.y - floor.distance + 0.25f : 10;
}

void WaterDripSpawner::Wait() {
  isWaiting = true;
  startTime = GameTime::time;
  waitTime = Range(1.0f, 5.0f);
  mainSpriteAnimator->ShownOn().visible = false;
}

void WaterDripSpawner::OnLateStep() {
  if (!isSetUp) return;
  if (isWaiting) {
    if (GameTime::time - startTime <= waitTime) return;
    isWaiting = hasSpawnedWaterDrip = false;
    mainSpriteAnimator->ShownOn().visible = true;
    return mainSpriteAnimator->PlayFrom("accumulating");
  }
  constexpr float dropLeavesAfter = 1.63f;
  if (!hasSpawnedWaterDrip && mainSpriteAnimator->Seconds() >= dropLeavesAfter) {
    hasSpawnedWaterDrip = true;
    WaterDrip::Spawn(object().Position() - Vector3(0, 0.4f, 0), cachedFloorCollisionHeight + Range(-0.05f, 0.05f));
  }
  if (!mainSpriteAnimator->IsPlaying()) Wait();
}
