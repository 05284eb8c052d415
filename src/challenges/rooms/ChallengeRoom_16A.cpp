#include "challenges/rooms/ChallengeRoom_16A.h"

#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "enemies/sky/BouncyBlock.h"
#include "kit/MiscMethods.h"
#include "objects/furnace/CollapsingLand.h"

using VexaUI::TakenScreen;

ChallengeRoom_16A::ChallengeRoom_16A()
    : ChallengeRoom(
          {.slate = RedcoinCollectedSlateIds::Stage1_6_A, .musicOutWhenLost = 2, .coinAutojumpScale = {0, 0.6f}}) {}

void ChallengeRoom_16A::OnCreate() {
  constexpr int blockCount = 5, landCount = 3;
  ChallengeRoom::OnCreate();
  for (int i = 0; i < blockCount; ++i) {
    auto* block = object().Child("bouncyBlockFlying" + std::to_string(i))->GetBelow<BouncyBlock>();
    block->SetOnStartedSlottingMethod({this, [this, i](BouncyBlock&) { OnStartedSlotting(i); }});
    bouncyBlocks.emplace_back(block);
  }
  for (int i = 0; i < landCount; ++i)
    collapsingLands.emplace_back(object().Child("collapsingLand" + std::to_string(i))->GetBelow<CollapsingLand>());
}

void ChallengeRoom_16A::Enter() {
  Begin();
  RestartTrackers();
}

// A block goes in

void ChallengeRoom_16A::OnStartedSlotting(int block) {
  constexpr int leftEye = 2, rightEye = 3;
  constexpr size_t pictureOf[] = {0, 1, 2, 2, 3};
  auto isIn = [&](int other) { return bouncyBlocks[other]->IsSlottingOrSlotted(); };
  if (pictureOf[block] == pictureOf[leftEye] && !(isIn(leftEye) && isIn(rightEye))) return;
  if (screen.IsHolding()) StartRoutine(ShowWholePicture(pictureOf[block]));
}

Routine ChallengeRoom_16A::ShowWholePicture(size_t picture) {
  constexpr float moveTime = 0.5f, untilTracker = 0.5f, untilCorner = 2, untilLand = 1, untilBack = 1, untilEnd = 1;
  constexpr Vector3 belowTracker(0, -1.5f, 0), aboveLand(0, 4, 0);
  CameraFollow& camera = *CameraFollow::Instance();
  while (TakenScreen::Has(TakenScreen::Borders)) co_yield {};  // one after the other
  screen.Take(TakenScreen::scene | TakenScreen::RunClock);
  AudioPlayer::roomSorterPicture[picture].Play();
  co_await MiscMethods::Wait(untilTracker);
  const Object& tracker = *object().Child("challengeRoomProgressTracker" + std::to_string(picture + 1));
  camera.ShowRawPoint(tracker.Position() + belowTracker, moveTime, true, true);
  co_await MiscMethods::Wait(untilCorner);
  UnlockNextCorner();
  co_await MiscMethods::Wait(untilLand);
  if (picture < collapsingLands.size()) {
    CollapsingLand& land = *collapsingLands[picture];
    camera.ShowRawPoint(land.object().Position() + aboveLand, moveTime, true, true);
    while (!camera.HasReachedShowPoint()) co_yield {};
    land.Collapse();
  } else {
    co_await MiscMethods::Wait(moveTime);  // until all lamps have flashed
  }
  co_await MiscMethods::Wait(untilBack);
  camera.ShowWayBack(moveTime, true);
  while (!camera.HasReachedShowPoint()) co_yield {};
  camera.StopShowingPoint();
  if (picture < collapsingLands.size()) {
    screen.Take(TakenScreen::RunClock);
  } else {
    co_await MiscMethods::Wait(untilEnd);
    for (const auto& block : bouncyBlocks) block->StayInSocket();
    LiftOut(object().Child("teleportMainCharacterTo")->Position(), false);
  }
}

void ChallengeRoom_16A::OnMainCharacterSpawn() {
  if (screen.IsHolding()) return;  // light lifts her out
  for (const auto& land : collapsingLands) land->Idle();
}
