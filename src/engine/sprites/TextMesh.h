#pragma once
#include "engine/graphics/CameraAnchor.h"
#include "engine/graphics/Renderer.h"
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// A text made of the pictures of a sheet: one sprite for each character, named after it.
class TextMesh : public Renderer {
 public:
  std::shared_ptr<const SpriteCollection> font;
  std::string text;  // one line or several
  Color color;
  Anchor anchor = Anchor::MiddleCenter;  // of the text at the object's place
  float spacing = 1;                     // pixels between characters; below 0 their outlines overlap
  int characterLimit = 0;                // the rest is not shown; 0: no limit

  void Describe(Fields& fields) override;
  Vector2 Measure(std::string_view measured) const;  // in units, without the object's scale
  Box Bounds() const override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  struct Letter {
    const SpriteDefinition* sprite;
    Vector2 place;  // its lower left corner in pixels, from that of its line
  };
  struct Line {
    std::vector<Letter> letters;
    float width = 0;
  };
  std::vector<Line> LinesOf(std::string_view text) const;
  Vector2 SizeOf(const std::vector<Line>& lines) const;  // pixels
  float LineHeight() const;
};

}  // namespace engine
