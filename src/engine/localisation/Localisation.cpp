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

struct Table {
  Row codes;  // of the columns; the first is that of the terms
  Row names;  // of the languages
  std::map<std::string, Row, std::less<>> texts;
  size_t language = 1;

  Table() {
    auto file = Files::FindContent("resources/terms.csv");
    auto text = file ? Files::ReadText(*file) : std::nullopt;
    if (!text) return;
    for (Row& row : ReadTable(*text))
      if (codes.empty())
        codes = std::move(row);
      else if (names.empty())
        names = std::move(row);
      else if (row.size() > 1)
        texts[row[0]] = row;
    Choose(codes, Preferences::Text("language", "en"));
  }

  bool Choose(const Row& known, std::string_view wanted) {
    auto found = std::find(known.begin(), known.end(), wanted);
    if (found == known.end() || found == known.begin()) return false;
    language = static_cast<size_t>(found - known.begin());
    return true;
  }
};

Table& All() {
  static Table table;
  return table;
}

bool Set(const Row& known, std::string_view wanted) {
  size_t before = All().language;
  if (!All().Choose(known, wanted)) return false;
  Preferences::Set("language", Code());
  if (All().language != before) onChanged();
  return true;
}

std::vector<ParameterSource>& Sources() {
  static std::vector<ParameterSource> sources;
  return sources;
}

std::optional<std::string> ValueOf(std::string_view name, const Parameters& parameters) {
  if (auto found = parameters.find(name); found != parameters.end()) return found->second;
  for (const ParameterSource& source : Sources())
    if (auto value = source(name)) return value;
  return {};
}

}  // namespace

Event<> onChanged;

std::string Text(std::string_view term, const Parameters& parameters) {
  auto found = All().texts.find(term);
  if (found == All().texts.end() || All().language >= found->second.size() || found->second[All().language].empty()) {
    static std::set<std::string, std::less<>> reported;
    if (reported.emplace(term).second)
      Device::Log(LogLevel::Warning, "terms.csv has no text for \"" + std::string(term) + "\" in " + Code());
    return std::string(term);
  }
  std::string text = found->second[All().language];
  for (size_t begin = 0, end; (begin = text.find("{[", begin)) != text.npos; begin = end) {
    end = text.find("]}", begin);
    if (end == text.npos) break;
    end += 2;
    if (auto value = ValueOf(std::string_view(text).substr(begin + 2, end - begin - 4), parameters)) {
      text.replace(begin, end - begin, *value);
      end = begin + value->size();
    }
  }
  return FixRightToLeft(std::move(text), Code());
}

std::vector<std::string> Terms() {
  std::vector<std::string> terms;
  for (const auto& [term, row] : All().texts) terms.push_back(term);
  return terms;
}

void AddParameters(ParameterSource source) {
  std::erase_if(Sources(), [](const ParameterSource& known) { return !known; });
  Sources().push_back(std::move(source));
}

std::vector<std::string> Codes() {
  const Row& codes = All().codes;
  return codes.empty() ? Row() : Row(codes.begin() + 1, codes.end());
}

std::string Code() { return All().language < All().codes.size() ? All().codes[All().language] : "en"; }
std::string Name() { return All().language < All().names.size() ? All().names[All().language] : "English"; }
bool SetByCode(std::string_view code) { return Set(All().codes, code); }
bool SetByName(std::string_view name) { return Set(All().names, name); }

bool IsRightToLeft(std::string_view code) { return code == "ar" || code == "he"; }

std::string FixRightToLeft(std::string text, std::string_view code) {
  if (!IsRightToLeft(code)) return text;
  for (size_t begin = 0, end; begin < text.size(); begin = end + 1) {
    end = std::min(text.find_first_of(" \n", begin), text.size());
    std::string_view word(text.data() + begin, end - begin);
    if (word.find("=etirps>") == word.npos && word.find("=eman") == word.npos) continue;
    std::reverse(text.begin() + static_cast<long>(begin), text.begin() + static_cast<long>(end));
    for (size_t i = begin; i < end; ++i)
      if (text[i] == '<' || text[i] == '>') text[i] = text[i] == '<' ? '>' : '<';
  }
  return text;
}

}  // namespace engine::Localisation
