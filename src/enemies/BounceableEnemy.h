#pragma once
#include "enemies/BaseEnemy.h"
#include "pickups/AwaitedZone.h"

/// An enemy that one bounce kills. It may wait for its zone beside it, and outside of generated floors it begins anew
/// in each of her lives. A class says in three functions what that means for it: `IsDying`, `Die`, `Respawn`.
class BounceableEnemy : public BaseEnemy {
 public:
  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;

 protected:
  void OnCreate() override;
  void OnMainCharacterSpawn() override;

  virtual const char* ZoneName() const { return "trigger"; }
  virtual bool IsDying() const = 0;
  virtual void Die() = 0;
  virtual void Respawn() = 0;  // to its first state, or to waiting for its zone
  /// True once after she has entered the zone that it waits for.
  bool TakeTrigger();
  void ArmAgain();
  /// For enemies that stray far from where they were placed: they sleep by where they are now.
  void CenterActionAreaElement() const;

  bool IsUsedInGeneratedLevel() const override { return isUsedInGeneratedLevel || BaseEnemy::IsUsedInGeneratedLevel(); }

  bool appearOnTriggered = false;
  int mainCharacterBounceOffCount = 0;  // in this life

 private:
  bool isUsedInGeneratedLevel = false;  // it lives only once, as on floors, wherever it is
  AwaitedZone zone;
};
