#pragma once
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"
#include "kit/Spawnable.h"

/// A number that rises where something was won or lost.
class SmallText : public PoolMessageReceiver {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, moveUp); }

  static void Spawn(Vector3 position, int number, float extraShowTime = 0);

 protected:
  void OnCreate() override { textMesh = &object().Require<engine::TextMesh>(); }
  void OnStep() override;

 private:
  Curve moveUp;  // its height, in units of 0.4, over its time from 0 to 1
  Ref<engine::TextMesh> textMesh;
  Vector3 startPosition;
  float startTime = 0, extraShowTime = 0;
};
