#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Color.h"

namespace engine {

/// Pixels in memory, from the top row down.
struct Picture {
  int width = 0, height = 0;
  std::vector<ByteColor> pixels;

  Picture() = default;
  Picture(int width, int height, ByteColor fill = {0, 0, 0, 0})
      : width(width), height(height), pixels(static_cast<size_t>(width) * static_cast<size_t>(height), fill) {}
  ByteColor& At(int x, int y) { return pixels[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)]; }
  ByteColor At(int x, int y) const { return const_cast<Picture*>(this)->At(x, y); }

  /// A PNG file below content/; empty when it is missing or broken, which is reported.
  static Picture Read(std::string_view path);
  bool Write(const std::string& path) const;
};

/// What sprites and meshes are drawn from. It reaches the graphics processor when it is first drawn.
class Texture {
 public:
  enum class Filter { Crisp, Smooth };  // game pixels stay sharp squares; or soft, for light

  Texture(std::string name, Picture picture, Filter filter = Filter::Crisp);
  virtual ~Texture();
  Texture(const Texture&) = delete;

  std::string name;
  int Width() const { return width; }
  int Height() const { return height; }
  const Picture& Pixels() const { return picture; }
  void SetPixels(Picture newPicture);

  static const std::shared_ptr<Texture>& White();  // one white pixel

 protected:
  Texture(std::string name, int width, int height);

 private:
  friend class Gpu;
  int width, height;
  Filter filter = Filter::Crisp;
  Picture picture;
  unsigned handle = 0;  // 0 until it is first drawn
};

/// A texture that cameras draw into.
class RenderTexture : public Texture {
 public:
  RenderTexture(std::string name, int width, int height) : Texture(std::move(name), width, height) {}
  ~RenderTexture() override;

 private:
  friend class Gpu;
  unsigned frame = 0;
};

}  // namespace engine
