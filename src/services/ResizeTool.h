#pragma once
#include "engine/graphics/Picture.h"

namespace ResizeTool {

/// Stretches a picture to another size. Its pixels stay sharp.
inline void Resize(engine::Picture& picture, int width, int height) {
  engine::Picture resized(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      resized.At(x, y) = picture.At(x * picture.width / width, y * picture.height / height);
  picture = std::move(resized);
}

}  // namespace ResizeTool
