#include "ui/results/UIEndOfRun.h"

#include "audio/AudioPlayer.h"
#include "hub/StageInfos.h"
#include "hub/portals/LevelPortal.h"
#include "levelgen/BaseLevelGenerator.h"
#include "services/AchievementsManager.h"
#include "services/SaveGame.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIUtils.h"
#include "ui/play/UIGearButton.h"

namespace VexaUI {

using CleanLevelLoader::StageNames;

void UIEndOfRun::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, pageController, pageMedals, pageLeaderboards, pageStorySlates, pearlPages);
  MEMBERS(fields, placeTitles, storyExits, flyingCard);
  fields.Operation("OnPageSwitch", &UIEndOfRun::OnPageSwitch);
  fields.Operation("OnReplayButtonPressed", &UIEndOfRun::OnReplayButtonPressed);
  fields.Operation("OnContinueButtonPressed", &UIEndOfRun::OnContinueButtonPressed);
  fields.Operation("OnNewBiomeButtonPressed", &UIEndOfRun::OnNewBiomeButtonPressed);
}

void UIEndOfRun::Prepare() {
  if (auto* screen = UIScreenRoot::Only<UIEndOfRun>("endOfRun")) screen->object().SetActive(screen->IsOpen());
}

void UIEndOfRun::OpenStoryScreen(const std::optional<SaveGame::StageData>& stageData,
                                 const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                                 const CurrentGameData::BaseGameData& gameData, int playerLeaderboardScore,
                                 const OnExit& onScreenExit) {
  auto* screen = UIScreenRoot::Only<UIEndOfRun>("endOfRun");
  if (!screen) return onScreenExit(UIEndOfRunExitType::Continue);
  screen->OpenScreen();
  StageNames stage = stageData ? stageData->stageName : CleanLevelLoader::CurrentStageName();
  screen->isStoryLevel = true;
  if (const auto* info = StageInfos::GetStageInfo(stage))
    screen->pageStorySlates->Init(info->SlateIds, slates, gameData.collectedSlateIds);
  for (Pages page : {PortalPage, PearlsPage, PowerBlockPage}) screen->pageController->SetPageActive(page, false);
  screen->Open(stage, MedalResult::OfStory(stage, stageData, gameData), playerLeaderboardScore, onScreenExit);
}

void UIEndOfRun::OpenEndlessScreen(const SaveGame::LevelGenerationData& stageData,
                                   const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                                   const CurrentGameData::BaseGameData& gameData, int playerLeaderboardScore,
                                   const OnExit& onScreenExit) {
  auto* screen = UIScreenRoot::Only<UIEndOfRun>("endOfRun");
  if (!screen) return onScreenExit(UIEndOfRunExitType::Replay);
  screen->OpenScreen();
  StageNames biome = stageData.activeBiomeStageName;
  screen->isStoryLevel = false;
  screen->pageStorySlates->Init(GeneratedStageInfos::GetGeneratedStageInfo(biome).SlateIds, slates,
                                gameData.collectedSlateIds);
  screen->InitPearls(stageData, gameData.pearls);
  screen->Open(biome, MedalResult::OfEndless(stageData, gameData), playerLeaderboardScore, onScreenExit);
}

/// Pearls open the next biome; in the last one, the treasure room. After that they are the treasure.
void UIEndOfRun::InitPearls(const SaveGame::LevelGenerationData& before, int pearls) {
  StageNames biome = before.activeBiomeStageName;
  bool opens = BaseLevelGenerator::PlayingBiomeContributesTowardsUnlockingNextBiome();
  bool isLast = biome == StageNames::S1_6 && !SaveGame::UnlockedTreasureRoom();
  Pages shown = !opens ? PearlsPage : isLast ? PowerBlockPage : PortalPage;
  for (Pages page : {PortalPage, PearlsPage, PowerBlockPage}) pageController->SetPageActive(page, page == shown);
  UIPagePearlProgress::Pearls progress{pearls, SaveGame::ExtraPearlsAccumulated()};
  if (opens) {
    StageNames next = UIUtils::NumberToEndlessLevelName(UIUtils::EndlessLevelNameToNumber(biome) + 1);
    progress = {pearls, before.unlockingBiomeAccumulatedPearlScore,
                LevelGeneration::GetBiomePearlScoreToCompleteBiome(biome), next};
  }
  pearlPages[static_cast<size_t>(shown - PortalPage)]->Init(progress);
}

void UIEndOfRun::Open(StageNames place, std::vector<MedalResult> medals, int score, const OnExit& onScreenExit) {
  for (const Ref<UIScreenTitle>& title : placeTitles) title->ShowPlace(place);
  storyExits->SetActive(isStoryLevel);
  hasFlown = hasExited = false;
  leaderboardScore = score;
  onExit = onScreenExit;
  bool hasGold = std::any_of(medals.begin(), medals.end(), [](auto& medal) { return medal.color == UIMedal::gold; });
  reviewSystem.reset();
  if (place != StageNames::S1_1 && (place == StageNames::S1_3 || hasGold)) reviewSystem.emplace();
  pageController->ChangePage(MedalsPage, true, false);
  pageMedals->Begin(std::move(medals), {this, &UIEndOfRun::OnEndMedalsSequence});
  pageLeaderboards->Init(place, isStoryLevel, score);
  UIGearButton::SetButtonState(UIGearButtonState::Skip);
  UIGearButton::OnSkipButtonPressed().Add({this, &UIEndOfRun::OnSkipButtonPressed});
}

void UIEndOfRun::OnEndMedalsSequence() {
  Achievements::AchievementsManager::ShowGoldMedalsAchievements();
  if (reviewSystem) reviewSystem->RequestReview();
}

void UIEndOfRun::OnPageSwitch(int page) {
  if (page != MedalsPage) pageMedals->SkipToEndStep();
  if (page == LeaderboardPage) FlyScoreCard();
  if (page == SlatesPage) pageStorySlates->OnShown();
  if (page > SlatesPage)
    for (const Ref<UIPagePearlProgress>& pearls : pearlPages)
      if (pearls->object().IsActive()) pearls->OnShown();
  if (page < pageController->PageCount() - 1) return;
  UIGearButton::SetButtonState(UIGearButtonState::None);
  UIGearButton::OnSkipButtonPressed().Remove(this);
}

/// The page feels that her score has landed on it.
static void ShakePage(engine::Element& page) {
  constexpr float growth = 0.05f, growTime = 0.25f, strength = 15, shakeTime = 0.5f;
  engine::Tweens::Punch(page.object(), growth, growTime);
  engine::Tweens::Shake(
      page, [&page] { return page.anchoredPosition; }, [&page](Vector2 place) { page.anchoredPosition = place; },
      strength, shakeTime);
}

/// Lets the score fly to her row, when the run has brought her further up.
void UIEndOfRun::FlyScoreCard() {
  UILeaderboardList& list = pageLeaderboards->List();
  UILeaderboardCard* row = list.IsSuccessfulPosition() ? list.PlayerCard() : nullptr;
  if (!row || std::exchange(hasFlown, true)) return;
  row->ShowCard(false, true);
  const auto& rowElement = row->object().Require<engine::Element>();
  Vector2 place = pageLeaderboards->object().Parent()->Require<engine::Element>().FromWorld(row->object().Position()) +
                  rowElement.Area().Center();
  flyingCard->JumpToLeaderboardList(pageMedals->ScoreCard(), leaderboardScore, place,
                                    {row, [this, row] {
                                       row->ShowCard(true, true);
                                       ShakePage(pageLeaderboards->object().Require<engine::Element>());
                                     }});
}

void UIEndOfRun::Exit(UIEndOfRunExitType exitType) {
  if (!TakesAnswers() || std::exchange(hasExited, true)) return;
  constexpr float dissolveTime = 1;
  AudioPlayer::uiScoreCountLoop.Stop();
  if (pageController->PageAt(PortalPage)->IsActive()) LevelPortal::HideIslandInstance();
  if (isStoryLevel || exitType != UIEndOfRunExitType::Replay)
    return UIScreenRoot::Leave({this, [this, exitType] { onExit(exitType); }}, dissolveTime);
  CloseScreen();
  onExit(exitType);
}

void UIEndOfRun::OnClose() {
  UIGearButton::SetButtonState(UIGearButtonState::None);
  UIGearButton::OnSkipButtonPressed().Remove(this);
}

}  // namespace VexaUI
