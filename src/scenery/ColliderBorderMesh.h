#pragma once
#include "engine/graphics/MeshRenderer.h"
#include "kit/Platform.h"

/// The shaft of light over a piece of a story slate.
class ColliderBorderMesh : public Component {
 public:
  /// Moves it over a box, given in the object's own space. It fades towards all sides.
  void Cover(const Box& box);
  void SetAlpha(float alpha);
  float GetAlpha() const { return currentAlpha; }
  void SetHeight(float height) { Set("_Height", height); }
  void SetAppearFactor(float factor) { Set("_AppearFactor", factor); }
  void SetOuterRingDisplacement(float displacement) { Set("_OuterRingDisplacement", displacement); }
  void SetInnerRingDisplacement(float displacement) { Set("_InnerRingDisplacement", displacement); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Set(std::string_view name, float value);

  Ref<engine::MeshRenderer> renderer;
  engine::ShaderValues values;
  Color startColor;
  float currentAlpha = 1;
};
