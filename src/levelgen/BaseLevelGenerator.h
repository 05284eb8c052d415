#pragma once
#include "engine/graphics/Unseen.h"
#include "levelgen/BetweenGeneratedFloorsChunks.h"
#include "levelgen/ChallengeCombos.h"
#include "levelgen/ChunkPlacer.h"
#include "levelgen/Progression.h"
#include "levelgen/Section.h"
#include "levelgen/SectionSelector.h"
#include "levelgen/SectionStats.h"
#include "levelgen/WallPatterns.h"
#include "stage/CurrentGameData.h"

namespace VexaUI {
enum class UIEndOfRunExitType;
}

/// Builds the floors of an endless level one after the other, a few milliseconds a frame, while she falls from one to
/// the next. A floor is a section: a row of chunks, chained from top to bottom.
///
/// A biome is a template with this component, the maps that its floors are built in, and its sections. Equal seeds give
/// equal floors: everything that shapes a floor draws from `GlobalRandom`, which is reseeded for every try.
class BaseLevelGenerator : public Component, public engine::Unseen {
 public:
  using StageNames = LevelGeneration::StageNames;
  using ChunkInstanceInfo = LevelGeneration::ChunkInstanceInfo;
  enum class GenerationResetTypes { OnPlayerCompleteSection, Full, OnGenerationFail };

  void Describe(Fields& fields) override;
  /// Outlines the parts that the floor was drawn from, and the pieces of the column.
  void Mark(engine::Marks& marks) const override;
  virtual void Init(int forcedSeed, bool forceSeed);
  /// For trying out a piece: floors consist of it alone, and are as hard as the player's rank says.
  void UseOnly(std::string_view piece);
  /// The same for challenges, with that rule or with those that the player may meet.
  void UseOnlyChallenges(const std::optional<ChallengeFloorChallenges::ChallengeCombo>& rule);
  void UseOnlyKind(std::string_view section);  // of floors

  void Generate();  // the first floor of a new run
  void Generate(GenerationResetTypes resetType, bool teleportMainCharacterToTopOfNewLevelOnGenerationComplete);
  void CancelGeneration();
  bool IsGenerating() const { return isGenerating; }
  bool HasFinishedRunning() const { return !isGenerating; }
  bool GenerationResult() const;  // whether the last one worked

  /// She waits in the column until the floor is finished.
  void TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(bool showMainCharacterAppearing);
  void TeleportToTopOfNewLevelOnGenerationComplete();

  void OnRunStart();
  /// Her life is over: shows the results and keeps what the run has brought.
  void OnEndRun(int collectedPearlsInRun, bool showsResults = true);
  /// She leaves by a portal on a floor. The run is over, and what it has brought is kept.
  void LeaveForBiome(StageNames biome);
  void OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType);
  static bool HasCompletedOneOrMoreTrackingTimeSections();
  static bool PlayingBiomeContributesTowardsUnlockingNextBiome();

  // The floor that stands, in world units
  struct Floor {
    LevelGeneration::SectionStats stats;
    ChallengeFloorChallenges::ChallengeCombo challengeCombo;  // the rule of a challenge floor
    bool isTimed = false;
    CurrentGameData::MedalTimes medalTimes;
    Box bounds;                   // around all its chunks
    std::vector<Box> partBounds;  // around those that each part of its section gave
    Vector2 firstChunkStartSocket, lastChunkStartSocket, lastChunkEndSocket;
    Box previousToLastChunkBounds{{}, {1, 1, 0}};
    bool firstChunkStartMovingRight = false;
  };
  const Floor& CurrentFloor() const { return floor; }
  bool Contains(Vector2 place) const;  // the floor, or the column before or after it; anything while there is none
  const std::vector<std::unique_ptr<ChunkInstanceInfo>>& Chunks() const { return chunks; }
  const TileMapList& DestTilemaps() const { return tiles.destTilemaps; }
  int Seed() const { return seed; }
  int GeneratedSectionInRunCount() const { return generatedSectionInRunCount; }
  int FailedGenerationAttemptCount() const { return failedGenerationAttemptCount; }
  Object* DropLight() const { return dropLight; }
  const LevelGeneration::ChunkCatalogue& Catalogue() const { return chunkPrefabInfos; }
  const std::vector<LevelGeneration::Section>& Sections() const { return sections; }
  const std::vector<LevelGeneration::LevelLayout>& LevelLayouts() const { return levelLayouts; }
  int SidewallFillWidth() const { return sidewallFillWidth; }

  bool showChunkDebugInfo = false;                       // the names of pieces, where they stand
  bool increaseDifficultyRankAfterNewGeneration = true;  // for every fourth floor
  MiscMethods::RoutineStopWatch stopWatch{2};            // milliseconds of each frame that building takes

 protected:
  void OnFirstRun() override;
  void OnStep() override;

  const LevelTiles& Tiles() const { return tiles; }
  /// Chooses the layers that chunks write to. Usually that is all of them.
  virtual void FillDestTilemapActiveLayerIndices() {}
  /// Dresses the edges of what was built, between two rows. Without `ok` the section does not work.
  virtual Routine FillEdgeDecorations(int bottom, int top, bool& ok) = 0;

 private:
  // Setting up
  bool FindTiles();
  void LoadChunks();

  void ResetGeneration();
  Routine GenerateRoutine();
  void OnGenerationComplete();

  // How a section is made (SectionPipeline.cpp). Each step says by `ok` whether it worked.
  Routine GenerateNextSection(bool& ok);
  LevelGeneration::LevelLayout FindPossibleSections() const;
  std::optional<LevelGeneration::LevelLayoutSection> SelectLevelLayoutSection();
  Routine GenerateSection(const LevelGeneration::LevelLayoutSection& layout, bool& ok);
  Routine SelectSectionChunks(const LevelGeneration::LevelLayoutSection& layout,
                              const LevelGeneration::Section& section, LevelGeneration::SectionChunks& selected);
  bool IsWithinLimits(Point dimensions) const;
  Routine PlaceChunks(const LevelGeneration::LevelLayoutSection& layout, const LevelGeneration::Section& section,
                      const LevelGeneration::SectionChunks& selected, int flipRandomize, Point iTileStart, bool& ok);
  Routine PlaceChunksForSection(ChunkPlacer& placer, const LevelGeneration::Section& section,
                                const LevelGeneration::SectionChunks& selected, int flipRandomize, Point iTileStart,
                                bool& ok);
  Routine ClearLevel();
  std::pair<int, int> FindChallengeChunks(const LevelGeneration::LevelLayoutSlotSection& authored) const;
  Routine NotifyOnPlaceSectionChunks(const LevelGeneration::LevelLayoutSection& layout, bool& ok);
  Routine FillEdges(const LevelGeneration::LevelLayoutSection& layout, bool& ok);
  std::vector<Box> ExtractPartBounds(const LevelGeneration::SectionChunks& selected) const;
  void RememberFloor();
  void RaiseDifficulty() const;
  CurrentGameData::MedalTimes CalculateMedalTimes(const LevelGeneration::Section& section) const;
  const LevelGeneration::Section* FindSection(std::string_view name) const;

  // The end of a run (RunEnd.cpp)
  void AdaptDifficulty(int floors);
  void UpdateMedalTimes() const;
  void AddPearls(int pearls);
  void Replay();
  void GoToBiome(StageNames biome) const;

  // Authored
  LevelGeneration::SocketTiles sockets;
  int defaultMiddlegroundSolidTileId = -1, middlegroundFillSpriteId = -1, backgroundFillSpriteId = -1;
  int backgroundLayerIndex = 0, middlegroundReplaceExtraLayerIndex = -1;
  Ref<Object> challengeFloorEntranceChunkPrefab, challengeFloorExitChunkPrefab, floorNumberRoomChunkPrefab,
      floorEndChunkPrefab;
  std::string chunkPrefabFolder;
  int sidewallFillWidth = 160;
  bool checkNoOverlappingChunks = false;
  std::vector<LevelGeneration::Section> sections;
  std::vector<LevelGeneration::LevelLayout> levelLayouts;  // the first is used
  StageNames unlockNextBiomeStageName = StageNames::None, biomeStageName = StageNames::None;
  Ref<Object> chunkFlipReplacementPrefab;
  bool needDestTilemapClearColor = false;
  Color destTilemapClearColor = Color::white;
  Point defaultTilemapDimensions{500, 600};

  LevelTiles tiles;
  LevelGeneration::ChunkCatalogue chunkPrefabInfos;
  LevelGeneration::SpecialRooms rooms;
  std::unique_ptr<WallPatterns> wallPatterns;
  WallPatterns::Pair chosenWallPatterns;  // of the section
  std::unique_ptr<SectionSelector> sectionSelector;
  LevelGeneration::ChallengeComboSelector challengeComboSelector;
  std::unique_ptr<BetweenGeneratedFloorsChunks> betweenGeneratedFloorsChunks;
  std::vector<bool> turnAroundAfterChunk;
  Ref<Object> chunkRoot, fillPatternRoot, dropLight;
  bool hasInit = false;

  bool usesOnlyOnePiece = false, usesOnlyOneRule = false;
  int forcedSeed = -1;
  bool forceSeed = false;
  int seed = -1, firstGenerationAttemptSeed = 0;
  int failedGenerationAttemptCount = 0, generatedSectionInRunCount = 0;
  std::vector<std::string> restingSections;  // the one that stands, and what has failed since then
  bool isGenerating = false, generationResult = false;
  bool teleportMainCharacterToTopOfNewLevelOnGenerationComplete = false;

  Floor floor;
  std::vector<std::unique_ptr<ChunkInstanceInfo>> chunks;
  float sectionProgress = 0;  // the furthest she has come, 0 to 1

  float successRate = 0;  // of the player's runs; at -1 and 1 the floors become easier or harder
  bool isRunOver = false, hasUnlockedNextBiome = false;
  std::optional<VexaUI::UIEndOfRunExitType> earlyExit;  // from the results, before the next run was begun
};
