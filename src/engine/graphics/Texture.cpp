#include "engine/graphics/Texture.h"

#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

#include <cstring>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/graphics/Gpu.h"

namespace engine {

Picture Picture::Read(std::string_view path) {
  auto report = [&](std::string_view reason) {
    Device::Log(LogLevel::Error, std::string(path) + ": " + std::string(reason));
    return Picture();
  };
  auto found = Files::FindContent(path);
  if (!found) return report("there is no such file");
  auto bytes = Files::Read(*found);
  if (!bytes) return report("cannot be read");
  int width, height;
  auto* pixels = stbi_load_from_memory(bytes->data(), static_cast<int>(bytes->size()), &width, &height, nullptr, 4);
  if (!pixels) return report(std::string("is not a whole picture: ") + stbi_failure_reason());
  Picture picture(width, height);
  std::memcpy(picture.pixels.data(), pixels, picture.pixels.size() * sizeof(ByteColor));
  stbi_image_free(pixels);
  return picture;
}

bool Picture::Write(const std::string& path) const {
  return stbi_write_png(path.c_str(), width, height, 4, pixels.data(), width * 4) != 0;
}

Texture::Texture(std::string name, Picture picture, Filter filter)
    : name(std::move(name)), width(picture.width), height(picture.height), filter(filter), picture(std::move(picture)) {}

Texture::Texture(std::string name, int width, int height)
    : name(std::move(name)), width(width), height(height), filter(Filter::Smooth) {}

Texture::~Texture() { Gpu::Forget(*this); }

void Texture::SetPixels(Picture newPicture) {
  Gpu::Forget(*this);
  picture = std::move(newPicture);
  width = picture.width;
  height = picture.height;
}

const std::shared_ptr<Texture>& Texture::White() {
  static const auto white = std::make_shared<Texture>("white", Picture(1, 1, {255, 255, 255, 255}));
  return white;
}

RenderTexture::~RenderTexture() { Gpu::Forget(*this); }

}  // namespace engine
