#pragma once
#include <filesystem>
#include <string_view>
#include <vector>

#include "engine/maths/Color.h"

namespace engine {

/// Pixels in memory, row by row from the top.
struct Picture {
  int width = 0, height = 0;
  std::vector<ByteColor> pixels;

  Picture() = default;
  Picture(int width, int height, ByteColor fill = {0, 0, 0, 0})
      : width(width), height(height), pixels(static_cast<size_t>(width) * static_cast<size_t>(height), fill) {}

  ByteColor& At(int x, int y) {
    return pixels[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)];
  }
  const ByteColor& At(int x, int y) const { return const_cast<Picture*>(this)->At(x, y); }

  /// A PNG file below one of the content folders. Empty when it is missing or broken; that is reported.
  static Picture Read(std::string_view path);
  /// Writes a PNG file. False when that failed.
  bool Write(const std::filesystem::path& file) const;
};

}  // namespace engine
