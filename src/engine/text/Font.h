#pragma once
#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/files/Files.h"
#include "engine/graphics/SharedTexture.h"

namespace engine {

/// A font at one size. All its lengths are its own pixels. Letters are drawn once, without smoothing, into the textures
/// that sprites share.
class Font {
 public:
  /// Fonts that are made of pixels have their own size. None when the file is missing or broken.
  static std::unique_ptr<Font> Open(const Path& file, int index, int pixels);
  ~Font();

  bool Has(char32_t letter) const;

  /// A shape that stands for one or several letters, or for a part of them, and where it goes.
  struct Glyph {
    unsigned id;
    size_t letter;  // the first of those that it shows
    Vector2 offset;
    float advance;
  };
  /// Finds the shapes of a part of a text that has one script and one direction. They come from left to right.
  const std::vector<Glyph>& Shape(std::u32string_view text, size_t begin, size_t end, unsigned script,
                                  bool isRightToLeft, const std::string& language);

  /// A letter as it's drawn.
  struct Drawn {
    const Texture* texture = nullptr;  // none for blanks
    Rect uv;                           // from its upper left corner
    Rect place;                        // from where the letter stands
  };
  const Drawn& Draw(unsigned glyph) { return DrawIn(letters, glyph, 0); }
  /// The same, grown by a pixel on all sides.
  const Drawn& DrawRim(unsigned glyph) { return DrawIn(rims, glyph, 1); }

 private:
  using Pictures = std::unordered_map<unsigned, Drawn>;
  const Drawn& DrawIn(Pictures& pictures, unsigned glyph, int rim);

  struct Library;
  std::unique_ptr<Library> library;
  std::vector<Glyph> shaped;
  Pictures letters, rims;
};

}  // namespace engine
