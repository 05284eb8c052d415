#include "enemies/insects/ButterflySpawner.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "pickups/Spawner.h"
#include "pickups/TriggerPickup.h"

void ButterflySpawner::Describe(Fields& fields) {
  MEMBERS(fields, spawners, appearTrigger, startTrigger);
  fields.Operation("StartSpawning", &ButterflySpawner::StartSpawning);
  fields.Operation("StopSpawning", &ButterflySpawner::StopSpawning);
  fields.Operation("UnlockFloor", &ButterflySpawner::UnlockFloor);
  fields.Operation("FaceSideAnimation", &ButterflySpawner::FaceSideAnimation);
  fields.Operation("FaceSideImmediate", &ButterflySpawner::FaceSideImmediate);
}

void ButterflySpawner::OnCreate() {
  sprite = object().Get<SpriteAnimator>("sprite");
  if (object().Parent()) rootStartPosition = object().Parent()->Position();
}

void ButterflySpawner::OnFirstRun() {
  animator = object().Get<engine::Animator>();
  for (const auto& each : spawners)
    if (each) each->SetSpawningEnabled(false);
}

void ButterflySpawner::OnLateStep() {
  if (isTurning && !sprite->IsPlaying("green_turn")) FinishTurn();
  if (appearTrigger && appearTrigger->HasBeenEntered() && !std::exchange(hasAppeared, true)) {
    animator->SetTrigger("next");
    screen.Take(VexaUI::TakenScreen::scene);
  }
  if (startTrigger && startTrigger->HasBeenEntered()) {
    if (!std::exchange(hasStarted, true)) animator->SetTrigger("next");
    FollowHer();
  }
  if (flashUntilTime >= 0 && GameTime::time >= flashUntilTime) {
    if (spawner) spawner->SetSpawningEnabled(false);
    spawner = spawners.empty() ? nullptr : spawners[nextSpawner++ % spawners.size()].Find();
    if (spawner) spawner->SetSpawningEnabled(true);
    FinishFlash();
  }
}

/// It stays level with her and floats to and fro before the wall.
void ButterflySpawner::FollowHer() {
  const Heroine* heroine = Heroine::Instance();
  Object* root = object().Parent();
  if (!heroine || !root) return;
  float time = GameTime::time;
  root->SetPosition({rootStartPosition.x + std::sin(time * 0.3f) * 0.6f,
                     heroine->object().Position().y + (std::sin(time * 3 + 2) + 1) * 0.5f, rootStartPosition.z});
}

// What its animator asks for

void ButterflySpawner::StartSpawning(float flashTime) {
  if (flashUntilTime >= 0) return Logging::LogError("already waiting to start spawning");
  flashUntilTime = GameTime::time + flashTime;
  FinishTurn();
  sprite->PlayFrom("green_flash");
  AudioManager::PlayButterflySpawnerFlashAudioClip();
}

void ButterflySpawner::StopSpawning() {
  FinishFlash();
  if (spawner) spawner->SetSpawningEnabled(false);
}

void ButterflySpawner::FinishFlash() {
  flashUntilTime = -1;
  sprite->PlayFrom("green_idle");
}

void ButterflySpawner::UnlockFloor() { screen.GiveBack(); }

void ButterflySpawner::FaceSideAnimation(int faceRight) {
  constexpr float quicker = 3;
  if (sprite->ShownOn().flipX == (faceRight < 1)) return;
  isTurning = true;
  sprite->PlayFrom("green_turn", 0, sprite->Find("green_turn")->rate * quicker);
}

void ButterflySpawner::FaceSideImmediate(int faceRight) { sprite->ShownOn().flipX = faceRight < 1; }

void ButterflySpawner::FinishTurn() {
  if (!std::exchange(isTurning, false)) return;
  sprite->ShownOn().flipX = !sprite->ShownOn().flipX;
  sprite->PlayFrom("green_idle");
}

float ButterflySpawner::FindFlyingVolume() const {
  return sprite && sprite->object().IsActive() ? ProximityVolume(object().Position(), -0.8f, 5) : -1;
}
