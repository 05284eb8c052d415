#pragma once
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"
#include "kit/Spawnable.h"

/// A number that rises where something was won or lost.
class SmallText : public PoolMessageReceiver {
 public:
  void Describe(Fields& fields) override { fields("moveUp", moveUp); }

  static void Spawn(Vector3 position, int number, float extraShowTime = 0);

 protected:
  void OnCreate() override { textMesh = &object().Require<engine::TextMesh>(); }
  void OnStep() override;

 private:
  Curve moveUp;  // 0 to 1
  Ref<engine::TextMesh> textMesh;
  Vector3 startPosition;
  float startTime = 0, extraShowTime = 0;
};
