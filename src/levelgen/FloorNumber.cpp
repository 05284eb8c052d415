/*
 * Runs the signs that count floors, and keeps the times of the run. Each sign waits for its
 * trigger, counts the floor once, and then shows its number, on some floors after a roll that ends
 * in a chest. The counters and the two sections are shared by all signs and outlive them.
 * Initialise enters the first section, OnNewSectionGenerate moves it to `completed` when the next
 * is made, and the next sign to be triggered books its time and enters the new one. Clear puts
 * everything back for another run.
 */
#include "levelgen/FloorNumber.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "effects/FxSprite.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "pickups/PickupRelease.h"
#include "services/AchievementsManager.h"
#include "ui/play/UIGameHudStats.h"

namespace {

struct Section {
  FloorNumber::MedalTimes medalTimes;
  bool isTimed = false;
  std::optional<float> enteredAtTime = {};  // of the run, seconds
};

// Of the run
int triggeredCount = 0;
// Run time at the last triggered sign, or at Initialise before there was one. The time of a
// section is measured from here.
float lastTriggerTime = 0;
// `newest` is the section made last, which may not be entered yet; `completed` is the one before
// it.
Section newest, completed;

float RunTime() { return CurrentGameData::GameData().CalculatePassedTime(GameTime::time); }

/// Time is counted only on floors with a clock.
void EnterNewest() {
  newest.enteredAtTime = RunTime();
  if (newest.isTimed && !CurrentGameData::HasStartedCountingTime()) CurrentGameData::StartCountingTime();
  if (!newest.isTimed && CurrentGameData::HasStartedCountingTime()) CurrentGameData::StopCountingTime();
  UIGameHudStats::ShowEmTime(newest.isTimed);
}

/// Medal times get some extra seconds, for the stretch to the next sign.
void AddCompleted(float time) {
  constexpr FloorNumber::MedalTimes extra{8, 6, 4};
  const FloorNumber::MedalTimes& times = completed.medalTimes;
  CurrentGameData::AddCompletedTrackingTimeSectionsBaselineTimeDuration(
      {times.bronze + extra.bronze, times.silver + extra.silver, times.gold + extra.gold});
  CurrentGameData::AddCompletedTrackingTimeSectionsAccumulatedPlayTime(time);
  // The cast cuts off the fraction: 42.7 seconds are shown as 42.
  UIGameHudStats::SetFloorClearTime(static_cast<int>(time));
}

}  // namespace

struct FloorNumber::States : StatesOf<States, FloorNumber> {
  explicit States(FloorNumber& sign) : StatesOf(sign) { Start<WaitingToTrigger>(); }

  bool WillDropChest() const {
    constexpr int each = 6;
    // True for 6, 12 and so on up to 96. The number is capped at 99, which is no multiple of 6, so
    // floors beyond that give no chest.
    return mainObject.floorNumber % each == 0;
  }

  struct WaitingToTrigger : BaseState {
    void begin() override { Thing().textFrame->PlayFrom(Machine().WillDropChest() ? "frameRolling" : "frameIdle"); }
    void update(float) override {
      if (!Thing().triggerPickup->HasBeenEntered()) return;
      // The state is left in the same update, and nothing leads back to it, so a sign can't count
      // its floor twice.
      Thing().CountFloor();
      Machine().WillDropChest() ? SwitchTo<RollingForChest>() : SwitchTo<End>();
    }
  };

  // Needs no animation of its own: on chest floors the rolling frame has been playing since
  // WaitingToTrigger began.
  struct RollingForChest : BaseState {
    void update(float) override {
      constexpr float rollTime = 0.5f;
      if (Passed() > rollTime) SwitchTo<DroppingChest>();
    }
  };

  struct DroppingChest : BaseState {
    void begin() override {
      Thing().textFrame->PlayFrom("frameChest");
      Thing().ShowFlash();
      Thing().DropChest();
    }
    void update(float) override {
      constexpr float showTime = 1;
      if (Passed() > showTime) SwitchTo<End>();
    }
  };

  // The last state, with no way out. Only here does a sign show its own number, so on a chest
  // floor that comes after the roll and the chest, more than 1.5 seconds after the trigger.
  struct End : BaseState {
    void begin() override {
      FloorNumber& sign = Thing();
      sign.textFrame->PlayFrom("frameIdle");
      sign.SetFloorNumber(sign.floorNumber);
      sign.ShowFlash();
      AudioPlayer::floorNumberRoomShowFloor.Play();
    }
  };
};

void FloorNumber::OnCreate() {
  constexpr int highest = 99;
  textMeshWide = object().Child("textMeshWide")->Get<engine::TextMesh>();
  textMeshNarrow = object().Child("textMeshNarrow")->Get<engine::TextMesh>();
  textFrame = object().Child("textFrame")->Get<SpriteAnimator>();
  triggerPickup = object().GetBelow<TriggerPickup>();
  floorNumber = std::min(highest, FloorNumberDisplay());
  textMeshWide->SetEnabled(false);
  textMeshNarrow->SetEnabled(false);
  // Has to come last, since the first state reads `floorNumber` and `textFrame`.
  states.Make(*this);
}

void FloorNumber::OnStep() { states->Update(); }

void FloorNumber::CountFloor() const {
  ++triggeredCount;
  AudioManager::FadeInCoreMusicLayers(triggeredCount, -1, false);
  instancesOf<FloorNumber>.ForEach([this](FloorNumber& other) {
    // Changes just the text of the other signs. Their `floorNumber`, which decides about the
    // chest, stays as OnCreate set it.
    if (&other != this) other.SetFloorNumber(FloorNumberDisplay());
  });
  UIGameHudStats::SetFloor(triggeredCount);
  // Read once, before EnterNewest may start or stop the clock, so that the end of one section and
  // the start of the next are the same moment. With the last sign at 100 and this one at 142.7,
  // the section took 42.7 seconds.
  float time = RunTime();
  // `completed` isn't cleared afterwards, so OnNewSectionGenerate has to run between two signs, or
  // the same section would be booked again.
  if (completed.isTimed) AddCompleted(time - lastTriggerTime);
  EnterNewest();
  Achievements::AchievementsManager::FloorReached(triggeredCount);
  lastTriggerTime = time;
}

void FloorNumber::SetFloorNumber(int number) {
  bool isWide = number < 10;
  textMeshWide->SetEnabled(isWide);
  textMeshNarrow->SetEnabled(!isWide);
  (isWide ? textMeshWide : textMeshNarrow)->text = std::to_string(number);
}

void FloorNumber::ShowFlash() const {
  FxSprite::Spawn(textFrame->object().Position(), FxSprite::Clips::ChallengeFloorEntranceSlotStop, true, -2);
}

void FloorNumber::DropChest() const {
  using enum Pooling::Prefab;
  // The prizes are picked by adding to the first one's value, so the five must follow each other
  // in the enum.
  constexpr int first = static_cast<int>(TreasureChestBigPhysicsChallengeFloorPrize0), kinds = 5;
  Vector3 place = object().Child("spawnPosition")->Position();
  PickupRelease::ShowSpawnAppearCloud(PickupRelease::AppearClouds::Normal, place);
  PickupRelease::Spawn(static_cast<Pooling::Prefab>(first + Random::Range(0, kinds)), place,
                       {.disablePickupForTime = 0.1f,
                        .lifeTime = 20,
                        .collideAgainst = PickupRelease::CollideAgainstOptions::Tiles,
                        .notifyWhenMoved = PickupRelease::NotifyWhenMovedOptions::MainCharacterOnly});
  AudioPlayer::slotMachineResult.Play();
}

// She hears it roll before she gets there

float FloorNumber::FindProximityVolume() const {
  constexpr Vector3 size{3, 3, 50};
  constexpr float outerDistance = 2;
  // A sign that will drop a chest already rolls while it waits. In all other states the result is
  // -1 instead of a volume.
  bool isRolling =
      states->Is<States::RollingForChest>() || (states->Is<States::WaitingToTrigger>() && states->WillDropChest());
  return isRolling ? ProximityVolume(Box(object().Position(), size), 0, outerDistance) : -1;
}

// The run

void FloorNumber::Initialise(const MedalTimes& medalTimes, bool isTimed) {
  // Leaves the entry time empty until EnterNewest sets it, which the last line here relies on. The
  // floor count isn't touched; Clear does that.
  newest = {medalTimes, isTimed};
  completed = {};
  EnterNewest();
  lastTriggerTime = *newest.enteredAtTime;
}

void FloorNumber::OnNewSectionGenerate(const MedalTimes& medalTimes, bool isTimed) {
  // The new section has no entry time until the next sign is triggered, as she is still in the one
  // before.
  completed = std::exchange(newest, {medalTimes, isTimed});
}

void FloorNumber::Clear() {
  triggeredCount = 0;
  lastTriggerTime = 0;
  newest = completed = {};
}

int FloorNumber::TriggeredCount() { return triggeredCount; }
bool FloorNumber::CanGetTime() { return newest.enteredAtTime || completed.enteredAtTime; }

float FloorNumber::GetTime() {
  if (!CanGetTime()) {
    Logging::LogError("can't get timer if we never entered a section");
    return -1;
  }
  // Between the making of a section and its sign, only `completed` has an entry time, so that one
  // still counts as current.
  const Section& current = newest.enteredAtTime ? newest : completed;
  return current.isTimed ? RunTime() : CurrentGameData::GameData().CalculatePassedTime(*current.enteredAtTime);
}
