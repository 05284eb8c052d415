#include "engine/text/Font.h"

#include <ft2build.h>
#include <hb-ft.h>
#include <hb-ot.h>
#include FT_FREETYPE_H

namespace engine {

struct Font::Library {
  FT_Face face = nullptr;
  hb_font_t* font = nullptr;
  hb_buffer_t* buffer = hb_buffer_create();

  ~Library() {
    hb_buffer_destroy(buffer);
    hb_font_destroy(font);
    FT_Done_Face(face);
  }
};

std::unique_ptr<Font> Font::Open(const Path& file, int index, int pixels) {
  static const FT_Library freeType = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  std::unique_ptr<Font> font(new Font);
  font->library = std::make_unique<Library>();
  FT_Face& face = font->library->face;
  if (FT_New_Face(freeType, file.c_str(), index, &face) != 0) return nullptr;
  if (!FT_IS_SCALABLE(face)) FT_Select_Size(face, 0);
  hb_font_t*& shaping = font->library->font = hb_ft_font_create(face, nullptr);
  if (FT_IS_SCALABLE(face)) {
    FT_Set_Pixel_Sizes(face, 0, static_cast<unsigned>(pixels));
    hb_ot_font_set_funcs(shaping);  // FreeType would fit every letter to the pixels each time that it's asked
    hb_font_set_scale(shaping, pixels * 64, pixels * 64);
  }
  return font;
}

Font::~Font() = default;

bool Font::Has(char32_t letter) const { return FT_Get_Char_Index(library->face, letter) != 0; }

const std::vector<Font::Glyph>& Font::Shape(std::u32string_view text, size_t begin, size_t end, unsigned script,
                                            bool isRightToLeft, const std::string& language) {
  hb_buffer_t* buffer = library->buffer;
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), static_cast<int>(text.size()),
                      static_cast<unsigned>(begin), static_cast<int>(end - begin));
  hb_buffer_set_script(buffer, static_cast<hb_script_t>(script));
  hb_buffer_set_direction(buffer, isRightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_buffer_set_language(buffer, hb_language_from_string(language.c_str(), -1));
  hb_shape(library->font, buffer, nullptr, 0);

  unsigned count;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  auto pixels = [](hb_position_t value) { return std::round(static_cast<float>(value) / 64); };
  shaped.clear();
  for (unsigned i = 0; i < count; ++i)
    shaped.push_back({infos[i].codepoint,
                      infos[i].cluster,
                      {pixels(places[i].x_offset), pixels(places[i].y_offset)},
                      pixels(places[i].x_advance)});
  return shaped;
}

const Font::Drawn& Font::DrawIn(Pictures& pictures, unsigned glyph, int rim) {
  auto [found, isNew] = pictures.try_emplace(glyph);
  Drawn& drawn = found->second;
  if (!isNew || FT_Load_Glyph(library->face, glyph, FT_LOAD_RENDER | FT_LOAD_TARGET_MONO) != 0) return drawn;
  const FT_GlyphSlot slot = library->face->glyph;
  const FT_Bitmap& bits = slot->bitmap;
  int width = static_cast<int>(bits.width), height = static_cast<int>(bits.rows);
  if (width == 0 || height == 0) return drawn;

  int border = rim + 1;  // its edge is clear, so that no neighbour shows
  Picture picture(width + 2 * border, height + 2 * border);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      if (bits.buffer[y * bits.pitch + x / 8] & 0x80 >> x % 8)
        for (int i = -rim; i <= rim; ++i)
          for (int j = -rim; j <= rim; ++j) picture.At(border + x + i, border + y + j) = {255, 255, 255, 255};

  SharedTexture shared = SharedTexture::Place(picture);
  drawn.texture = shared.texture.get();
  drawn.uv = shared.area;
  drawn.place = {Vector2(slot->bitmap_left - border, slot->bitmap_top - height - border),
                 Vector2(picture.width, picture.height)};
  return drawn;
}

}  // namespace engine
