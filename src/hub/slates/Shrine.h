#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "hub/rooms/RoomButton.h"
#include "hub/slates/ShrineSlate.h"
#include "kit/Platform.h"
#include "ui/pages/TakenScreen.h"

class Elevator;
class EnergyCable;

/// The shrine for the story slates. When she stands still before it, it takes the pieces that she has found, and shows
/// all of them. It sleeps until she first brings one. The last piece opens the way to another ending, and wakes the
/// fox.
class Shrine : public Component {
 public:
  void Describe(Fields& fields) override;

  bool ShouldPlayPoweringSequence() const;
  /// Wakes the shrine, while the camera watches.
  void PlayPoweringSequence(bool save);

 protected:
  void OnFirstRun() override;

 private:
  Routine PowerUp(bool save);
  Routine Serve();
  Routine TakePieces();
  Routine ShowSlates();
  Routine UnlockElevator();
  engine::Sprite* GetSlatePiece(RedcoinCollectedSlateIds id) const;  // null, with a report, when there is none

  void ShowSign(const char* look) const;
  void ShowFox(bool isAwake) const;
  void HideFox();  // from here on he runs ahead of her
  /// Switches off every other way on: portals, lifts and buttons.
  void DisableInteractions() const;

  // Authored
  Ref<Elevator> elevator;
  Ref<EnergyCable> energyCable;
  Ref<TrophyRoomButton> floorButton;
  Ref<SpriteAnimator> shrineAnimator, iconAnimator, foxAnimator;
  std::vector<Vector2> foxSleepPositions;  // from its place
  Vector2 foxIdlePosition;

  ButtonHold hold;
  VexaUI::TakenScreen screen;
  std::vector<ShrineSlate*> slates;
  bool isPlayingPoweringSequence = false;
};
