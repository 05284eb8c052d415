#include "levelgen/BiomeLevelGenerators.h"

#include "engine/scene/Templates.h"
#include "kit/GlobalRandom.h"
#include "kit/Logging.h"

using LevelGeneration::EdgePattern, LevelGeneration::EdgeFiller;

namespace {

/// The bits of some layers of the level.
constexpr unsigned Layers(int first, int last) { return (2u << last) - (1u << first); }

std::string PathOf(std::string_view folder, std::string_view stage, std::string_view kind, std::string_view name) {
  std::string chunks = "level1-7Chunk" + std::string(stage);
  return "_prefabs/" + std::string(folder) + "/_" + chunks + "/" + chunks + std::string(kind) + std::string(name);
}

}  // namespace

// What all biomes have in common

void BiomeLevelGenerator::Init(int forcedSeed, bool forceSeed) {
  BaseLevelGenerator::Init(forcedSeed, forceSeed);
  middlegroundValidSpriteIds = SpriteIds("middlegroundValid", true);
  LoadEdges(edges);
}

EdgePattern BiomeLevelGenerator::Pattern(std::string_view name) const {
  const Object* root = engine::Templates::Find(PathOf("_chunkPatterns", stage, "_pattern_", name));
  EdgePattern pattern;
  if (root)
    for (const engine::TileMap* map : root->AllBelow<engine::TileMap>()) pattern.push_back(map);
  return pattern;
}

BiomeLevelGenerator::SpriteIdSet BiomeLevelGenerator::SpriteIds(std::string_view name, bool addEmptyTiles) const {
  const Object* root = engine::Templates::Find(PathOf("_chunkFillsets", stage, "_fillset_", name));
  auto* map = root ? root->GetBelow<engine::TileMap>() : nullptr;
  return map ? SpriteIdSet(*map, addEmptyTiles) : SpriteIdSet();
}

Routine BiomeLevelGenerator::FillEdgeDecorations(int bottom, int top, bool& ok) {
  constexpr int offsets = 100;
  ok = true;
  for (bool isHorizontal : {false, true}) {
    if (!ok) co_return;
    EdgeFiller filler({.isHorizontal = isHorizontal,
                       .extraOffset = ExtensionMethods::Range(*GlobalRandom::Random(), 0, offsets),
                       .bottom = bottom,
                       .top = top,
                       .ignoreEdgeWithNextTileId = isHorizontal ? -1 : edges.ignoreFloorsBelowTileId,
                       .enterEdge = isHorizontal ? edges.wallsOnTheRight : edges.ceilings,
                       .exitEdge = isHorizontal ? edges.wallsOnTheLeft : edges.floors},
                      Tiles());
    for (Routine work = filler.Fill(stopWatch, ok); work.Step();) co_yield {};
  }
}

bool BiomeLevelGenerator::CheckFillPatterns() const {
  constexpr int backgroundLayer = 3;
  auto isKnown = [](const Ref<Object>& root, int layer, const std::vector<SpriteIdSet>& sets) {
    auto* map = root ? root->GetBelow<engine::TileMap>() : nullptr;
    for (int y = 0; map && !sets.empty() && y < map->Height(); ++y)
      for (int x = 0; x < map->Width(); ++x)
        if (int id = map->Tile(x, y, layer);
            id >= 0 && std::ranges::none_of(sets, [&](const SpriteIdSet& set) { return set.Contains(id); })) {
          Logging::LogError("couldn't find sprite id: " + std::to_string(id) + " in SpriteIdSets");
          return false;
        }
    return true;
  };
  for (const auto& layout : LevelLayouts())
    for (const auto& slot : layout.levelLayoutSlots)
      for (const auto& section : slot.levelLayoutSlotSections) {
        if (section.backgroundWallFillPatterns.empty()) continue;
        for (const auto& wall : section.backgroundWallFillPatterns)
          for (const auto& root : {wall.main, wall.topCap, wall.bottomCap})
            if (!isKnown(root, backgroundLayer, edges.backgroundWalls)) return false;
        for (const auto& wall : section.middlegroundWallFillPatterns)
          if (!isKnown(wall.main, 0, edges.middlegroundWalls) || !isKnown(wall.topCap, 0, edges.middlegroundCaps) ||
              !isKnown(wall.bottomCap, 0, edges.middlegroundCaps))
            return false;
      }
  return true;
}

// How edges are dressed. A slice of a floor has three cells below its surface and three above it, one of a ceiling has
// five below it.

namespace {

using LevelGeneration::FillEdgeArguments, LevelGeneration::FillEdgeNode, LevelGeneration::SpriteIdSet;

FillEdgeArguments Floors(unsigned protectedBelow, unsigned protectedAbove, std::vector<FillEdgeNode> kinds) {
  return {.isEnterEdge = false,
          .srcTilemapOffset = -3,
          .replaceKeyLayersSpriteIdsForEdge = {0, 0, 0, 0, 1, 1, 1},
          .onCannotEvaluateNodeFallBackToDefaultSrcTilemapsForNonsolidLayers = true,
          .useCanOnlyOverwriteSpriteIds = {protectedBelow, protectedBelow, protectedBelow, protectedAbove,
                                           protectedAbove, protectedAbove, protectedAbove},
          .fillEdgeNode = {.childNodes = std::move(kinds)}};
}

FillEdgeArguments Ceilings(std::vector<unsigned> decidedByEdge, std::vector<FillEdgeNode> kinds) {
  size_t length = decidedByEdge.size();
  return {.srcTilemapOffset = length == 2 ? -1 : -5,
          .replaceKeyLayersSpriteIdsForEdge = std::move(decidedByEdge),
          .useCanOnlyOverwriteSpriteIds = std::vector(length, Layers(0, 4)),
          .fillEdgeNode = {.childNodes = std::move(kinds)}};
}

FillEdgeArguments SideWalls(bool isOnTheRight, int offset, std::vector<FillEdgeNode> kinds) {
  return {.isEnterEdge = isOnTheRight,
          .allowTerminatingSlices = false,
          .srcTilemapOffset = offset,
          .fillEdgeNode = {.childNodes = std::move(kinds)}};
}

}  // namespace

void LevelGenerator1_2::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  fields("middlegroundSidewallBrightSpriteId", middlegroundSidewallBrightSpriteId)("middlegroundSidewallDarkSpriteId",
                                                                                   middlegroundSidewallDarkSpriteId);
}

void LevelGenerator1_2::LoadEdges(Edges& edges) {
  SpriteIdSet bright = SpriteIds("middlegroundBrightWall"), dark = SpriteIds("middlegroundDarkWall");
  LoadCeilings(edges, bright, dark);
  edges.floors = Floors(Layers(0, 3), Layers(1, 3),
                        {Node(bright, "middlegroundFloorBright"), Node(dark, "middlegroundFloorDark")});
  edges.floors.defaultSrcTilemaps = Pattern("middlegroundFloorBright");
  edges.floors.canOnlyOverwriteSpriteIds = edges.ceilings.canOnlyOverwriteSpriteIds;
  SpriteIdSet brightSide{middlegroundSidewallBrightSpriteId}, darkSide{middlegroundSidewallDarkSpriteId};
  edges.wallsOnTheRight = SideWalls(
      true, 0, {Node(brightSide, "middlegroundSidewallBrightRight"), Node(darkSide, "middlegroundSidewallDarkRight")});
  edges.wallsOnTheLeft = SideWalls(
      false, -1, {Node(brightSide, "middlegroundSidewallBrightLeft"), Node(darkSide, "middlegroundSidewallDarkLeft")});
  edges.middlegroundWalls = edges.middlegroundCaps = {bright, dark, {-1}};
}

// They also depend on the wall behind.
void LevelGenerator1_2::LoadCeilings(Edges& edges, const SpriteIdSet& bright, const SpriteIdSet& dark) {
  std::vector<std::pair<std::string, SpriteIdSet>> backgrounds{{"Bright", SpriteIds("backgroundBrightWall")},
                                                               {"Dark", SpriteIds("backgroundDarkWall")},
                                                               {"Empty", SpriteIds("backgroundEmptyWall", true)}};
  std::vector<FillEdgeNode> kinds;
  for (auto& [name, sprites] :
       std::initializer_list<std::pair<std::string, SpriteIdSet>>{{"BrightMiddleground", bright},
                                                                  {"DarkMiddleground", dark},
                                                                  {"EmptyMiddleground", {-1}},
                                                                  {"Spikes", SpriteIds("spikesBottomRow", true)}}) {
    FillEdgeNode& kind = kinds.emplace_back(FillEdgeNode{.spriteIds = sprites});
    for (auto& [behind, wall] : backgrounds)
      kind.childNodes.push_back(Node(wall, "middlegroundCeiling" + name + behind + "Background"));
    edges.backgroundWalls.clear();
  }
  for (auto& [behind, wall] : backgrounds) edges.backgroundWalls.push_back(wall);
  constexpr unsigned common = Layers(0, 3);
  edges.ceilings = Ceilings({0, 0, 0, 0, 1, 0, 0}, std::move(kinds));
  edges.ceilings.useCanOnlyOverwriteSpriteIds = {common, common, common, common, Layers(1, 3), common, common};
  edges.ceilings.canOnlyOverwriteSpriteIds = SpriteIds("canOnlyOverwrite", true);
  edges.ceilings.destTilemapKeyLayers = {0, Tiles().backgroundLayerIndex};
  edges.ceilings.onCannotEvaluateNodeFallBackToDefaultSrcTilemapsForNonsolidLayers = true;
  edges.ceilings.defaultSrcTilemaps = Pattern("middlegroundCeilingEmptyMiddlegroundEmptyBackground");
}

void LevelGenerator1_3::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  fields("middlegroundSidewallSpriteId", middlegroundSidewallSpriteId);
}

void LevelGenerator1_3::FillDestTilemapActiveLayerIndices() {
  for (const auto& map : Tiles().destTilemaps) {
    bool isMiddleground = map->object().name == "tilemap";
    if (!isMiddleground && map->object().name != "tilemapBackgroundIgnore") {
      Logging::LogError("unexpected dest tilemap: " + map->object().name);
      continue;
    }
    constexpr int last = 10, firstBehind = 9;
    std::vector<bool>& active = map->Data()->activeLayers;
    active.assign(static_cast<size_t>(map->LayerCount()), false);
    for (int i = isMiddleground ? 0 : firstBehind; i <= (isMiddleground ? last : last + 1) && i < map->LayerCount();
         ++i)
      active[static_cast<size_t>(i)] = true;
  }
}

void LevelGenerator1_3::LoadEdges(Edges& edges) {
  SpriteIdSet wall = SpriteIds("middlegroundFull"), overwritten = SpriteIds("canOnlyOverwrite", true);
  edges.ceilings = Ceilings(
      {0, 0, 0, 0, 1, 0, 0},
      {Node(wall, "middlegroundCeiling"), Node(SpriteIds("spikesBottomRow", true), "middlegroundCeilingSpikes")});
  edges.floors = Floors(Layers(0, 5), Layers(1, 4), {Node(wall, "middlegroundFloor")});
  edges.floors.defaultSrcTilemaps = Pattern("middlegroundFloor");
  edges.ceilings.canOnlyOverwriteSpriteIds = edges.floors.canOnlyOverwriteSpriteIds = overwritten;
  SpriteIdSet side{middlegroundSidewallSpriteId, -1};
  edges.wallsOnTheRight = SideWalls(true, -1, {Node(side, "middlegroundSidewallRight")});
  edges.wallsOnTheLeft = SideWalls(false, -1, {Node(side, "middlegroundSidewallLeft")});
}

void LevelGenerator1_4::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  fields("middlegroundSidewall00ForestSpriteId", middlegroundSidewall00ForestSpriteId)(
      "middlegroundSidewall01CavesSpriteId", middlegroundSidewall01CavesSpriteId)(
      "middlegroundSidewall02ArchitectureSpriteId", middlegroundSidewall02ArchitectureSpriteId)("secretTileId",
                                                                                                secretTileId);
}

void LevelGenerator1_4::LoadEdges(Edges& edges) {
  struct Theme {
    std::string file;  // its name there
    int sidewall;
  };
  std::vector<FillEdgeNode> ceilings, floors, right, left;
  for (const Theme& theme : {Theme{"_00Forest", middlegroundSidewall00ForestSpriteId},
                             Theme{"_02Caves", middlegroundSidewall01CavesSpriteId},
                             Theme{"_01Architecture", middlegroundSidewall02ArchitectureSpriteId}}) {
    SpriteIdSet wall = SpriteIds("middlegroundFull" + theme.file);
    ceilings.push_back(Node(wall, "middlegroundCeiling" + theme.file));
    floors.push_back(Node(wall, "middlegroundFloor" + theme.file));
    right.push_back(Node({theme.sidewall}, "middlegroundSidewallRight" + theme.file));
    left.push_back(Node({theme.sidewall}, "middlegroundSidewallLeft" + theme.file));
    edges.floors.keyedDefaultSourceTilemaps.push_back({wall, Pattern("middlegroundFloor" + theme.file)});
    edges.middlegroundWalls.push_back(wall);
  }
  auto defaults = std::move(edges.floors.keyedDefaultSourceTilemaps);
  ceilings.push_back(Node(SpriteIds("spikesBottomRow", true), "middlegroundCeilingSpikes"));
  edges.ceilings = Ceilings({1, 1, 1, 1, 1, 0, 0}, std::move(ceilings));
  edges.floors = Floors(Layers(0, 4), Layers(1, 4), std::move(floors));
  edges.floors.keyedDefaultSourceTilemaps = std::move(defaults);
  edges.ceilings.canOnlyOverwriteSpriteIds = edges.floors.canOnlyOverwriteSpriteIds =
      SpriteIds("canOnlyOverwrite", true);
  edges.wallsOnTheRight = SideWalls(true, -1, std::move(right));
  edges.wallsOnTheLeft = SideWalls(false, -1, std::move(left));
  edges.middlegroundCaps = edges.middlegroundWalls;
  edges.middlegroundCaps.push_back({secretTileId});
}

void LevelGenerator1_5::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  fields("middlegroundSidewallSpriteId", middlegroundSidewallSpriteId);
}

void LevelGenerator1_5::LoadEdges(Edges& edges) {
  constexpr int aboveLavaFloorTileId = 335;
  const SpriteIdSet brightWalls{362, 363, 364, 365, 378, 379, 380, 381, 394, 395, 396, 397, 410, 411,
                                412, 413, 342, 343, 358, 359, 310, 311, 312, 326, 327, 328, 314, 330};
  const SpriteIdSet brightCorners{346, 347, 348, 349, 702, 703, 734, 735, 750, 751, 782, 783};
  edges.floors = Floors(Layers(0, 5), Layers(1, 4), {Node(SpriteIds("middlegroundFull"), "middlegroundFloor")});
  edges.floors.defaultSrcTilemaps = Pattern("middlegroundFloor");
  edges.floors.canOnlyOverwriteSpriteIds = SpriteIds("canOnlyOverwrite", true);
  edges.ignoreFloorsBelowTileId = aboveLavaFloorTileId;
  edges.wallsOnTheRight = SideWalls(true, -1,
                                    {Node({middlegroundSidewallSpriteId}, "middlegroundSidewallRight"),
                                     Node(brightWalls, "middlegroundSidewallBrightRight"),
                                     Node(brightCorners, "middlegroundSidewallCornerBrightRight")});
  edges.wallsOnTheLeft = SideWalls(false, -1, {Node({middlegroundSidewallSpriteId}, "middlegroundSidewallLeft")});
}

void LevelGenerator1_6::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  fields("middlegroundSidewallBrightSpriteId", middlegroundSidewallBrightSpriteId)("middlegroundSidewallMidSpriteId",
                                                                                   middlegroundSidewallMidSpriteId)(
      "middlegroundSidewallDarkSpriteId", middlegroundSidewallDarkSpriteId)("secretTileId", secretTileId);
}

void LevelGenerator1_6::LoadEdges(Edges& edges) {
  struct Shade {
    std::string name;
    int sidewall;
  };
  std::vector<FillEdgeNode> ceilings, floors, right, left;
  for (const Shade& shade :
       {Shade{"Bright", middlegroundSidewallBrightSpriteId}, Shade{"Mid", middlegroundSidewallMidSpriteId},
        Shade{"Dark", middlegroundSidewallDarkSpriteId}}) {
    SpriteIdSet wall = SpriteIds("middleground" + shade.name + "Wall");
    ceilings.push_back(Node(wall, "middlegroundCeiling" + shade.name));
    floors.push_back(Node(wall, "middlegroundFloor" + shade.name));
    right.push_back(Node({shade.sidewall}, "middlegroundSidewall" + shade.name + "Right"));
    left.push_back(Node({shade.sidewall}, "middlegroundSidewall" + shade.name + "Left"));
    edges.middlegroundWalls.push_back(wall);
  }
  ceilings.push_back(Node(SpriteIds("spikesBottomRow", true), "middlegroundCeilingSpikes"));
  edges.ceilings = Ceilings({1, 0}, std::move(ceilings));
  edges.floors = Floors(Layers(0, 4), Layers(1, 4), std::move(floors));
  edges.floors.defaultSrcTilemaps = Pattern("middlegroundFloorBright");
  edges.ceilings.canOnlyOverwriteSpriteIds = edges.floors.canOnlyOverwriteSpriteIds =
      SpriteIds("canOnlyOverwrite", true);
  edges.wallsOnTheRight = SideWalls(true, 0, std::move(right));
  edges.wallsOnTheLeft = SideWalls(false, 0, std::move(left));
  edges.middlegroundWalls.push_back({-1});
  edges.middlegroundCaps = edges.middlegroundWalls;
  edges.middlegroundCaps.push_back({secretTileId});
}
