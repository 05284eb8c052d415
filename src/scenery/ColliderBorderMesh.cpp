#include "scenery/ColliderBorderMesh.h"

#include "engine/graphics/Graphics.h"
#include "kit/GameTime.h"

using engine::Graphics::ValueId;

void ColliderBorderMesh::OnCreate() {
  renderer = &object().Require<engine::Renderer>();
  int color = ValueId("_Color");
  if (renderer->material && renderer->material->values.Has(color))
    startColor = renderer->material->values.GetColor(color);
  currentAlpha = startColor.a;
}

template <class T>
void ColliderBorderMesh::Set(std::string_view name, const T& value) {
  values.Set(ValueId(name), value);
  renderer->Apply(values);
}

void ColliderBorderMesh::SetAlpha(float alpha) {
  currentAlpha = alpha;
  Set("_Color", startColor.WithAlpha(startColor.a * alpha));
}

// All meshes of one material shimmer together.
void ColliderBorderMesh::OnStep() {
  static const int guiTime = ValueId("_GuiTime");
  if (renderer->material) renderer->material->values.Set(guiTime, GameTime::guiTime * 0.23f);
}
