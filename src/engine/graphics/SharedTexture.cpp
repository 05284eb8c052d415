#include "engine/graphics/SharedTexture.h"

#include "engine/maths/Maths.h"

namespace engine {

namespace {

constexpr int side = 2048;  // every phone can do that

/// Fills its texture with rows of pictures.
struct Sheet {
  std::shared_ptr<Texture> texture = std::make_shared<Texture>("shared", Picture(side, side));
  int x = 0, y = 0, rowHeight = 0;

  bool Find(int width, int height) {
    if (x + width > side) {
      x = 0;
      y += std::exchange(rowHeight, 0);
    }
    return x + width <= side && y + height <= side;
  }
};

}  // namespace

SharedTexture SharedTexture::Place(const Picture& picture) {
  static std::map<size_t, SharedTexture> places;
  static Sheet sheet;
  std::string_view bytes(reinterpret_cast<const char*>(picture.pixels.data()),
                         picture.pixels.size() * sizeof(ByteColor));
  SharedTexture& place = places[std::hash<std::string_view>()(bytes) + static_cast<size_t>(picture.width)];
  if (place.texture) return place;
  if (picture.width > side / 2 || picture.height > side / 2)  // it would leave little room for others
    return place = {std::make_shared<Texture>("large", picture), {{0, 0}, {1, 1}}};
  if (!sheet.Find(picture.width, picture.height)) {
    sheet = Sheet();
    sheet.Find(picture.width, picture.height);
  }
  sheet.texture->Replace(sheet.x, sheet.y, picture);
  place.texture = sheet.texture;
  place.area.min = Vector2(sheet.x, sheet.y) / static_cast<float>(side);
  place.area.size = Vector2(picture.width, picture.height) / static_cast<float>(side);
  sheet.x += picture.width;
  sheet.rowHeight = std::max(sheet.rowHeight, picture.height);
  return place;
}

}  // namespace engine
