#pragma once
#include "pickups/PhysicsPickup.h"
#include "pickups/SlatePiece.h"
#include "pickups/StaticPickup.h"
#include "services/AchievementsManager.h"

/// A red coin, which carries a piece of a story slate. For a coin placed in a stage the piece is authored; whoever
/// spawns a coin sets it with `Initialize`.
template <class Pickup>
class Redcoin : public Pickup, public SlatePiece {
 public:
  void Describe(Fields& fields) override {
    Pickup::Describe(fields);
    MEMBERS(fields, redcoinCollectedSlateId, onPickUp);
  }

  void Initialize(RedcoinCollectedSlateIds id) { Begin(id, true); }

  void Reset() override {
    Pickup::Reset();
    Forget();
  }

  void Pickedup(Side pickupSide, bool pickedUpInstantaneously) override {
    Pickup::Pickedup(pickupSide, pickedUpInstantaneously);
    if (!this->HasBeenPickedUp()) return;
    OnTaken();
    Achievements::AchievementsManager::SlatePickedUp();
    onPickUp();
  }

 protected:
  void OnCreate() override {
    Pickup::OnCreate();
    if (redcoinCollectedSlateId != RedcoinCollectedSlateIds::None) Begin(redcoinCollectedSlateId, false);
  }

  void OnFirstRun() override {
    Pickup::OnFirstRun();
    if (!HasPiece()) Logging::LogError(this->object().name + " has no piece of a slate");
  }

  void OnFinishedDisappearing() override {
    Pickup::OnFinishedDisappearing();
    if (this->HasBeenPickedUp()) OnShown();
  }

  std::string_view IdleAnimationClip() const override { return IsEmpty() ? "idle_empty" : "idle"; }
  std::string_view ShineAnimationClip() const override { return IsEmpty() ? "shine_empty" : "shine"; }

 private:
  void Begin(RedcoinCollectedSlateIds id, bool isSpawned) {
    Give(id, isSpawned);
    Pickup::Reset();  // an empty one has other clips
    this->EnableParticleEmission();
  }

  RedcoinCollectedSlateIds redcoinCollectedSlateId = RedcoinCollectedSlateIds::None;
  Event<> onPickUp;
};

class RedcoinPhysicsPickup : public Redcoin<PhysicsPickup> {};
class RedcoinStaticPickup : public Redcoin<StaticPickup> {};
