#include "engine/text/Text.h"

#include <mutex>

#include "engine/graphics/Painter.h"
#include "engine/text/TextArea.h"

namespace engine {

namespace {

std::mutex guard;  // of what all texts say

/// Takes the parts of a text, placed in pixels of the game, and hands them on.
class Pen {
 public:
  Pen(Painter& painter, const Object& object) : painter(painter), place(object.LocalToWorld()) { corners.clear(); }
  ~Pen() { Flush(); }

  /// `pixel` is the size of one of the letter's.
  void Draw(const Font::Drawn& letter, Vector2 at, float pixel, Color color) {
    if (letter.texture != texture) Flush();
    texture = letter.texture;
    ByteColor bytes = color.ToBytes();
    for (size_t i = 0; i < 4; ++i) {
      Vector2 share(i % 2, i / 2), corner = at + (letter.place.min + letter.place.size * share) * pixel;
      corners.push_back(
          {corner * unitsPerPixel, letter.uv.min + letter.uv.size * Vector2(share.x, 1 - share.y), bytes});
    }
  }

 private:
  void Flush() {
    if (texture && !corners.empty()) painter.Quads(texture, corners, place);
    corners.clear();
  }

  Painter& painter;
  Matrix place;
  const Texture* texture = nullptr;
  static inline std::vector<Vertex> corners;
};

/// The part of a letter between two heights.
Font::Drawn Between(Font::Drawn letter, float low, float high) {
  Rect& place = letter.place;
  float top = place.Max().y, height = place.size.y;
  high = Clamp(high, place.min.y, top);
  place.min.y = Clamp(low, place.min.y, high);
  place.size.y = high - place.min.y;
  letter.uv.min.y += letter.uv.size.y * (top - high) / height;
  letter.uv.size.y *= place.size.y / height;
  return letter;
}

}  // namespace

void Text::Describe(Fields& fields) {
  Renderer::Describe(fields);
  MEMBERS(fields, text, font, size, maximumSize);
  MEMBERS(fields, lineSpacing, characterSpacing);
  MEMBERS(fields, color, rim, shade, gradient, lowerColor);
  MEMBERS(fields, align, width, wraps, hasTags, rightToLeft);
  MEMBERS(fields, language);
}

void Text::Set(std::string newText, std::string drawnInstead) {
  std::lock_guard lock(guard);
  if (newText == text && drawnInstead == drawn) return;
  text = std::move(newText);
  drawn = std::move(drawnInstead);
  ++changes;
}

std::string Text::Get() const {
  std::lock_guard lock(guard);
  return text;
}

const TextLayout& Text::Arrange(Arranged& kept, float widest) const {
  const auto* area = object().Get<TextArea>();
  TextForm form{font,
                language,
                size > 0 ? size : maximumSize,
                lineSpacing,
                characterSpacing,
                widest,
                area ? area->ScreenPixels() : 0,
                wraps,
                hasTags,
                rightToLeft};
  if (kept.change != changes || kept.form != form) {
    std::unique_lock lock(guard);
    int change = changes;
    std::string current = drawn.empty() ? text : drawn;
    lock.unlock();
    kept = {change, form, TextLayout(current, form)};
  }
  return kept.layout;
}

Rect Text::Room() const {
  const auto* area = object().Get<TextArea>();
  return area ? area->Area() : Rect();
}

const TextLayout& Text::Shown() const { return Arrange(shown, object().Get<TextArea>() ? Room().size.x : width); }

Vector2 Text::Measure(float widest) const {
  return Arrange(widest == shown.form.width ? shown : measured, widest).Size();
}

Box Text::Bounds() const {
  Rect room = Room();
  Vector2 taken = Shown().Size(), low = room.min + (room.size - taken) * Share(align);
  return object().ToWorld(Box::Between(Vector3(low * unitsPerPixel, 0), Vector3((low + taken) * unitsPerPixel, 0)));
}

void Text::Draw(Painter& painter) const {
  const TextLayout& arranged = Shown();
  Rect room = Room();
  Pen pen(painter, object());
  auto forEachLetter = [&](auto draw) {
    float height = arranged.Size().y;
    float above = (room.size.y - height) * Share(align).y + height;
    for (const TextLayout::Line& line : arranged.lines) {
      above -= arranged.lineHeight;
      // From a whole pixel, so that all of them look the same.
      Vector2 start((room.size.x - line.width) * Share(align).x, above + arranged.baseline);
      for (const TextLayout::Letter& letter : line.letters) draw(letter, room.min + glm::floor(start));
    }
  };
  auto drawUnder = [&](Color under, const Font::Drawn& (Font::*look)(unsigned), float lower) {
    if (under.a > 0)
      forEachLetter([&](const TextLayout::Letter& letter, Vector2 line) {
        if (letter.font)
          pen.Draw((letter.font->*look)(letter.glyph), line + letter.place - Vector2(0, lower * letter.pixel),
                   letter.pixel, under.WithAlpha(under.a * color.a));
      });
  };
  drawUnder(rim, &Font::DrawRim, 0);
  drawUnder(shade, &Font::Draw, 1);

  forEachLetter([&](const TextLayout::Letter& letter, Vector2 line) {
    Vector2 place = line + letter.place;
    if (letter.icon) {
      const SpriteDefinition& sprite = letter.icon->Sprite();
      Rect uv{sprite.uv[2], sprite.uv[1] - sprite.uv[2]};
      place.y += std::floor((arranged.letterHeight - sprite.pixels.size.y) / 2);
      pen.Draw({letter.icon->sheet->texture.get(), uv, {{}, sprite.pixels.size}}, place, 1,
               Color::white.WithAlpha(color.a));
      return;
    }
    const Font::Drawn& drawn = letter.font->Draw(letter.glyph);
    Color own = letter.color ? letter.color->WithAlpha(letter.color->a * color.a) : color;
    if (!gradient) return pen.Draw(drawn, place, letter.pixel, own);
    float height = arranged.letterHeight / letter.pixel, from = -height;
    for (auto [to, share] :
         {std::pair(0.28f, 1.0f), {0.56f, 0.25f}, {2.0f, 0.0f}}) {  // in steps: a pixel has one colour
      float end = std::round(to * height);
      pen.Draw(Between(drawn, std::exchange(from, end), end), place, letter.pixel, Lerp(own, lowerColor, share));
    }
  });
}

}  // namespace engine
