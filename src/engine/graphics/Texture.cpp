#include "engine/graphics/Texture.h"

#include "engine/graphics/Gpu.h"

namespace engine {

Texture::Texture(std::string name, Picture given)
    : name(std::move(name)), width(given.width), height(given.height), picture(std::move(given)) {}
Texture::Texture(std::string name, int width, int height) : name(std::move(name)), width(width), height(height) {}
Texture::~Texture() { Gpu::Forget(*this); }

void Texture::Replace(int x, int y, const Picture& part) {
  if (picture.height < y + part.height) {
    auto pixels = [this](int rows) { return static_cast<size_t>(width) * static_cast<size_t>(rows); };
    picture.width = width;
    picture.height = y + part.height;
    picture.pixels.reserve(pixels(height));
    picture.pixels.resize(pixels(picture.height), {0, 0, 0, 0});
  }
  for (int row = 0; row < part.height; ++row) std::copy_n(&part.At(0, row), part.width, &picture.At(x, y + row));
  Gpu::Replace(*this, x, y, part);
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
