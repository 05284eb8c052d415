#include "engine/text/Markup.h"

#include <hb.h>

#include <charconv>

#include "engine/text/Emoji.h"

namespace engine {

namespace {

/// Appends the letters of a text in UTF-8, and a mark for anything that isn't.
void Append(std::string_view text, std::u32string& letters) {
  static hb_buffer_t* buffer = hb_buffer_create();
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), 0, static_cast<int>(text.size()));
  unsigned count;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  for (unsigned i = 0; i < count; ++i) letters += infos[i].codepoint;
}

/// The value of `name=value` or `name="value"` in a tag; none when it isn't there.
std::optional<std::string_view> Value(std::string_view tag, std::string_view name) {
  size_t begin = tag.find(std::string(name) + "=");
  if (begin == tag.npos) return {};
  tag.remove_prefix(begin + name.size() + 1);
  if (!tag.starts_with('"')) return tag.substr(0, tag.find(' '));
  tag.remove_prefix(1);
  return tag.substr(0, tag.find('"'));
}

template <class T>
std::optional<T> Last(const std::vector<T>& values) {
  return values.empty() ? std::nullopt : std::optional<T>(values.back());
}
template <class T>
bool Close(std::vector<T>& values) {
  if (!values.empty()) values.pop_back();
  return true;
}

class TagReader {
 public:
  explicit TagReader(Marked& marked) : marked(marked) {}

  Style Now() const { return {Last(colors), Last(sizes), Last(fonts)}; }

  /// False when this is no tag.
  bool Read(std::string_view tag) {
    if (tag == "/color") return Close(colors);
    if (tag == "/size") return Close(sizes);
    if (tag == "/font") return Close(fonts);
    if (tag.starts_with("color=")) return ReadColor(*Value(tag, "color"));
    if (tag.starts_with("size=")) return ReadSize(*Value(tag, "size"));
    if (tag.starts_with("font=")) return fonts.emplace_back(*Value(tag, "font")), true;
    return tag.starts_with("sprite") && ReadIcon(Value(tag, "sprite"), Value(tag, "name"));
  }

 private:
  bool ReadColor(std::string_view text) {
    auto color = Color::FromText(text);
    if (color) colors.push_back(*color);
    return color.has_value();
  }
  bool ReadSize(std::string_view text) {
    float size = 0;
    std::from_chars(text.data(), text.data() + text.size(), size);
    if (size > 0) sizes.push_back(size);
    return size > 0;
  }
  bool ReadIcon(std::optional<std::string_view> sheet, std::optional<std::string_view> name) {
    if (!name) return false;
    std::vector<std::shared_ptr<const SpriteCollection>> sheets;
    if (sheet)
      sheets.push_back(Resources::Load<SpriteCollection>("_sprites/" + std::string(*sheet)));
    else if (auto emoji = Emoji::All())
      sheets = emoji->sheets;
    for (const auto& one : sheets)
      if (int sprite = one ? one->Find(*name) : -1; sprite >= 0) {
        marked.icons.push_back({marked.letters.size(), one, sprite});
        marked.letters += Marked::icon;
        return true;
      }
    return true;  // what is missing isn't shown
  }

  Marked& marked;
  std::vector<Color> colors;
  std::vector<float> sizes;
  std::vector<std::string> fonts;
};

}  // namespace

Marked::Marked(std::string_view text, bool hasTags) : styles(1) {
  TagReader tags(*this);
  while (!text.empty()) {
    size_t end = text.starts_with('<') && hasTags ? text.find('>') : text.npos;
    if (end != text.npos && tags.Read(text.substr(1, end - 1))) {
      text.remove_prefix(end + 1);
      styles.push_back(tags.Now());
    } else {
      size_t plain = hasTags ? std::min(text.find('<', 1), text.size()) : text.size();
      Append(text.substr(0, plain), letters);
      text.remove_prefix(plain);
    }
    styleOf.resize(letters.size(), static_cast<uint32_t>(styles.size() - 1));
  }
}

}  // namespace engine
