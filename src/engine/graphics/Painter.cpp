#include "engine/graphics/Painter.h"

#include "engine/graphics/Graphics.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

bool IsSame(const ShaderValues* a, const ShaderValues* b) { return a == b || (a && b && *a == *b); }

/// Values that change nothing would only keep pictures apart.
bool Matter(const ShaderValues& values, const Material* material) {
  return std::any_of(values.All().begin(), values.All().end(), [&](const ShaderValues::Entry& entry) {
    return Shaders::Matters(entry.id, entry.value) || (material && material->values.Has(entry.id));
  });
}

}  // namespace

void Painter::Start(const Rect& newView, const Color* newBackground) {
  view = newView;
  cellsPerUnit = Vector2(Cells::columns, Cells::rows) / view.size;
  count = veiled = 0;
  hasWindow = false;
  background = newBackground ? *newBackground : Color::clear;
}

void Painter::SetWindow(const Rect& newWindow, float newAlpha) {
  window = newWindow;
  alpha = newAlpha;
  hasWindow = true;
}

bool Painter::Sees(const Box& bounds) const {
  float depth = bounds.center.z;
  return bounds.Overlaps(Box::Between(Vector3(view.min, depth), Vector3(view.Max(), depth)));
}

void Painter::SetRenderer(const Renderer& renderer) {
  static const int mainTextureId = Graphics::ValueId("_MainTex");
  material = renderer.material.get();
  values = Matter(renderer.Values(), material) ? &renderer.Values() : nullptr;
  mainTexture = material ? material->values.GetTexture(mainTextureId).get() : nullptr;
}

void Painter::Quads(const Texture* texture, std::span<const Vertex> corners, const Matrix& place, Fill fill) {
  Vector2 right = Flat(Vector3(place[0])), up = Flat(Vector3(place[1])), origin = Flat(Vector3(place[3]));
  for (size_t first = 0; first < corners.size(); first += 4) {
    Vertex placed[4];
    for (size_t i = 0; i < 4; ++i) {
      placed[i] = corners[first + i];
      placed[i].position = origin + right * placed[i].position.x + up * placed[i].position.y;
    }
    Quad(texture, placed, fill);
  }
}

void Painter::Quad(const Texture* texture, const Vertex (&corners)[4], Fill fill) {
  if (!hasWindow) return Add(texture, corners, fill);
  Vertex faint[4];
  bool isWhole = true;
  for (size_t i = 0; i < 4; ++i) {
    faint[i] = corners[i];
    faint[i].color.a = static_cast<uint8_t>(std::lround(static_cast<float>(corners[i].color.a) * alpha));
    isWhole &= window.Contains(corners[i].position);
  }
  isWhole ? Add(texture, faint, Fill::Holes) : AddCut(texture, faint);
}

// Side by side, what lies beyond is cut off the shape, which may have up to eight corners in the end.
void Painter::AddCut(const Texture* texture, const Vertex (&corners)[4]) {
  std::array<Vertex, 8> shape{corners[0], corners[1], corners[3], corners[2]}, left;
  size_t sides = 4;
  for (int side = 0; side < 4; ++side) {
    int axis = side % 2;
    float sign = side < 2 ? 1.0f : -1.0f, edge = side < 2 ? window.min[axis] : window.Max()[axis];
    auto inside = [&](const Vertex& v) { return (v.position[axis] - edge) * sign; };
    size_t count = 0;
    for (size_t i = 0; i < sides; ++i) {
      const Vertex &from = shape[i], &to = shape[(i + 1) % sides];
      float a = inside(from), b = inside(to);
      if (a >= 0) left[count++] = from;
      if ((a >= 0) == (b >= 0)) continue;
      float share = a / (a - b);
      left[count++] = {Lerp(from.position, to.position, share), Lerp(from.uv, to.uv, share),
                       Lerp(Color(from.color), Color(to.color), share).ToBytes()};
    }
    std::swap(shape, left);
    sides = count;
  }
  for (size_t i = 1; i + 1 < sides; i += 2)
    Add(texture, {shape[0], shape[i], shape[std::min(i + 2, sides - 1)], shape[i + 1]}, Fill::Holes);
}

// Evenly coloured, over everything so far: mixing it into what is there spares drawing it.
bool Painter::IsVeil(const Vertex (&corners)[4]) const {
  constexpr float margin = 4 * unitsPerPixel;  // what is drawn may be a little larger than the view
  const Vertex &first = corners[0], &last = corners[3];
  return background.a == 1 && !material && !values && first.color.a < 255 &&
         std::all_of(corners, corners + 4, [&](const Vertex& v) { return v.color == first.color; }) &&
         first.position.x == corners[2].position.x && first.position.y == corners[1].position.y &&
         glm::all(glm::lessThan(first.position, view.min - margin)) &&
         glm::all(glm::greaterThan(last.position, view.Max() + margin));
}

void Painter::AddVeil(Color color) {
  Vector4 veil(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  for (Batch& batch : Batches()) batch.look.veil = veil + batch.look.veil * (1 - color.a);
  background = Lerp(background, color.WithAlpha(1), color.a);
  veiled = count;
}

void Painter::Add(const Texture* texture, const Vertex (&corners)[4], Fill fill) {
  if (std::all_of(corners, corners + 4, [](const Vertex& v) { return v.color.a == 0; })) return;
  if (fill == Fill::White && IsVeil(corners)) return AddVeil(corners[0].color);
  Vector2 min =
      glm::min(glm::min(corners[0].position, corners[1].position), glm::min(corners[2].position, corners[3].position));
  Vector2 max =
      glm::max(glm::max(corners[0].position, corners[1].position), glm::max(corners[2].position, corners[3].position));
  Vector2 first = (min - view.min) * cellsPerUnit, last = (max - view.min) * cellsPerUnit;
  if (!(last.x >= 0 && last.y >= 0 && first.x <= Cells::columns && first.y <= Cells::rows)) return;

  int left = std::max(static_cast<int>(first.x), 0), right = std::min(static_cast<int>(last.x), Cells::columns - 1);
  int bottom = std::max(static_cast<int>(first.y), 0), top = std::min(static_cast<int>(last.y), Cells::rows - 1);
  auto columns = static_cast<uint16_t>((2 << right) - (1 << left));

  Batch& batch = BatchFor(texture ? texture : mainTexture, bottom, top, columns);
  batch.corners.insert(batch.corners.end(), corners, corners + 4);
  batch.fills.push_back(fill != Fill::Holes &&
                        std::all_of(corners, corners + 4, [](const Vertex& v) { return v.color.a == 255; }));
  for (int row = bottom; row <= top; ++row) batch.cells.touched[static_cast<size_t>(row)] |= columns;
  for (const Vertex& corner : corners) batch.look.isTinted |= corner.color != ByteColor();
}

// A picture may join an earlier batch when it touches nothing that was drawn since: nobody can see the difference.
Painter::Batch& Painter::BatchFor(const Texture* texture, int firstRow, int lastRow, uint16_t columns) {
  for (size_t i = count; i-- > veiled;) {
    Batch& batch = batches[i];
    if (batch.look.texture == texture && batch.look.material == material && IsSame(batch.look.values, values))
      return batch;
    bool touches = false;
    for (int row = firstRow; row <= lastRow; ++row)
      touches |= (batch.cells.touched[static_cast<size_t>(row)] & columns) != 0;
    if (touches) break;
  }
  if (count == batches.size()) batches.emplace_back();
  Batch& fresh = batches[count++];
  fresh.look = {};
  fresh.look.material = material;
  fresh.look.values = values;
  fresh.look.texture = texture;
  fresh.corners.clear();
  fresh.fills.clear();
  fresh.cells = {};
  return fresh;
}

}  // namespace engine
