#pragma once
#include "engine/graphics/Renderer.h"
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// Shows one picture of a collection at its object's place.
class Sprite : public Renderer {
 public:
  Color color;
  bool flipX = false;  // mirrors about the object's origin, box colliders too
  Vector3 scale{1, 1, 1};

  void Describe(Fields& fields) override;
  void Show(const std::shared_ptr<const SpriteCollection>& newCollection, int id);
  bool Show(std::string_view name);  // of the collection that it has; false when there is none
  int Id() const;                    // -1 while nothing is shown
  const std::shared_ptr<const SpriteCollection>& Collection() const { return collection; }
  const SpriteDefinition* Definition() const;  // none while nothing is shown

  // Without the object's own scale.
  virtual Box LocalBounds() const;
  Box UntrimmedBounds() const;
  Box Bounds() const override;

 protected:
  void Draw(Painter& painter) const override;
  /// Draws a part of the present picture: `place` in units from the origin, `share` as fractions of the picture.
  void DrawPart(Painter& painter, Rect place, Rect share) const;
  Box Scaled(const Box& box) const;  // with the sprite's own scale, and flipped

 private:
  std::shared_ptr<const SpriteCollection> collection;
  static constexpr int asAuthored = -2;  // until it is first asked for, which may be before creation
  mutable int id = asAuthored;
  std::string name;  // authored; empty: the first
};

}  // namespace engine
