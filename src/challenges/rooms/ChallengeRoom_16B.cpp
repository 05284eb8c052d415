#include "challenges/rooms/ChallengeRoom_16B.h"

#include "objects/BaseFloorButton.h"
#include "objects/FallingWall.h"

ChallengeRoom_16B::ChallengeRoom_16B()
    : ChallengeRoom({.slate = RedcoinCollectedSlateIds::Stage1_6_B, .musicOutWhenLost = 2}) {}

void ChallengeRoom_16B::OnCreate() {
  constexpr int latchCount = 4;
  ChallengeRoom::OnCreate();
  enterFloorButton = object().Get<BaseFloorButton>("enterFloorButton");
  enterFloorButton->SetOnPressedMethod({this, [this](BaseFloorButton&) { Enter(); }});
  for (int i = 1; i <= latchCount; ++i) {
    auto* latch = object().Get<BaseFloorButton>("challengeRoomProgressTrackerFloorButton" + std::to_string(i));
    latch->SetOnPressedMethod({this, [this](BaseFloorButton& it) { Open(it); }});
    latches.emplace_back(latch);
  }
  fallingWallEntrance = object().Get<FallingWall>("fallingWallEntrance");
  fallingWallExit = object().Get<FallingWall>("fallingWallExit");
  fallingWallExit2 = object().Get<FallingWall>("fallingWallExit2");
}

void ChallengeRoom_16B::Enter() {
  Begin();
  enterFloorButton->Press(true);
  fallingWallEntrance->Expand();
  RestartTrackers();
}

void ChallengeRoom_16B::Open(BaseFloorButton& latch) {
  latch.Press(true);
  UnlockNextCorner();
  if (&latch == latches.back()) LiftOut(object().Child("teleportMainCharacterTo")->Position(), true);
}

void ChallengeRoom_16B::OnLiftedOut() {
  fallingWallExit->Expand();
  fallingWallExit2->Expand();
}

void ChallengeRoom_16B::OnComplete() { fallingWallExit2->Contract(); }

void ChallengeRoom_16B::OnLost() {
  fallingWallEntrance->Contract();
  fallingWallExit2->Contract();
  enterFloorButton->Unpress(false);
  for (const auto& latch : latches) latch->Unpress(false);
}
