#include "engine/localisation/Localisation.h"

#include <set>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"

namespace engine::Localisation {

namespace {

using Row = std::vector<std::string>;

/// Cells are separated by commas; one in quotes may hold commas, lines, and quotes written twice.
std::vector<Row> ReadTable(std::string_view text) {
  std::vector<Row> rows(1, Row(1));
  bool isQuoted = false;
  for (size_t i = 0; i < text.size(); ++i) {
    char c = text[i];
    if (c == '"' && isQuoted && i + 1 < text.size() && text[i + 1] == '"')
      rows.back().back() += text[++i];
    else if (c == '"')
      isQuoted = !isQuoted;
    else if (c == ',' && !isQuoted)
      rows.back().emplace_back();
    else if (c == '\n' && !isQuoted)
      rows.emplace_back(1);
    else if (c != '\r')
      rows.back().back() += c;
  }
  return rows;
}

struct Terms {
  Row codes;  // of the columns; the first is that of the terms
  std::map<std::string, Row, std::less<>> texts;
  size_t language = 1;

  Terms() {
    auto file = Files::FindContent("resources/terms.csv");
    auto text = file ? Files::ReadText(*file) : std::nullopt;
    if (!text) return;
    for (Row& row : ReadTable(*text))
      if (codes.empty())
        codes = std::move(row);
      else
        texts[row[0]] = row;
    Choose(Preferences::Text("language", "en"));
  }

  bool Choose(std::string_view code) {
    auto found = std::find(codes.begin(), codes.end(), code);
    if (found == codes.end() || found == codes.begin()) return false;
    language = static_cast<size_t>(found - codes.begin());
    return true;
  }
};

Terms& All() {
  static Terms terms;
  return terms;
}

}  // namespace

std::string Text(std::string_view term) {
  auto found = All().texts.find(term);
  if (found != All().texts.end() && All().language < found->second.size()) return found->second[All().language];
  static std::set<std::string, std::less<>> reported;
  if (reported.emplace(term).second)
    Device::Log(LogLevel::Warning, "terms.csv has no text for \"" + std::string(term) + "\" in " + Code());
  return std::string(term);
}

std::vector<std::string> Codes() {
  const Row& codes = All().codes;
  return codes.empty() ? Row() : Row(codes.begin() + 1, codes.end());
}

std::string Code() { return All().language < All().codes.size() ? All().codes[All().language] : "en"; }

bool SetByCode(std::string_view code) {
  if (!All().Choose(code)) return false;
  Preferences::Set("language", code);
  return true;
}

}  // namespace engine::Localisation
