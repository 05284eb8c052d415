#include "challenges/rooms/ChallengeRoom_15.h"

#include "audio/AudioPlayer.h"
#include "objects/furnace/ActivePlatform.h"
#include "objects/furnace/FireBlock.h"
#include "pickups/Spawner.h"

ChallengeRoom_15::ChallengeRoom_15()
    : ChallengeRoom({.slate = RedcoinCollectedSlateIds::Stage1_5_A, .musicIn = 2, .coinAutojumpScale = {0, 0.6f}}) {}

void ChallengeRoom_15::Describe(Fields& fields) {
  ChallengeRoom::Describe(fields);
  MEMBERS(fields, exitTriggeredSpawner);
}

void ChallengeRoom_15::OnCreate() {
  ChallengeRoom::OnCreate();
  for (size_t i = 0; i < activePlatforms.size(); ++i) {
    activePlatforms[i] = object().Get<ActivePlatform>("activePlatform" + std::to_string(i));
    activePlatforms[i]->SetOnActiveMethod({this, &ChallengeRoom_15::OnPlatformActive});
  }
  for (TriggeredSpawner* spawner : object().AllBelow<TriggeredSpawner>()) {
    spawner->ForceTrackSpawnedObjects();
    triggeredSpawners.emplace_back(spawner);
  }
}

void ChallengeRoom_15::Enter() {
  Begin();
  activatedPlatformCount = 0;
}

void ChallengeRoom_15::OnPlatformActive(ActivePlatform& platform) {
  constexpr int allStrokes = 3;
  if (auto* waves = platform.object().Get<SpriteAnimator>("waves")) waves->PlayFrom("waves");
  for (const auto& other : activePlatforms)
    if (other != &platform && !other->IsDisappearing() && !other->IsDisappeared()) other->Activate(false);
  AudioPlayer::roomGong[std::min(activatedPlatformCount, allStrokes - 1)].Play();
  if (++activatedPlatformCount < allStrokes) return;
  for (FireBlock* stove : object().AllBelow<FireBlock>()) stove->SetEnabled(false);  // or one would burn her on her way
  LiftOut(object().Child("teleportPosition")->Position(), true);
}

void ChallengeRoom_15::OnLost() {
  for (const auto& spawner : triggeredSpawners) spawner->Reset();
}

void ChallengeRoom_15::OnRedcoinTaken() {
  if (exitTriggeredSpawner) exitTriggeredSpawner->ForceTrigger();
}
