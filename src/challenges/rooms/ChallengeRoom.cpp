#include "challenges/rooms/ChallengeRoom.h"

#include "camera/CameraFollow.h"
#include "challenges/rooms/ChallengeRoomEntrance.h"
#include "challenges/rooms/ChallengeRoomProgressTracker.h"
#include "effects/Confetti.h"
#include "heroine/MainCharacterMove.h"
#include "kit/MiscMethods.h"
#include "objects/FallingWall.h"
#include "pickups/RedcoinPrize.h"
#include "pickups/TriggerPickup.h"
#include "services/SaveGame.h"

using VexaUI::TakenScreen;

void ChallengeRoom::Describe(Fields& fields) { MEMBERS(fields, challengeRoomEntrance, walls); }

void ChallengeRoom::OnCreate() {
  for (auto* tracker : object().AllBelow<ChallengeRoomProgressTracker>()) trackers.emplace_back(tracker);
  confetti = object().GetBelow<Confetti>();
  if (challengeRoomEntrance && HasBeenCompleted()) challengeRoomEntrance->SetComplete();
  triggerEnterPickup = object().Get<TriggerPickup>("triggerEnter");
  if (!triggerEnterPickup) return;
  triggerEnterPickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side) { Enter(); }});
  fallingWall = object().GetBelow<FallingWall>();
}

void ChallengeRoom::OnFirstRun() { ShowTrackers(false); }

bool ChallengeRoom::HasBeenCompleted() const { return SaveGame::HasCollectedSlateId(traits.slate); }

void ChallengeRoom::Begin() {
  screen.Take(TakenScreen::RunClock);
  CameraFollow* camera = CameraFollow::Instance();
  if (camera && walls != Vector2()) camera->KeepInRoom(walls + object().Position().x);
  AudioManager::FadeInMusicLayer(traits.musicLayer, traits.musicIn, false, true);
  if (fallingWall) fallingWall->Expand();
}

void ChallengeRoom::OnMainCharacterDie() {
  if (!screen.IsHolding()) return;
  StopRoutines();
  screen.GiveBack();
  ShowTrackers(true);
  AudioManager::FadeOutMusicLayer(traits.musicLayer, traits.musicOutWhenLost, true);
  if (fallingWall) {
    fallingWall->Contract();
    triggerEnterPickup->Arm();
  }
  OnLost();
}

// Its trackers

void ChallengeRoom::ShowTrackers(bool doAnimation) const {
  for (const auto& tracker : trackers)
    HasBeenCompleted() ? tracker->SwitchToComplete(doAnimation, true) : tracker->SwitchToIncomplete(doAnimation, true);
}

void ChallengeRoom::UnlockNextCorner() const {
  for (const auto& tracker : trackers) tracker->UnlockNextCorner();
}

void ChallengeRoom::RestartTrackers() const {
  for (const auto& tracker : trackers) tracker->Restart(true, false);
}

// The reward

void ChallengeRoom::CalmDown() const {
  AudioManager::FadeOutMusicLayer(traits.musicLayer, traits.musicOutWhenWon, true);
  if (CameraFollow* camera = CameraFollow::Instance()) camera->KeepInRoom(std::nullopt);
}

void ChallengeRoom::ShowConfetti() const {
  if (confetti) MiscMethods::ShowConfetti(*confetti);
}

void ChallengeRoom::SpawnRedcoin() {
  if (challengeRoomEntrance && !HasBeenCompleted()) challengeRoomEntrance->CompleteOnTrigger();
  RedcoinPrize::Spawn({.slate = traits.slate,
                       .place = object().Child("redcoinSpawnPoint")->Position(),
                       .hangsInTheAir = traits.coinHangsInTheAir,
                       .autojumpScale = traits.coinAutojumpScale},
                      {this, &ChallengeRoom::OnRedcoinTaken}, {this, [this] {
                                                                 screen.GiveBack();
                                                                 if (AudioManager::IsPlayerStuck())
                                                                   AudioManager::OnPlayerUnstuck();
                                                                 OnComplete();
                                                               }});
}

void ChallengeRoom::LiftOut(Vector3 place, bool faceRight) { StartRoutine(Reward(place, faceRight)); }

Routine ChallengeRoom::Reward(Vector3 place, bool faceRight) {
  constexpr float untilConfetti = 0.5f, untilCoin = 0.5f, untilSheIsFree = 1;
  constexpr unsigned lifted = TakenScreen::RunClock | TakenScreen::Borders | TakenScreen::Gear;
  auto isStillTeleporting = [] {
    const auto& heroine = *MainCharacterMove::Instance();
    return heroine.IsTeleportingToPosition() || heroine.IsAppearing();
  };
  screen.Take(lifted);
  CalmDown();
  MainCharacterMove::Instance()->TeleportToPositionAnimatedSequence(place, faceRight);
  while (isStillTeleporting()) co_yield {};
  screen.Take(lifted | TakenScreen::Counters | TakenScreen::Steering);
  OnLiftedOut();
  co_await MiscMethods::Wait(untilConfetti);
  ShowConfetti();
  co_await MiscMethods::Wait(untilCoin);
  SpawnRedcoin();
  co_await MiscMethods::Wait(untilSheIsFree);
  if (screen.IsHolding()) screen.Take(TakenScreen::RunClock | TakenScreen::Counters);
}
