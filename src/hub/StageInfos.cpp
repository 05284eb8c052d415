#include "hub/StageInfos.h"

#include <map>

#include "engine/scene/Enum.h"
#include "kit/Logging.h"

namespace {

using CleanLevelLoader::StageNames;
using StageNames::S1_1, StageNames::S1_2, StageNames::S1_3, StageNames::S1_4, StageNames::S1_5, StageNames::S1_6,
    StageNames::S1_7;
using enum RedcoinCollectedSlateIds;

constexpr MedalScores deaths{24, 12, 6, 3}, noDeathMedals{-1, -1, -1, -1};

const std::map<StageNames, StageInfos::StageInfo> stageInfos{
    {S1_1, {{0, 300, 600, 1000}, noDeathMedals, {140, 120, 90, 45}, {Stage1_1}, false}},
    {S1_2, {{0, 500, 800, 1000}, deaths, {240, 180, 140, 100}, {Stage1_2}}},
    {S1_3, {{0, 3000, 4000, 5000}, deaths, {240, 300, 260, 220}, {Stage1_3_A, Stage1_3_B, Stage1_3_C, Stage1_3_D}}},
    {S1_4, {{0, 900, 1100, 1300}, deaths, {240, 300, 260, 220}, {Stage1_4_A, Stage1_4_B}}},
    {S1_5, {{0, 1000, 1500, 2000}, deaths, {240, 450, 390, 330}, {Stage1_5_A}}},
    {S1_6, {{0, 3000, 4000, 5000}, deaths, {240, 570, 510, 450}, {Stage1_6_A, Stage1_6_B}}},
    {S1_7, {{0, 200, 400, 600}, deaths, {240, 180, 120, 60}, {}}}};

GeneratedStageInfo Biome(const MedalScores& pearls, RedcoinCollectedSlateIds firstSlate) {
  GeneratedStageInfo info{pearls, {0, 3, 5, 10}, {0, 120, 60, 25}, {}};
  for (size_t i = 0; i < info.SlateIds.size(); ++i)
    info.SlateIds[i] = static_cast<RedcoinCollectedSlateIds>(static_cast<size_t>(firstSlate) + i);
  return info;
}

std::map<StageNames, GeneratedStageInfo> generatedStageInfos{
    {S1_2, Biome({0, 1000, 2500, 4000}, Stage1_2ChallengeBronze)},
    {S1_3, Biome({0, 2500, 3500, 5000}, Stage1_3ChallengeBronze)},
    {S1_4, Biome({0, 2000, 3000, 4500}, Stage1_4ChallengeBronze)},
    {S1_5, Biome({0, 2000, 3500, 5000}, Stage1_5ChallengeBronze)},
    {S1_6, Biome({0, 3500, 5000, 10000}, Stage1_6ChallengeBronze)}};

void ReportMissing(StageNames stage) {
  Logging::LogError("couldn't find stage info for stage name: " + engine::NameOf(stage));
}

}  // namespace

int MedalScores::GetUnlockedMedalIndex(int score, bool areScoresIncreasing) const {
  for (int medal = 3; medal > 0; --medal) {
    int needed = at(static_cast<size_t>(medal));
    if (areScoresIncreasing ? score >= needed : score <= needed) return medal;
  }
  return 0;
}

bool StageInfos::HasStageInfo(StageNames stage) { return stageInfos.contains(stage); }

const StageInfos::StageInfo* StageInfos::GetStageInfo(StageNames stage) {
  if (auto found = stageInfos.find(stage); found != stageInfos.end()) return &found->second;
  ReportMissing(stage);
  return nullptr;
}

bool GeneratedStageInfos::HasGeneratedStageInfo(StageNames biome) { return generatedStageInfos.contains(biome); }

GeneratedStageInfo GeneratedStageInfos::GetGeneratedStageInfo(StageNames biome) {
  if (auto found = generatedStageInfos.find(biome); found != generatedStageInfos.end()) return found->second;
  ReportMissing(biome);
  return generatedStageInfos.at(S1_2);
}

void GeneratedStageInfos::SetGeneratedStageInfo(StageNames biome, const GeneratedStageInfo& info) {
  generatedStageInfos[biome] = info;
}
