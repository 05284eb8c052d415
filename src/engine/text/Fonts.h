#pragma once
#include <map>
#include <string>

#include "engine/scene/Fields.h"
#include "engine/text/Font.h"

namespace engine {

/// A font as `_fonts/fonts.json` describes it.
struct Typeface {
  std::string name;                    // by which texts ask for it; empty: for all that ask for none
  std::string file;                    // below resources/: made of pixels, which are those of the game
  std::string family;                  // or a font of the system, bold, whose pixels are half as large
  std::vector<std::string> languages;  // in which it comes first, where letters are shared but written otherwise
  float size = 8;                      // for texts of this size and more
  int pixels = 0;                      // of a font of the system at that size
  float height = 10;                   // of a line, likewise
  float middle = 3;                    // of its letters, over the line that they stand on

  void Describe(Fields& fields);
};

/// A font as texts of one size use it.
class Face {
 public:
  Face(const Typeface& typeface, float size, float screenPixels);

  Font* Get() const;  // none when it's missing; that is reported once
  bool Has(char32_t letter) const { return Get() && Get()->Has(letter); }

  float pixel;           // of the font, in pixels of the game
  float drawnSize = 1;   // as a share of the one that was asked for: some screens have too few pixels for it
  float height, middle;  // as above

 private:
  const Typeface* typeface;
  int pixels;
  mutable Font* font = nullptr;
  mutable bool isOpen = false;
};

namespace Fonts {

/// The fonts for a text: each letter is written in the first one that has it.
const std::vector<Face>& For(const std::string& name, const std::string& language, float size, float screenPixels);
/// For texts of that size, also the fonts of the system, which take long to find.
void OpenAll(float size);

}  // namespace Fonts
}  // namespace engine
