#include "challenges/rooms/BonusRoom_13.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "challenges/rooms/ChallengeRoomProgressTracker.h"
#include "effects/Confetti.h"
#include "engine/graphics/Camera.h"
#include "heroine/Heroine.h"
#include "hub/portals/LevelPortal.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Lasting.h"
#include "kit/MiscMethods.h"
#include "objects/FallingWall.h"
#include "objects/RisingLiquidStream.h"
#include "pickups/Spawner.h"
#include "pickups/TriggerPickup.h"
#include "services/GameSettings.h"
#include "ui/play/UICutsceneBorders.h"

using VexaUI::TakenScreen, VexaUI::UICutsceneBorders;

namespace {

enum Streams : unsigned { None = 0, Middle = 1 << 1, Sides = 1 << 0 | 1 << 2, WayOut = 1 << 0 | 1 << 3 };

/// The task of one picture.
struct Task {
  const char* spawners;
  float seconds;  // 0: as long as she likes
  Streams streams;
  bool countsAsStep = false;
  float streamsWait = 0;
};
constexpr Task tasks[] = {
    {"statestart", 0, None}, {"state0", 14, Middle, false, 1.6f}, {"state1", 14, Sides, true},
    {"state2", 12, Middle},  {"state3", 8, Sides, true},          {"state4", 14, Middle, true},
    {"state5", 13, Sides},   {"state6", 16, Middle, true},
};
constexpr int firstTimed = 1;

void Rise(const std::vector<Ref<RisingLiquidStream>>& all, Streams which) {
  for (size_t i = 0; i < all.size(); ++i)
    if (which >> i & 1 && !all[i]->IsExpandingUsingCurve()) all[i]->ExpandAccordingToCustomCurve();
}

Box View() { return MiscMethods::CalculateCameraBounds(1, 1, *engine::Camera::Main()); }

}  // namespace

struct BonusRoom_13::States : StatesOf<States, BonusRoom_13> {
  explicit States(BonusRoom_13& room) : StatesOf(room) { Start<Idling>(); }

  struct Idling : BaseState {
    void begin() override { Thing().screen.GiveBack(); }
  };

  struct Playing : BaseState {
    void Initialize(int newIndex) {
      index = newIndex;
      isTimeRunningOut = isDone = hasRisen = false;
      atEndSince.reset();
      for (const auto& spawner : Picture()) spawner->SetSpawningEnabled(true);
      if (Current().seconds > 0 && !AudioManager::IsPlayingClock(false)) AudioManager::PlayClock(false);
      if (index == firstTimed) Thing().challengeRoomProgressTracker->Restart(true, true);
    }
    void restart() override {
      PutAway();
      ForgetArguments();
      startTime = GameTime::time;
    }

    void update(float) override {
      BonusRoom_13& room = Thing();
      if (Passed() >= Current().streamsWait && !std::exchange(hasRisen, true))
        Rise(room.risingLiquidStreams, Current().streams);
      if (!isDone) WarnOfTime();
      if (!room.IsHeroineAtEnd())
        atEndSince.reset();
      else if (!atEndSince)
        atEndSince = GameTime::time;

      bool isGathered = IsGathered();
      if (isGathered && !std::exchange(isDone, true)) ShowGathered();
      if (Current().countsAsStep && room.challengeRoomProgressTracker->IsUnlockingCornerOrCompleting()) return;
      if (isGathered)
        GoOn();
      else if (IsTimeUp() || HasGivenUp())
        room.Lose(true);
    }

    void end(StateType) override { PutAway(); }

   private:
    const Task& Current() const { return tasks[index]; }
    const BonusRoom_13::Picture& Picture() const { return Thing().pictures[index]; }
    bool IsGathered() const {
      return std::all_of(Picture().begin(), Picture().end(), [](const Ref<Spawner>& spawner) {
        return spawner->HasFinishedSpawning() && !spawner->AnySpawnedObjectsRemaining();
      });
    }
    bool IsTimeUp() const { return Current().seconds > 0 && Passed() > Current().seconds; }
    bool HasGivenUp() const { return atEndSince && GameTime::time - *atEndSince > 1; }

    void WarnOfTime() {
      constexpr float warning = 3.5f;
      if (Current().seconds == 0 || Passed() < Current().seconds - warning || std::exchange(isTimeRunningOut, true))
        return;
      for (const auto& spawner : Picture()) spawner->StartFlickeringSpawned();
      AudioManager::PlayClock(true);
    }
    void ShowGathered() {
      if (index >= firstTimed) AudioPlayer::roomFigure.Play();
      if (!Current().countsAsStep) return;
      Thing().challengeRoomProgressTracker->UnlockNextCorner();
      Thing().DropStreams();
      AudioManager::StopClock();
    }
    void PutAway() {
      for (const auto& spawner : Picture()) spawner->DespawnEverythingAndDisableSpawning();
    }
    void GoOn() {
      Thing().DropStreams();
      index + 1 < static_cast<int>(std::size(tasks)) ? SwitchTo<Playing>(index + 1) : Thing().Win();
    }

    int index = 0;
    bool isTimeRunningOut = false, isDone = false, hasRisen = false;
    std::optional<float> atEndSince;  // game time
  };

  // The end: if she can't see from where she is how the way out opens, the camera goes there and back

  void End() {
    if (ExtensionMethods::ContainsNoZ(View(), mainObject.ExitBounds())) return SwitchTo<WatchingExitOpen>();
    SwitchTo<Waiting>();
  }

  struct WatchingExitOpen : Lasting<BaseState, Idling> {
    WatchingExitOpen() : Lasting(1) {}
    void begin() override { Thing().OpenExit(); }
  };

  struct MovingToExit;
  struct Waiting : Lasting<BaseState, MovingToExit> {
    Waiting() : Lasting(0.35f) {}
    void begin() override { Thing().screen.Take(TakenScreen::scene | TakenScreen::RunClock); }
  };

  struct ShowingExit;
  struct MovingToExit : Lasting<BaseState, ShowingExit> {
    MovingToExit() : Lasting(2) {}
    void begin() override { CameraFollow::Instance()->ShowRawPoint(Thing().ExitShowPoint(), 1, true, false); }
  };

  struct Returning;
  struct ShowingExit : Lasting<BaseState, Returning> {
    ShowingExit() : Lasting(3) {}
    void begin() override { Thing().OpenExit(); }
  };

  struct Returning : Lasting<BaseState, Idling> {
    Returning() : Lasting(1) {}
    void begin() override { CameraFollow::Instance()->ShowWayBack(seconds, false); }
    void end(StateType) override {
      CameraFollow::Instance()->StopShowingPoint();
      UICutsceneBorders::FadeOver(2.5f);
    }
  };

  /// After a death the streams lead her out.
  struct Failed : BaseState {
    void begin() override { hasRisen = false; }
    void update(float) override {
      if (Passed() >= 1 && !std::exchange(hasRisen, true)) Rise(Thing().risingLiquidStreams, WayOut);
    }
    bool hasRisen = false;
  };

  struct WalkingOut : BaseState {
    void begin() override {
      Thing().screen.Take(TakenScreen::RunClock);
      Thing().subLevel.levelPortal->StartMainCharacterTeleportingFromLevelSequence(Thing().subLevel.IsComplete());
    }
    void update(float) override {
      if (!Thing().subLevel.levelPortal->IsMainCharacterTeleportingFromLevel()) Thing().Lose(false);
    }
  };
};

void BonusRoom_13::Describe(Fields& fields) {
  subLevel.Describe(fields);
  MEMBERS(fields, risingLiquidStreams, onlyEnableExitFromSecretLevel);
}

void BonusRoom_13::OnCreate() {
  startTriggerPickup = object().Get<TriggerPickup>("startTrigger");
  endTriggerPickup = object().Get<TriggerPickup>("endTrigger");
  confetti = object().GetBelow<Confetti>();
  if (onlyEnableExitFromSecretLevel) onlyEnableExitFromSecretLevel->SetActive(false);
  for (const Task& task : tasks) {
    Picture& picture = pictures.emplace_back();
    if (const Object* child = object().Child(task.spawners))
      for (Spawner* spawner : child->AllBelow<Spawner>()) {
        spawner->SetSpawningEnabled(false);
        spawner->ForceTrackSpawnedObjects();
        picture.push_back(spawner);
      }
  }
  states.Make(*this);
}

void BonusRoom_13::OnFirstRun() {
  subLevel.ShowSign(GameServices::GameSettings::Instance().HasSeenEMChallengeRoomEntranceBonusRoom13Completing);
  fallingWall = object().GetBelow<FallingWall>();
  challengeRoomProgressTracker = object().GetBelow<ChallengeRoomProgressTracker>();
  for (const auto& stream : risingLiquidStreams) stream->Hide();
  subLevel.CameFromThere() ? WalkOut() : fallingWall->Expand();
  RestartProgressTracker(false);
}

void BonusRoom_13::OnStep() {
  if (startTriggerPickup->HasBeenEntered() && !std::exchange(hasStarted, true)) {
    screen.Take(TakenScreen::RunClock);
    states->SwitchTo<States::Playing>(0);
  }
  states->Update();
}

/// A life lost here, or a later one anywhere in the stage, closes the room for good.
void BonusRoom_13::OnMainCharacterSpawn() {
  if (!startTriggerPickup->HasBeenEntered()) return;
  states->SwitchTo<States::Idling>();  // the streams fall, and rise once more
  states->SwitchTo<States::Failed>();
  AudioManager::StopClock();
  DropStreams();
  if (subLevel.CameFromThere()) return;  // until the next checkpoint each life begins behind the wall
  fallingWall->Expand();
  subLevel.levelPortal->SwitchToHidden();
}

void BonusRoom_13::RestartProgressTracker(bool doAnimation) {
  subLevel.IsComplete() ? challengeRoomProgressTracker->SwitchToComplete(doAnimation, true)
                        : challengeRoomProgressTracker->SwitchToIncomplete(doAnimation, true);
}

void BonusRoom_13::DropStreams(bool skipLeft) const {
  for (size_t i = skipLeft; i < risingLiquidStreams.size(); ++i) risingLiquidStreams[i]->Drop();
}

void BonusRoom_13::Win() {
  hasBeenSuccessful = true;
  MiscMethods::ShowConfetti(*confetti);
  AudioManager::StopClock();
  states->End();
}

void BonusRoom_13::Lose(bool withTracker) {
  DropStreams(true);
  if (withTracker) {
    AudioManager::StopClock();
    AudioPlayer::uiChallengeObjectiveFailed.Play();
    RestartProgressTracker(true);
  }
  states->End();
}

void BonusRoom_13::WalkOut() {
  hasStarted = true;
  if (onlyEnableExitFromSecretLevel) onlyEnableExitFromSecretLevel->SetActive(true);
  fallingWall->Contract();
  states->SwitchTo<States::WalkingOut>();
}

bool BonusRoom_13::IsHeroineAtEnd() const {
  return endTriggerPickup->Bounds().Overlaps(Heroine::Instance()->MakeBounds());
}

Box BonusRoom_13::ExitBounds() const {
  Box exit = hasBeenSuccessful ? fallingWall->Bounds() : risingLiquidStreams.back()->BodySprite()->Bounds();
  if (hasBeenSuccessful) exit.extents.x *= 3;
  exit.center.y = View().center.y;
  return exit;
}

/// The middle of a view that shows the exit near its edge.
Vector3 BonusRoom_13::ExitShowPoint() const {
  constexpr float inside = 2;
  Box exit = ExitBounds(), view = View();
  float x = hasBeenSuccessful ? exit.Max().x - view.extents.x + inside : exit.Min().x + view.extents.x - inside;
  return {x, view.center.y, view.center.z};
}

void BonusRoom_13::OpenExit() const {
  if (!hasBeenSuccessful) return Rise(risingLiquidStreams, WayOut);
  fallingWall->Contract();
  subLevel.levelPortal->SwitchToWaitingToAppear(subLevel.IsComplete());
}
