/*
 * Dresses the borders between empty and solid cells with narrow slices copied from pattern maps.
 * Fill takes the level line by line, and FillLine finds the edges in each by the solidity of layer
 * 0 of the middleground. For an edge, FillEdgeSlice reads the key tiles cell by cell, lets the
 * tree of nodes or a default choose a pattern, and has CopyCell write the matching strip. Slices
 * can write to the middleground, from which later cells and lines are read, so the order of the
 * walk affects the result. A cell outside the level ends the whole pass.
 */
#include "levelgen/FillEdges.h"

#include "collision/TileColliderInfo.h"
#include "kit/Logging.h"

namespace LevelGeneration {

using engine::TileMap;

// Searches depth first and uses up one key per level, so the order of the children decides when
// several accept the same tile. A child that accepts its key but finds nothing for the later ones
// doesn't end the search: its next sibling is tried. A leaf ignores the keys that are left over,
// while keys that run out before a leaf give null.
const EdgePattern* FillEdgeNode::Evaluate(const std::vector<int>& keys, size_t firstKey) const {
  if (childNodes.empty()) return &srcTilemaps;
  if (firstKey < keys.size())
    for (const FillEdgeNode& child : childNodes)
      if (child.spriteIds.Contains(keys[firstKey]))
        if (auto* found = child.Evaluate(keys, firstKey + 1)) return found;
  return nullptr;
}

// The first leaf that has a map gives the size for the whole tree. FillEdgeSlice takes the length
// of each slice from it, whichever leaf a cell ends up with, so the maps of all leaves need the
// same length along the slice.
Point FillEdgeNode::SourceTilemapsDimensions() const {
  if (childNodes.empty())
    return srcTilemaps.maps.empty() ? Point() : Point{srcTilemaps.maps[0]->Width(), srcTilemaps.maps[0]->Height()};
  for (const FillEdgeNode& child : childNodes)
    if (Point found = child.SourceTilemapsDimensions(); found != Point()) return found;
  return {};
}

// Where the edges are

Routine EdgeFiller::Fill(MiscMethods::RoutineStopWatch& stopWatch, bool& ok) {
  int first = pass.isHorizontal ? pass.bottom : 0, end = pass.isHorizontal ? pass.top : tiles.SolidLayer().Width() - 1;
  // The clock is looked at between lines only, so a line is never left half dressed at a yield.
  // The caller can rely on `ok` only once the routine has ended; after a failure the slices
  // already written stay.
  for (int line = first; line < end; ++line) {
    if (!FillLine(line)) {
      Logging::LogError("couldn't fill slice, don't fill any more edges");
      ok = false;
      co_return;
    }
    if (stopWatch.IsOutOfTime()) co_yield {};
  }
  ok = true;
}

// An edge is its solid cell. One that is empty on both sides is two edges.
bool EdgeFiller::FillLine(int line) {
  int first = pass.isHorizontal ? 0 : pass.bottom, end = pass.isHorizontal ? tiles.SolidLayer().Width() - 1 : pass.top;
  bool inEmpty = IsNonSolidTile(Across(line) + Along(first));
  for (int i = first; i < end; ++i) {
    Point cell = Across(line) + Along(i), next = cell + Along(1);
    if (!IsInside(next)) return Refuse("trying to read from a tile outside of the dest tilemap solid layes", next);
    bool isEmpty = IsNonSolidTile(cell), isNextEmpty = IsNonSolidTile(next);
    // In a row of empty, solid, empty, cell 0 gives nothing; at cell 1 both flags are true, and
    // the one solid cell gets both slices.
    bool enters = inEmpty && !isEmpty, leaves = isNextEmpty && !(inEmpty && isEmpty);
    if (enters || leaves) inEmpty = isNextEmpty;
    // Comes after `inEmpty` is updated, so that an ignored edge still counts as crossed and the
    // next ones are told apart correctly. A negative id turns this off.
    if (pass.ignoreEdgeWithNextTileId >= 0 &&
        tiles.middleground->Tile(next.x, next.y, 0) == pass.ignoreEdgeWithNextTileId)
      continue;
    if (enters && !FillEdgeSlice(cell, pass.enterEdge)) return false;
    if (leaves && !FillEdgeSlice(cell, pass.exitEdge)) return false;
  }
  return true;
}

bool EdgeFiller::IsInside(Point cell) const {
  const engine::TileLayer& layer = tiles.SolidLayer();
  return cell.x >= 0 && cell.y >= 0 && cell.x < layer.Width() && cell.y < layer.Height();
}

bool EdgeFiller::IsNonSolidTile(Point cell) const {
  // A tile with even one solid side counts as solid here.
  return !TileCollision::HasAtLeastOneSolidSide(tiles.middleground->Tile(cell.x, cell.y, 0));
}

bool EdgeFiller::Refuse(std::string_view what, Point cell) const {
  Logging::LogError(std::string(what) + " while filling edges.  tile index: " + cell.ToString() +
                    " filling horizontally: " + (pass.isHorizontal ? "True" : "False") + " key layer size: " +
                    std::to_string(tiles.SolidLayer().Width()) + " x " + std::to_string(tiles.SolidLayer().Height()));
  return false;
}

// What is drawn there

std::vector<int> EdgeFiller::FindKeyLayersSpriteIds(Point cell, const FillEdgeArguments& rules) const {
  std::vector<int> keys;
  for (int layer : rules.destTilemapKeyLayers) keys.push_back(tiles.middleground->Tile(cell.x, cell.y, layer));
  return keys;
}

bool EdgeFiller::CanFillEdgeSlice(Point edge, const FillEdgeArguments& rules, const std::vector<int>& edgeKeys) const {
  if (!rules.fillEdgeNode.Evaluate(edgeKeys)) return false;
  if (rules.allowTerminatingSlices) return true;
  // The empty side lies before an enter edge and after an exit edge. The face ends where the cell
  // beside the edge and that cell's neighbour on the empty side are both solid, because another
  // wall joins there.
  Point towardsEmpty = Along(rules.isEnterEdge ? -1 : 1);
  auto isFaceGoingOn = [&](Point beside) { return IsNonSolidTile(beside) || IsNonSolidTile(beside + towardsEmpty); };
  return isFaceGoingOn(edge + Across(1)) && isFaceGoingOn(edge + Across(-1));
}

const EdgePattern* EdgeFiller::FindDefault(const FillEdgeArguments& rules, const std::vector<int>& edgeKeys) const {
  if (!rules.onCannotEvaluateNodeFallBackToDefaultSrcTilemapsForNonsolidLayers) return nullptr;
  const EdgePattern* found = &rules.defaultSrcTilemaps;
  // There is no break, so a later entry overrides an earlier one. The first key of the edge
  // decides, not that of the cell being drawn, which keeps the default the same along the slice.
  for (const KeyedDefaultSourceTilemap& keyed : rules.keyedDefaultSourceTilemaps)
    if (keyed.spriteIdSet.Contains(edgeKeys[0])) found = &keyed.defaultSrcTilemaps;
  return found;
}

bool EdgeFiller::FillEdgeSlice(Point edge, const FillEdgeArguments& rules) {
  std::vector<int> edgeKeys = FindKeyLayersSpriteIds(edge, rules);
  // An edge that no pattern fits is no failure: it stays undressed and the pass goes on. False is
  // kept for slices that reach outside the level.
  if (!CanFillEdgeSlice(edge, rules, edgeKeys)) return true;
  Point size = rules.fillEdgeNode.SourceTilemapsDimensions();
  const EdgePattern* withPicture = nullptr;
  const PatternPictures::Picture* picture = nullptr;
  Point offset;
  for (int step = 0; step < (pass.isHorizontal ? size.x : size.y); ++step) {
    // With an offset of -1 and a length of 3, an edge at 5 covers the cells 4, 5 and 6.
    Point cell = edge + Along(rules.srcTilemapOffset + step);
    if (!IsInside(cell)) return Refuse("trying to read from a tile outside one of the dest tilemap key layers", cell);
    std::vector<int> keys = FindKeyLayersSpriteIds(cell, rules);
    auto row = static_cast<size_t>(step);
    // A mask of 2 has only bit 1 set, so the second key is taken from the edge and the first from
    // the cell itself. The keys of the edge were read before the slice wrote anything, so they
    // hold even if its own cell has been overwritten.
    for (size_t key = 0; key < keys.size() && row < rules.replaceKeyLayersSpriteIdsForEdge.size(); ++key)
      if (rules.replaceKeyLayersSpriteIdsForEdge[row] >> key & 1) keys[key] = edgeKeys[key];
    const EdgePattern* fitting = rules.fillEdgeNode.Evaluate(keys);
    const EdgePattern* pattern = fitting ? fitting : FindDefault(rules, edgeKeys);
    if (!pattern || pattern->maps.empty()) continue;
    Point source = SourceCell(*pattern->maps[0], step, edge);
    // A later picture that fits replaces an earlier one, so a slice shows one at most. It is
    // copied after the loop, since the remaining steps would draw over it.
    if (auto* found = pattern->pictures.BeginningAt(source);
        found && pattern->pictures.HaveRoom(*found, cell - source, *tiles.middleground)) {
      withPicture = pattern;
      picture = found;
      offset = cell - source;
    }
    CopyCell(*pattern, step, edge, cell, rules, !fitting);
  }
  if (picture) withPicture->pictures.Copy(*picture, offset, tiles.destTilemaps);  // over all else that the slice shows
  return true;
}

// Neighbouring slices show neighbouring strips of the pattern.
Point EdgeFiller::SourceCell(const TileMap& from, int step, Point edge) const {
  constexpr int jump = 11;  // from one line of edges to the next
  // For a horizontal pass without extra offset and a pattern 4 high, the edge at x 2, y 3 gives 22
  // + 3 = 25 and shows row 1; the one above it gives 26 and shows row 2.
  int place = pass.extraOffset + (pass.isHorizontal ? jump * edge.x + edge.y : jump * edge.y + edge.x);
  return Along(step) + Across(MiscMethods::Repeat(place, pass.isHorizontal ? from.Height() : from.Width()));
}

void EdgeFiller::CopyCell(const EdgePattern& pattern, int step, Point edge, Point dest, const FillEdgeArguments& rules,
                          bool keepsSolid) const {
  auto row = static_cast<size_t>(step);
  for (const TileMap* from : pattern.maps) {
    // Maps are paired by their data and layers by their hash, so the order of layers may differ
    // between pattern and level. What has no partner is skipped.
    auto to = std::ranges::find_if(tiles.destTilemaps, [&](const auto& map) { return map->Data() == from->Data(); });
    if (to == tiles.destTilemaps.end()) continue;
    // Worked out anew for each map, because each wraps at its own size.
    Point source = SourceCell(*from, step, edge);
    for (int layer = 0; layer < from->LayerCount(); ++layer) {
      int raw = from->Raw(source.x, source.y, layer);
      if (raw < 0) continue;
      for (int i = 0; i < (*to)->LayerCount(); ++i) {
        if ((*to)->Layer(i).hash != from->Layer(layer).hash) continue;
        bool isSolidLayer = *to == tiles.middleground && i == 0;
        // The bit is that of the layer in the level, not in the pattern. A protected layer is
        // written only where it now shows one of the listed tiles.
        bool isProtected = row < rules.useCanOnlyOverwriteSpriteIds.size() &&
                           (rules.useCanOnlyOverwriteSpriteIds[row] >> i & 1) &&
                           !rules.canOnlyOverwriteSpriteIds.Contains((*to)->Tile(dest.x, dest.y, i));
        // A default pattern may change how a cell looks but never layer 0 of the middleground, so
        // it can't alter what is solid.
        if (!(keepsSolid && isSolidLayer) && !isProtected) (*to)->SetRaw(dest.x, dest.y, i, raw);
        break;
      }
    }
  }
}

}  // namespace LevelGeneration
