#include "collision/TileColliderInfo.h"

#include <charconv>
#include <sstream>

#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"

namespace TileCollision {

using engine::unitsPerPixel;

namespace {

constexpr int tilePixels = 8;

TileColliderInfo Valid() {
  TileColliderInfo info;
  info.isValid = true;
  return info;
}

class InfoText {
 public:
  InfoText(std::string_view source, int sprite) : text(ExtensionMethods::ToLower(source)), sprite(sprite) {}

  /// The value runs from the colon to the next blank; none when the key is missing.
  std::optional<std::string_view> Find(std::string_view key) const {
    size_t start = text.find(key);
    if (start == text.npos) return {};
    start += key.size();
    return std::string_view(text).substr(start, text.find(' ', start) - start);
  }

  template <class Number>
  Number Get(std::string_view key, Number missing) const {
    auto value = Find(key);
    if (!value) return missing;
    Number number{};
    auto [end, error] = std::from_chars(value->data(), value->data() + value->size(), number);
    if (error == std::errc() && end == value->data() + value->size()) return number;
    Logging::LogError("tile " + std::to_string(sprite) + ": \"" + std::string(key) + "\" needs a number");
    return missing;
  }

  bool Is(std::string_view key, bool missing = false) const { return Get<int>(key, missing) != 0; }

  /// What the word stands for in the list, or `missing` for any other word.
  template <class E>
  E Name(std::string_view key, E missing, std::initializer_list<std::pair<std::string_view, E>> names) const {
    auto value = Find(key);
    for (auto& [name, meaning] : names)
      if (value == name) return meaning;
    return missing;
  }

 private:
  std::string text;
  int sprite;
};

// The arc of the track's circle that lies inside the tile, found where the circle crosses the tile's edges.
void ReadArc(TileColliderInfo& info, float radius) {
  Point low = info.curvedTrackOffsetFromTrackCenter, high = low + Point{tilePixels, tilePixels};
  float angles[2] = {};
  int count = 0;
  for (Side side : {Side::Bottom, Side::Left, Side::Top, Side::Right}) {
    auto edge = static_cast<float>(side == Side::Bottom ? low.y
                                   : side == Side::Left ? low.x
                                   : side == Side::Top  ? high.y
                                                        : high.x);
    float square = radius * radius - edge * edge;
    if (square < 0) continue;
    for (float other : {std::sqrt(square), -std::sqrt(square)}) {
      Vector2 crossing = side.IsVertical() ? Vector2(edge, other) : Vector2(other, edge);
      float from = static_cast<float>(side.IsVertical() ? low.y : low.x), to = from + tilePixels;
      if (other < from || other > to) continue;
      if (count == 2) {
        Logging::LogError("circle of the curve is intersecting more than 2 sides of the tile");
        continue;
      }
      angles[count++] = std::atan2(crossing.y, crossing.x);
    }
  }
  if (count != 2) {
    info.curvedTrackArcAngleStart = info.curvedTrackArcAngleEnd = 0;
    return;
  }
  float a = angles[0], b = angles[1], larger = std::max(a, b);
  bool signsDiffer = (a >= 0) != (b >= 0);
  info.curvedTrackArcAngleStart = signsDiffer && larger > 1.5707964f ? larger : std::min(a, b);
  float span = std::abs(engine::DeltaAngle(a * engine::toDegrees, b * engine::toDegrees)) * engine::toRadians;
  info.curvedTrackArcAngleEnd = info.curvedTrackArcAngleStart + span;
}

void ReadTrack(TileColliderInfo& info, const InfoText& text, Point placeInSheet) {
  int radius = text.Get("curvedtrackradius:", -1);
  info.curvedTrackRadius = static_cast<float>(radius) * unitsPerPixel;
  if (info.trackType == TileTrackTypes::Straight) {
    info.straightTrackPointStart = {text.Get("straighttrackstartx:", -1), text.Get("straighttrackstarty:", -1)};
    info.straightTrackPointEnd = {text.Get("straighttrackendx:", -1), text.Get("straighttrackendy:", -1)};
    info.straightTrackVector = Normalized(Vector3(info.straightTrackPointEnd - info.straightTrackPointStart));
  } else if (info.trackType == TileTrackTypes::Curved) {
    info.curvedTrackOffsetFromTrackCenter =
        placeInSheet - Point{text.Get("curvedtrackcenterx:", -1), text.Get("curvedtrackcentery:", -1)};
    ReadArc(info, static_cast<float>(radius));
  }
}

void ReportImpossible(const TileColliderInfo& info) {
  if (info.stunBottom && !info.solidBottom)
    Logging::LogError("it's not possible to have a stunBottom without a solidBottom");
  if (info.receiveFloorShadowOption != Collision::ReceiveFloorShadowOptions::FromEverything)
    Logging::LogError("receive floor shadow option should always be: from everything");
  if (info.floorShadowType == Collision::FloorShadowTypes::SideOn)
    Logging::Log("floor shadow type should always be invisible or standard");
}

std::vector<TileColliderInfo> table;

}  // namespace

const TileColliderInfo TileColliderInfo::Default = Valid();
const TileColliderInfo TileColliderInfo::Invalid;

std::string TileColliderInfo::ToString() const {
  std::ostringstream text;
  text << std::boolalpha << "hurtsTouch:";
  for (bool hurts : hurtsTouch) text << ' ' << hurts;
  text << " solidSides: " << solidSides << " solidTop: " << solidTop << " solidBottom: " << solidBottom
       << " stunBottom: " << stunBottom << " canSquashMainCharacter: " << canSquashMainCharacter
       << " isSlope: " << isSlope << " slope0: " << slope0 << " slope1: " << slope1
       << " trackType: " << engine::NameOf(trackType);
  return text.str();
}

bool TileColliderInfo::IsSideHurtsTouch(Side side) const {
  if (side.ToInt() >= 0 && side.ToInt() < 4) return hurtsTouch[static_cast<size_t>(side.ToInt())];
  Logging::LogError("unexpected side");
  return false;
}

Vector3 TileColliderInfo::FindSlopeNormal(float slope0, float slope1) {
  return Normalized(Vector3(slope1 - slope0, tilePixels, 0));
}

TileColliderInfo TileColliderInfo::Read(std::string_view source, int sprite, Point placeInSheet) {
  using namespace Collision;
  InfoText text(source, sprite);
  TileColliderInfo info = Valid();
  info.hurtsTouch = {text.Is("hurtstouchbottom:"), text.Is("hurtstouchleft:"), text.Is("hurtstouchtop:"),
                     text.Is("hurtstouchright:")};
  info.solidSides = text.Is("solidsides:");
  info.solidTop = text.Is("solidtop:");
  info.solidBottom = text.Is("solidbottom:");
  info.stunBottom = text.Is("stunbottom:");
  info.canSquashMainCharacter = text.Is("cansquashmaincharacter:");
  info.slope0 = text.Get<float>("slope0:", -1);
  info.slope1 = text.Get<float>("slope1:", -1);
  info.isSlope = info.slope0 != -1 && info.slope1 != -1;
  if (info.isSlope) info.slopeNormal = FindSlopeNormal(info.slope0, info.slope1);
  info.isEnemyWalkable = text.Is("enemywalkable:", true);
  info.stepSound =
      text.Name("stepsound:", StepSounds::Stone, {{"sand", StepSounds::Sand}, {"grass", StepSounds::Grass}});
  info.receiveFloorShadowOption =
      text.Name("receivefloorshadow:", ReceiveFloorShadowOptions::FromEverything,
                {{"frommaincharacteronly", ReceiveFloorShadowOptions::FromMainCharacterOnly},
                 {"fromnothing", ReceiveFloorShadowOptions::FromNothing}});
  info.floorShadowType = text.Name("floorshadowtype:", FloorShadowTypes::Standard,
                                   {{"sideon", FloorShadowTypes::SideOn}, {"invisible", FloorShadowTypes::Invisible}});
  info.trackType = text.Name("tracktype:", TileTrackTypes::NoTrack,
                             {{"straight", TileTrackTypes::Straight}, {"curved", TileTrackTypes::Curved}});
  info.tileFxName = text.Name("fxname:", TileFxNames::None,
                              {{"water", TileFxNames::Water},
                               {"waterfall", TileFxNames::Waterfall},
                               {"lava", TileFxNames::Lava},
                               {"lavafall", TileFxNames::Lavafall}});
  info.showLandingDust = text.Is("showlandingdust:", true);
  info.physicsSpriteOnly = text.Is("physicsspriteonly:");
  ReadTrack(info, text, placeInSheet);
  ReportImpossible(info);
  return info;
}

void AddTileColliderInfo(const TileMapList& tileMaps) {
  for (const auto& tileMap : tileMaps) {
    if (!tileMap || !tileMap->Data() || ExtensionMethods::CaseInsensitiveContains(tileMap->object().name, "ignore"))
      continue;
    const engine::SpriteCollection& sprites = *tileMap->Data()->sprites;
    std::vector<TileColliderInfo> read;
    for (int i = 0; i < std::min(sprites.Count(), static_cast<int>(sprites.tileInfos.size())); ++i)
      read.push_back(TileColliderInfo::Read(sprites.tileInfos[static_cast<size_t>(i)], i,
                                            FloorToPoint(sprites.Definition(i).pixels.min)));
    table = std::move(read);
  }
}

void ClearTileColliderInfo() { table.clear(); }

bool HasTileColliderInfo(int tileId) { return tileId >= 0 && tileId < static_cast<int>(table.size()); }

const TileColliderInfo& GetTileColliderInfo(int tileId) {
  if (HasTileColliderInfo(tileId)) return table[static_cast<size_t>(tileId)];
  Logging::LogError("could not find tile information for tileId: " + std::to_string(tileId));
  return TileColliderInfo::Invalid;
}

bool HasAtLeastOneSolidSide(int tileId) { return tileId >= 0 && GetTileColliderInfo(tileId).HasAtLeastOneSolidSide(); }

}  // namespace TileCollision
