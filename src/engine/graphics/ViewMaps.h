#pragma once
#include <memory>
#include <span>

#include "engine/graphics/Gpu.h"

namespace engine {

/// Maps of a whole view, worked out before its pictures are drawn, with one value for each pixel of the game: how much
/// light falls there, and whether water or the cover of a secret place tints it.
class ViewMaps {
 public:
  /// Gives each look that needs them its maps.
  void Prepare(std::span<Painter::Batch> batches, const Rect& view);
  /// The part of the world that the maps show.
  const Rect& Area() const { return area; }

 private:
  struct Light {
    LightValues values;
    std::unique_ptr<RenderTexture> map;
  };
  Gpu::Target Fit(std::unique_ptr<RenderTexture>& map) const;

  Rect area;
  Vector2 size;  // in pixels
  std::vector<Light> lights;
  size_t lightCount = 0;  // of those in use
  std::unique_ptr<RenderTexture> cover;
  // Kept over frames, with their memory
  std::vector<Painter::Batch> covers;
  Painter::Batch everything;
};

}  // namespace engine
