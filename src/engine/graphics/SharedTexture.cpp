#include "engine/graphics/SharedTexture.h"

#include "engine/graphics/PicturePacker.h"
#include "engine/maths/Maths.h"

namespace engine {

namespace {

constexpr int side = 2048;  // every phone can do that

struct Sheet {
  std::shared_ptr<Texture> texture = std::make_shared<Texture>("shared", side, side);
  PicturePacker packer{side};
};

}  // namespace

SharedTexture SharedTexture::Place(const Picture& picture) {
  static std::map<size_t, SharedTexture> places;
  static Sheet sheet;
  std::string_view bytes(reinterpret_cast<const char*>(picture.pixels.data()),
                         picture.pixels.size() * sizeof(ByteColor));
  SharedTexture& place = places[std::hash<std::string_view>()(bytes) + static_cast<size_t>(picture.width)];
  if (place.texture) return place;
  if (picture.width > side / 2 || picture.height > side / 2) {  // it would leave little room for others
    auto own = std::make_shared<Texture>("large", picture.width, picture.height);
    own->Replace(0, 0, picture);
    return place = {own, {{0, 0}, {1, 1}}};
  }
  auto corner = sheet.packer.Place(picture.width, picture.height);
  if (sheet.packer.Height() > side) {  // it is full
    sheet = Sheet();
    corner = sheet.packer.Place(picture.width, picture.height);
  }
  auto [x, y] = corner;
  sheet.texture->Replace(x, y, picture);
  place.texture = sheet.texture;
  place.area.min = Vector2(x, y) / static_cast<float>(side);
  place.area.size = Vector2(picture.width, picture.height) / static_cast<float>(side);
  return place;
}

}  // namespace engine
