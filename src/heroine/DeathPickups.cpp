#include "heroine/DeathPickups.h"

#include "audio/AudioManager.h"
#include "camera/CameraFollow.h"
#include "collision/PhysicsSprite.h"
#include "effects/FxSprite.h"
#include "effects/SmallText.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "stage/CurrentGameData.h"

using DeathPickups = MainCharacterMove::States::DeathPickups;

static constexpr int pickupCount = 12;  // at most; any pearls beyond their worth are lost

void DeathPickups::SwitchTo(Phases newState) {
  state = newState;
  lastStateStartTime = GameTime::time;
}

void DeathPickups::Initialize(const Loss& newLoss) {
  constexpr float soundReach = 1.15f;
  if (!IsUninitialized()) return Logging::LogError("already initialized");
  loss = newLoss;
  pickups.clear();
  lastSpawnTime = -100;
  spawnedCount = 0;
  CurrentGameData::SetDeaths(CurrentGameData::Deaths() + 1);
  SwitchTo(loss.lostScore == 0 || loss.doNotSpawnDeathPickups ? Phases::WaitingForRespawn : Phases::SpawningPickups);
  if (loss.doNotSpawnDeathPickups) {
    loss.longVersion = false;
    return;
  }
  CurrentGameData::SetPearls(std::max(0, CurrentGameData::Pearls() - loss.lostScore));
  if (loss.lostScore == 0) return;
  SmallText::Spawn(loss.spawnPickupPosition, -loss.lostScore, loss.longVersion ? 4 : 0);
  CameraFollow* camera = CameraFollow::Instance();
  if (!camera) return;
  Box view(camera->object().Position(), Vector3(heroine.CameraBounds(), 100));
  if (view.Overlaps({loss.pickupFollowPosition, {soundReach, soundReach, 50}}))
    AudioManager::PlayMainCharacterDeathSpawnPearlAudioClip();
}

void DeathPickups::Update() {
  constexpr float showTime = 3, cameraSpeed = 20, restTime = 1;
  float passed = GameTime::time - lastStateStartTime;
  switch (state) {
    case Phases::SpawningPickups: return SpawnPickups();
    case Phases::FollowingPickups:
      if (HasCameraArrived()) SwitchTo(Phases::WaitAfterPickupsArrived);
      return;
    case Phases::WaitAfterPickupsArrived:
      if (passed <= showTime) return;
      if (CameraFollow* camera = CameraFollow::Instance()) {
        Vector3 home = loss.mainCharacterRespawnCameraPosition;
        camera->Show(home, glm::distance(camera->object().Position(), home) / cameraSpeed, true);
      }
      return SwitchTo(Phases::ShowingRespawnPoint);
    case Phases::ShowingRespawnPoint:
      if (HasCameraArrived()) SwitchTo(Phases::WaitingForRespawn);
      return;
    case Phases::WaitingForRespawn:
      if (passed > (loss.longVersion ? 0 : restTime)) SwitchTo(Phases::Finished);
      return;
    default: return;
  }
}

bool DeathPickups::HasCameraArrived() const {
  constexpr float patience = 20;
  CameraFollow* camera = CameraFollow::Instance();
  return !camera || camera->HasReachedShowPoint() || GameTime::time - lastStateStartTime > patience;
}

// One after the other, from large to small.
void DeathPickups::SpawnPickups() {
  constexpr float pause = 0.01f;
  if (GameTime::time - lastSpawnTime > pause) {
    if (PossiblePickup next = ChooseNextPossiblePickup(); next.score >= 0) {
      SpawnPossiblePickup(next.prefab);
      loss.lostScore -= next.score;
    }
    lastSpawnTime = GameTime::time;
    ++spawnedCount;
  }
  if (spawnedCount < pickupCount) return;
  CameraFollow* camera = CameraFollow::Instance();
  if (!loss.longVersion || !camera) return SwitchTo(Phases::WaitingForRespawn);
  camera->Show(loss.pickupFollowPosition, pickups);
  SwitchTo(Phases::FollowingPickups);
}

// Mostly the first that fits, sometimes a richer one further down.
DeathPickups::PossiblePickup DeathPickups::ChooseNextPossiblePickup() const {
  using enum Pooling::Prefab;
  static constexpr Pooling::Prefab possiblePickups[] = {
      PearlPhysics,     PearlPhysics,     PearlPhysics,     PearlPhysics,     SmallGem4Physics, SmallGem0Physics,
      SmallGem1Physics, SmallGem2Physics, SmallGem3Physics, PearlBluePhysics, PearlRedPhysics,  DiamondPhysics};
  PossiblePickup best;
  if (loss.lostScore < 1) return best;
  for (Pooling::Prefab prefab : possiblePickups) {
    const Object* original = Pooling::Instance() ? Pooling::Instance()->Template(prefab) : nullptr;
    const auto* pickup = original ? original->GetBelow<BasePickup>(Inactive::Include) : nullptr;
    if (!pickup || pickup->score > loss.lostScore || pickup->score <= best.score) continue;
    best = {prefab, pickup->score};
    if (Random::Value() > 0.5f) break;
  }
  return best;
}

void DeathPickups::SpawnPossiblePickup(Pooling::Prefab prefab) {
  constexpr float spread = 0.7f, lifeTime = 60;
  Vector3 place = loss.longVersion ? loss.spawnPickupPosition : loss.pickupFollowPosition;
  place += Vector3(Random::InDisc() * spread, 0);
  Spawnable* spawned = Pooling::Instance()->Spawn(prefab, place);
  if (!spawned) return;
  auto* pickup = spawned->Get<BasePickup>();
  pickup->SetLifeTimeLeft(lifeTime);
  pickup->SetOnDestroyedOrDespawnedMethod({&heroine, [this](BasePooledBehaviour& gone, bool) {
                                             std::erase_if(pickups, [&](const auto& known) {
                                               return !known || known->template Get<BasePickup>() == &gone;
                                             });
                                           }});
  auto* body = spawned->Get<PhysicsSprite>();
  body->StartFollowing(loss.pickupFollowPosition, Random::Range(0.8f, 1.0f), false,
                       PhysicsSprite::ReachedFollowingPointOptions::Rising);
  body->info.notifyWhenMovedOption = NotifyWhenMovedOptions::MainCharacterOnly;
  pickups.push_back(spawned);
  FxSprite::Spawn(place, FxSprite::Clips::PickupAppearSmall, true, 3);
}

// Those of the last death that nobody has collected.
void DeathPickups::MakePickupsDisappear() {
  for (const auto& spawned : std::exchange(pickups, {})) {
    if (!spawned) continue;
    auto* pickup = spawned->Get<BasePickup>();
    pickup->ClearOnDestroyedOrDespawnedMethod();
    if (pickup->CanBeDisappeared()) pickup->Disappear();
  }
}
