#include "enemies/sky/MedusaHead.h"

#include <numbers>

#include "audio/AudioPlayer.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"
#include "kit/GameTime.h"
#include "pickups/BaseSpawner.h"
#include "services/AchievementsManager.h"

struct MedusaHead::States : StatesOf<States, MedusaHead>, ISwitchable {
  explicit States(MedusaHead& head) : StatesOf(head) {
    if (head.NeedDestroyIfChallengeModifiers())
      Start<Dead>();
    else
      head.appearOnTriggered ? Start<WaitingToAppear>() : Start<Away>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Moving: return SwitchTo<Flying>();
      case StateNames::Appearing: return SwitchTo<Appearing>();
      case StateNames::Disappearing: return SwitchTo<Disappearing>();
      case StateNames::WaitingInvisible: return SwitchTo<Away>();
    }
  }
  bool CanSwitchState(int, bool) override { return !Is<WaitingToAppear>() && !IsDeadOrDying(); }

  bool IsDeadOrDying() const { return Is<Dying>() || Is<Dead>(); }
  bool IsVisible() const { return !Is<Away>() && !Is<WaitingToAppear>() && !Is<Dead>(); }

  struct Away : Absent<BaseState> {
    void begin() override {
      Absent::begin();
      Thing().PlaceAt(0);
    }
  };
  struct WaitingToAppear : Away {};
  struct Dead : Absent<BaseState> {};

  struct Appearing : Passable<BaseState> {
    void begin() override {
      constexpr float anyWave = 20;
      Passable::begin();
      MedusaHead& head = Thing();
      head.waveOffsetExtra = head.waveOffsetRandomize ? Random::Value() * anyWave : 0;
      head.PlaceAt(0);
      head.Play("appearing");
      if (head.IsInsideVisibleArea()) AudioPlayer::medusaHeadAppear.Play();
    }
  };

  struct Flying : BaseState {
    void begin() override {
      isHurt = false;
      Thing().Play("flying");
      Glide();
      restart();
    }
    /// The next flight begins, and with it whatever falls from its mouth.
    void restart() override {
      constexpr float justBegun = 0.1f;
      MedusaHead& head = Thing();
      isSpawning = !head.hasStartedSpawning && head.stateSwitcher.CurrentStateTimeNormalized() < justBegun &&
                   head.spawnerBehaviour != SpawnerBehaviours::DontSpawn && head.spawnZone.IsEntered();
      if (!isSpawning) return;
      head.hasStartedSpawning = true;
      head.SetSpawning(true);
    }
    void update(float) override {
      constexpr float hurtingTime = 0.42f;
      if (isHurt && GameTime::time - hurtSince > hurtingTime) Recover();
      Glide();
    }
    void end(StateType) override {
      Recover();
      Thing().SetSpawning(false);
    }
    void Hurt() {
      isHurt = true;
      hurtSince = GameTime::time;
      Thing().Play("hurting");
      Thing().stateSwitcher.Pause();
      Thing().SetSpawning(false);
    }

   private:
    void Glide() const { Thing().PlaceAt(Thing().stateSwitcher.CurrentStateTimeNormalized()); }
    void Recover() {
      if (!std::exchange(isHurt, false)) return;
      Thing().Play("flying");
      if (Thing().stateSwitcher.IsPaused()) Thing().stateSwitcher.Unpause(Thing().keepSync);  // not in a new life
      Thing().SetSpawning(isSpawning);
    }

    bool isHurt = false, isSpawning = false;
    float hurtSince = 0;
  };

  struct Disappearing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().PlaceAt(1);
      Thing().Play("disappearing");
      if (Thing().IsInsideVisibleArea()) AudioPlayer::medusaHeadDisappear.Play();
    }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) SwitchTo<Away>();
    }
  };

  struct Dying : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().animator->PlayFrom("dying");
    }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) SwitchTo<Dead>();
    }
    void end(StateType next) override {
      constexpr float disablePickupForTime = 0.4f;
      Passable::end(next);
      if (!Thing().HasSpawnedPrize()) Thing().SpawnPrize(Thing().object().Position(), disablePickupForTime);
    }
  };
};

void MedusaHead::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  MEMBERS(fields, stateSlots, loopToSlotIndex, globalTimeOffset, keepSync, mainCharacterBounceOffCountMax,
          appearOnTriggered, pathTraversalCurve, waveFrequency, waveAmplitude, waveOffset, waveOffsetRandomize);
  MEMBERS(fields, spawnerBehaviour, activateOnBounceSpawner);
}

void MedusaHead::OnFirstRun() {
  animator = object().Get<SpriteAnimator>("sprite");
  startPoint = Flat(object().Child("startPoint")->Position());
  endPoint = Flat(object().Child("endPoint")->Position());
  mouth = object().Child("shootFrom");
  spawner = mouth->Get<BaseSpawner>();
  if (spawner && spawnerBehaviour == SpawnerBehaviours::SpawnMultiple) spawner->ForceTrackSpawnedObjects();
  SetSpawning(false);
  if (activateOnBounceSpawner) activateOnBounceSpawner->SetSpawningEnabled(false);
  zone.FindBeside(*this, "triggerAppear");
  if (!appearOnTriggered) zone.SwitchOff();
  spawnZone.FindBeside(*this, "triggerSpawnPickups");
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), globalTimeOffset, loopToSlotIndex, true, true);
}

void MedusaHead::OnLateStep() {
  stateSwitcher.Update();
  if (appearOnTriggered && !needDestroyIfChallengeModifiers && zone.Take()) Reappear();
  states->Update();
  BaseEnemy::OnLateStep();
}

// Its path

Vector3 MedusaHead::CalculatePosition(float share) const {
  float turn = share * 2 * std::numbers::pi_v<float> * waveFrequency + waveOffset + waveOffsetExtra;
  Vector2 place = glm::mix(startPoint, endPoint, Clamp01(pathTraversalCurve.At(share)));
  return {place.x, place.y + std::sin(turn) * waveAmplitude, 0};
}

void MedusaHead::PlaceAt(float share) {
  object().SetPosition(CalculatePosition(share));
  bool isMirrored = startPoint.x < endPoint.x;
  animator->ShownOn().flipX = isMirrored;
  Vector3 place = mouth->LocalPosition();
  mouth->SetLocalPosition({isMirrored ? -std::abs(place.x) : std::abs(place.x), place.y, place.z});
}

// Bounces

void MedusaHead::Play(const char* clip) {
  constexpr int looks = 3;
  int look = std::min(mainCharacterBounceOffCount, looks - 1);
  bool isWorst = look == looks - 1 && std::string_view(clip) == "hurting";
  isWorst ? animator->PlayFrom("dying") : animator->PlayFrom(clip + std::to_string(look));
}

void MedusaHead::OnMainCharacterBouncedOff() {
  constexpr float flashTime = 0.06f;
  if (!CheckActive()) return;
  BaseEnemy::OnMainCharacterBouncedOff();
  FlashToWhiteFor(flashTime, FlashEffects::None);
  bool isLast = mainCharacterBounceOffCountMax > 0 && mainCharacterBounceOffCount >= mainCharacterBounceOffCountMax - 1;
  size_t worst = std::size(AudioPlayer::medusaHeadLand) - 1;
  AudioPlayer::medusaHeadLand[isLast ? worst : std::min<size_t>(mainCharacterBounceOffCount, worst)].Play();
  if (isLast && !states->Is<States::Dying>()) states->SwitchTo<States::Dying>();
  if (auto* flying = states->As<States::Flying>()) flying->Hurt();
  ++mainCharacterBounceOffCount;
  if (activateOnBounceSpawner) activateOnBounceSpawner->SetSpawningEnabled(true);
  Achievements::AchievementsManager::BounceOffMedusaHead();
}

// Pickups

void MedusaHead::SetSpawning(bool enabled) const {
  if (spawner) spawner->SetSpawningEnabled(enabled);
}

void MedusaHead::RearmSpawner() {
  if (spawnerBehaviour == SpawnerBehaviours::DontSpawn) return;
  if (spawnerBehaviour == SpawnerBehaviours::SpawnOnce && hasStartedSpawning) return;
  spawnZone.Arm();
  if (spawnerBehaviour == SpawnerBehaviours::SpawnOnce) return;
  hasStartedSpawning = false;
  if (spawner) spawner->Reset();
  SetSpawning(false);
}

// Her lives

void MedusaHead::Reappear() {
  stateSwitcher.Rejoin(keepSync);
  ResetCollisionBoundsAfterMoving();
  if (states->IsVisible() && !states->Is<States::Appearing>()) FxSprite::ShowSmoke(object().Position());
}

void MedusaHead::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel() || !states) return;
  mainCharacterBounceOffCount = 0;
  CancelFlashToWhiteFor();
  if (appearOnTriggered) {
    zone.Arm();
    if (states->IsVisible()) FxSprite::ShowSmoke(object().Position());
    states->SwitchTo<States::WaitingToAppear>();
  } else if (!keepSync || states->IsDeadOrDying() || stateSwitcher.IsOutOfStep()) {
    if (states->IsVisible()) FxSprite::ShowSmoke(object().Position());
    Reappear();
  }
  if (states->Is<States::Flying>()) Play("flying");  // whole again
  RearmSpawner();
}

void MedusaHead::OnMainCharacterPostSpawn() {
  if (activateOnBounceSpawner) activateOnBounceSpawner->SetSpawningEnabled(false);
}

void MedusaHead::OnMainCharacterDie() {
  BaseEnemy::OnMainCharacterDie();
  if (spawner && spawnerBehaviour == SpawnerBehaviours::SpawnMultiple) spawner->DespawnEverythingAndDisableSpawning();
}
