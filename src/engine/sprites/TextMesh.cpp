#include "engine/sprites/TextMesh.h"

#include "engine/graphics/Painter.h"

namespace engine {

namespace {

/// The next character of a text in UTF-8, taken off it.
std::string_view TakeCharacter(std::string_view& text) {
  size_t length = 1;
  while (length < text.size() && (text[length] & 0xc0) == 0x80) ++length;
  std::string_view character = text.substr(0, length);
  text.remove_prefix(length);
  return character;
}

}  // namespace

void TextMesh::Describe(Fields& fields) {
  Renderer::Describe(fields);
  MEMBERS(fields, font, text, color, anchor);
  MEMBERS(fields, spacing, characterLimit);
}

float TextMesh::LineHeight() const { return font->Definition(0).untrimmedBounds.Size().y / unitsPerPixel + spacing; }

std::vector<TextMesh::Line> TextMesh::LinesOf(std::string_view given) const {
  std::vector<Line> lines(1);
  if (!font || font->Count() == 0) return lines;
  for (int count = 0; !given.empty() && (characterLimit == 0 || count < characterLimit); ++count) {
    std::string_view character = TakeCharacter(given);
    Line& line = lines.back();
    int sprite = font->Find(character);
    if (character == "\n") {
      lines.emplace_back();
    } else if (sprite < 0) {  // a blank
      line.width += std::round(LineHeight() / 2);
    } else {
      const SpriteDefinition& shown = font->Definition(sprite);
      if (line.width > 0) line.width += spacing;
      line.letters.push_back(
          {&shown, {line.width, (shown.bounds.Min().y - shown.untrimmedBounds.Min().y) / unitsPerPixel}});
      line.width += shown.pixels.size.x;
    }
  }
  return lines;
}

Vector2 TextMesh::SizeOf(const std::vector<Line>& lines) const {
  if (!font || font->Count() == 0) return {};
  Vector2 size(0, static_cast<float>(lines.size()) * LineHeight() - spacing);
  for (const Line& line : lines) size.x = std::max(size.x, line.width);
  return size;
}

Vector2 TextMesh::Measure(std::string_view measured) const { return SizeOf(LinesOf(measured)) * unitsPerPixel; }

Box TextMesh::Bounds() const {
  Vector2 size = Measure(text);
  return object().ToWorld(Box(Vector3(size * (Vector2(0.5f) - Share(anchor)), 0), Vector3(size, 0)));
}

void TextMesh::Draw(Painter& painter) const {
  std::vector<Line> lines = LinesOf(text);
  Vector2 size = SizeOf(lines), share = Share(anchor);
  float bottom = size.y * (1 - share.y);
  std::vector<Vertex> corners;
  for (const Line& line : lines) {
    bottom -= LineHeight();
    for (const Letter& letter : line.letters) {
      // Whole pixels, so that all of them look the same.
      Vector2 low = glm::floor(Vector2(-line.width * share.x, bottom + spacing)) + letter.place;
      for (size_t i = 0; i < 4; ++i) {
        Vector2 place = low + letter.sprite->pixels.size * Vector2(i % 2, i / 2);
        corners.push_back({place * unitsPerPixel, letter.sprite->uv[i], color.ToBytes()});
      }
    }
  }
  if (!corners.empty()) painter.Quads(font->texture.get(), corners, object().LocalToWorld());
}

}  // namespace engine
