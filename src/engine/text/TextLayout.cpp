#include "engine/text/TextLayout.h"

#include <fribidi.h>
#include <hb.h>

#include <numeric>

namespace engine {

namespace {

hb_script_t ScriptOf(char32_t letter) { return hb_unicode_script(hb_unicode_funcs_get_default(), letter); }
/// Whether a letter belongs to no script of its own: signs and marks look like the letters around them.
bool IsShared(char32_t letter) {
  hb_script_t script = ScriptOf(letter);
  return (script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED) && !(letter >= '0' && letter <= '9');
}
constexpr char32_t wordEnd = 0x200b;  // a blank without a width
bool IsBlank(char32_t letter) { return letter == ' ' || letter == wordEnd || letter == 0x3000; }
bool MayRunLeft(char32_t letter) { return letter >= 0x590 && (letter < 0x900 || letter >= 0xfb1d); }

/// Words end at blanks. Chinese and Japanese lines end anywhere, but not before what closes or after what opens. Where
/// their words are marked, they end at blanks, too.
bool MayEndBetween(char32_t before, char32_t after, bool areWordsMarked) {
  constexpr std::u32string_view
      closing = U"、。，．・：；？！）］｝」』】〕〉》”’…ーぁぃぅぇぉっゃゅょァィゥェォッャュョ々%)",
      opening = U"（［｛「『【〔〈《“‘(";
  auto isEastern = [](char32_t c) { return (c >= 0x3000 && c < 0xa000) || (c >= 0xff00 && c < 0xffe0); };
  if (IsBlank(after)) return false;
  if (IsBlank(before) || before == '-' || before == U'–') return true;
  return !areWordsMarked && (isEastern(before) || isEastern(after)) && closing.find(after) == closing.npos &&
         opening.find(before) == opening.npos;
}

/// A paragraph: the part of a text between two line ends.
class Paragraph {
 public:
  Paragraph(const Marked& marked, const TextForm& form, size_t begin, size_t end)
      : marked(marked), form(form), letters(marked.letters, begin, end - begin) {
    styleOf.assign(marked.styleOf.begin() + static_cast<long>(begin), marked.styleOf.begin() + static_cast<long>(end));
    for (const Marked::Icon& icon : marked.icons)
      if (icon.place >= begin && icon.place < end) icons.push_back(&icon);
  }

  void BreakInto(std::vector<TextLayout::Line>& lines) {
    Shape();
    if (!form.wraps && form.width > 0) Shorten();
    size_t begin = 0;
    do {
      size_t end = form.wraps && form.width > 0 ? EndOfLine(begin) : letters.size();
      lines.push_back(Place(begin, end));
      begin = end;
    } while (begin < letters.size());
  }

  float height = 0, middle = 0;  // of a line in the highest font, and of its letters

 private:
  struct Cluster {                // what a letter looks like, alone or with those after it
    size_t first = 0, count = 0;  // in `shaped`
    float advance = 0;
  };

  float Width() const {
    float width = -1;  // letters keep a pixel from the next
    for (const Cluster& cluster : clusters) width += cluster.advance;
    return width;
  }

  /// Cuts off what is too long.
  void Shorten() {
    if (Width() <= form.width) return;
    const std::u32string whole = letters;
    size_t kept = 0;
    for (float width = clusters[0].advance; width <= form.width; width += clusters[kept].advance) ++kept;
    do {  // what is left may look wider than before
      letters = whole.substr(0, kept) + U"...";
      styleOf.resize(letters.size(), styleOf.back());
      Shape();
    } while (Width() > form.width && kept-- > 0);
  }

  void Shape() {
    Order();
    shaped.clear();
    clusters.assign(letters.size(), {});
    ChooseFaces();
    size_t icon = 0;
    for (size_t begin = 0, end; begin < letters.size(); begin = end) {
      end = begin + 1;
      if (letters[begin] == Marked::icon && icon < icons.size()) {
        AddIcon(begin, *icons[icon++]);
        continue;
      }
      while (end < letters.size() && faces[end] == faces[begin] && scripts[end] == scripts[begin] &&
             levels[end] == levels[begin] && styleOf[end] == styleOf[begin] && letters[end] != Marked::icon)
        ++end;
      ShapeRun(begin, end);
    }
  }

  /// Finds out which parts run to the left.
  void Order() {
    levels.assign(letters.size(), 0);
    isMixed = form.rightToLeft || std::any_of(letters.begin(), letters.end(), MayRunLeft);
    if (!isMixed) return;
    auto count = static_cast<int>(letters.size());
    const auto* text = reinterpret_cast<const FriBidiChar*>(letters.data());
    types.resize(letters.size());
    std::vector<FriBidiBracketType> brackets(letters.size());
    fribidi_get_bidi_types(text, count, types.data());
    fribidi_get_bracket_types(text, count, types.data(), brackets.data());
    direction = form.rightToLeft ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_WLTR;
    // The highest level and 1 more.
    isMixed = fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, levels.data()) > 1;
  }

  void ChooseFaces() {
    faces.assign(letters.size(), nullptr);
    scripts.assign(letters.size(), HB_SCRIPT_COMMON);
    for (size_t begin = 0, end; begin < letters.size(); begin = end) {
      const Style& style = marked.styles[styleOf[begin]];
      for (end = begin; end < letters.size() && styleOf[end] == styleOf[begin];) ++end;
      const std::vector<Face>& choice =
          Fonts::For(style.font.value_or(form.font), form.language, style.size.value_or(form.size), form.screenPixels);
      if (choice.empty()) continue;
      auto firstWith = [&](char32_t letter) {
        for (const Face& face : choice)
          if (letter == Marked::icon || face.Has(letter)) return &face;  // an icon needs none: don't open them all
        return &choice.front();
      };
      size_t leading = begin;  // the first that tells a script
      while (leading + 1 < end && IsShared(letters[leading])) ++leading;
      hb_script_t script = ScriptOf(letters[leading]);
      const Face* face = firstWith(letters[leading]);
      for (size_t i = begin; i < end; ++i) {
        if (!IsShared(letters[i])) {
          script = ScriptOf(letters[i]);
          face = firstWith(letters[i]);
        }
        scripts[i] = script;
        faces[i] = face->Has(letters[i]) ? face : firstWith(letters[i]);
      }
    }
  }

  void ShapeRun(size_t begin, size_t end) {
    const Face* face = faces[begin];
    if (!face || !face->Get()) return;
    const Style& style = marked.styles[styleOf[begin]];
    float pixel = face->pixel, size = style.size.value_or(form.size);
    float spacing = std::round(form.characterSpacing / 100 * size / pixel) * pixel;
    float lineHeight = face->height + form.lineSpacing / 100 * form.size * face->drawnSize;
    if (lineHeight > height) {
      height = lineHeight;
      middle = face->middle;
    }
    for (const Font::Glyph& glyph :
         face->Get()->Shape(letters, begin, end, scripts[begin], levels[begin] % 2 == 1, form.language)) {
      Cluster& cluster = clusters[glyph.letter];
      if (cluster.count++ == 0) {
        cluster.first = shaped.size();
        cluster.advance = spacing;
      }
      shaped.push_back({face->Get(), glyph.id, nullptr, glyph.offset * pixel + Vector2(cluster.advance - spacing, 0),
                        pixel, style.color});
      cluster.advance += glyph.advance * pixel;
    }
  }

  void AddIcon(size_t place, const Marked::Icon& icon) {
    clusters[place] = {shaped.size(), 1, icon.Sprite().pixels.size.x + 1};
    shaped.push_back({nullptr, 0, &icon, {}, 1, {}});
  }

  size_t EndOfLine(size_t begin) const {
    const bool areWordsMarked = letters.find(wordEnd) != letters.npos;
    const float room = form.width + 1.01f;  // the last letter needs none after it; sums of thirds are not exact
    float width = 0;
    size_t end = begin;
    for (size_t i = begin; i < letters.size(); ++i) {
      if (i > begin && MayEndBetween(letters[i - 1], letters[i], areWordsMarked)) end = i;
      width += clusters[i].advance;
      if (width > room && i > begin && !IsBlank(letters[i])) return end > begin ? end : i;
    }
    return letters.size();
  }

  TextLayout::Line Place(size_t begin, size_t end) {
    std::vector<FriBidiStrIndex> order(letters.size());
    std::iota(order.begin(), order.end(), 0);
    while (end > begin && IsBlank(letters[end - 1])) --end;
    if (isMixed)
      std::ignore = fribidi_reorder_line(FRIBIDI_FLAGS_DEFAULT, types.data(), static_cast<int>(end - begin),
                                         static_cast<int>(begin), direction, levels.data(), nullptr, order.data());
    TextLayout::Line line;
    for (size_t i = begin; i < end; ++i) {
      const Cluster& cluster = clusters[static_cast<size_t>(order[i])];
      for (size_t n = 0; n < cluster.count; ++n) {
        line.letters.push_back(shaped[cluster.first + n]);
        line.letters.back().place.x += line.width;
      }
      line.width += cluster.advance;
    }
    line.width = std::max(line.width - 1, 0.0f);
    return line;
  }

  const Marked& marked;
  const TextForm& form;
  std::u32string letters;
  std::vector<uint32_t> styleOf;
  std::vector<const Marked::Icon*> icons;

  // Of each letter.
  std::vector<const Face*> faces;
  std::vector<hb_script_t> scripts;
  std::vector<Cluster> clusters;
  std::vector<FriBidiLevel> levels;  // odd ones run to the left
  std::vector<FriBidiCharType> types;

  std::vector<TextLayout::Letter> shaped;
  bool isMixed = false;  // in its directions
  FriBidiParType direction = FRIBIDI_PAR_LTR;
};

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextForm& form) {
  Marked marked(text, form.hasTags);
  for (size_t begin = 0, end; begin <= marked.letters.size(); begin = end + 1) {
    end = std::min(marked.letters.find('\n', begin), marked.letters.size());
    Paragraph paragraph(marked, form, begin, end);
    paragraph.BreakInto(lines);
    if (paragraph.height > lineHeight) {
      lineHeight = paragraph.height;
      letterHeight = 2 * paragraph.middle;
    }
  }
  icons = std::move(marked.icons);
  baseline = std::ceil((lineHeight - letterHeight) / 2);
}

Vector2 TextLayout::Size() const {
  Vector2 size(0, lineHeight * static_cast<float>(lines.size()));
  for (const Line& line : lines) size.x = std::max(size.x, line.width);
  return size;
}

}  // namespace engine
