/*
 * Gathers the pictures for one camera into batches of the same texture, material and values, while
 * the result still looks as if all were drawn in order. `Start` sets the view and must come first,
 * then `SetRenderer` tells whose pictures follow. `Quads` places corners in the world, `Quad`
 * takes them placed, and a window makes both fade and cut them. What can be seen gets its cells
 * from `Touch`, its batch from `BatchFor`, and is stored there by `Append`. An even colour over
 * everything is instead mixed into the batches and the background.
 */
#include "engine/graphics/Painter.h"

#include "engine/graphics/Graphics.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

bool IsSame(const ShaderValues* a, const ShaderValues* b) { return a == b || (a && b && *a == *b); }

/// Whether values change anything. Those that don't would only keep pictures apart.
bool Matter(const ShaderValues& values, const Material* material) {
  // A value without effect by itself still counts when the material has the same id, as it may
  // differ from the material's.
  return std::any_of(values.All().begin(), values.All().end(), [&](const ShaderValues::Entry& entry) {
    return Shaders::Matters(entry.id, entry.value) || (material && material->values.Has(entry.id));
  });
}

}  // namespace

void Painter::Start(const Rect& newView, const Color* newBackground) {
  view = newView;
  // A view 32 units wide and 16 high has half a column and two rows per unit.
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
  // The view is put at the depth of the box's centre, so that only x and y decide.
  return bounds.Overlaps(Box::Between(Vector3(view.min, depth), Vector3(view.Max(), depth)));
}

bool Painter::Sees(Vector2 corner, Vector2 toOpposite) const {
  Vector2 opposite = corner + toOpposite, last = view.Max();
  // `toOpposite` may point left or down, so either corner can be the lower one.
  return std::max(corner.x, opposite.x) >= view.min.x && std::min(corner.x, opposite.x) <= last.x &&
         std::max(corner.y, opposite.y) >= view.min.y && std::min(corner.y, opposite.y) <= last.y;
}

Box Painter::ViewIn(const Object& object) const {
  Box around(object.ToLocal(Vector3(view.min, 0)), {});
  // The object may be turned, so all four corners of the view are needed to find the box.
  for (Vector2 corner : {Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)})
    around.Enclose(object.ToLocal(Vector3(view.min + view.size * corner, 0)));
  return around;
}

void Painter::SetRenderer(const Renderer& renderer) {
  static const int mainTextureId = Graphics::ValueId("_MainTex");
  material = renderer.material.get();
  // Batches keep this pointer and `BatchFor` compares through it later, so the renderer's values
  // must stay alive while pictures are gathered.
  values = Matter(renderer.Values(), material) ? &renderer.Values() : nullptr;
  mainTexture = material ? material->values.GetTexture(mainTextureId).get() : nullptr;
}

void Painter::Quads(const Texture* texture, std::span<const Vertex> corners, const Matrix& place, Fill fill) {
  static std::vector<Vertex> seen;
  seen.clear();
  Cells cells;
  Vector2 right = Flat(Vector3(place[0])), up = Flat(Vector3(place[1])), origin = Flat(Vector3(place[3]));
  for (size_t first = 0; first < corners.size(); first += 4) {
    Vertex placed[4];
    for (size_t i = 0; i < 4; ++i) {
      placed[i] = corners[first + i];
      placed[i].position = origin + right * placed[i].position.x + up * placed[i].position.y;
    }
    // Behind a window each picture goes its own way, since it may be cut. Otherwise the cells of
    // all are summed up in `cells`, and one batch takes them together.
    if (hasWindow)
      Quad(texture, placed, fill);
    else if (Touch(placed, cells))
      seen.insert(seen.end(), placed, placed + 4);
  }
  if (seen.empty()) return;
  Append(BatchFor(texture ? texture : mainTexture, cells), seen, fill);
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
  // A faded picture no longer covers what is behind it. `Holes` also keeps `Add` from taking it
  // for a veil.
  isWhole ? Add(texture, faint, Fill::Holes) : AddCut(texture, faint);
}

// Cuts the shape at one side of the window after the other. In the end it may have up to eight corners.
void Painter::AddCut(const Texture* texture, const Vertex (&corners)[4]) {
  // The last two corners change places, because cutting follows the outline around.
  std::array<Vertex, 8> shape{corners[0], corners[1], corners[3], corners[2]}, left;
  size_t sides = 4;
  // The sides come as left, bottom, right, top: `axis` alternates between x and y, and `sign`
  // makes distances inside the window positive.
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
      // Just one of the two is negative here, so the divisor is never 0. With 3 inside and 1
      // outside the cut lies at 3 / 4 of the way.
      float share = a / (a - b);
      left[count++] = {Lerp(from.position, to.position, share), Lerp(from.uv, to.uv, share),
                       Lerp(Color(from.color), Color(to.color), share).ToBytes()};
    }
    std::swap(shape, left);
    sides = count;
  }
  // Splits the outline into quads that all start at its first corner. Of five corners, 0 to 3 make
  // one quad, and 0, 3 and 4 a triangle with its last corner doubled. Fewer than three corners
  // give nothing.
  for (size_t i = 1; i + 1 < sides; i += 2)
    Add(texture, {shape[0], shape[i], shape[std::min(i + 2, sides - 1)], shape[i + 1]}, Fill::Holes);
}

// A veil is one even colour over everything so far: mixing it into what is there spares drawing it.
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
  // The colour is multiplied by its alpha beforehand, so veils can be stacked by the sum below:
  // half black over half white gives (0.25, 0.25, 0.25, 0.75).
  Vector4 veil(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  for (Batch& batch : Batches()) batch.look.veil = veil + batch.look.veil * (1 - color.a);
  background = Lerp(background, color.WithAlpha(1), color.a);
  veiled = count;
}

void Painter::Add(const Texture* texture, const Vertex (&corners)[4], Fill fill) {
  // Only where the texture is plain white does the corners' colour alone tell what is drawn.
  if (fill == Fill::White && corners[0].color.a > 0 && IsVeil(corners)) return AddVeil(corners[0].color);
  Cells cells;
  if (Touch(corners, cells)) Append(BatchFor(texture ? texture : mainTexture, cells), corners, fill);
}

bool Painter::Touch(const Vertex (&corners)[4], Cells& cells) const {
  // One corner that is not clear is enough to keep the picture, as colours blend between corners.
  if (std::all_of(corners, corners + 4, [](const Vertex& v) { return v.color.a == 0; })) return false;
  Vector2 min =
      glm::min(glm::min(corners[0].position, corners[1].position), glm::min(corners[2].position, corners[3].position));
  Vector2 max =
      glm::max(glm::max(corners[0].position, corners[1].position), glm::max(corners[2].position, corners[3].position));
  Vector2 first = (min - view.min) * cellsPerUnit, last = (max - view.min) * cellsPerUnit;
  if (!(last.x >= 0 && last.y >= 0 && first.x <= Cells::columns && first.y <= Cells::rows)) return false;
  // A picture that starts right at the view's right border gets columns 16 to 15, for which
  // `Cells::Touch` marks no bits.
  cells.Touch(std::max(static_cast<int>(first.x), 0), std::min(static_cast<int>(last.x), Cells::columns - 1),
              std::max(static_cast<int>(first.y), 0), std::min(static_cast<int>(last.y), Cells::rows - 1));
  return true;
}

void Painter::Append(Batch& batch, std::span<const Vertex> corners, Fill fill) {
  batch.corners.insert(batch.corners.end(), corners.begin(), corners.end());
  // One flag for every four corners. Even a full texture hides nothing unless all four corners are
  // opaque.
  for (size_t i = 0; i < corners.size(); i += 4)
    batch.fills.push_back(fill != Fill::Holes &&
                          std::all_of(&corners[i], &corners[i] + 4, [](const Vertex& v) { return v.color.a == 255; }));
  batch.look.isTinted = batch.look.isTinted || std::any_of(corners.begin(), corners.end(),
                                                           [](const Vertex& v) { return v.color != ByteColor(); });
}

void Painter::Cells::Touch(int left, int right, int lowest, int highest) {
  // Sets the bits from `left` to `right`: for 2 to 4 it is 32 - 4 = 28, binary 11100.
  auto across = static_cast<uint16_t>((2 << right) - (1 << left));
  for (int row = lowest; row <= highest; ++row) touched[static_cast<size_t>(row)] |= across;
  bottom = std::min(bottom, lowest);
  top = std::max(top, highest);
}

bool Painter::Cells::Touches(const Cells& other) const {
  // Only rows that both use are compared. Empty cells have their bottom above their top, so they
  // touch nothing.
  for (int row = std::max(bottom, other.bottom); row <= std::min(top, other.top); ++row)
    if (touched[static_cast<size_t>(row)] & other.touched[static_cast<size_t>(row)]) return true;
  return false;
}

// A picture may join an earlier batch when it touches nothing that was drawn since: nobody can see the difference.
Painter::Batch& Painter::BatchFor(const Texture* texture, const Cells& cells) {
  auto add = [&](Batch& batch) -> Batch& {
    for (int row = cells.bottom; row <= cells.top; ++row)
      batch.cells.touched[static_cast<size_t>(row)] |= cells.touched[static_cast<size_t>(row)];
    batch.cells.bottom = std::min(batch.cells.bottom, cells.bottom);
    batch.cells.top = std::max(batch.cells.top, cells.top);
    return batch;
  };
  // Goes from the newest batch back, and not past a veil, which is already mixed into those before
  // it.
  for (size_t i = count; i-- > veiled;) {
    Batch& batch = batches[i];
    if (batch.look.texture == texture && batch.look.material == material && IsSame(batch.look.values, values))
      return add(batch);
    // Comes after the comparison, since a picture may overlap its own batch: it is drawn later
    // within it. Passing over another batch that it overlaps would put it behind that one.
    if (batch.cells.Touches(cells)) break;
  }
  // Batches of earlier frames are used again, and `clear` below keeps the memory of their vectors.
  // Growing the list may move it, so a returned reference holds only until the next call.
  if (count == batches.size()) batches.emplace_back();
  Batch& fresh = batches[count++];
  fresh.look = {};
  fresh.look.material = material;
  fresh.look.values = values;
  fresh.look.texture = texture;
  fresh.corners.clear();
  fresh.fills.clear();
  fresh.cells = {};
  return add(fresh);
}

}  // namespace engine
