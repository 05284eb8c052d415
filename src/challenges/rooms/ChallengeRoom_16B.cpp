#include "challenges/rooms/ChallengeRoom_16B.h"

#include "audio/AudioPlayer.h"
#include "engine/animation/Animator.h"
#include "objects/BaseFloorButton.h"
#include "objects/FallingWall.h"

using engine::Animator;

ChallengeRoom_16B::ChallengeRoom_16B()
    : ChallengeRoom({.slate = RedcoinCollectedSlateIds::Stage1_6_B, .musicOutWhenLost = 2}) {}

void ChallengeRoom_16B::OnCreate() {
  constexpr size_t latchCount = 4;
  ChallengeRoom::OnCreate();
  enterFloorButton = object().Get<BaseFloorButton>("enterFloorButton");
  enterFloorButton->SetOnPressedMethod({this, [this](BaseFloorButton&) { Enter(); }});
  for (size_t i = 0; i < latchCount; ++i) {
    std::string number = std::to_string(i + 1);
    latches.emplace_back(object().Get<BaseFloorButton>("challengeRoomProgressTrackerFloorButton" + number));
    latches[i]->SetOnPressedMethod({this, [this, i](BaseFloorButton&) { Open(i); }});
    panes.emplace_back(object().Get<Animator>("pane" + number));
  }
  fallingWallEntrance = object().Get<FallingWall>("fallingWallEntrance");
  fallingWallExit = object().Get<FallingWall>("fallingWallExit");
  fallingWallExit2 = object().Get<FallingWall>("fallingWallExit2");
}

void ChallengeRoom_16B::OnFirstRun() {
  ChallengeRoom::OnFirstRun();
  ShowPanes(HasBeenCompleted());
}

void ChallengeRoom_16B::Enter() {
  Begin();
  ShowPanes(false);
  enterFloorButton->Press(true);
  fallingWallEntrance->Expand();
  RestartTrackers();
}

void ChallengeRoom_16B::Open(size_t latch) {
  latches[latch]->Press(true);
  panes[latch]->Play("morning");
  AudioPlayer::roomLatch[latch].Play();
  UnlockNextCorner();
  if (latch + 1 == latches.size()) LiftOut(object().Child("teleportMainCharacterTo")->Position(), true);
}

void ChallengeRoom_16B::ShowPanes(bool areOpen) const {
  for (const auto& pane : panes) pane->Play(areOpen ? "morning" : "night");
}

void ChallengeRoom_16B::OnLiftedOut() {
  fallingWallExit->Expand();
  fallingWallExit2->Expand();
}

void ChallengeRoom_16B::OnComplete() { fallingWallExit2->Contract(); }

void ChallengeRoom_16B::OnLost() {
  ShowPanes(HasBeenCompleted());
  fallingWallEntrance->Contract();
  fallingWallExit2->Contract();
  enterFloorButton->Unpress(false);
  for (const auto& latch : latches) latch->Unpress(false);
}
