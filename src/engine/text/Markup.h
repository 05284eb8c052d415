#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// The differences of a part of a text from the rest. What isn't set is as the text has it.
struct Style {
  std::optional<Color> color;
  std::optional<float> size;
  std::optional<std::string> font;
};

/// A text without its tags.
///
///   <color=#rrggbb> <size=12px> <font="Numbers - 16px">   until </color>, </size>, </font>, in any order
///   <sprite="SHEET" name="SPRITE">                         a picture of _sprites/SHEET; without a sheet an emoji
struct Marked {
  static constexpr char32_t icon = 0xfffc;  // stands for a picture

  struct Icon {
    size_t place;  // among the letters
    std::shared_ptr<const SpriteCollection> sheet;
    int sprite;
    const SpriteDefinition& Sprite() const { return sheet->Definition(sprite); }
  };

  std::u32string letters;
  std::vector<uint32_t> styleOf;  // of each letter
  std::vector<Style> styles;
  std::vector<Icon> icons;

  Marked(std::string_view text, bool hasTags);
};

}  // namespace engine
