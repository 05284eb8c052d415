#include "engine/text/Fonts.h"

#include <fontconfig/fontconfig.h>

#include "engine/device/Device.h"

namespace engine {

namespace {

struct Table {
  std::vector<Typeface> fonts;
  void Describe(Fields& fields) { MEMBERS(fields, fonts); }
};

struct FontFile {
  Path path;
  int index = 0;
};

FontFile FindInSystem(const Typeface& typeface) {
  FcPattern* wanted = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, typeface.family.c_str(), FC_WEIGHT,
                                     FcTypeInteger, FC_WEIGHT_BOLD, nullptr);
  FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
  FcDefaultSubstitute(wanted);
  FcResult result;
  FcPattern* found = FcFontMatch(nullptr, wanted, &result);
  FontFile file;
  FcChar8 *family, *path;
  for (int i = 0; found && FcPatternGetString(found, FC_FAMILY, i, &family) == FcResultMatch; ++i)
    if (reinterpret_cast<const char*>(family) == typeface.family &&  // it has something for every name
        FcPatternGetString(found, FC_FILE, 0, &path) == FcResultMatch) {
      file.path = reinterpret_cast<const char*>(path);
      FcPatternGetInteger(found, FC_INDEX, 0, &file.index);
    }
  if (found) FcPatternDestroy(found);
  FcPatternDestroy(wanted);
  return file;
}

/// An empty path where there is none; that is reported once.
const FontFile& FileOf(const Typeface& typeface) {
  static std::map<const Typeface*, FontFile> files;
  auto [found, isNew] = files.try_emplace(&typeface);
  if (!isNew) return found->second;
  found->second = typeface.file.empty() ? FindInSystem(typeface)
                                        : FontFile{Files::FindContent("resources/" + typeface.file).value_or(Path())};
  if (found->second.path.empty())
    Device::Log(LogLevel::Warning, "the font " + typeface.file + typeface.family + " is missing");
  return found->second;
}

/// Kept for as long as the program runs, like the pictures of its letters.
Font* Open(const Typeface& typeface, int pixels) {
  static std::map<std::pair<const Typeface*, int>, std::unique_ptr<Font>> opened;
  auto [found, isNew] = opened.try_emplace({&typeface, pixels});
  const FontFile& file = FileOf(typeface);
  if (isNew && !file.path.empty()) found->second = Font::Open(file.path, file.index, pixels);
  return found->second.get();
}

}  // namespace

void Typeface::Describe(Fields& fields) {
  MEMBERS(fields, name, file, family, languages);
  MEMBERS(fields, size, pixels, height, middle);
}

Face::Face(const Typeface& typeface, float size, float screenPixels) : typeface(&typeface) {
  float share = size / typeface.size;
  if (typeface.file.empty()) {
    pixel = screenPixels > 0 ? std::max(std::floor(screenPixels / 2), 1.0f) / screenPixels : 0.5f;
    float coarser = std::max(2 * pixel, 1.0f);  // where the screen has no pixels half as large
    pixels = std::max(RoundToEven(static_cast<float>(typeface.pixels) * share / coarser), 1);
    drawnSize = 2 * pixel / coarser;
    share *= drawnSize;
  } else {
    pixel = share = std::max(std::floor(share), 1.0f);
    pixels = 0;
  }
  height = typeface.height * share;
  middle = typeface.middle * share;
}

Font* Face::Get() const {
  if (!std::exchange(isOpen, true)) font = Open(*typeface, pixels);
  return font;
}

const std::vector<Face>& Fonts::For(const std::string& name, const std::string& language, float size,
                                    float screenPixels) {
  static const auto table = Resources::Load<Table>("_fonts/fonts");
  static std::map<std::tuple<std::string, std::string, float, float>, std::vector<Face>, std::less<>> known;
  auto [found, isNew] = known.try_emplace({name, language, size, screenPixels});
  if (!isNew || !table) return found->second;

  // A font by that name, one for this language, one for this size: the lower the better.
  auto rank = [&](const Typeface& t) {
    bool isForOthers =
        !t.languages.empty() && std::find(t.languages.begin(), t.languages.end(), language) == t.languages.end();
    return std::tuple(t.name != name, isForOthers, t.size > size, t.size > size ? t.size : -t.size);
  };
  std::vector<const Typeface*> fitting;
  for (const Typeface& typeface : table->fonts)
    if (typeface.name.empty() || typeface.name == name) fitting.push_back(&typeface);
  std::stable_sort(fitting.begin(), fitting.end(), [&](auto* a, auto* b) { return rank(*a) < rank(*b); });
  for (const Typeface* typeface : fitting) found->second.emplace_back(*typeface, size, screenPixels);
  return found->second;
}

void Fonts::OpenAll(float size) {
  for (const Face& face : For("", "", size, 0)) face.Get();
}

}  // namespace engine
