#include "ui/play/UIGameHudStats.h"

#include "engine/time/Time.h"
#include "heroine/MainCharacterMove.h"
#include "hub/StageInfos.h"
#include "kit/GameTime.h"
#include "levelgen/FloorNumber.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "ui/pages/UIUtils.h"
#include "ui/play/UICutsceneBorders.h"

using VexaUI::TakenScreen;
using VexaUI::UIUtils::GetTimeString;
using enum CleanLevelLoader::StageNames;

constexpr float targetsShownFor = 7, targetsDuration = targetsShownFor + 0.1f;  // until they have faded

void UIGameHudStats::Describe(Fields& fields) {
  MEMBERS(fields, pearlsStat, timeStat, deathsStat, emTimeStat, floorsStat);
}

UIGameHudStats* UIGameHudStats::Display() { return Instance() && Instance()->sceneUsesStats ? Instance() : nullptr; }

void UIGameHudStats::OnFirstRun() {
  auto stage = CleanLevelLoader::CurrentStageNameNotOverridden();
  sceneUsesStats = stage >= S1_1 && stage <= S1_7;
  object().SetActive(sceneUsesStats);
  if (!sceneUsesStats) return;
  isStoryStage = !CleanLevelLoader::IsGeneratedLevel();
  timeStat->object().SetActive(isStoryStage);
  deathsStat->object().SetActive(isStoryStage && stage != S1_1);
  emTimeStat->object().SetActive(!isStoryStage);
  floorsStat->object().SetActive(!isStoryStage);
  Reset();
  if (isStoryStage) ShowTargets();
}

static void Announce(VexaUI::UIHudStat& stat, const std::string& text, int medal) {
  stat.ResetValue(text);
  stat.ShowMedal(medal, targetsDuration);
  stat.ShowForDuration(targetsShownFor);
}

/// Shows what the next medal asks for, or her own best once she has them all.
void UIGameHudStats::ShowTargets() {
  auto stage = CleanLevelLoader::CurrentStageName();
  const StageInfos::StageInfo* info = StageInfos::GetStageInfo(stage);
  if (!info || !SaveGame::HasStageData(stage)) return;
  auto best = *SaveGame::GetStageData(stage);
  auto show = [](Stat& stat, int won, const MedalScores& scores, int record, auto toText) {
    bool isAll = won >= 3;
    Announce(stat, toText(isAll ? record : scores[static_cast<size_t>(won + 1)]), won + 1);
  };
  int time = static_cast<int>(best.bestTime);
  auto number = VexaUI::UIUtils::GetNumberString;
  show(*pearlsStat, info->GetUnlockedPearlMedalIndex(best.bestPearls), info->PearlMedalScores, best.bestPearls, number);
  show(*timeStat, info->GetUnlockedTimeMedalIndex(time), info->TimeMedalScores, time, GetTimeString);
  if (deathsStat->object().IsActive())
    show(*deathsStat, info->GetUnlockedDeathMedalIndex(best.bestDeaths), info->DeathMedalScores, best.bestDeaths,
         number);
  targetsTime = targetsDuration;
}

void UIGameHudStats::ShowGeneratedStageStats() {
  constexpr int ownBest = 4;
  UIGameHudStats* display = Display();
  auto best = display ? SaveGame::GetLevelGenerationData().GetActiveBiomeData() : std::nullopt;
  if (!best) return;
  Announce(*display->pearlsStat, VexaUI::UIUtils::GetNumberString(best->BestPearls), ownBest);
  Announce(*display->emTimeStat, GetTimeString(static_cast<int>(best->BestTime)), ownBest);
  Announce(*display->floorsStat, VexaUI::UIUtils::GetNumberString(best->BestFloors), ownBest);
  display->targetsTime = targetsDuration;
}

void UIGameHudStats::EndTargets() {
  if (std::exchange(targetsTime, 0) == 0) return;
  for (Stat* stat : {pearlsStat.Find(), timeStat.Find(), deathsStat.Find(), emTimeStat.Find(), floorsStat.Find()}) {
    stat->HideMedal();
    stat->Hide();
  }
  Reset();
}

// A run may go on from another scene, so its figures do, too.
void UIGameHudStats::Reset() {
  UIGameHudStats* display = Display();
  if (!display) return;
  const CurrentGameData::BaseGameData& run = CurrentGameData::GameData();
  display->pearlsStat->ResetValue(run.pearls);
  display->deathsStat->ResetValue(run.deaths);
  display->floorsStat->ResetValue(0);
  display->emTimeStat->ResetValue(GetTimeString(0));
  display->isEmTimeUsed = display->isEmPearlsUsed = display->isEmFloorsUsed = false;
  display->shownTime = -1;
}

void UIGameHudStats::SetPearlCount(int pearls) {
  UIGameHudStats* display = Display();
  if (!display) return;
  display->EndTargets();
  if (display->isStoryStage || pearls != 0) display->pearlsStat->SetValue(pearls);
  display->isEmPearlsUsed = true;
}

void UIGameHudStats::SetFloor(int floor) {
  UIGameHudStats* display = Display();
  if (!display) return;
  display->EndTargets();
  display->floorsStat->SetValue(floor);
  display->isEmFloorsUsed = true;
}

void UIGameHudStats::ShowEmTime(bool doShow) {
  if (UIGameHudStats* display = Display()) display->isEmTimeUsed = doShow;
}

void UIGameHudStats::SetFloorClearTime(int floorClearTime) {
  UIGameHudStats* display = Display();
  if (display && floorClearTime >= 1) display->emTimeStat->DisplayDifference(std::to_string(floorClearTime), true);
}

void UIGameHudStats::OnMainCharacterDied() {
  ShowEmTime(false);
  UIGameHudStats* display = Display();
  if (!display) return;
  display->hasDied = true;
  display->screen.Take(TakenScreen::Gear);
}

void UIGameHudStats::OnMainCharacterSpawn() {
  UIGameHudStats* display = Display();
  if (!display) return;
  display->screen.GiveBack();
  if (display->isStoryStage) display->deathsStat->SetValue(CurrentGameData::Deaths());
}

bool UIGameHudStats::AreSeen() {
  UIGameHudStats* display = Display();
  if (!display) return false;
  auto all = display->object().AllBelow<engine::CanvasGroup>();
  return std::any_of(all.begin(), all.end(), [](auto* group) { return group->alpha > 0; });
}

void UIGameHudStats::ShowTime() {
  float time = isStoryStage                ? CurrentGameData::GameData().CalculatePassedTime(GameTime::time)
               : FloorNumber::CanGetTime() ? FloorNumber::GetTime()
                                           : 0;
  int seconds = static_cast<int>(time);
  if (std::exchange(shownTime, seconds) == seconds) return;
  (isStoryStage ? timeStat : emTimeStat)->ResetValue(GetTimeString(seconds));
}

/// True while she stands still with pearls in her hands, and from her death until she sets out again.
bool UIGameHudStats::IsWorthSeeing() const {
  constexpr float rest = 1.8f;
  float since = MainCharacterMove::Instance()->IsntMovingStartTime();
  return hasDied || (CurrentGameData::Pearls() > 0 && since != -1 && GameTime::time - since > rest);
}

void UIGameHudStats::OnStep() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return;
  bool isFree = !TakenScreen::Has(TakenScreen::Counters) && !VexaUI::UICutsceneBorders::IsVisible();
  bool isAbsent = heroine->IsDyingOrAppearing();
  if (!isAbsent && heroine->IsntMovingStartTime() == -1) hasDied = false;
  if (targetsTime > 0) {
    targetsTime -= engine::Time::Delta();
    if (targetsTime <= 0 || !isFree) {
      targetsTime = std::max(targetsTime, 0.001f);
      EndTargets();
    }
  } else {
    ShowTime();
  }

  auto show = [=, this](Stat& stat, bool isWanted) {
    stat.SetVisibility(isFree && (isStoryStage || !isAbsent));
    isWanted ? stat.ShowWithoutAutoHiding() : stat.StopStaying();
  };
  bool isWorthSeeing = isStoryStage && IsWorthSeeing();
  show(*pearlsStat, isStoryStage ? isWorthSeeing : isEmPearlsUsed);
  show(*timeStat, isWorthSeeing);
  show(*deathsStat, isWorthSeeing);
  show(*emTimeStat, isEmTimeUsed);
  show(*floorsStat, isEmFloorsUsed);
}
