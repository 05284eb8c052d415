#include "levelgen/BiomeLevelGenerators.h"

#include "engine/scene/Templates.h"
#include "kit/GlobalRandom.h"
#include "kit/Logging.h"

using LevelGeneration::EdgePattern, LevelGeneration::EdgeFiller, LevelGeneration::PatternPictures;

namespace {

/// The bits of some layers of the level.
constexpr unsigned Layers(int first, int last) { return (2u << last) - (1u << first); }

/// The layers that floors protect: in the three cells below the surface, and from there on.
std::vector<unsigned> FloorLayers(unsigned below, unsigned above) {
  return {below, below, below, above, above, above, above};
}

std::string PathOf(std::string_view folder, std::string_view stage, std::string_view kind, std::string_view name) {
  std::string chunks = "level1-7Chunk" + std::string(stage);
  return "_prefabs/" + std::string(folder) + "/_" + chunks + "/" + chunks + std::string(kind) + std::string(name);
}

}  // namespace

// What all biomes have in common

// A slice of a floor has three cells below its surface and three above it, one of a ceiling has five below it.
void BiomeLevelGenerator::Init(int forcedSeed, bool forceSeed) {
  BaseLevelGenerator::Init(forcedSeed, forceSeed);
  middlegroundValidSpriteIds = SpriteIds("middlegroundValid", true);
  edges.ceilings.srcTilemapOffset = -5;
  edges.ceilings.replaceKeyLayersSpriteIdsForEdge = {0, 0, 0, 0, 1, 0, 0};
  edges.ceilings.useCanOnlyOverwriteSpriteIds = std::vector(7, Layers(0, 4));
  edges.floors.isEnterEdge = edges.wallsOnTheLeft.isEnterEdge = false;
  edges.floors.srcTilemapOffset = -3;
  edges.floors.replaceKeyLayersSpriteIdsForEdge = {0, 0, 0, 0, 1, 1, 1};
  edges.floors.onCannotEvaluateNodeFallBackToDefaultSrcTilemapsForNonsolidLayers = true;
  edges.floors.useCanOnlyOverwriteSpriteIds = FloorLayers(Layers(0, 4), Layers(1, 4));
  edges.ceilings.canOnlyOverwriteSpriteIds = edges.floors.canOnlyOverwriteSpriteIds =
      SpriteIds("canOnlyOverwrite", true);
  for (auto* walls : {&edges.wallsOnTheRight, &edges.wallsOnTheLeft}) {
    walls->allowTerminatingSlices = false;
    walls->srcTilemapOffset = -1;
  }
  LoadEdges(edges);
}

EdgePattern BiomeLevelGenerator::Pattern(std::string_view name) const {
  const Object* root = engine::Templates::Find(PathOf("_chunkPatterns", stage, "_pattern_", name));
  if (!root) return {};
  EdgePattern pattern{.pictures = PatternPictures(*root)};
  for (const engine::TileMap* map : root->AllBelow<engine::TileMap>())
    if (!PatternPictures::AreDrawnIn(*map)) pattern.maps.push_back(map);
  return pattern;
}

BiomeLevelGenerator::SpriteIdSet BiomeLevelGenerator::SpriteIds(std::string_view name, bool addEmptyTiles) const {
  const Object* root = engine::Templates::Find(PathOf("_chunkFillsets", stage, "_fillset_", name));
  auto* map = root ? root->GetBelow<engine::TileMap>() : nullptr;
  return map ? SpriteIdSet(*map, addEmptyTiles) : SpriteIdSet();
}

void BiomeLevelGenerator::AddFloor(Edges& edges, std::string_view wall, const std::string& kind) const {
  EdgePattern floor = Pattern("middlegroundFloor" + kind);
  if (edges.floors.fillEdgeNode.childNodes.empty()) edges.floors.defaultSrcTilemaps = floor;
  edges.floors.fillEdgeNode.childNodes.push_back({.spriteIds = SpriteIds(wall), .srcTilemaps = floor});
}

void BiomeLevelGenerator::AddWall(Edges& edges, std::string_view wall, const std::string& kind) const {
  AddFloor(edges, wall, kind);
  edges.ceilings.fillEdgeNode.childNodes.push_back(
      {.spriteIds = SpriteIds(wall), .srcTilemaps = Pattern("middlegroundCeiling" + kind)});
}

void BiomeLevelGenerator::AddSpikes(Edges& edges) const {
  edges.ceilings.fillEdgeNode.childNodes.push_back(
      {.spriteIds = SpriteIds("spikesBottomRow", true), .srcTilemaps = Pattern("middlegroundCeilingSpikes")});
}

void BiomeLevelGenerator::AddSidewall(Edges& edges, const SpriteIdSet& tiles, const std::string& shade,
                                      const std::string& theme) const {
  auto add = [&](LevelGeneration::FillEdgeArguments& walls, const std::string& side) {
    walls.fillEdgeNode.childNodes.push_back(
        {.spriteIds = tiles, .srcTilemaps = Pattern("middlegroundSidewall" + shade + side + theme)});
  };
  add(edges.wallsOnTheRight, "Right");
  add(edges.wallsOnTheLeft, "Left");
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
    co_await filler.Fill(stopWatch, ok);
  }
}

bool BiomeLevelGenerator::CheckFillPatterns() const {
  constexpr int backgroundLayer = 3;
  using Kinds = std::vector<FillEdgeNode>;
  const Kinds& walls = edges.floors.fillEdgeNode.childNodes;
  const Kinds& ceilings = edges.ceilings.fillEdgeNode.childNodes;
  const Kinds backgrounds = ceilings.empty() ? Kinds() : ceilings[0].childNodes;  // without ceilings any will do
  auto isKnown = [](const Ref<Object>& root, int layer, const Kinds& kinds, int alsoTileId = -1) {
    auto* map = root ? root->GetBelow<engine::TileMap>() : nullptr;
    for (int y = 0; map && !kinds.empty() && y < map->Height(); ++y)
      for (int x = 0; x < map->Width(); ++x) {
        int id = map->Tile(x, y, layer);
        if (id < 0 || id == alsoTileId ||
            std::ranges::any_of(kinds, [=](auto& kind) { return kind.spriteIds.Contains(id); }))
          continue;
        Logging::LogError("couldn't find sprite id: " + std::to_string(id) + " in SpriteIdSets");
        return false;
      }
    return true;
  };
  if (!edges.checksWallPatterns) return true;
  for (const auto& layout : LevelLayouts())
    for (const auto& slot : layout.levelLayoutSlots)
      for (const auto& section : slot.levelLayoutSlotSections) {
        if (section.backgroundWallFillPatterns.empty()) continue;
        for (const auto& wall : section.backgroundWallFillPatterns)
          for (const auto& root : {wall.main, wall.topCap, wall.bottomCap})
            if (!isKnown(root, backgroundLayer, backgrounds)) return false;
        for (const auto& wall : section.middlegroundWallFillPatterns)
          if (!isKnown(wall.main, 0, walls) || !isKnown(wall.topCap, 0, walls, edges.secretTileId) ||
              !isKnown(wall.bottomCap, 0, walls, edges.secretTileId))
            return false;
      }
  return true;
}

// The spikes

void LevelGenerator1_2::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  MEMBERS(fields, middlegroundSidewallBrightSpriteId, middlegroundSidewallDarkSpriteId);
}

void LevelGenerator1_2::LoadEdges(Edges& edges) {
  AddFloor(edges, "middlegroundBrightWall", "Bright");
  AddFloor(edges, "middlegroundDarkWall", "Dark");
  AddSidewall(edges, {middlegroundSidewallBrightSpriteId}, "Bright");
  AddSidewall(edges, {middlegroundSidewallDarkSpriteId}, "Dark");
  edges.wallsOnTheRight.srcTilemapOffset = 0;
  edges.floors.useCanOnlyOverwriteSpriteIds = FloorLayers(Layers(0, 3), Layers(1, 3));
  LoadCeilings(edges);
}

// Ceilings also depend on the wall behind.
void LevelGenerator1_2::LoadCeilings(Edges& edges) const {
  const auto& walls = edges.floors.fillEdgeNode.childNodes;
  const std::pair<std::string, SpriteIdSet> kinds[]{{"BrightMiddleground", walls[0].spriteIds},
                                                    {"DarkMiddleground", walls[1].spriteIds},
                                                    {"EmptyMiddleground", {-1}},
                                                    {"Spikes", SpriteIds("spikesBottomRow", true)}};
  const std::pair<std::string, SpriteIdSet> backgrounds[]{{"Bright", SpriteIds("backgroundBrightWall")},
                                                          {"Dark", SpriteIds("backgroundDarkWall")},
                                                          {"Empty", SpriteIds("backgroundEmptyWall", true)}};
  auto& ceilings = edges.ceilings;
  for (const auto& [kind, tiles] : kinds) {
    FillEdgeNode& node = ceilings.fillEdgeNode.childNodes.emplace_back(FillEdgeNode{.spriteIds = tiles});
    for (const auto& [behind, wall] : backgrounds)
      node.childNodes.push_back(
          {.spriteIds = wall, .srcTilemaps = Pattern("middlegroundCeiling" + kind + behind + "Background")});
  }
  ceilings.destTilemapKeyLayers = {0, Tiles().backgroundLayerIndex};
  ceilings.onCannotEvaluateNodeFallBackToDefaultSrcTilemapsForNonsolidLayers = true;
  ceilings.defaultSrcTilemaps = Pattern("middlegroundCeilingEmptyMiddlegroundEmptyBackground");
  constexpr size_t belowCeiling = 4;
  ceilings.useCanOnlyOverwriteSpriteIds = std::vector(7, Layers(0, 3));
  ceilings.useCanOnlyOverwriteSpriteIds[belowCeiling] = Layers(1, 3);
}

// The water

void LevelGenerator1_3::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  MEMBERS(fields, middlegroundSidewallSpriteId);
}

void LevelGenerator1_3::FillDestTilemapActiveLayerIndices() {
  for (const auto& map : Tiles().destTilemaps) {
    auto use = [&](int first, int last) {
      map->activeLayers.clear();
      for (int i = 0; i < map->LayerCount(); ++i) map->activeLayers.push_back(i >= first && i <= last);
    };
    if (map->object().name == "tilemap")
      use(0, 10);
    else if (map->object().name == "tilemapBackgroundIgnore")
      use(9, 11);
    else
      Logging::LogError("unexpected dest tilemap: " + map->object().name);
  }
}

void LevelGenerator1_3::LoadEdges(Edges& edges) {
  AddWall(edges, "middlegroundFull", "");
  AddSpikes(edges);
  AddSidewall(edges, {middlegroundSidewallSpriteId, -1});
  edges.floors.useCanOnlyOverwriteSpriteIds = FloorLayers(Layers(0, 5), Layers(1, 4));
  edges.checksWallPatterns = false;
}

// The insects

void LevelGenerator1_4::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  MEMBERS(fields, middlegroundSidewall00ForestSpriteId, middlegroundSidewall01CavesSpriteId,
          middlegroundSidewall02ArchitectureSpriteId, secretTileId);
}

// The files number the themes differently.
void LevelGenerator1_4::LoadEdges(Edges& edges) {
  const std::pair<std::string, int> themes[]{{"_00Forest", middlegroundSidewall00ForestSpriteId},
                                             {"_02Caves", middlegroundSidewall01CavesSpriteId},
                                             {"_01Architecture", middlegroundSidewall02ArchitectureSpriteId}};
  for (const auto& [theme, sidewall] : themes) {
    AddWall(edges, "middlegroundFull" + theme, theme);
    AddSidewall(edges, {sidewall}, "", theme);
  }
  for (const FillEdgeNode& wall : edges.floors.fillEdgeNode.childNodes)
    edges.floors.keyedDefaultSourceTilemaps.push_back({wall.spriteIds, wall.srcTilemaps});
  edges.floors.defaultSrcTilemaps = {};
  AddSpikes(edges);
  edges.ceilings.replaceKeyLayersSpriteIdsForEdge = {1, 1, 1, 1, 1, 0, 0};
  edges.secretTileId = secretTileId;
}

// The furnace

void LevelGenerator1_5::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  MEMBERS(fields, middlegroundSidewallSpriteId);
}

void LevelGenerator1_5::LoadEdges(Edges& edges) {
  constexpr int aboveLavaFloorTileId = 335;
  AddFloor(edges, "middlegroundFull", "");
  edges.ceilings = {};
  edges.floors.useCanOnlyOverwriteSpriteIds = FloorLayers(Layers(0, 5), Layers(1, 4));
  edges.ignoreFloorsBelowTileId = aboveLavaFloorTileId;
  AddSidewall(edges, {middlegroundSidewallSpriteId});
  for (const std::string kind : {"Bright", "CornerBright"})
    edges.wallsOnTheRight.fillEdgeNode.childNodes.push_back(
        {.spriteIds = SpriteIds("middleground" + kind + "Wall"),
         .srcTilemaps = Pattern("middlegroundSidewall" + kind + "Right")});
  edges.checksWallPatterns = false;
}

// The sky

void LevelGenerator1_6::Describe(Fields& fields) {
  BaseLevelGenerator::Describe(fields);
  MEMBERS(fields, middlegroundSidewallBrightSpriteId, middlegroundSidewallMidSpriteId, middlegroundSidewallDarkSpriteId,
          secretTileId);
}

void LevelGenerator1_6::LoadEdges(Edges& edges) {
  const std::pair<std::string, int> shades[]{{"Bright", middlegroundSidewallBrightSpriteId},
                                             {"Mid", middlegroundSidewallMidSpriteId},
                                             {"Dark", middlegroundSidewallDarkSpriteId}};
  for (const auto& [shade, sidewall] : shades) {
    AddWall(edges, "middleground" + shade + "Wall", shade);
    AddSidewall(edges, {sidewall}, shade);
  }
  AddSpikes(edges);
  edges.wallsOnTheRight.srcTilemapOffset = edges.wallsOnTheLeft.srcTilemapOffset = 0;
  edges.ceilings.srcTilemapOffset = -1;  // only the ceiling and the cell below it
  edges.ceilings.replaceKeyLayersSpriteIdsForEdge = {1, 0};
  edges.secretTileId = secretTileId;
}
