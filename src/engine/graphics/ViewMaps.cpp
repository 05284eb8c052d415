#include "engine/graphics/ViewMaps.h"

#include "engine/graphics/Painter.h"

namespace engine {

Gpu::Target ViewMaps::Fit(std::unique_ptr<RenderTexture>& map) const {
  if (!map || Vector2(map->Width(), map->Height()) != size)
    map = std::make_unique<RenderTexture>("map", static_cast<int>(size.x), static_cast<int>(size.y));
  return {map.get(), {{0, 0}, size}};
}

void ViewMaps::Prepare(std::span<Painter::Batch> batches, const Rect& view) {
  float pixel = unitsPerPixel;
  while (view.size.y / pixel > 1000) pixel *= 2;  // far away views need not be so fine
  Vector2 first = glm::floor(view.min / pixel);
  size = glm::ceil(view.size / pixel) + 1.0f;
  area = {first * pixel, size * pixel};

  lightCount = 0;
  size_t coverCount = 0;
  for (Painter::Batch& batch : batches) {
    if (Shaders::Covers(batch.look)) {
      if (coverCount == covers.size()) covers.emplace_back();
      covers[coverCount++] = batch;
    }
    if (!Shaders::IsLit(batch.look)) continue;
    LightValues values = Shaders::LightValuesOf(batch.look);
    auto end = lights.begin() + static_cast<long>(lightCount);
    auto known = std::find_if(lights.begin(), end, [&](const Light& light) { return light.values == values; });
    if (known == end) {
      if (lightCount++ == lights.size()) known = lights.insert(lights.end(), Light());
      known->values = values;
      everything.look = batch.look;
      everything.corners.clear();
      for (Vector2 corner : {Vector2(0, 0), Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)})
        everything.corners.push_back({area.min + area.size * corner, {}, {}});
      Gpu::Draw({&everything, 1}, Fit(known->map), area, view, Purpose::Light);
    }
    batch.look.light = known->map.get();
  }

  if (coverCount == 0) return;
  Gpu::Target target = Fit(cover);
  Gpu::Clear(target, Color::clear);
  Gpu::Draw({covers.data(), coverCount}, target, area, view, Purpose::Cover);
  for (Painter::Batch& batch : batches)
    if (Shaders::IsCovered(batch.look)) batch.look.cover = cover.get();
}

}  // namespace engine
