#include "services/AchievementsManager.h"

#include <cmath>

#include "heroine/Heroine.h"
#include "hub/StageInfos.h"
#include "kit/GameTime.h"
#include "kit/StageNames.h"
#include "services/AchievementsIds.h"
#include "services/AchievementsSystem.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"

namespace Achievements::AchievementsManager {

namespace {

using engine::NameOf;
using enum AchievementsIds;
using enum CleanLevelLoader::StageNames;

/// The achievements of one world: of its story, and of the endless biome of the same name.
struct World {
  StageNames stage;
  AchievementsIds storyRun, storyGold;
  std::optional<AchievementsIds> unlocked;
  AchievementsIds dungeonGold, dungeonSlates;
};

constexpr World worlds[] = {
    {S1_2, Story_Lvl2_FancyFootwork, Story_Lvl2_Collector, {}, Endless_Lvl1_NailedIt, Endless_Lvl1_ChasingThePast},
    {S1_3, Story_Lvl3_WalkingOnWater, Story_Lvl3_GettingGoodAtThis, Endless_SpringDungeon, Endless_Lvl2_Fluid,
     Endless_Lvl2_SunkenTreasure},
    {S1_4, Story_Lvl4_BugTracker, Story_Lvl4_InTheHivePartOfTheHive, Endless_HiveDungeon, Endless_Lvl3_GoldenBeatle,
     Endless_Lvl3_PiecingItTogether},
    {S1_5, Story_Lvl5_KeepingYourCool, Story_Lvl5_OneWithTheFlame, Endless_FurnaceDungeon, Endless_Lvl4_Pyromancer,
     Endless_Lvl4_Historian},
    {S1_6, Story_Lvl6_SkyWalker, Story_Lvl6_TempleRaider, Endless_TerraceDungeon, Endless_Lvl5_HeartOfGold,
     Endless_Lvl5_WellDone}};

const World* FindWorld(StageNames stage) {
  auto* found = std::find_if(std::begin(worlds), std::end(worlds), [=](auto& world) { return world.stage == stage; });
  return found == std::end(worlds) ? nullptr : found;
}

/// Counts of the current run. Some achievements ask for the best run, others add up all of them.
struct Run {
  int totalDistanceFallen = 0, totalDistanceDragonflyFlew = 0;  // before it
  float distanceFallen = 0, distanceDragonflyFlew = 0;
  int pearls = 0, dragonflyPearls = 0;
  int clayHeadBounces = 0, medusaHeadBounces = 0, logsBroken = 0, bugsStomped = 0, potsSmashed = 0;
  std::vector<const Achievement*> wonByGold{};  // and not shown yet
} run;

bool IsStory() {
  const MainLoop* loop = MainLoop::Instance();
  return loop && loop->behaviour == MainLoop::Behaviours::Default;
}
bool IsDungeon() { return CleanLevelLoader::IsGeneratedLevel(); }
StageNames ActiveBiome() { return SaveGame::GetLevelGenerationData().activeBiomeStageName; }
bool IsDungeonStage(StageNames biome) { return IsDungeon() && ActiveBiome() == biome; }
bool IsOnDragonfly() {
  const Heroine* heroine = Heroine::Instance();
  return heroine && heroine->IsFlyingBehaviour();
}

const Achievement* Find(AchievementsIds id) { return AchievementsSystem::GetAchievement(NameOf(id)); }
int ProgressOf(AchievementsIds id) {
  const Achievement* achievement = Find(id);
  return achievement ? achievement->Value() : 0;
}

void Add(AchievementsIds id, int count = 1, bool silently = false) {
  AchievementsSystem::Increment(NameOf(id), count, silently);
}

// Whether an achievement is still to be unlocked. After that these counts no longer change it.
bool IsOpen(AchievementsIds id) {
  const Achievement* achievement = Find(id);
  return achievement && !achievement->Unlocked();
}
void AddWhileOpen(AchievementsIds id, int count = 1) {
  if (IsOpen(id)) Add(id, count);
}
void RaiseWhileOpen(AchievementsIds id, int value) {
  if (IsOpen(id)) AchievementsSystem::UpdateAchievementValue(NameOf(id), value);
}
/// Kept at once, but the player has yet to see in the results what she has won it for.
void RaiseByGold(AchievementsIds id, int medals) {
  const Achievement* achievement = Find(id);
  if (!achievement || achievement->Unlocked() || medals <= achievement->Value()) return;
  int tierBefore = achievement->GetCurrentTierNumber();
  Add(id, medals - achievement->Value(), true);
  if (achievement->GetCurrentTierNumber() > tierBefore) run.wonByGold.push_back(achievement);
}
void CountInRun(AchievementsIds id, int& count, int by = 1) { RaiseWhileOpen(id, count += by); }
void CountDistance(AchievementsIds id, int before, float& inRun, float distance) {
  inRun += distance;
  RaiseWhileOpen(id, before + static_cast<int>(std::ceil(inRun)));
}

/// For achievements whose tiers ask for several things at once: their progress is the number of the tier.
template <class Condition>
void ReachBestTier(AchievementsIds id, Condition meets) {
  const Achievement* achievement = Find(id);
  if (!achievement) return;
  for (int tier = static_cast<int>(achievement->Tiers.size()); tier > achievement->Value(); --tier)
    if (meets(achievement->Tiers[static_cast<size_t>(tier - 1)], tier))
      return AchievementsSystem::UpdateAchievementValue(achievement->Id, tier);
}

bool IsInTime(const AchievementTier& tier) {
  float passed = CurrentGameData::GameData().CalculatePassedTime(GameTime::time);
  return passed <= static_cast<float>(tier.GetParameterValue("TIME"));
}
bool HasPearls(const AchievementTier& tier) { return CurrentGameData::Pearls() >= tier.GetParameterValue("PEARLS"); }

int GetStoryStageGoldMedalsCount(StageNames stage) {
  const StageInfos::StageInfo* info = StageInfos::HasStageInfo(stage) ? StageInfos::GetStageInfo(stage) : nullptr;
  if (!info || !SaveGame::HasStageData(stage)) return 0;
  SaveGame::StageData best = *SaveGame::GetStageData(stage);
  return info->CountGoldMedals(best.bestPearls, best.bestDeaths, static_cast<int>(best.bestTime));
}

int GetDungeonStageGoldMedalsCount(const SaveGame::LevelGenerationData& data, StageNames biome) {
  if (!data.HasBiomeData(biome)) return 0;
  SaveGame::BiomeData best = *data.GetBiomeData(biome);
  return GeneratedStageInfos::GetGeneratedStageInfo(biome).CountGoldMedals(best.BestPearls, best.BestFloors,
                                                                           static_cast<int>(best.BestTime));
}

bool HasZeroDeathsInStoryStage(StageNames stage) {
  return SaveGame::HasStageData(stage) && SaveGame::GetStageData(stage)->bestDeaths == 0;
}

int CountCollected(std::span<const RedcoinCollectedSlateIds> slates) {
  return static_cast<int>(std::count_if(slates.begin(), slates.end(), SaveGame::HasCollectedSlateId));
}

template <class Count>
int Sum(std::span<const StageNames> stages, Count count) {
  int sum = 0;
  for (StageNames stage : stages) sum += count(stage);
  return sum;
}

}  // namespace

void TempleStarted() {
  run = {.totalDistanceFallen = ProgressOf(Story_TakingFlight)};
  SlatePickedUp();  // a piece is hers even if she left before she took its coin
}

void DungeonStart() {
  run = {.totalDistanceFallen = ProgressOf(Endless_FreeFalling),
         .totalDistanceDragonflyFlew = ProgressOf(Endless_Lvl3_WingsOfParadise)};
  SlatePickedUp();
}

void StoryLevelCompleted(StageNames stage) {
  if (stage == S1_2) Add(Story_Lvl2_NewBeginnings);
  if (const World* world = FindWorld(stage))
    ReachBestTier(world->storyRun, [](const AchievementTier& tier, int number) {
      bool mayDie = number < 3;
      return (mayDie || CurrentGameData::Deaths() == 0) && IsInTime(tier) && HasPearls(tier);
    });
  if (stage == S1_6) Add(Story_ReturnToTheMoonKingdom, 1, true);  // the ending reveals it
  if (std::all_of(std::begin(worlds), std::end(worlds),
                  [](const World& world) { return HasZeroDeathsInStoryStage(world.stage); }))
    AddWhileOpen(Story_Untouchable);
}

void StoryGoldMedalsAchievements() {
  StageNames stage = CleanLevelLoader::CurrentStageName();
  if (const World* world = FindWorld(stage)) RaiseByGold(world->storyGold, GetStoryStageGoldMedalsCount(stage));
  RaiseByGold(Story_GoldenPrincess, Sum(CleanLevelLoader::storyStages, GetStoryStageGoldMedalsCount));
}

void DungeonGoldMedalsAchievements() {
  StageNames biome = ActiveBiome();
  if (const World* world = FindWorld(biome))
    RaiseByGold(world->dungeonGold, GetDungeonStageGoldMedalsCount(SaveGame::GetLevelGenerationData(), biome));
  // As each place keeps them: the times that earned them hold only until the program ends.
  int sum = 0;
  for (const World& world : worlds) sum += ProgressOf(world.dungeonGold);
  RaiseByGold(Endless_GoldenGoddess, sum);
}

void ShowGoldMedalsAchievements() {
  if (run.wonByGold.empty()) return;
  for (const Achievement* achievement : std::exchange(run.wonByGold, {}))
    AchievementsSystem::TriggerUnlockEvent(*achievement);
  SaveGame::Save();
}

void FloorReached(int floor) {
  if (ActiveBiome() == S1_6) Add(Endless_Lvl5_TreasureSeeker);
  if (ActiveBiome() == S1_2) Add(Endless_Lvl1_GardenKeeper);
  Add(Endless_Explorer);
  RaiseWhileOpen(Endless_DungeonCrawler, floor);
  ReachBestTier(Endless_CannonballRun, [=](const AchievementTier& tier, int) {
    return IsInTime(tier) && floor >= tier.GetParameterValue("FLOORS");
  });
}

void DungeonUnlocked(StageNames biome) {
  if (const World* world = FindWorld(biome); world && world->unlocked) Add(*world->unlocked);
}

void PlayerDiedEndless(TileCollision::TileFxNames killedBy, LiquidTypes killedByLiquid) {
  using enum TileCollision::TileFxNames;
  bool byWater = killedBy == Water || killedBy == Waterfall || killedByLiquid == LiquidTypes::CorruptWater;
  bool byLava = killedBy == Lava || killedBy == Lavafall || killedByLiquid == LiquidTypes::Lava;
  StageNames biome = ActiveBiome();
  if (biome == S1_2) Add(Endless_Lvl1_ThornTrimmer);
  if (biome == S1_3 && byWater) Add(Endless_Lvl2_Mermaid);
  if (biome == S1_4) Add(Endless_Lvl3_BugSnacks);
  if (biome == S1_5 && byLava) Add(Endless_Lvl4_HotStepper);
}

void CharacterLanded(float distanceFallen) {
  if (distanceFallen <= 0 || IsOnDragonfly() || !(IsStory() || IsDungeon())) return;
  CountDistance(IsStory() ? Story_TakingFlight : Endless_FreeFalling, run.totalDistanceFallen, run.distanceFallen,
                distanceFallen);
}

void FlewOnDragonfly(float distanceFlown) {
  if (distanceFlown >= 0 && IsDungeonStage(S1_4))
    CountDistance(Endless_Lvl3_WingsOfParadise, run.totalDistanceDragonflyFlew, run.distanceDragonflyFlew,
                  distanceFlown);
}

void PearlsCollected(int pearls) {
  if (pearls < 0) return;
  if (IsStory()) Add(Story_TreasureHoarder, pearls);
  if (!IsDungeon()) return;
  Add(Endless_BuildingTheBank, pearls);
  Add(Endless_BreakingTheBank, pearls);
  CountInRun(Endless_PettyChange, run.pearls, pearls);
  if (IsOnDragonfly() && IsDungeonStage(S1_4)) {
    CountInRun(Endless_Lvl3_TrustySteed, run.dragonflyPearls, pearls);
    AddWhileOpen(Endless_Lvl3_QueenOfTheSkies, pearls);
  }
  ReachBestTier(Endless_LightOnHerFeet,
                [](const AchievementTier& tier, int) { return IsInTime(tier) && HasPearls(tier); });
}

void JesterPickedUp() {
  if (IsDungeon()) AddWhileOpen(Endless_PlayingTheFool);
}

void FoundFlyingCat() {
  if (IsDungeon()) AddWhileOpen(Endless_HereKittyKitty);
}

void SlatePickedUp() {
  auto inStory = [](StageNames stage) { return CountCollected(StageInfos::GetStageInfo(stage)->SlateIds); };
  auto inDungeon = [](StageNames biome) {
    return CountCollected(GeneratedStageInfos::GetGeneratedStageInfo(biome).SlateIds);
  };
  if (IsStory()) RaiseWhileOpen(Story_LoreMaster, Sum(CleanLevelLoader::storyStages, inStory));
  if (!IsDungeon()) return;
  if (const World* world = FindWorld(ActiveBiome())) RaiseWhileOpen(world->dungeonSlates, inDungeon(world->stage));
  RaiseWhileOpen(Endless_MoreToTell, Sum(CleanLevelLoader::endlessBiomes, inDungeon));
}

void ShrineCompleted() {
  if (IsOpen(Story_ForgeYourOwnPath)) Add(Story_ForgeYourOwnPath, 1, true);  // the ending reveals it
}

void SetTreasureRoomPearls(int pearls, bool synchronize) {
  const Achievement* achievement = Find(Endless_DungeonDragon);
  if (!achievement || achievement->Unlocked()) return;
  int before = achievement->Value();
  AchievementsSystem::UpdateAchievementValue(achievement->Id, Clamp(pearls, 0, achievement->UnlockValue()));
  if (synchronize && achievement->Value() > before) SaveGame::Save();
}

void BouncedOffFish() {
  if (IsDungeonStage(S1_3)) AddWhileOpen(Endless_Lvl2_TakeThat);
}

void LogBroken() {
  if (!IsDungeonStage(S1_3)) return;
  CountInRun(Endless_Lvl2_LumberQueen, run.logsBroken);
  AddWhileOpen(Endless_Lvl2_PaulBunion);
}

void BounceOffClayHead() {
  if (!IsDungeonStage(S1_3)) return;
  CountInRun(Endless_Lvl2_DoATwirl, run.clayHeadBounces);
  AddWhileOpen(Endless_Lvl2_LegDay);
}

void CaterpillarCocoonOpened() {
  if (IsDungeonStage(S1_4)) AddWhileOpen(Endless_Lvl3_SummonTheCaterpillars);
}

void BouncedOffBug() {
  if (!IsDungeonStage(S1_4)) return;
  CountInRun(Endless_Lvl3_CleanUpCrew, run.bugsStomped);
  AddWhileOpen(Endless_Lvl3_Gross);
}

void BounceOffMedusaHead() {
  if (!IsDungeonStage(S1_6)) return;
  CountInRun(Endless_Lvl5_BrickBreaker, run.medusaHeadBounces);
  AddWhileOpen(Endless_Lvl5_BrickBuster);
}

void BouncedOffLizardTongue() {
  if (IsDungeonStage(S1_6)) AddWhileOpen(Endless_Lvl5_Slippery);
}

void PotSmashed() {
  if (!IsDungeonStage(S1_6)) return;
  CountInRun(Endless_Lvl5_Potter, run.potsSmashed);
  AddWhileOpen(Endless_Lvl5_MasterOfDisaster);
}

}  // namespace Achievements::AchievementsManager
