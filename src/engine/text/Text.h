#pragma once
#include <atomic>

#include "engine/graphics/CameraAnchor.h"
#include "engine/graphics/Renderer.h"
#include "engine/text/TextLayout.h"

namespace engine {

/// A text in any script, on a canvas or in the world. All lengths are pixels of the game, as those of sprites.
///
/// Beside a `TextArea` it lies in that rectangle, at the point that `align` names. Alone it lies with that point at its
/// object's place. Markup.h lists the tags that a text may have.
class Text : public Renderer {
 public:
  std::string font;            // "Numbers - 16px"; empty: the one for its letters
  float size = 0;              // of the letters; 0: as large as may be
  float maximumSize = 8;       // that is this large; scripts with fine strokes need 12
  float lineSpacing = 0;       // hundredths of the size, added to the font's own
  float characterSpacing = 0;  // likewise
  Color color;
  Color rim = Color::clear;    // around the letters
  Color shade = Color::clear;  // below them
  bool gradient = false;       // from `color` down to `lowerColor`
  Color lowerColor;
  Anchor align = Anchor::MiddleCenter;
  float width = 0;           // where lines end; 0: nowhere. A `TextArea` has its own
  bool wraps = true;         // else what is too long ends in "..."
  bool hasTags = true;       // else they are shown like all else
  bool rightToLeft = false;  // the order of words of different scripts; letters know their own
  std::string language;      // "ja", "zh-TW": where letters are shared but written otherwise

  void Describe(Fields& fields) override;

  /// May be called from any thread; the player sees it in the next frame. What `Get` returns can differ from what is
  /// drawn: the game rewrites some languages for renderers that cannot shape them.
  void Set(std::string newText, std::string drawnInstead = "");
  std::string Get() const;

  Vector2 Measure(float widest) const;  // of all lines when they end there; 0: nowhere
  Box Bounds() const override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  /// A layout, kept until the text or its form is another.
  struct Arranged {
    int change = -1;
    TextForm form;
    TextLayout layout;
  };
  const TextLayout& Arrange(Arranged& kept, float widest) const;
  Rect Room() const;
  const TextLayout& Shown() const;

  std::string text, drawn;  // the latter in place of the former, unless empty
  std::atomic<int> changes = 0;
  mutable Arranged shown, measured;
};

}  // namespace engine
