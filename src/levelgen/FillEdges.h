#pragma once
#include "levelgen/ChunkPlacer.h"
#include "levelgen/FillPattern.h"

// Floors, ceilings and side walls get their edges from small maps, patterns: a narrow slice across the edge wherever
// the level changes between empty and solid.

namespace LevelGeneration {

/// All maps of a pattern's template. Without any, it draws nothing. Its pictures hang from ceilings and stand on
/// floors, and are one tile wide, as a slice is.
struct EdgePattern {
  std::vector<const engine::TileMap*> maps = {};
  PatternPictures pictures = {};
};

/// Decides by the tiles of a cell, one for each key layer, which pattern is drawn there. The root accepts everything,
/// its children look at the first key, theirs at the second.
struct FillEdgeNode {
  SpriteIdSet spriteIds = {};
  EdgePattern srcTilemaps = {};  // of a node without children
  std::vector<FillEdgeNode> childNodes = {};

  const EdgePattern* Evaluate(const std::vector<int>& keys, size_t firstKey = 0) const;
  Point SourceTilemapsDimensions() const;
};

/// Used where nothing else fits, when the edge is one of these tiles.
struct KeyedDefaultSourceTilemap {
  SpriteIdSet spriteIdSet;
  EdgePattern defaultSrcTilemaps;
};

/// How one kind of edge is dressed. Slices run along the axis of the pass, towards the larger column or row.
struct FillEdgeArguments {
  bool isEnterEdge = true;                                      // from empty to solid, or from solid to empty
  bool allowTerminatingSlices = true;                           // also where another wall joins it
  int srcTilemapOffset = 0;                                     // of the slice's first cell from the last solid one
  std::vector<unsigned> replaceKeyLayersSpriteIdsForEdge = {};  // by cell: a bit for each key that the edge decides
  bool onCannotEvaluateNodeFallBackToDefaultSrcTilemapsForNonsolidLayers = false;
  std::vector<KeyedDefaultSourceTilemap> keyedDefaultSourceTilemaps = {};  // the last one that fits
  EdgePattern defaultSrcTilemaps = {};
  SpriteIdSet canOnlyOverwriteSpriteIds = {};
  std::vector<unsigned> useCanOnlyOverwriteSpriteIds = {};  // by cell: a bit for each layer that this protects
  std::vector<int> destTilemapKeyLayers = {0};              // of the middleground
  FillEdgeNode fillEdgeNode = {};
};

/// Walks over the rows or the columns of a level and dresses every edge it meets.
class EdgeFiller {
 public:
  struct Pass {
    bool isHorizontal;  // along the rows, to side walls; else along the columns, to floors and ceilings
    int extraOffset;    // moves what the patterns show
    int bottom, top;
    int ignoreEdgeWithNextTileId;
    const FillEdgeArguments &enterEdge, &exitEdge;
  };

  EdgeFiller(const Pass& pass, const LevelTiles& tiles) : pass(pass), tiles(tiles) {}
  Routine Fill(MiscMethods::RoutineStopWatch& stopWatch, bool& ok);

 private:
  bool FillLine(int line);
  bool FillEdgeSlice(Point edge, const FillEdgeArguments& rules);
  bool CanFillEdgeSlice(Point edge, const FillEdgeArguments& rules, const std::vector<int>& edgeKeys) const;
  const EdgePattern* FindDefault(const FillEdgeArguments& rules, const std::vector<int>& edgeKeys) const;
  Point SourceCell(const engine::TileMap& from, int step, Point edge) const;
  void CopyCell(const EdgePattern& pattern, int step, Point edge, Point dest, const FillEdgeArguments& rules,
                bool keepsSolid) const;

  bool IsInside(Point cell) const;
  bool IsNonSolidTile(Point cell) const;
  std::vector<int> FindKeyLayersSpriteIds(Point cell, const FillEdgeArguments& rules) const;
  Point Along(int steps) const { return pass.isHorizontal ? Point{steps, 0} : Point{0, steps}; }
  Point Across(int steps) const { return pass.isHorizontal ? Point{0, steps} : Point{steps, 0}; }
  bool Refuse(std::string_view what, Point cell) const;

  Pass pass;
  const LevelTiles& tiles;
};

}  // namespace LevelGeneration
