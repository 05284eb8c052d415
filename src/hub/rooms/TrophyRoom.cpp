#include "hub/rooms/TrophyRoom.h"

#include "services/AchievementsSystem.h"
#include "ui/tale/UIPhotoShare.h"

using Achievements::Achievement;
namespace AchievementsSystem = Achievements::AchievementsSystem;

void Trinket::OnFirstRun() {
  InitializeTrinket(AchievementsSystem::GetAchievement(achievementId));
  AchievementsSystem::OnAchievementUnlocked.Add(
      {this, [this](const Achievement&) { InitializeTrinket(AchievementsSystem::GetAchievement(achievementId)); }});
}

void Trinket::InitializeTrinket(const Achievement* achievement) {
  if (!achievement) return Logging::LogError("Achievement is null.");
  if (!achievement->UnlockedTier()) {
    trinketSprite->Show(achievement->SpriteName + "_locked");
    return;
  }
  constexpr const char* frames[] = {"trinkets_frameBronze", "trinkets_frameSilver", "trinkets_frameGold"};
  int tier = achievement->Tiered() ? achievement->GetCurrentTierNumber() : 3;
  trinketSprite->Show(achievement->SpriteName);
  trinketFrame->Show(frames[std::clamp(tier, 1, 3) - 1]);
  isGold = tier >= 3;
}

void TrophyRoom::OnCreate() {
  trophy->SetActive(false);
  trinket->SetActive(false);
  int place = 0;
  for (const Achievement& achievement : AchievementsSystem::All()) {
    if (place == lowestRow) place = columns;
    Vector2 cell(place % columns, place / columns);
    Object* niche = Instantiate(trinket, object().Position() + Vector3(cell * spacing, 0), engine::unturned, &object());
    trinkets.emplace_back(niche->Get<Trinket>());
    trinkets.back()->achievementId = achievement.Id;
    niche->SetActive(true);
    ++place;
  }
}

void TrophyRoom::OnStep() {
  constexpr float holdTime = 1.5f;
  bool isAllGold = std::all_of(trinkets.begin(), trinkets.end(), [](const auto& niche) { return niche->IsGold(); });
  if (isAllGold && !trinkets.empty()) trophy->SetActive(true);
  if (hold.HasBeenHeld(holdTime)) {
    screen.Take(VexaUI::TakenScreen::Steering);
    VexaUI::UIPhotoShare::ShowScreenshot({this, &TrophyRoom::OnClosePhotoUI});
  }
  if (hold.HasSheLeft()) VexaUI::UIPhotoShare::Close();
}
