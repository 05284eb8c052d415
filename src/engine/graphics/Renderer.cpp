#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

std::vector<Renderer*> all;

struct Key {
  int layer, order;
  float depth;
  uint32_t serial;
  explicit Key(const Renderer& renderer)
      : layer(renderer.sortingLayer), order(renderer.order), depth(renderer.object().Position().z), serial(renderer.Serial()) {}
  bool operator<(const Key& other) const {
    if (layer != other.layer) return layer < other.layer;
    if (order != other.order) return order < other.order;
    if (depth != other.depth) return depth > other.depth;
    return serial < other.serial;
  }
};

}  // namespace

const std::vector<Renderer*>& Renderer::All() {
  std::vector<std::pair<Key, Renderer*>> keyed;
  keyed.reserve(all.size());
  bool isSorted = true;
  for (Renderer* renderer : all) {
    keyed.push_back({Key(*renderer), renderer});
    isSorted = isSorted && (keyed.size() < 2 || !(keyed.back().first < keyed[keyed.size() - 2].first));
  }
  if (!isSorted) {
    std::sort(keyed.begin(), keyed.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    for (size_t i = 0; i < all.size(); ++i) all[i] = keyed[i].second;
  }
  return all;
}

void Renderer::OnEnabled() { all.push_back(this); }
void Renderer::OnDisabled() { std::erase(all, this); }

void Renderer::Describe(Fields& fields) { fields("visible", visible)("layer", sortingLayer)("order", order)("material", material); }

Material& Renderer::OwnMaterial() {
  if (!hasOwnMaterial) {
    material = Graphics::AddMaterial(material ? *material : Material());
    hasOwnMaterial = true;
  }
  return *material;
}

void Renderer::Apply(const ShaderValues& newValues) {
  static const int fillId = Graphics::ValueId("_Fill"), clipId = Graphics::ValueId("_ClipBelow");
  values = newValues;
  Vector4 color = values.Get(fillId);
  fill = Color(color.x, color.y, color.z, color.w).ToBytes();
  clipBelow = values.Has(clipId) ? values.GetFloat(clipId) : -1e6f;
  hasValues = std::any_of(values.Entries().begin(), values.Entries().end(),
                          [](const auto& entry) { return entry.id != fillId && entry.id != clipId; });
}

Painter::Batch& Painter::BatchFor(const Renderer& by, const std::shared_ptr<const Texture>& texture) {
  const ShaderValues* values = by.hasValues ? &by.values : nullptr;
  if (!batches.empty()) {
    Batch& last = batches.back();
    if (last.texture == texture.get() && last.material == by.material.get() && last.values == values) return last;
  }
  return batches.emplace_back(Batch{texture.get(), by.material.get(), values, static_cast<uint32_t>(indices.size()), 0});
}

void Painter::Quad(const Renderer& by, const std::shared_ptr<const Texture>& texture, const Vertex (&corners)[4]) {
  Quads(by, texture, corners);
}

void Painter::Quads(const Renderer& by, const std::shared_ptr<const Texture>& texture, std::span<const Vertex> corners) {
  Batch& batch = BatchFor(by, texture);
  auto first = static_cast<uint32_t>(vertices.size());
  vertices.insert(vertices.end(), corners.begin(), corners.end());
  for (uint32_t quad = first; quad < vertices.size(); quad += 4)
    indices.insert(indices.end(), {quad, quad + 1, quad + 2, quad + 2, quad + 1, quad + 3});
  batch.indexCount = static_cast<uint32_t>(indices.size()) - batch.firstIndex;
}

void Painter::Triangles(const Renderer& by, const std::shared_ptr<const Texture>& texture,
                        std::span<const Vertex> newVertices, std::span<const uint32_t> newIndices) {
  Batch& batch = BatchFor(by, texture);
  auto first = static_cast<uint32_t>(vertices.size());
  vertices.insert(vertices.end(), newVertices.begin(), newVertices.end());
  for (uint32_t index : newIndices) indices.push_back(first + index);
  batch.indexCount = static_cast<uint32_t>(indices.size()) - batch.firstIndex;
}

}  // namespace engine
