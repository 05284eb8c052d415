#include "ui/play/UIGearButton.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/interface/Control.h"
#include "engine/time/Time.h"
#include "hub/slates/StorySlateGroup.h"
#include "kit/Haptics.h"
#include "services/DravonManager.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

using enum UIGearButtonState;

static bool IsTitle() { return CleanLevelLoader::CurrentStageName() == CleanLevelLoader::StageNames::UI_PreGameMenu; }

constexpr Vector2 corner(-16, -18.5f);  // of its middle, from the upper right one of the screen

void UIGearButton::Describe(Fields& fields) {
  MEMBERS(fields, menu, waitTime, icon, glow, slateIcon, slateCountLabel, onSkipButtonPressed);
  fields.Operation("OnButtonPressed", &UIGearButton::OnButtonPressed);
  fields.Operation("OnSlatesPressed", &UIGearButton::OnSlatesPressed);
}

void UIGearButton::OnCreate() {
  SetInstance(this);
  engine::Device::onBackground.Add({this, &UIGearButton::OnBackground});
  slateIcon->object().SetActive(false);
}

void UIGearButton::SetButtonState(UIGearButtonState newState) {
  if (Instance()) Instance()->asked = newState;
}

Event<>& UIGearButton::OnSkipButtonPressed() {
  static Event<> nobody;
  return Instance() ? Instance()->onSkipButtonPressed : nobody;
}

void UIGearButton::UpdateButtonAnchor(bool isBelowServiceButton) {
  constexpr float usual = 36, larger = 46;
  static constexpr std::string_view largerOn[] = {"iPad11,1", "iPad11,2", "iPad6,7", "iPad6,8"};
  bool isLarger = std::find(std::begin(largerOn), std::end(largerOn), engine::Device::Model()) != std::end(largerOn);
  if (Instance())
    Instance()->room = !isBelowServiceButton || !DravonManager::HasMenuButton ? 0 : isLarger ? larger : usual;
}

float UIGearButton::RoomAbove() { return Instance() ? Instance()->room : 0; }

void UIGearButton::ShowSlateIcon(bool doShow, int numOfSlates) {
  if (!Instance()) return;
  Instance()->showsSlates = doShow;
  if (doShow) Instance()->slateCountLabel->Set(std::to_string(numOfSlates));
}

UIGearButtonState UIGearButton::Wanted() const {
  std::vector<UIScreen*> pages = UIScreen::Opened();
  if (!pages.empty() && pages.back()->closesByStone) return pages.size() > 1 || pages[0]->leadsBack ? Back : Close;
  if (asked == Skip && pages.size() <= 1) return Skip;  // a page that explains something comes first
  bool isTaken = !pages.empty() || TakenScreen::Has(TakenScreen::Gear) || TakenScreen::Has(TakenScreen::Borders);
  return waitTime > 0 || isTaken ? Hidden : asked == None ? Gear : asked;
}

/// Pages are not as wide as a tablet; there the end of the lintel lies nearer to the middle.
float UIGearButton::DistanceToLintel() const {
  constexpr float widest = 218;
  return std::max((object().Parent()->Require<engine::Element>().Size().x - widest) / 2, 0.0f);
}

/// It leaves with its old look, and comes back with the new one.
void UIGearButton::OnStep() {
  constexpr float slideTime = 0.35f, outside = 91, fadeInTime = 1, fadeOutTime = 0.5f, asideTime = 0.25f;
  float passed = std::min(engine::Time::UnscaledDelta(), 0.1f);
  waitTime -= passed;
  bool leadsBack = state != Gear || !IsTitle();  // from the title there is no way back
  if (engine::Input::KeyWentDown(engine::Key::Back) && leadsBack && !UIScreenRoot::IsLeaving()) OnButtonPressed();
  if (UIGearButtonState wanted = Wanted(); wanted != state) Show(wanted);
  away = Clamp01(away + (state == Hidden ? passed : -passed) / slideTime);
  Vector2 place = corner - Vector2(0, room) + Vector2(0, away * away * away * outside);
  float lintel = DistanceToLintel();
  place.x -= aside = engine::MoveTowards(aside, state == Close || state == Back ? lintel : 0,
                                         std::max(lintel, aside) * passed / asideTime);
  auto& element = object().Require<engine::Element>();
  element.anchorMin = element.anchorMax = {1, isBelow ? 0.0f : 1.0f};
  element.anchoredPosition = isBelow ? Vector2(place.x, -place.y - room) : place;
  glow->object().SetActive(state == Highlight);
  glow->color.a = 0.5f + 0.5f * std::sin(engine::Time::UnscaledNow() * 5);

  float& alpha = slateIcon->alpha;
  alpha = Clamp01(alpha + (showsSlates && state == Gear ? passed / fadeInTime : -passed / fadeOutTime));
  slateIcon->object().SetActive(alpha > 0);
}

void UIGearButton::Show(UIGearButtonState newState) {
  state = newState;
  object().Require<engine::Button>().interactable = state != Hidden;
  if (state == Hidden) return;
  if (std::exchange(isBelow, state == Skip) != isBelow) away = 1;
  icon->Show(state == Close ? "close" : state == Back ? "back" : state == Skip ? "skip" : "gear");
}

void UIGearButton::OnButtonPressed() {
  switch (state) {
    case Gear:
    case Highlight:
      AudioPlayer::uiButtonGear.Play();
      Haptics::Vibrate(HapticsPattern::SuccessNotification);
      if (auto* page = UIScreenRoot::Only<UIScreen>(menu)) page->OpenScreen();
      return;
    case Close:
    case Back:
      AudioPlayer::uiButtonClose.Play();
      Haptics::Vibrate(HapticsPattern::WarningNotification);
      if (auto pages = UIScreen::Opened(); !pages.empty()) pages.back()->CloseScreen();
      return;
    case Skip:
      AudioPlayer::uiButtonSkip.Play();
      Haptics::Vibrate(HapticsPattern::FailureNotification);
      return onSkipButtonPressed();
    case None:
    case Hidden: return;
  }
}

void UIGearButton::OnSlatesPressed() {
  StorySlateGroup* view = StorySlateGroup::Instance();
  if (!view || state != Gear) return;
  view->ViewSlatePieces(SaveGame::GetCollectedSlateIds(), 0);
  view->SetOnDisappearedMethod({this, &UIGearButton::OnStorySlateGroupDisappeared});
  screen.Take(TakenScreen::Gear | TakenScreen::Steering);
  SaveGame::UpdateClickedSlateButtonAtCollectedSlateCount(SaveGame::FindCollectedSlateIdCount());
  SaveGame::Save();
  AudioManager::FadeVolumeGameplay(1, AudioManager::Levels().pauseFadeOutVol, 0.3f, 0.3f);
}

void UIGearButton::OnStorySlateGroupDisappeared() {
  screen.GiveBack();
  AudioManager::FadeVolumeGameplay(AudioManager::Levels().pauseFadeOutVol, 1, 0.3f, 0.3f);
}

/// Opens the menu when the player is interrupted in the middle of play, so that she waits there.
void UIGearButton::OnBackground() {
  if ((state != Gear && state != Highlight) || IsTitle()) return;
  if (auto* page = UIScreenRoot::Only<UIScreen>(menu)) page->OpenScreenInstant();
}

}  // namespace VexaUI
