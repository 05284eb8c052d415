#pragma once
#include "audio/AudioManager.h"
#include "kit/RedcoinCollectedSlateIds.h"
#include "ui/pages/TakenScreen.h"

class ChallengeRoomEntrance;
class ChallengeRoomProgressTracker;
class Confetti;
class FallingWall;
class TriggerPickup;

/// Base of the rooms made by hand. When she walks in, the run's clock stands still and the place's music gets one more
/// voice. If she wins she is given a red coin with a piece of a slate; if she dies she finds the room as it was. The
/// sign above its door and its progress trackers show whether it has been done.
///
/// Its parts are found below it: trackers, confetti, and "redcoinSpawnPoint". With a zone "triggerEnter" it has a door,
/// too: a wall that shuts behind her, and opens when she dies.
class ChallengeRoom : public Component {
 public:
  void Describe(Fields& fields) override;
  virtual void OnMainCharacterDie();

 protected:
  struct Traits {
    RedcoinCollectedSlateIds slate;
    AudioManager::MusicLayerNames musicLayer = AudioManager::MusicLayerNames::Layer4;
    float musicIn = 1, musicOutWhenWon = 3, musicOutWhenLost = 3;  // seconds of its fades
    bool coinHangsInTheAir = false;
    Vector2 coinAutojumpScale{1, 1};
  };
  explicit ChallengeRoom(const Traits& traits) : traits(traits) {}

  void OnCreate() override;
  void OnFirstRun() override;

  bool HasBeenCompleted() const;  // now or in an earlier visit

  // As it goes. While she is in, `screen` holds the run's clock at least.
  virtual void Enter() { Begin(); }  // through the door
  void Begin();
  void ShowTrackers(bool doAnimation) const;  // as the save has it
  void UnlockNextCorner() const;              // of all trackers
  void RestartTrackers() const;               // out of the light of an earlier success
  /// Gives the whole reward, for rooms out of which light lifts her. The others do it step by step.
  void LiftOut(Vector3 place, bool faceRight);
  void CalmDown() const;  // the music, and the view is free again
  void ShowConfetti() const;
  void SpawnRedcoin();

  virtual void OnLost() {}          // she died before she had the coin
  virtual void OnLiftedOut() {}     // she has arrived
  virtual void OnRedcoinTaken() {}  // it has gone
  virtual void OnComplete() {}      // and the player has seen the piece

  VexaUI::TakenScreen screen;
  Ref<FallingWall> fallingWall;  // of the door

 private:
  Routine Reward(Vector3 place, bool faceRight);

  const Traits traits;

  // Authored
  Ref<ChallengeRoomEntrance> challengeRoomEntrance;
  Vector2 walls;  // the left and the right one, relative to its place: the view keeps between them

  Ref<TriggerPickup> triggerEnterPickup;
  std::vector<Ref<ChallengeRoomProgressTracker>> trackers;
  Ref<Confetti> confetti;
};
