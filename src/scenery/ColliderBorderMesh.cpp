#include "scenery/ColliderBorderMesh.h"

#include "engine/graphics/Graphics.h"
#include "kit/GameTime.h"

using engine::Graphics::ValueId;

void ColliderBorderMesh::OnCreate() {
  renderer = &object().Require<engine::MeshRenderer>();
  int color = ValueId("_Color");
  if (renderer->material && renderer->material->values.Has(color))
    startColor = renderer->material->values.GetColor(color);
  currentAlpha = startColor.a;
}

void ColliderBorderMesh::Cover(const Box& box) {
  std::vector<engine::Vertex> corners;
  for (Vector2 share : {Vector2(0, 0), Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)})
    corners.push_back({Flat(box.Min()) + share * Flat(box.Size()),
                       {share.x, 1 - share.y},
                       Color::white.WithAlpha(1 - share.y).ToBytes()});  // it fades upwards
  object().Require<engine::MeshRenderer>().mesh = std::make_shared<engine::Mesh>(std::move(corners));
}

void ColliderBorderMesh::Set(std::string_view name, float value) {
  values.Set(ValueId(name), value);
  renderer->Apply(values);
}

void ColliderBorderMesh::SetAlpha(float alpha) {
  currentAlpha = alpha;
  values.Set(ValueId("_Color"), startColor.WithAlpha(startColor.a * alpha));
  renderer->Apply(values);
}

// All meshes of one material shimmer together.
void ColliderBorderMesh::OnStep() {
  static const int guiTime = ValueId("_GuiTime");
  if (renderer->material) renderer->material->values.Set(guiTime, GameTime::guiTime * 0.23f);
}
