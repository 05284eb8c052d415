#pragma once
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// `_fonts/emoji`: the emoji, little pictures named by their code point, "1f643", on one sheet or several. A name is
/// taken from the first sheet that has it.
struct Emoji {
  std::vector<std::shared_ptr<const SpriteCollection>> sheets;

  void Describe(Fields& fields);
  int Count() const;                         // over all sheets
  const std::string& Name(int index) const;  // in the order of the sheets

  /// None when the file is missing.
  static std::shared_ptr<const Emoji> All();
};

}  // namespace engine
