#pragma once
#include "engine/graphics/Material.h"
#include "engine/scene/Scene.h"

namespace engine {

struct Vertex {
  Vector2 position;            // in the world
  Vector2 uv;
  ByteColor color;
  ByteColor fill{0, 0, 0, 0};  // mixed in by its alpha
  float clipBelow = -1e6f;     // nothing is drawn below this height
};

/// Takes what renderers draw for one camera, and joins what can be drawn at once.
class Painter {
 public:
  explicit Painter(const Box& view) : view(view) {}
  const Box& View() const { return view; }

  /// Corners in the order lower left, lower right, upper left, upper right.
  void Quad(const class Renderer& by, const std::shared_ptr<const Texture>& texture, const Vertex (&corners)[4]);
  void Quads(const Renderer& by, const std::shared_ptr<const Texture>& texture, std::span<const Vertex> corners);
  void Triangles(const Renderer& by, const std::shared_ptr<const Texture>& texture, std::span<const Vertex> vertices,
                 std::span<const uint32_t> indices);

  struct Batch {
    const Texture* texture;
    const Material* material;
    const ShaderValues* values;  // of the renderer, where it has its own
    uint32_t firstIndex, indexCount;
  };
  const std::vector<Vertex>& Vertices() const { return vertices; }
  const std::vector<uint32_t>& Indices() const { return indices; }
  const std::vector<Batch>& Batches() const { return batches; }

 private:
  Batch& BatchFor(const Renderer& by, const std::shared_ptr<const Texture>& texture);

  Box view;
  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<Batch> batches;
};

/// Base of everything that is drawn. Sorted by layer, order, distance (farther first) and creation.
class Renderer : public Component {
 public:
  bool visible = true;  // apart from the component: hidden things still animate and collide
  int sortingLayer = 0, order = 0;
  std::shared_ptr<Material> material;

  void Describe(Fields& fields) override;
  virtual Box Bounds() const = 0;  // in the world
  virtual void Draw(Painter& painter) const = 0;

  /// A material of its own from now on.
  Material& OwnMaterial();
  /// Values for this renderer alone, kept until others are applied.
  void Apply(const ShaderValues& newValues);
  const ShaderValues& Values() const { return values; }

  static const std::vector<Renderer*>& All();  // those that are on, in drawing order

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

  // What `Apply` set of the values that every vertex carries.
  ByteColor fill{0, 0, 0, 0};
  float clipBelow = -1e6f;

 private:
  friend class Painter;
  ShaderValues values;
  bool hasValues = false;  // besides fill and clipBelow
  bool hasOwnMaterial = false;
};

}  // namespace engine
