#include "ui/pages/UIUtils.h"

#include <numeric>

#include "engine/localisation/Localisation.h"
#include "hub/StageInfos.h"
#include "kit/MiscMethods.h"
#include "services/AchievementsSystem.h"
#include "services/DravonManager.h"
#include "services/SaveGame.h"

namespace VexaUI::UIUtils {

using enum StageNames;
using SlateIds = RedcoinCollectedSlateIds;

namespace {

constexpr std::span<const StageNames> story = CleanLevelLoader::storyStages, endless = CleanLevelLoader::endlessBiomes;

StageNames At(std::span<const StageNames> list, int index) {
  return index >= 0 && index < std::ssize(list) ? list[static_cast<size_t>(index)] : list[0];
}

int PlaceIn(std::span<const StageNames> list, StageNames stage) {
  auto found = std::find(list.begin(), list.end(), stage);
  return found == list.end() ? 0 : static_cast<int>(found - list.begin());
}

int Sum(std::span<const StageNames> list, int (*count)(StageNames)) {
  return std::accumulate(list.begin(), list.end(), 0, [=](int sum, StageNames stage) { return sum + count(stage); });
}

int CountCollected(const auto& ids) {
  return static_cast<int>(std::count_if(ids.begin(), ids.end(), SaveGame::HasCollectedSlateId));
}

AchievementCount CountAchievements(bool (*counts)(const Achievements::Achievement&)) {
  AchievementCount count;
  for (const Achievements::Achievement& achievement : Achievements::AchievementsSystem::All()) {
    if (!counts(achievement)) continue;
    ++count.total;
    if (achievement.Unlocked()) ++count.unlocked;
  }
  return count;
}

}  // namespace

std::string GetNumberString(int value) { return engine::Localisation::Number(value); }

std::string GetTimeString(int seconds) {
  seconds = MiscMethods::ClampMinutesToDigits(seconds, 2);
  char text[16];
  std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
  return text;
}

std::string WrapStringInNumberFontTag(std::string text) {
  return engine::Localisation::IsRightToLeft() ? text : "<font=\"Numbers - 16px\">" + text + "</font>";
}

Color GetTierColor(int tier) {
  static constexpr Color colors[][2] = {{TextColorNormal, TextColorNormalHindi},
                                        {TextColorBronze, TextColorBronzeHindi},
                                        {TextColorSilver, TextColorSilverHindi},
                                        {TextColorGold, TextColorGoldHindi}};
  std::string language = engine::Localisation::Code();
  return colors[tier >= 1 && tier <= 3 ? tier : 0][language == "hi" || language == "ar"];
}

StageNames NumberToStoryLevelName(int index) { return At(story, index); }
StageNames NumberToEndlessLevelName(int index) { return At(endless, index); }
int StoryLevelNameToNumber(StageNames stage) { return PlaceIn(story, stage); }
int EndlessLevelNameToNumber(StageNames stage) { return PlaceIn(endless, stage); }

int GetNumOfMedalsAchievedInStoryLevel(StageNames stage) {
  const StageInfos::StageInfo* info = StageInfos::GetStageInfo(stage);
  if (!info || !SaveGame::IsStageStateCompleted(stage)) return 0;
  auto best = SaveGame::GetStageData(stage);
  return info->CountGoldMedals(best->bestPearls, best->bestDeaths, static_cast<int>(best->bestTime));
}

int GetNumOfMedalsAchievedInEndlessLevel(StageNames biome) {
  const SaveGame::LevelGenerationData& data = SaveGame::GetLevelGenerationData();
  if (!data.HasBiomeData(biome)) return 0;
  auto best = data.GetBiomeData(biome);
  return GeneratedStageInfos::GetGeneratedStageInfo(biome).CountGoldMedals(best->BestPearls, best->BestFloors,
                                                                           static_cast<int>(best->BestTime));
}

int GetNumOfGoldMedalsAchievedInStoryMode() { return Sum(story, GetNumOfMedalsAchievedInStoryLevel); }
int GetNumOfGoldMedalsAchievedInEndlessMode() { return Sum(endless, GetNumOfMedalsAchievedInEndlessLevel); }
int GetNumOfGoldMedalsAchieved() {
  return GetNumOfGoldMedalsAchievedInStoryMode() + GetNumOfGoldMedalsAchievedInEndlessMode();
}

int GetNumOfStorySlatesInStoryLevel(StageNames stage) {
  const StageInfos::StageInfo* info = StageInfos::GetStageInfo(stage);
  return info ? static_cast<int>(info->SlateIds.size()) : 0;
}

int GetNumOfStorySlatesInEndlessLevel(StageNames biome) {
  if (!GeneratedStageInfos::HasGeneratedStageInfo(biome)) return 0;
  return static_cast<int>(GeneratedStageInfos::GetGeneratedStageInfo(biome).SlateIds.size());
}

int GetNumOfStorySlatesCollectedInStoryLevel(StageNames stage) {
  const StageInfos::StageInfo* info = StageInfos::GetStageInfo(stage);
  return info ? CountCollected(info->SlateIds) : 0;
}

int GetNumOfStorySlatesCollectedInEndlessLevel(StageNames biome) {
  if (!GeneratedStageInfos::HasGeneratedStageInfo(biome)) return 0;
  return CountCollected(GeneratedStageInfos::GetGeneratedStageInfo(biome).SlateIds);
}

int GetNumOfStorySlatesCollectedInStoryMode() { return Sum(story, GetNumOfStorySlatesCollectedInStoryLevel); }
int GetNumOfStorySlatesCollectedInEndlessMode() { return Sum(endless, GetNumOfStorySlatesCollectedInEndlessLevel); }
int GetNumOfStorySlatesCollected() { return SaveGame::FindCollectedSlateIdCount(); }

AchievementCount GetNumberOfAchievements() {
  return CountAchievements([](const auto&) { return true; });
}
AchievementCount GetNumberOfEndlessAchievements() {
  return CountAchievements([](const auto& achievement) { return achievement.IsDungeon; });
}
AchievementCount GetNumberOfStoryAchievements() {
  return CountAchievements([](const auto& achievement) { return !achievement.IsDungeon; });
}

void ResetGameProgress(bool doResetToSplash) {
  SaveGame::Delete();
  if (doResetToSplash) DravonManager::ClearSessionAndRestartGame();
}

}  // namespace VexaUI::UIUtils
