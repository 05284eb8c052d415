#pragma once
#include "engine/sprites/BoxCollider.h"
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

/// A cloud that drifts to the right.
class BackgroundCloud : public Component {
 public:
  float moveSpeed = 1;  // tenths of a unit a second
  Box Bounds() const { return collider ? collider->WorldBox() : sprite->Bounds(); }
  engine::Sprite& Sprite() const { return *sprite; }

  void Describe(Fields& fields) override { MEMBERS(fields, moveSpeed); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Ref<engine::Sprite> sprite;
  Ref<engine::BoxCollider> collider;
};

/// Keeps a number of clouds around the camera: one that drifts out on one side comes in again on the other.
class BackgroundCloudSpawner : public Component {
 public:
  void Describe(Fields& fields) override;

  /// The clouds come into view anew, once the layer that carries them has followed the camera.
  void OnMainCharacterSpawn() { mustResetPositions = true; }

 protected:
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void ResetPositions();
  Box SpawnArea() const;
  float RandomHeight() const;
  void ResetCloud(BackgroundCloud& cloud);
  void BringBack(BackgroundCloud& cloud, const Box& area);

  int cloudCount = 5;
  float spawnPositionMinY = -0.2f, spawnPositionMaxY = 0.2f;  // from the spawner
  float cloudMoveSpeedMin = 0.1f, cloudMoveSpeedMax = 0.25f;
  std::vector<Ref<Object>> cloudPrefabs;
  engine::SortingLayer sortingLayer = engine::SortingLayer::Background;
  int sortingOrder = 1;

  Vector3 spawnAreaDimensions;
  std::vector<Ref<BackgroundCloud>> clouds;
  bool mustResetPositions = false;
};

/// A cloud that drifts to the right, also while play is paused.
class CloudMovement : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, speed); }

 protected:
  void OnStep() override;

 private:
  float speed = 0;
};
