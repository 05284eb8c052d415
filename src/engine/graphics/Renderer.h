#pragma once
#include "engine/graphics/Material.h"
#include "engine/graphics/Painter.h"
#include "engine/scene/Scene.h"

namespace engine {

/// Drawn in this order.
enum class SortingLayer { Background, Foreground, Gui };

/// Base of everything that is drawn. Within a sorting layer `order` decides, then what is farther from the camera
/// comes first, then what was created first.
class Renderer : public Component {
 public:
  bool visible = true;  // what is hidden still animates and collides
  SortingLayer sortingLayer = SortingLayer::Background;
  int order = 0;
  std::shared_ptr<Material> material;  // none: the plain picture

  void Describe(Fields& fields) override;

  virtual Box Bounds() const = 0;  // in the world

  /// The material, from now on a copy for this renderer alone.
  Material& OwnMaterial();
  /// Values for this renderer alone, until others are applied. The material stays as it is.
  void Apply(const ShaderValues& newValues) { values = newValues; }
  const ShaderValues& Values() const { return values; }

 protected:
  // Subclasses that override these call them.
  void OnEnabled() override;
  void OnDisabled() override;

  /// Hands its pictures to the painter, placed in the world.
  virtual void Draw(Painter& painter) const = 0;

 private:
  friend class Drawing;
  ShaderValues values;
  size_t index = 0;  // among all that are on
  bool hasOwnMaterial = false;
};

}  // namespace engine
