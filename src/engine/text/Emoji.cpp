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

std::shared_ptr<const Emoji> Emoji::All() { return Resources::Load<Emoji>("_fonts/emoji"); }

}  // namespace engine
