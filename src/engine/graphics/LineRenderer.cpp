/*
 * Shows its points as a band that `Band` builds anew at each draw, already in world coordinates,
 * hence the identity matrix.
 */
#include "engine/graphics/LineRenderer.h"

#include "engine/graphics/Painter.h"

namespace engine {

void LineRenderer::Describe(Fields& fields) {
  Renderer::Describe(fields);
  MEMBERS(fields, points, width, color);
}

Box LineRenderer::Bounds() const {
  if (points.empty()) return {object().Position(), {}};
  Box bounds{points.front(), {}};
  for (Vector3 point : points) bounds.Enclose(point);
  // The points alone leave out the band's thickness.
  bounds.Expand(width);
  return bounds;
}

void LineRenderer::Draw(Painter& painter) const { painter.Quads(nullptr, Band(points, width, color), Matrix(1)); }

}  // namespace engine
