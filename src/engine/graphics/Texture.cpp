#include "engine/graphics/Texture.h"

#include <zlib.h>

#include "engine/graphics/Gpu.h"

namespace engine {

Texture::Texture(std::string name, const Picture& picture) : Texture(std::move(name), picture.width, picture.height) {
  Replace(0, 0, picture);
}
Texture::Texture(std::string name, int width, int height) : name(std::move(name)), width(width), height(height) {}
Texture::~Texture() { Gpu::Forget(*this); }

void Texture::Replace(int x, int y, const Picture& part) {
  uLong size = part.pixels.size() * sizeof(ByteColor);
  uLongf packedSize = compressBound(size);
  std::vector<uint8_t> packed(packedSize);
  compress2(packed.data(), &packedSize, reinterpret_cast<const Bytef*>(part.pixels.data()), size, Z_BEST_SPEED);
  packed.resize(packedSize);
  packed.shrink_to_fit();
  parts.push_back({x, y, part.width, part.height, std::move(packed)});
  Gpu::Replace(*this, x, y, part);
}

Picture Texture::Part::Unpack() const {
  Picture picture(width, height);
  uLongf size = picture.pixels.size() * sizeof(ByteColor);
  uncompress(reinterpret_cast<Bytef*>(picture.pixels.data()), &size, packed.data(), packed.size());
  return picture;
}

Picture Texture::Read() const {
  Picture whole(width, height);
  for (const Part& part : parts) {
    Picture picture = part.Unpack();
    for (int row = 0; row < part.height; ++row)
      std::copy_n(&picture.At(0, row), part.width, &whole.At(part.x, part.y + row));
  }
  return whole;
}

const std::shared_ptr<Texture>& Texture::White() {
  static const auto white = std::make_shared<Texture>("white", Picture(1, 1, {255, 255, 255, 255}));
  return white;
}

Picture RenderTexture::Read() const { return Gpu::Read({this, {{}, {Width(), Height()}}}); }

std::shared_ptr<Texture> AssetLoader<Texture>::Load(std::string_view path) {
  Picture picture = Picture::Read(Resources::FileOf(path, ".png"));
  return picture.pixels.empty() ? nullptr : std::make_shared<Texture>(std::string(path), std::move(picture));
}

}  // namespace engine
