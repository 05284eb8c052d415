/*
 * Builds one shared FillPattern for each distinct root object in the layouts, picks a matching
 * background and middleground for a section, and paints them over its chunks. Selection deals only
 * in authored entries; Find turns their roots into patterns when painting starts. Painting runs as
 * nested routines, each awaited before the next, so the background is finished before the
 * middleground begins.
 */
#include "levelgen/WallPatterns.h"

#include "kit/Logging.h"
#include "kit/WeightedChoice.h"

using LevelGeneration::ChunkInstanceInfo, LevelGeneration::FillPatternSets, LevelGeneration::SpriteIdSet;

WallPatterns::WallPatterns(const std::vector<LevelGeneration::LevelLayout>& layouts, const TileMapList& destTilemaps) {
  auto add = [this](const Ref<Object>& root, const Ref<Object>& tileReplacement) {
    // The first mention of a root decides its pattern and tile replacement; later mentions are
    // ignored, and a null root adds nothing.
    if (root && !fillPatterns.contains(root))
      fillPatterns[root] = std::make_unique<FillPattern>(*root, tileReplacement.Find());
  };
  for (const auto& layout : layouts)
    for (const auto& slot : layout.levelLayoutSlots)
      for (const auto& section : slot.levelLayoutSlotSections)
        for (const auto* patterns : {&section.backgroundWallFillPatterns, &section.middlegroundWallFillPatterns})
          for (const Authored& pattern : *patterns) {
            add(pattern.main, pattern.tileReplacement);
            add(pattern.topCap, {});
            add(pattern.bottomCap, {});
          }
  for (const auto& [root, pattern] : fillPatterns)
    for (const engine::TileMap* map : pattern->SrcTilemaps())
      if (std::ranges::none_of(destTilemaps, [&](auto& dest) { return dest->Data() == map->Data(); }))
        Logging::LogError("couldn't find match for tilemap: " + root->name);
}

const WallPatterns::FillPattern* WallPatterns::Find(const Ref<Object>& root) const {
  // A pattern without source tilemaps is treated like an unknown root, so callers need just one
  // null check. The pointer is borrowed: the map keeps ownership.
  auto found = fillPatterns.find(root);
  return found == fillPatterns.end() || found->second->SrcTilemaps().empty() ? nullptr : found->second.get();
}

// Choosing

bool WallPatterns::IsUsingSet(const std::vector<Authored>& patterns, FillPatternSets sets) {
  return std::ranges::any_of(
      patterns, [=](const Authored& pattern) { return (static_cast<int>(pattern.set) & static_cast<int>(sets)) != 0; });
}

std::optional<WallPatterns::Pair> WallPatterns::SelectFillPatterns(
    const LevelGeneration::LevelLayoutSlotSection& section, SeededRandom& random) {
  const auto &backgrounds = section.backgroundWallFillPatterns, &middlegrounds = section.middlegroundWallFillPatterns;
  // A blank pair and an empty result differ: here a list is missing, so there is nothing to match,
  // while the empty optional further down says that no two patterns share a set.
  if (backgrounds.empty() || middlegrounds.empty()) return Pair{};
  auto draw = [&](const auto& from) -> const auto& {
    return from[static_cast<size_t>(ExtensionMethods::Range(random, 0, static_cast<int>(from.size())))];
  };
  constexpr FillPatternSets anySet =
      FillPatternSets::Set0 | FillPatternSets::Set1 | FillPatternSets::Set2 | FillPatternSets::Set3;
  // Without sets on either side the two draws are independent. If only one side uses sets, the
  // matching below runs and finds no common bit.
  if (!IsUsingSet(middlegrounds, anySet) && !IsUsingSet(backgrounds, anySet)) {
    const Authored& background = draw(backgrounds);
    return Pair{background, draw(middlegrounds)};
  }
  std::vector<Pair> pairs;
  for (const Authored& background : backgrounds)
    for (const Authored& middleground : middlegrounds)
      if (int common = static_cast<int>(background.set) & static_cast<int>(middleground.set))
        pairs.push_back({background, middleground, static_cast<FillPatternSets>(common)});
  if (pairs.empty()) return {};
  Pair chosen = draw(pairs);
  chosen.set = MiscMethods::SelectRandomFromFlagsField(chosen.set, false, random);
  return chosen;
}

// Dressing

Routine WallPatterns::FillSection(Pair pair, const Chunks& chunks, const LevelTiles& tiles, Object& parent,
                                  MiscMethods::RoutineStopWatch& stopWatch) const {
  engine::TileMap* map = tiles.middleground;
  // The areas point to these locals, which live in the routine's frame and so last through both
  // awaits. Chunks, tiles, parent and stopwatch are references and must outlive the routine.
  const SpriteIdSet background{tiles.backgroundFillSpriteId}, middleground{tiles.middlegroundFillSpriteId};
  FillPattern::Area wall{.map = map, .layer = tiles.backgroundLayerIndex, .keys = &background};
  co_await FillSectionWith(pair.background, wall, chunks, tiles, parent, stopWatch);
  FillPattern::Area rock{
      .map = map, .layer = 0, .keys = &middleground, .replaceExtraLayer = tiles.middlegroundReplaceExtraLayerIndex};
  co_await FillSectionWith(pair.middleground, rock, chunks, tiles, parent, stopWatch);
}

// The caps go to the entrance and the exit of the section. All chunks show one pattern, which continues from each to
// the next.
Routine WallPatterns::FillSectionWith(Authored authored, FillPattern::Area area, const Chunks& chunks,
                                      const LevelTiles& tiles, Object& parent,
                                      MiscMethods::RoutineStopWatch& stopWatch) const {
  for (bool isTop : {true, false}) {
    const FillPattern* cap = Find(isTop ? authored.topCap : authored.bottomCap);
    if (!cap) continue;
    const ChunkInstanceInfo& chunk = isTop ? *chunks.front() : *chunks.back();
    FillPattern::Area rows = area;
    // Caps leave the extra layer alone, even when the area they are copied from names one.
    rows.replaceExtraLayer = -1;
    rows.min = chunk.iFilledMin;
    rows.max = chunk.iFilledMax;
    // The entrance is at the high end of a chunk that goes down and at the low end of one that
    // goes up. With filled rows 10 to 29 and a cap of height 4, the top cap takes 26 to 29 going
    // down and 10 to 13 going up.
    if (chunk.prefab->AdvanceDownwards() == isTop)
      rows.min.y = rows.max.y - cap->Height() + 1;
    else
      rows.max.y = rows.min.y + cap->Height() - 1;
    rows.jDestTileTopAtHeight = rows.max.y;
    co_await cap->Fill(rows, {}, tiles.destTilemaps, parent, stopWatch);
  }
  const FillPattern* main = Find(authored.main);
  // The caps are already painted by now, so a section without a main pattern still gets them.
  if (!main) co_return;
  area.jDestTileTopAtHeight = chunks.front()->iDestTile.y;
  // Top row and offset are fixed once, before the loop. Taking them anew for each chunk would
  // break the pattern at the seams.
  Point offset = main->GetSourceTilemapRandomOffset(*GlobalRandom::Random());
  for (const auto& chunk : chunks) {
    area.min = chunk->iFilledMin;
    area.max = chunk->iFilledMax;
    co_await main->Fill(area, offset, tiles.destTilemaps, parent, stopWatch);
  }
}
