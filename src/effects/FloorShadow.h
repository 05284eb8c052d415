#pragma once
#include "kit/Platform.h"

/// A dark strip on the floor below the heroine or another creature. All are placed anew in every frame.
class FloorShadow : public Component {
 public:
  static void Initialize(Object& root);  // the parent of new ones
  static FloorShadow* Spawn();           // none without a template
  void SetDimensions(float x, float y, float width, float height);
  void SetAlpha(float alpha);

  static void DespawnAllInstances();
  static void OnLevelLoaded();
};

/// Lets every sprite, then the heroine, cast its shadow.
class DrawShadows : public Component {
 protected:
  void OnLateStep() override;
};
