#pragma once
#include "challenges/rooms/ChallengeRoom.h"

namespace engine {
class Animator;
}
class BaseFloorButton;
class FallingWall;

/// Four latches of a great round window, in the sky. A button in the floor shuts the door behind her; the others are
/// the latches, along the way up. The last one opens the window, and light lifts her out.
class ChallengeRoom_16B : public ChallengeRoom {
 public:
  ChallengeRoom_16B();

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void Enter() override;
  void OnLost() override;
  void OnLiftedOut() override;
  void OnComplete() override;

 private:
  void Open(size_t latch);
  void ShowPanes(bool areOpen) const;

  Ref<BaseFloorButton> enterFloorButton;
  std::vector<Ref<BaseFloorButton>> latches;
  std::vector<Ref<engine::Animator>> panes;  // of the window, one for each latch
  Ref<FallingWall> fallingWallEntrance, fallingWallExit, fallingWallExit2;
};
