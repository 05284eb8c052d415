#include "hub/slates/Shrine.h"

#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "effects/FxSprite.h"
#include "hub/portals/LevelPortal.h"
#include "hub/power/EnergyCable.h"
#include "hub/slates/StorySlateGroup.h"
#include "kit/Haptics.h"
#include "kit/MiscMethods.h"
#include "objects/Elevator.h"
#include "services/AchievementsManager.h"
#include "services/SaveGame.h"
#include "ui/play/UIGearButton.h"

using MiscMethods::Wait, VexaUI::TakenScreen, VexaUI::UIGearButton;
using Ids = StorySlateGroup::Ids;

namespace {

constexpr size_t pieceCount = 31;

bool IsEndingLocked() { return SaveGame::AlternateEnding() == LockedContent::Locked; }

}  // namespace

void Shrine::Describe(Fields& fields) {
  MEMBERS(fields, elevator, energyCable, floorButton, shrineAnimator, iconAnimator, foxAnimator);
  MEMBERS(fields, foxSleepPositions, foxIdlePosition);
  fields.Operation("HideFox", &Shrine::HideFox);
}

void Shrine::OnFirstRun() {
  hold.Watch(*floorButton);
  floorButton->Press(false);
  elevator->TurnOn(false, false);
  elevator->MoveToNotchInstantaneous(1);
  slates = object().AllBelow<ShrineSlate>();
  for (ShrineSlate* slate : slates) slate->Show(SaveGame::GetDepositedSlateIds());
  ShowSign("incomplete");
  foxAnimator->object().SetActive(SaveGame::HasSeenShrinePowering());
  if (size_t count = SaveGame::GetUndepositedSlateIds().size())
    UIGearButton::ShowSlateIcon(true, static_cast<int>(count));
  if (!SaveGame::HasSeenShrinePowering()) return shrineAnimator->Play("slatesShrine_poweredOff");

  ShowFox(SaveGame::AlternateEnding() == LockedContent::Unlocked);
  if (!IsEndingLocked()) {
    bool isWayOn = SaveGame::AlternateEnding() == LockedContent::Unlocked;
    energyCable->PoweredUpFromConnectorToEndAndDontDisappear();
    if (isWayOn) DisableInteractions();
    elevator->TurnOn(true, isWayOn);
  }
  StartRoutine(Serve());
}

// It wakes

bool Shrine::ShouldPlayPoweringSequence() const {
  return !SaveGame::HasSeenShrinePowering() && !SaveGame::GetUndepositedSlateIds().empty();
}

void Shrine::PlayPoweringSequence(bool save) {
  if (!std::exchange(isPlayingPoweringSequence, true)) StartRoutine(PowerUp(save));
}

Routine Shrine::PowerUp(bool save) {
  constexpr float cameraSpeed = 11.8f, beforeMoving = 1, beforePowering = 1.5f, afterwards = 2;
  CameraFollow& camera = *CameraFollow::Instance();
  Vector3 before = camera.object().Position(), here = object().Position();
  float travelTime = Clamp(glm::distance(before, here) / cameraSpeed, 0.5f, 1.75f);
  co_await Wait(beforeMoving);
  camera.ShowRawPoint(here, travelTime, true, true);
  while (!camera.HasReachedShowPoint()) co_yield {};
  co_await Wait(beforePowering);

  Haptics::Vibrate(HapticsPattern::WarningNotification);
  AudioPlayer::shrineStartingUnlock.Play();
  ShowSign("flash");
  shrineAnimator->Play("slatesShrine_powering");
  while (shrineAnimator->IsPlaying()) co_yield {};
  AudioPlayer::shrineStartingUnlock.Stop();
  AudioPlayer::shrineFinishUnlock.Play();
  ShowSign("incomplete");
  StartRoutine(Serve());

  co_await Wait(afterwards);
  camera.ShowRawPoint(before, travelTime, true, true);
  while (!camera.HasReachedShowPoint()) co_yield {};
  camera.StopShowingPoint();
  isPlayingPoweringSequence = false;
  SaveGame::UpdateHasSeenShrinePowering(true);
  if (save) SaveGame::Save();
}

// It serves her, until its lift is the only way on

Routine Shrine::Serve() {
  for (;;) {
    shrineAnimator->Play("slatesShrine_poweredIdle");
    ShowSign(IsEndingLocked() ? "incomplete" : "complete");
    if (SaveGame::AlternateEnding() == LockedContent::Unlocked) co_return;
    if (!floorButton->HasMainCharacterEntered()) floorButton->Unpress(false);
    while (!hold.HasBeenHeld(0)) co_yield {};

    hold.HasSheLeft();
    AudioPlayer::shrineCharging.Play();
    shrineAnimator->PlayFrom("slatesShrine_charging");
    bool hasLeft = false;
    while (shrineAnimator->IsPlaying() && !hasLeft) {
      co_yield {};
      hasLeft = hold.HasSheLeft();
    }
    AudioPlayer::shrineCharging.Stop();
    if (!hasLeft) {
      if (IsEndingLocked()) ShowSign("selected");
      if (!SaveGame::GetUndepositedSlateIds().empty()) co_await TakePieces();
      co_await ShowSlates();
      if (IsEndingLocked() && SaveGame::GetDepositedSlateIds().size() >= pieceCount) {
        co_await UnlockElevator();
        continue;
      }
      while (!hold.HasSheLeft()) co_yield {};
    }
    shrineAnimator->PlayFrom("slatesShrine_discharging");
    while (shrineAnimator->IsPlaying() && !floorButton->HasMainCharacterEntered()) co_yield {};
  }
}

/// The new ones flash in their places, and after them the slates that they complete. She only waits for that when every
/// new piece completes a slate.
Routine Shrine::TakePieces() {
  constexpr float afterwards = 1;
  Ids brought = SaveGame::GetUndepositedSlateIds();
  screen.Take(TakenScreen::scene);
  for (RedcoinCollectedSlateIds id : brought)
    if (engine::Sprite* piece = GetSlatePiece(id)) ShrineSlate::FadeIn(*piece);
  co_await Wait(ShrineSlate::fadeTime);
  auto completed = std::count_if(slates.begin(), slates.end(), [](ShrineSlate* slate) {
    return slate->FadeInWhole(SaveGame::GetCollectedSlateIds());
  });
  if (completed == std::ssize(brought)) co_await Wait(ShrineSlate::fadeTime);
  co_await Wait(afterwards);
}

/// From here on the pieces are the shrine's, so the program may end at any time. Only the last piece is not saved until
/// it has opened its way: until then all of this begins anew.
Routine Shrine::ShowSlates() {
  Ids collected = SaveGame::GetCollectedSlateIds(), brought = SaveGame::GetUndepositedSlateIds();
  screen.Take(TakenScreen::Gear | TakenScreen::Steering);
  bool isOpen = true;
  StorySlateGroup& view = *StorySlateGroup::Instance();
  if (brought.empty()) {
    view.ViewSlatePieces(collected, 0);
  } else {
    std::erase_if(collected, [&](auto id) { return std::find(brought.begin(), brought.end(), id) != brought.end(); });
    view.UnlockMultipleStorySlatePieces(collected, brought);
    UIGearButton::ShowSlateIcon(false);
    SaveGame::DepositAllUndepositedSlates();
    if (SaveGame::GetDepositedSlateIds().size() < pieceCount) SaveGame::Save();
  }
  view.SetOnStartedDisappearingMethod({this, [this] {
                                         if (IsEndingLocked() && SaveGame::GetDepositedSlateIds().size() >= pieceCount)
                                           ShowFox(true);
                                       }});
  view.SetOnDisappearedMethod({this, [&isOpen] { isOpen = false; }});
  while (isOpen) co_yield {};
  screen.GiveBack();
}

Routine Shrine::UnlockElevator() {
  constexpr float atShrine = 1, atElevator = 3.5f, back = 1;
  Achievements::AchievementsManager::ShrineCompleted();
  hold.StayDown();
  screen.Take(TakenScreen::scene);
  co_await Wait(atShrine);
  ShowSign("complete");
  energyCable->StartPoweringUpFromConnectorToEndAndDontDisappear(Flat(elevator->object().Position()));
  while (energyCable->IsPoweringUp()) co_yield {};
  elevator->TurnOn(true, true);
  co_await Wait(atElevator);
  if (CameraFollow* camera = CameraFollow::Instance()) camera->MoveToMainCharacterPosition(1);
  SaveGame::UpdateAlternateEnding(LockedContent::Unlocked);
  SaveGame::Save();
  co_await Wait(back);
  DisableInteractions();
  screen.GiveBack();
}

void Shrine::DisableInteractions() const {
  for (LevelPortal* portal : engine::Scenes::All<LevelPortal>(Inactive::Include))
    portal->SwitchToDisappearingPortal(true);
  for (Elevator* other : engine::Scenes::All<Elevator>(Inactive::Include))
    if (other != &*elevator) other->TurnOn(false, false);
  for (BaseFloorButton* button : engine::Scenes::All<BaseFloorButton>(Inactive::Include))
    if (!button->object().Parent() || button->object().Parent()->name != Elevator::elevator1_0AlternateExitName)
      button->Press(false);
}

// Looks

engine::Sprite* Shrine::GetSlatePiece(RedcoinCollectedSlateIds id) const {
  for (const ShrineSlate* slate : slates)
    if (engine::Sprite* piece = slate->Find(id)) return piece;
  Logging::LogError("Slate piece " + engine::NameOf(id) + " not found");
  return nullptr;
}

void Shrine::ShowSign(const char* look) const { iconAnimator->Play(std::string("slateShrine_icon_") + look); }

void Shrine::ShowFox(bool isAwake) const {
  Vector2 place = foxIdlePosition;
  if (!isAwake && !foxSleepPositions.empty())
    place = foxSleepPositions[static_cast<size_t>(Random::Range(0, static_cast<int>(foxSleepPositions.size())))];
  foxAnimator->object().SetActive(true);
  foxAnimator->object().SetLocalPosition(Vector3(place, 0));
  foxAnimator->ShownOn().flipX = !isAwake && Random::Value() > 0.5f;
  foxAnimator->Play(isAwake ? "Idle" : "sleep");
}

void Shrine::HideFox() {
  FxSprite::ShowSmoke(foxAnimator->object().Position(), -0.4f);
  foxAnimator->object().SetActive(false);
}
