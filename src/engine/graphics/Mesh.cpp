/*
 * Measures the corners of a mesh once, when it is made, and turns a line through points into
 * quads, one for each stretch between two points.
 */
#include "engine/graphics/Mesh.h"

namespace engine {

Mesh::Mesh(std::vector<Vertex> given) : corners(std::move(given)) {
  if (corners.empty()) return;
  Vector2 min = corners[0].position, max = min;
  for (const Vertex& corner : corners) {
    min = glm::min(min, corner.position);
    max = glm::max(max, corner.position);
  }
  bounds.SetMinMax(Vector3(min, 0), Vector3(max, 0));
}

std::vector<Vertex> Band(const std::vector<Vector3>& points, float width, Color color) {
  std::vector<Vertex> corners;
  if (points.size() < 2) return corners;
  corners.reserve((points.size() - 1) * 4);
  std::vector<float> distances;
  distances.reserve(points.size());
  distances.push_back(0);
  for (size_t i = 1; i < points.size(); ++i)
    distances.push_back(distances.back() + glm::distance(points[i - 1], points[i]));

  // A unit vector to the left of the direction: along (1, 0) it is (0, 1).
  auto square = [&](size_t from, size_t to) {  // to the line between two points
    Vector2 along = Flat(points[to] - points[from]);
    return Normalized(Vector2(-along.y, along.x));
  };
  auto edge = [&](size_t i, float side) {
    size_t last = points.size() - 1;
    // The first and last point have one neighbour, so both directions come from the same stretch.
    Vector2 before = square(i == 0 ? 0 : i - 1, i == 0 ? 1 : i),
            after = square(i == last ? i - 1 : i, i == last ? i : i + 1);
    Vector2 across = Normalized(before + after);
    // For a right angle the dot product is 0.71 and the edge lies 1.41 times as far out. The limit
    // of 0.3 keeps sharp turns from growing beyond 3.3 times.
    float wider = 1 / std::max(glm::dot(across, after), 0.3f);  // at a corner the edges meet further out
    float share = distances.back() == 0 ? 0 : distances[i] / distances.back();
    return Vertex{
        Flat(points[i]) + across * (side * wider * width * 0.5f), {share, 0.5f - side * 0.5f}, color.ToBytes()};
  };
  for (size_t i = 1; i < points.size(); ++i)
    corners.insert(corners.end(), {edge(i - 1, -1), edge(i, -1), edge(i - 1, 1), edge(i, 1)});
  return corners;
}

}  // namespace engine
