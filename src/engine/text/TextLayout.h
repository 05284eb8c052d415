#pragma once
#include <string>
#include <vector>

#include "engine/text/Fonts.h"
#include "engine/text/Markup.h"

namespace engine {

/// Everything but the text itself that decides where its letters stand.
struct TextForm {
  std::string font{}, language{};
  float size = 8, lineSpacing = 0, characterSpacing = 0;
  float width = 0;         // where lines end; 0: nowhere
  float screenPixels = 0;  // for one of the game
  bool wraps = true, hasTags = true, rightToLeft = false;

  bool operator==(const TextForm&) const = default;
};

/// A text in lines. Lengths are pixels of the game.
class TextLayout {
 public:
  struct Letter {
    Font* font;  // none for an icon
    unsigned glyph;
    const Marked::Icon* icon;
    Vector2 place;  // from the start of its line
    float pixel;    // how large one of the font's is
    std::optional<Color> color;
  };
  struct Line {
    std::vector<Letter> letters;
    float width = 0;
  };

  TextLayout() = default;
  TextLayout(std::string_view text, const TextForm& form);

  std::vector<Line> lines;
  float lineHeight = 0;
  float baseline = 0;      // on which letters stand, over the lower edge of a line
  float letterHeight = 0;  // of capitals, over that

  Vector2 Size() const;

 private:
  std::vector<Marked::Icon> icons;  // keeps their sheets
};

}  // namespace engine
