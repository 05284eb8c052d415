#pragma once
#include "heroine/Controls.h"
#include "heroine/GameRecorder.h"

/// Steers the heroine as she was steered in a recording. Anything that the player touches is noticed.
class PlaybackControls : public BaseControls {
 public:
  explicit PlaybackControls(std::vector<GameRecorder::Position> positions) : positions(std::move(positions)) {}

  void Update() override;
  bool IsMovingFloor() const override { return true; }
  float FloorMovedDistance() const override { return floorMovedDistance; }
  bool JustPressedRanWakeupButton() const override { return false; }
  float UntouchedForTime() const override { return 0; }

  bool IsFinishedPlaying() const { return iPosition >= positions.size(); }
  bool PressedAnything() const { return pressedAnything; }

 private:
  float WayAt(float time) const;

  std::vector<GameRecorder::Position> positions;
  size_t iPosition = 0;  // the next
  float floorMovedDistance = 0;
  bool pressedAnything = false;
};

/// What an exhibition shows while nobody plays: recorded runs, in turn.
namespace RecordedGames {

/// One has been chosen, and its stage is on the way.
bool IsCurrentlyReplayingGame();
/// Chooses the next and opens its stage. Does nothing when its file or its stage is missing.
void PlayNextRecordedGame();
void ClearCurrentlyReplayingGame();
/// Those of the chosen one, which is then no longer chosen.
std::unique_ptr<BaseControls> MakePlaybackControls();

}  // namespace RecordedGames
