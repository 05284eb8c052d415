#include "engine/text/Text.h"

#include <mutex>

#include "engine/sprites/SpriteCollection.h"
#include "engine/text/TextArea.h"

namespace engine {

namespace {

std::mutex guard;  // of all texts

constexpr float lineHeight = 11, blank = 3;

const SpriteCollection& Letters() {
  static const auto letters = Resources::Load<SpriteCollection>("_sprites/smallText");
  return *letters;
}

float WidthOf(std::string_view line) {
  float width = 0;
  for (char letter : line) {
    int sprite = Letters().Find({&letter, 1});
    width += sprite < 0 ? blank : Letters().Definition(sprite).pixels.size.x - 1;
  }
  return width;
}

}  // namespace

void Text::Describe(Fields& fields) {
  Renderer::Describe(fields);
  fields("text", text)("font", font)("size", size)("maximumSize", maximumSize);
  fields("lineSpacing", lineSpacing)("characterSpacing", characterSpacing);
  fields("color", color)("rim", rim)("shade", shade)("gradient", gradient)("lowerColor", lowerColor);
  fields("align", align)("width", width)("wraps", wraps)("hasTags", hasTags)("rightToLeft", rightToLeft);
}

void Text::Set(std::string newText) {
  std::lock_guard lock(guard);
  text = std::move(newText);
}

std::string Text::Get() const {
  std::lock_guard lock(guard);
  return text;
}

std::vector<std::string> Text::LinesOf(float widest) const {
  std::vector<std::string> lines(1);
  std::string all = Get() + " ";
  for (size_t from = 0, to; (to = all.find_first_of(" \n", from)) != std::string::npos; from = to + 1) {
    std::string word = all.substr(from, to - from), joined = lines.back().empty() ? word : lines.back() + " " + word;
    if (wraps && widest > 0 && !lines.back().empty() && WidthOf(joined) > widest)
      lines.push_back(word);
    else
      lines.back() = joined;
    if (all[to] == '\n') lines.emplace_back();
  }
  return lines;
}

Vector2 Text::Measure(float widest) const {
  Vector2 measured;
  for (const std::string& line : LinesOf(widest))
    measured = {std::max(measured.x, WidthOf(line)), measured.y + lineHeight};
  return measured;
}

Rect Text::Place(const std::vector<std::string>& lines) const {
  const auto* area = object().Get<TextArea>();
  Rect room = area ? area->Area() : Rect();
  Vector2 taken(0, lineHeight * static_cast<float>(lines.size()));
  for (const std::string& line : lines) taken.x = std::max(taken.x, WidthOf(line));
  return {room.min + (room.size - taken) * Share(align), taken};
}

Box Text::Bounds() const {
  const auto* area = object().Get<TextArea>();
  Rect place = Place(LinesOf(area ? area->Area().size.x : width));
  return object().ToWorld(Box::Between(Vector3(place.min * unitsPerPixel, 0), Vector3(place.Max() * unitsPerPixel, 0)));
}

void Text::Draw(Painter& painter) const {
  const auto* area = object().Get<TextArea>();
  std::vector<std::string> lines = LinesOf(area ? area->Area().size.x : width);
  Rect place = Place(lines);
  float bottom = place.Max().y;
  std::vector<Vertex> corners;
  for (const std::string& line : lines) {
    bottom -= lineHeight;
    float left = place.min.x + (place.size.x - WidthOf(line)) * Share(align).x;
    for (char letter : line) {
      int sprite = Letters().Find({&letter, 1});
      if (sprite >= 0) {
        const SpriteDefinition& shown = Letters().Definition(sprite);
        Vector2 low = glm::floor(Vector2(left, bottom)) +
                      Vector2(0, (shown.bounds.Min().y - shown.untrimmedBounds.Min().y) / unitsPerPixel);
        for (size_t i = 0; i < 4; ++i)
          corners.push_back(
              {(low + shown.pixels.size * Vector2(i % 2, i / 2)) * unitsPerPixel, shown.uv[i], color.ToBytes()});
      }
      left += WidthOf({&letter, 1});
    }
  }
  if (!corners.empty()) painter.Quads(Letters().texture.get(), corners, object().LocalToWorld());
}

}  // namespace engine
