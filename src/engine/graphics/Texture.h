#pragma once
#include <memory>
#include <string>

#include "engine/graphics/Picture.h"
#include "engine/scene/Assets.h"

namespace engine {

/// A picture for drawing. Its first row is at v = 0. Game pixels stay sharp squares at every size.
class Texture {
 public:
  Texture(std::string name, const Picture& picture);
  Texture(std::string name, int width, int height);  // for `Replace` to fill
  virtual ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  const std::string name;
  int Width() const { return width; }
  int Height() const { return height; }
  /// Its pixels as they are now.
  virtual Picture Read() const;
  /// Puts new pixels in place of some, from column x and row y on.
  void Replace(int x, int y, const Picture& part);

  static const std::shared_ptr<Texture>& White();  // one white pixel

 private:
  friend class Gpu;

  /// New pixels from `Replace`. A window that is opened again needs it; packed, it takes a twentieth of the memory.
  struct Part {
    int x, y, width, height;
    std::vector<uint8_t> packed;
    Picture Unpack() const;
  };

  int width, height;
  std::vector<Part> parts;
  // On the graphics processor, from the first drawing on.
  mutable unsigned handle = 0, frame = 0;  // to draw from it, and into it
  mutable int session = 0;                 // in which it was made: windows may close and open
};

/// A texture that cameras draw into.
class RenderTexture : public Texture {
 public:
  RenderTexture(std::string name, int width, int height) : Texture(std::move(name), width, height) {}
  Picture Read() const override;
};

/// content/resources/PATH.png
template <>
struct AssetLoader<Texture> {
  static std::shared_ptr<Texture> Load(std::string_view path);
};

}  // namespace engine
