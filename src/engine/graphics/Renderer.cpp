#include "engine/graphics/Renderer.h"

#include "engine/graphics/Drawing.h"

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

Material& Renderer::OwnMaterial() {
  if (!hasOwnMaterial) {
    material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>("", Shaders::plain);
    hasOwnMaterial = true;
  }
  return *material;
}

}  // namespace engine
