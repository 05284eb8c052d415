#pragma once
#include "engine/graphics/Material.h"
#include "engine/scene/Scene.h"

namespace engine {

class Painter;

/// Drawn in this order.
enum class SortingLayer { Background, Foreground, Gui };

/// Marks a component that itself draws all renderers below it, in the order of the hierarchy.
class DrawsBelow {
 public:
  virtual ~DrawsBelow() = default;
};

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
  /// Sets one of them, and keeps the others.
  template <class V>
  void Apply(int id, V value) {
    values.Set(id, std::move(value));
  }
  /// Hides everything of it below a height in the world, until it is given another height, or none.
  void HideBelow(std::optional<float> height);
  const ShaderValues& Values() const { return values; }

 protected:
  // Subclasses that override these call them.
  void OnEnabled() override;
  void OnDisabled() override;
  void OnMoved() override;

  /// With `isOverlay` set, cameras don't see it: the screen shows this part of the world on top of all they see.
  virtual Rect Overlay() const { return {}; }
  bool isOverlay = false;

  /// Hands its pictures to the painter, placed in the world.
  virtual void Draw(Painter& painter) const = 0;

 private:
  friend class Drawing;
  ShaderValues values;
  static constexpr size_t unlisted = ~size_t{0};
  size_t index = unlisted;  // among all that are on and draw for themselves
  bool hasOwnMaterial = false;
};

}  // namespace engine
