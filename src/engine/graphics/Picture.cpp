#include "engine/graphics/Picture.h"

#include "engine/device/Device.h"
#include "engine/files/Files.h"

#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#define STB_IMAGE_WRITE_IMPLEMENTATION
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace engine {

Picture Picture::Read(std::string_view path) {
  auto report = [&](std::string_view reason) {
    Device::Log(LogLevel::Error, std::string(path) + ": " + std::string(reason));
    return Picture();
  };
  auto file = Files::FindContent(path);
  auto bytes = file ? Files::Read(*file) : std::nullopt;
  if (!bytes) return report("there is no such file");
  int width, height, channels;
  stbi_uc* pixels =
      stbi_load_from_memory(bytes->data(), static_cast<int>(bytes->size()), &width, &height, &channels, 4);
  if (!pixels) return report(stbi_failure_reason());
  Picture picture(width, height);
  std::copy_n(pixels, picture.pixels.size() * sizeof(ByteColor), reinterpret_cast<stbi_uc*>(picture.pixels.data()));
  stbi_image_free(pixels);
  return picture;
}

bool Picture::Write(const std::filesystem::path& file) const {
  Bytes bytes;
  auto append = [](void* to, void* data, int size) {
    auto* first = static_cast<uint8_t*>(data);
    static_cast<Bytes*>(to)->insert(static_cast<Bytes*>(to)->end(), first, first + size);
  };
  return stbi_write_png_to_func(append, &bytes, width, height, 4, pixels.data(), 0) && Files::Write(file, bytes);
}

}  // namespace engine
