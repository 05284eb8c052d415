#pragma once
#include "engine/graphics/Renderer.h"
#include "kit/Platform.h"

/// The glowing border, or shaft of light, of a story slate.
class ColliderBorderMesh : public Component {
 public:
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
  template <class T>
  void Set(std::string_view name, const T& value);

  Ref<engine::Renderer> renderer;
  engine::ShaderValues values;
  Color startColor;
  float currentAlpha = 1;
};
