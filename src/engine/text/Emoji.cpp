#include "engine/text/Emoji.h"

#include "engine/scene/Fields.h"

namespace engine {

void Emoji::Describe(Fields& fields) { MEMBERS(fields, sheets); }

int Emoji::Count() const {
  int count = 0;
  for (const auto& sheet : sheets) count += sheet->Count();
  return count;
}

const std::string& Emoji::Name(int index) const {
  auto sheet = sheets.begin();
  for (; index >= (*sheet)->Count(); ++sheet) index -= (*sheet)->Count();
  return (*sheet)->Definition(index).name;
}

std::shared_ptr<const Emoji> Emoji::All() {
  auto emoji = Resources::Load<Emoji>("_fonts/emoji");
  if (emoji) std::erase(emoji->sheets, nullptr);  // of those that can't be read
  return emoji;
}

}  // namespace engine
