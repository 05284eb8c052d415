#include "engine/graphics/Renderer.h"

#include "engine/graphics/Drawing.h"
#include "engine/graphics/Graphics.h"

namespace engine {

void Renderer::Describe(Fields& fields) { MEMBERS(fields, visible, sortingLayer, order, material); }

void Renderer::OnEnabled() {
  const Object* above = object().Parent();
  if (!above || !above->GetAbove<DrawsBelow>()) Drawing::Add(*this);
}

void Renderer::OnDisabled() { Drawing::Remove(*this); }

void Renderer::OnMoved() {
  Drawing::Remove(*this);
  if (IsActiveAndEnabled()) Renderer::OnEnabled();
}

void Renderer::HideBelow(std::optional<float> height) {
  static const int id = Graphics::ValueId("_ClipBelow");
  constexpr float nowhere = -10000;
  values.Set(id, height.value_or(nowhere));
}

Material& Renderer::OwnMaterial() {
  if (!hasOwnMaterial) {
    material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>("", Shaders::plain);
    hasOwnMaterial = true;
  }
  return *material;
}

}  // namespace engine
