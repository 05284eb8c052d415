#include "engine/interface/Image.h"

#include "engine/graphics/Painter.h"

namespace engine {

namespace {

/// A part of a picture along one axis: where it lies, and which share of the picture it shows.
struct Part {
  float from, to;
  float shareFrom, shareTo;
};

/// Keeps both ends as they are and repeats what lies between, cut off at the last time. A single pixel can just as well
/// be stretched.
void Cover(std::vector<Part>& parts, float length, float picture, float low, float high, bool repeats) {
  parts.clear();
  if (!repeats) return parts.push_back({0, length, 0, 1});
  if (float ends = low + high; ends > length) low *= length / ends, high *= length / ends;
  float middle = picture - low - high, step = middle <= 1 ? length : middle;
  if (low > 0) parts.push_back({0, low, 0, low / picture});
  for (float at = low; at < length - high - 1e-3f; at += step) {
    float part = std::min(step, length - high - at);
    parts.push_back({at, at + part, low / picture, (low + std::min(part, middle)) / picture});
  }
  if (high > 0) parts.push_back({length - high, length, 1 - high / picture, 1});
}

/// Keeps only the parts that lie in a share of the length.
void Leave(std::vector<Part>& parts, float from, float to) {
  std::erase_if(parts, [=](const Part& part) { return part.to <= from || part.from >= to; });
  for (Part& part : parts) {
    Part whole = part;
    auto shareAt = [&](float at) {
      return whole.shareFrom + (whole.shareTo - whole.shareFrom) * (at - whole.from) / (whole.to - whole.from);
    };
    if (whole.from < from) part.from = from, part.shareFrom = shareAt(from);
    if (whole.to > to) part.to = to, part.shareTo = shareAt(to);
  }
}

}  // namespace

void Image::Describe(Fields& fields) {
  Sprite::Describe(fields);
  MEMBERS(fields, texture, border, repeats, fill, fillFrom);
}

const Texture* Image::Shown() const {
  if (texture) return texture.get();
  if (!Collection()) return Texture::White().get();
  return Definition() ? Collection()->texture.get() : nullptr;
}

Vector2 Image::PictureSize() const {
  if (!texture && Definition()) return Definition()->pixels.size;
  return Shown() ? Vector2(Shown()->Width(), Shown()->Height()) : Vector2();
}

Box Image::LocalBounds() const {
  const auto* element = object().Get<Element>();
  if (!element) return Sprite::LocalBounds();
  Rect area = element->Area();
  return {Vector3(area.Center() * unitsPerPixel, 0), Vector3(area.size * unitsPerPixel, 0)};
}

void Image::Draw(Painter& painter) const {
  const auto* element = object().Get<Element>();
  if (!element) return Sprite::Draw(painter);
  Vector2 picture = PictureSize();
  Rect area = element->Area();
  if (picture.x <= 0 || picture.y <= 0 || area.size.x <= 0 || area.size.y <= 0 || fill <= 0) return;

  static std::vector<Part> columns, rows;
  static std::vector<Vertex> corners;
  bool hasFields = repeats || border != Insets();
  Cover(columns, area.size.x, picture.x, border.left, border.right, hasFields);
  Cover(rows, area.size.y, picture.y, border.top, border.bottom, hasFields);  // from above
  if (fill < 1) {
    Vector2 side = Share(fillFrom), length = area.size * fill;
    if (side.x != 0.5f) Leave(columns, side.x * (area.size.x - length.x), side.x * (area.size.x - length.x) + length.x);
    if (side.y != 0.5f)
      Leave(rows, (1 - side.y) * (area.size.y - length.y), (1 - side.y) * (area.size.y - length.y) + length.y);
  }

  Vector2 uvMin(0, 1), uvMax(1, 0);  // lower left and upper right
  if (!texture && Definition()) uvMin = Definition()->uv[0], uvMax = Definition()->uv[3];
  if (flipX) std::swap(uvMin.x, uvMax.x);
  ByteColor bytes = color.ToBytes();
  corners.clear();
  for (const Part& row : rows)
    for (const Part& column : columns)
      for (int corner = 0; corner < 4; ++corner) {
        bool right = corner % 2, up = corner / 2;
        Vector2 place(right ? column.to : column.from, area.size.y - (up ? row.from : row.to));
        Vector2 share(right ? column.shareTo : column.shareFrom, 1 - (up ? row.shareFrom : row.shareTo));
        corners.push_back({(area.min + place) * unitsPerPixel, uvMin + (uvMax - uvMin) * share, bytes});
      }
  painter.Quads(Shown(), corners, object().LocalToWorld());
}

}  // namespace engine
