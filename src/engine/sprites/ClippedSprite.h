#pragma once
#include "engine/sprites/Sprite.h"

namespace engine {

/// Shows a rectangle of its picture, also while that is animated.
class ClippedSprite : public Sprite {
 public:
  Rect region{{0, 0}, {1, 1}};  // fractions of the picture, from its lower left corner

  void Describe(Fields& fields) override;

 protected:
  void Draw(Painter& painter) const override;
};

}  // namespace engine
