#pragma once
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/FillEdges.h"

/// A generator whose biome has patterns for its edges. They are drawn in content/source/patterns.
class BiomeLevelGenerator : public BaseLevelGenerator {
 public:
  using SpriteIdSet = LevelGeneration::SpriteIdSet;

  void Init(int forcedSeed, bool forceSeed) override;

  /// The tiles that the solid layer may hold.
  const SpriteIdSet& MiddlegroundValidSpriteIds() const { return middlegroundValidSpriteIds; }
  /// Whether the patterns of walls show only tiles whose edges are known. Logs the first tile that is not.
  bool CheckFillPatterns() const;

 protected:
  using FillEdgeNode = LevelGeneration::FillEdgeNode;

  /// How all edges are dressed. It starts with the settings that most biomes share.
  struct Edges {
    LevelGeneration::FillEdgeArguments ceilings, floors, wallsOnTheRight, wallsOnTheLeft;
    int ignoreFloorsBelowTileId = -1;
    bool checksWallPatterns = true;
    int secretTileId = -1;  // patterns may show it, too, at the ends of a section
  };

  /// `stage` is the part of file names that tells the biomes apart.
  explicit BiomeLevelGenerator(std::string stage) : stage(std::move(stage)) {}
  virtual void LoadEdges(Edges& edges) = 0;

  LevelGeneration::EdgePattern Pattern(std::string_view name) const;  // draws nothing while there is no such file
  SpriteIdSet SpriteIds(std::string_view name, bool addEmptyTiles = false) const;

  /// A kind of wall with its floors, and one with ceilings, too; `kind` is the end of their patterns' names.
  void AddFloor(Edges& edges, std::string_view wall, const std::string& kind) const;
  void AddWall(Edges& edges, std::string_view wall, const std::string& kind) const;
  void AddSpikes(Edges& edges) const;  // in the ceiling
  void AddSidewall(Edges& edges, const SpriteIdSet& tiles, const std::string& shade = "",
                   const std::string& theme = "") const;

  Routine FillEdgeDecorations(int bottom, int top, bool& ok) override;

 private:
  std::string stage;
  SpriteIdSet middlegroundValidSpriteIds;
  Edges edges;
};

class LevelGenerator1_2 : public BiomeLevelGenerator {  // spikes
 public:
  LevelGenerator1_2() : BiomeLevelGenerator("1-2") {}
  void Describe(Fields& fields) override;

 protected:
  void LoadEdges(Edges& edges) override;

 private:
  void LoadCeilings(Edges& edges) const;
  int middlegroundSidewallBrightSpriteId = -1, middlegroundSidewallDarkSpriteId = -1;
};

class LevelGenerator1_3 : public BiomeLevelGenerator {  // water
 public:
  LevelGenerator1_3() : BiomeLevelGenerator("1-3") {}
  void Describe(Fields& fields) override;

 protected:
  void FillDestTilemapActiveLayerIndices() override;
  void LoadEdges(Edges& edges) override;

 private:
  int middlegroundSidewallSpriteId = -1;
};

class LevelGenerator1_4 : public BiomeLevelGenerator {  // insects
 public:
  LevelGenerator1_4() : BiomeLevelGenerator("1-4") {}
  void Describe(Fields& fields) override;

 protected:
  void LoadEdges(Edges& edges) override;

 private:
  int middlegroundSidewall00ForestSpriteId = -1, middlegroundSidewall01CavesSpriteId = -1;
  int middlegroundSidewall02ArchitectureSpriteId = -1, secretTileId = -1;
};

class LevelGenerator1_5 : public BiomeLevelGenerator {  // furnace
 public:
  LevelGenerator1_5() : BiomeLevelGenerator("1-5") {}
  void Describe(Fields& fields) override;

 protected:
  void LoadEdges(Edges& edges) override;

 private:
  int middlegroundSidewallSpriteId = -1;
};

class LevelGenerator1_6 : public BiomeLevelGenerator {  // sky
 public:
  LevelGenerator1_6() : BiomeLevelGenerator("1-6") {}
  void Describe(Fields& fields) override;

 protected:
  void LoadEdges(Edges& edges) override;

 private:
  int middlegroundSidewallBrightSpriteId = -1, middlegroundSidewallMidSpriteId = -1;
  int middlegroundSidewallDarkSpriteId = -1, secretTileId = -1;
};
