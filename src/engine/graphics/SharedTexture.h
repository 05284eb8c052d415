#pragma once
#include <memory>

#include "engine/graphics/Texture.h"
#include "engine/maths/Box.h"

namespace engine {

/// A place in a large texture that many small pictures share, so that sprites of different sheets can be drawn at once.
struct SharedTexture {
  std::shared_ptr<const Texture> texture;
  Rect area;  // as shares of it, from the upper left corner

  /// Equal pictures get the same place, so sheets can be read again and again.
  static SharedTexture Place(const Picture& picture);
};

}  // namespace engine
