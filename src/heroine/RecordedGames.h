#pragma once
#include "heroine/Controls.h"
#include "heroine/GameRecorder.h"

/// Steers the heroine as in a recording, and notices when the player touches anything.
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
  float DistanceAt(float time) const;

  std::vector<GameRecorder::Position> positions;
  size_t iPosition = 0;  // the next
  float floorMovedDistance = 0;
  bool pressedAnything = false;
};

/// The recorded runs that an exhibition shows in turn while nobody plays.
namespace RecordedGames {

/// True once a recording has been chosen; its stage may still be loading.
bool IsCurrentlyReplayingGame();
/// Chooses the next and opens its stage. Does nothing when its file or its stage is missing.
void PlayNextRecordedGame();
void ClearCurrentlyReplayingGame();
/// The controls for the chosen recording, which is then no longer chosen.
std::unique_ptr<BaseControls> MakePlaybackControls();

}  // namespace RecordedGames
