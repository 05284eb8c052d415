#pragma once
#include <span>
#include <vector>

#include "engine/graphics/Mesh.h"
#include "engine/graphics/Shaders.h"

namespace engine {

class Object;
class Renderer;

/// Takes what renderers show to one camera, in drawing order, and joins what can be drawn at once.
class Painter {
 public:
  /// What the camera sees of the world. Pictures outside of it are left out.
  const Rect& View() const { return view; }
  bool Sees(const Box& bounds) const;
  bool Sees(Vector2 corner, Vector2 toOpposite) const;
  Box ViewIn(const Object& object) const;  // the upright box around the view in the object's own space

  /// Adds one picture, by the places of its corners in the world: lower left, lower right, upper left, upper right.
  /// Without a texture it shows the main one of the renderer's material.
  void Quad(const Texture* texture, const Vertex (&corners)[4], Fill fill = Fill::Holes);
  /// Adds several pictures, four corners each, placed by a matrix. They stay together.
  void Quads(const Texture* texture, std::span<const Vertex> corners, const Matrix& place, Fill fill = Fill::Holes);

  /// From now on pictures are cut at a rectangle of the world, and fainter by a factor.
  void SetWindow(const Rect& newWindow, float newAlpha);
  void ClearWindow() { hasWindow = false; }

  /// The parts of the view that something touches, roughly.
  struct Cells {
    static constexpr int columns = 16, rows = 32;
    std::array<uint16_t, rows> touched{};  // a bit for each column
    int bottom = rows, top = -1;           // of those that are

    void Touch(int left, int right, int lowest, int highest);
    bool Touches(const Cells& other) const;
  };
  /// Pictures that are drawn at once.
  struct Batch {
    Look look;
    std::vector<Vertex> corners;
    Cells cells;
    std::vector<bool> fills{};  // by picture
  };

  // For whoever draws the frame.
  void Start(const Rect& newView, const Color* newBackground);  // none: over what is there
  void SetRenderer(const Renderer& renderer);                   // whose pictures come now
  std::span<Batch> Batches() { return {batches.data(), count}; }
  const Color& Background() const { return background; }

 private:
  void Add(const Texture* texture, const Vertex (&corners)[4], Fill fill);
  /// Notes which cells a picture touches; false when it can't be seen.
  bool Touch(const Vertex (&corners)[4], Cells& cells) const;
  static void Append(Batch& batch, std::span<const Vertex> corners, Fill fill);
  bool IsVeil(const Vertex (&corners)[4]) const;
  void AddVeil(Color color);
  void AddCut(const Texture* texture, const Vertex (&corners)[4]);
  Batch& BatchFor(const Texture* texture, const Cells& cells);

  Rect view;
  Vector2 cellsPerUnit;
  Rect window;
  float alpha = 1;
  bool hasWindow = false;
  const Material* material = nullptr;
  const ShaderValues* values = nullptr;
  const Texture* mainTexture = nullptr;  // of the material
  std::vector<Batch> batches;            // kept over frames, with their memory
  size_t count = 0;                      // of those in use
  size_t veiled = 0;                     // of these: they lie behind a veil, so nothing may join them
  Color background;                      // clear without one
};

}  // namespace engine
