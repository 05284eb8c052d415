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
  struct Step {
    float share, light;
  };
  static constexpr Step across[] = {{0, 0}, {0.35f, 1}, {0.65f, 1}, {1, 0}}, up[] = {{0, 0}, {0.2f, 1}, {1, 0}};
  std::vector<engine::Vertex> corners;
  auto add = [&](Step x, Step y) {
    corners.push_back({Flat(box.Min()) + Vector2(x.share, y.share) * Flat(box.Size()),
                       {x.share, 1 - y.share},
                       Color::white.WithAlpha(x.light * y.light).ToBytes()});
  };
  for (size_t row = 1; row < std::size(up); ++row)
    for (size_t column = 1; column < std::size(across); ++column)
      for (Step y : {up[row - 1], up[row]})
        for (Step x : {across[column - 1], across[column]}) add(x, y);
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
