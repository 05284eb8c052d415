#include "levelgen/ContentChecks.h"

#include <gtest/gtest.h>

#include "EndlessRun.h"
#include "engine/sprites/BoxCollider.h"
#include "levelgen/BiomeLevelGenerators.h"
#include "pickups/Spawner.h"
#include "support/Level.h"
#include "support/Logged.h"

using namespace LevelGeneration;

TEST(ContentChecks, FindNothingInOurFloors) {
  for (const std::string& place : EndlessRun::Places()) {
    SCOPED_TRACE(place);
    EndlessRun run(1, {"-biome=S" + place});
    auto& generator = dynamic_cast<BiomeLevelGenerator&>(run.Generator());
    std::vector<const ChunkPrefabInfo*> chunks;
    for (const auto& [root, chunk] : generator.Catalogue()) chunks.push_back(chunk.get());
    ASSERT_FALSE(chunks.empty());
    Logged log;
    EXPECT_TRUE(CheckChunkPrefabInfos({.validTileIds = generator.MiddlegroundValidSpriteIds()}, chunks));
    EXPECT_TRUE(CheckLevelLayouts(generator.LevelLayouts()));
    EXPECT_TRUE(CheckSectionNames(generator.Sections()));
    EXPECT_TRUE(CheckSectionSidewallFillWitdhOverride(generator.Sections(), generator.SidewallFillWidth()));
    EXPECT_TRUE(CheckSectionInvalidSequences(generator.Sections()));
    EXPECT_TRUE(CheckLevelLayoutInvalidSequences(generator.LevelLayouts(), generator.Sections()));
    EXPECT_TRUE(generator.CheckFillPatterns());
    EXPECT_TRUE(CheckFloorsForAllPlayers(generator.LevelLayouts()[0], generator.Sections(), generator.Catalogue(),
                                         *engine::ValueOf<StageNames>("S" + place)));
    EXPECT_EQ(log.Lines(), std::vector<std::string>());
  }
}

TEST(ContentChecks, StopAtTheFirstFaultOfSectionsAndLayouts) {
  Object* chunk = engine::Scenes::New("used");
  Object* other = engine::Scenes::New("unused");
  Section::PartSlot slot{.name = "", .chunks = {chunk}};
  std::vector<Section> good(2);
  good[0].name = "halls";
  good[1].name = "towers";
  for (Section& section : good) {
    section.parts.emplace_back().partSlots = {slot};
    section.invalidSequences = {{"twice", {chunk, chunk}}};
  }
  std::vector<LevelLayout> layouts(1);
  layouts[0].invalidSequences = {{"back", {"halls", "towers"}}};
  layouts[0].levelLayoutSlots.resize(2);
  layouts[0].levelLayoutSlots[0].isChallenge = true;
  layouts[0].levelLayoutSlots[0].levelLayoutSlotSections.emplace_back().challengeCombos = {{.timeChallenge = true}};

  struct Case {
    const char* message;
    std::function<void(std::vector<Section>&, LevelLayout&)> spoil;
  };
  const Case cases[]{
      {"", [](auto&, auto&) {}},
      {"with the same name: halls", [](auto& sections, auto&) { sections[1].name = "Halls"; }},
      {"has to be smaller", [](auto& sections, auto&) { sections[1].sidewallFillWidthOverride = 21; }},
      {"in section: halls is too short",
       [](auto& sections, auto&) { sections[0].invalidSequences[0].chunks.pop_back(); }},
      {"chunk: unused", [&](auto& sections, auto&) { sections[0].invalidSequences[0].chunks[1] = other; }},
      {"find section with name: Towers",
       [](auto&, auto& layout) { layout.invalidSequences[0].sectionNames[1] = "Towers"; }},
      {"more than one slot marked as challenge: 2",
       [](auto&, auto& layout) { layout.levelLayoutSlots[1].isChallenge = true; }},
      {"has an invalid challenge combo", [](auto&, auto& layout) {
         layout.levelLayoutSlots[0].levelLayoutSlotSections[0].challengeCombos.emplace_back();
       }}};
  for (const Case& each : cases) {
    SCOPED_TRACE(each.message);
    std::vector<Section> sections = good;
    std::vector<LevelLayout> spoiled = layouts;
    each.spoil(sections, spoiled[0]);
    Logged log;
    bool ok = CheckSectionNames(sections) && CheckSectionSidewallFillWitdhOverride(sections, 20) &&
              CheckSectionInvalidSequences(sections) && CheckLevelLayouts(spoiled) &&
              CheckLevelLayoutInvalidSequences(spoiled, sections);
    bool isGood = *each.message == 0;
    EXPECT_EQ(ok, isGood);
    ASSERT_EQ(log.Lines().size(), isGood ? 0u : 1u);
    EXPECT_TRUE(isGood || log.Lines()[0].find(each.message) != std::string::npos) << log.Lines()[0];
  }
}

TEST(ContentChecks, EveryPlayerNeedsFloorsOfEachKind) {
  using enum ChallengeFloorChallenges::PlayerPearlBehaviours;
  EndlessRun run(1);
  const auto progress = SaveGame::GetLevelGenerationData().progressionRank;
  struct Case {
    const char* message;
    std::function<void(std::vector<Section>&, LevelLayout&)> spoil;
  };
  const Case cases[]{{"slot: outro at Biome0Spikes33",  // it opens only in the last third of the biome
                      [](auto&, auto& layout) {
                        for (auto& each : layout.levelLayoutSlots[4].levelLayoutSlotSections)
                          each.progressionRanked = ProgressionRanks::Biome0Spikes66;
                      }},
                     {"slot: challenge at Biome0Spikes00, Tier1, challenge 1",  // there she must pick up pearls
                      [](auto&, auto& layout) {
                        layout.levelLayoutSlots[3].isChallenge = true;
                        for (auto& each : layout.levelLayoutSlots[3].levelLayoutSlotSections)
                          each.challengeCombos = {{.timeChallenge = true, .playerPearlBehaviour = Ignore}};
                      }},
                     {"section: halls gives no row of", [](auto& sections, auto&) {
                        for (auto& part : sections[0].parts) part.canRepeatAfter = 9, part.canUseInSequenceCount = -1;
                        sections[0].parts.resize(2);
                      }}};
  for (const Case& each : cases) {
    SCOPED_TRACE(each.message);
    std::vector<Section> sections = run.Generator().Sections();
    LevelLayout layout = run.Generator().LevelLayouts()[0];
    each.spoil(sections, layout);
    Logged log;
    EXPECT_FALSE(CheckFloorsForAllPlayers(layout, sections, run.Generator().Catalogue(), StageNames::S1_2));
    EXPECT_TRUE(std::ranges::any_of(log.Lines(), [&](auto& line) { return line.find(each.message) != line.npos; }));
  }
  EXPECT_EQ(SaveGame::GetLevelGenerationData().progressionRank, progress) << "the player's save is untouched";
}

TEST(ContentChecks, PlacesThatWaitForMessagesAreNotHeard) {
  using enum ConditionallyPlacedNestedChunkMessageOperation;
  Object* root = engine::Scenes::New("chunk");
  auto& place = engine::Scenes::New("place", {}, root)->Add<LevelGenerationNestedChunk>();
  place.chunkPrefabs.emplace_back().chunkPrefabs.emplace_back().outgoingConditionallyPlacedNestedChunkMessageFlags = 4;
  ChunkPrefabInfo chunk(*root, {}, 0);
  Logged log;
  EXPECT_TRUE(CheckChunkPrefabInfos({}, {&chunk}));
  EXPECT_TRUE(log.Lines().empty());
  place.destroyIfNestedChunkMessage = {{1, Received}, {2, Received}};
  EXPECT_TRUE(CheckChunkPrefabInfos({}, {&chunk}));
  EXPECT_EQ(log.Lines().size(), 1u);
  EXPECT_FALSE(
      ConditionallyPlacedNestedChunkMessageOperationAndFlagsEvaluateAllTrue(place.destroyIfNestedChunkMessage, 1));
  EXPECT_TRUE(
      ConditionallyPlacedNestedChunkMessageOperationAndFlagsEvaluateAllTrue(place.destroyIfNestedChunkMessage, 3));
}

TEST(ContentChecks, SecretPassagesNeedRoomAndRock) {
  struct Passage {
    int row, min = 0, max = 0;  // how far it may be moved
    bool isFlipped = false;
  };
  struct Case {
    const char* what;
    std::vector<Passage> passages;
    int hole;  // a row that isn't rock
    size_t faults;
  };
  constexpr int height = 60;
  const Case cases[]{{"the lowest and the highest place", {{3}, {47}}, -1, 0},
                     {"too low", {{4, -2, 0}}, -1, 1},
                     {"too high", {{46, 0, 2}}, -1, 2},  // it does not open into rock either
                     {"beside a hole", {{10}}, 22, 1},
                     {"above the hole", {{10}}, 23, 0},
                     {"near each other, said of both", {{10, 0, 3}, {28}}, -1, 2},
                     {"far enough", {{10, 0, 3}, {29}}, -1, 0},
                     {"on opposite sides", {{10}, {12, 0, 0, true}}, -1, 0}};
  for (const Case& each : cases) {
    SCOPED_TRACE(each.what);
    Level level(std::vector<std::string>(height, "###"));
    if (each.hole >= 0) level.Map().SetRaw(1, each.hole, 0, -1);
    Object* root = engine::Scenes::New("chunk");
    level.Map().object().SetParent(root);
    for (const Passage& passage : each.passages) {
      Object* place = engine::Scenes::New("SecretPassage", level.CellCenter(1, passage.row), root);
      LevelGenerationNestedChunk::ChunkPrefabArray group;
      group.tileRandomOffsetMin.y = passage.max;  // in either order
      group.tileRandomOffsetMax.y = passage.min;
      group.isFlipped = passage.isFlipped;
      group.chunkPrefabs.emplace_back().chunkPrefab = root;
      place->Add<LevelGenerationNestedChunk>().chunkPrefabs = {group};
    }
    ChunkPrefabInfo chunk(*root, {}, 0);
    Logged log;
    EXPECT_EQ(CheckChunkPrefabInfos({.defaultSolidTileId = 0, .validTileIds = {0}}, {&chunk}), each.faults == 0);
    EXPECT_EQ(log.Lines().size(), each.faults);
  }
}

TEST(ContentChecks, PrizesMustAppearWithinTheMapAndBesideHer) {
  Level level({"......", "..ooo.", "ooo...", "......"});
  Object* root = engine::Scenes::New("chunk");
  level.Map().object().SetParent(root);
  ChunkPrefabInfo chunk(*root, {}, 0);
  auto check = [&](Object& spawner) {
    spawner.SetParent(root);
    Logged log;
    CheckChunkPrefabInfos({.validTileIds = {}}, {&chunk});
    spawner.DestroyNow();
    return log.Lines();
  };

  for (bool isForward : {true, false}) {  // to the right it ends within the map
    auto& spawner = engine::Scenes::New("train")->Add<Spawner>();
    spawner.kinds.prizePrefab = Pooling::Prefab::PearlPhysics;
    spawner.pattern.path = {.tileTrackTileMap = &level.Map(), .tileTrackLayer = 1, .iTileTrack = {2, 1}};
    spawner.pattern.path.tileTrackStartDistanceAlongTile = 0;
    spawner.pattern.path.tileTrackAdvanceForward = isForward;
    EXPECT_EQ(check(spawner.object()).size(), isForward ? 0u : 1u);
  }
  for (auto [width, height] : {std::pair{2.5f, 2.9f}, {2.6f, 2.9f}, {2.5f, 3.1f}}) {
    Object* object = engine::Scenes::New("gift");
    object->Add<engine::BoxCollider>().size = {width, 1};
    engine::Scenes::New("spawnPoint", {0, 0.5f + height, 0}, object);
    {
      Logged missingTrigger;  // it never begins here
      object->Add<TriggeredSpawner>();
    }
    EXPECT_EQ(check(*object).size(), width == 2.5f && height < 3 ? 1u : 0u) << width << ' ' << height;
  }
}

TEST(LevelLayout, KeepsOneOfSeveralSlotsThatExcludeEachOther) {
  LevelLayout layout;
  for (auto [name, priority] : {std::pair("hall", 0.0f), {"day", 3.0f}, {"night", 1.0f}, {"way out", 0.0f}})
    layout.levelLayoutSlots.emplace_back().name = name, layout.levelLayoutSlots.back().selectJustOnePriority = priority;
  SeededRandom random(1);
  std::map<std::string, int> counts;
  for (int i = 0; i < 1000; ++i) {
    std::string names;
    for (const LevelLayoutSlot& slot :
         layout.SelectLevelLayoutSlotsAccordingToSlotJustOnePriority(random).levelLayoutSlots)
      names += slot.name + " ";
    ++counts[names];
  }
  EXPECT_EQ(counts.size(), 2u);
  EXPECT_NEAR(counts["hall day way out "], 750, 50);
}
