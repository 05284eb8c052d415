#pragma once
#include "engine/graphics/CameraAnchor.h"
#include "engine/sprites/Sprite.h"

namespace engine {

/// A sprite that repeats its picture over any size, growing from its anchor.
class TiledSprite : public Sprite {
 public:
  Anchor anchor = Anchor::MiddleCenter;
  bool sizesCollider = false;  // the box collider follows a new size at once
  bool slidesOut = false;      // the pattern moves with the far edge, as if pushed out of a wall

  void Describe(Fields& fields) override;
  void SetSize(Vector2 pixels);  // at least 1
  Vector2 Size() const { return size; }
  Box LocalBounds() const override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  Rect Area() const;  // in units from the origin
  Vector2 size{8, 8};
};

}  // namespace engine
