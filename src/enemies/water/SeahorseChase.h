#pragma once
#include "enemies/BounceableEnemy.h"
#include "enemies/water/SeahorseSmall.h"

/// A sea horse that waits under water, as a shadow, until she enters one of its zones. Then it floats after her,
/// slowly. Other zones let it go on somewhere else, so that it is ahead of her, or drive it off. One bounce kills it,
/// and its swarm with it.
///
/// Beside it stand three objects with the zones, "appearTriggers", "teleportTriggers" and "disappearTriggers". The
/// first child of a teleport zone is where it goes.
class SeahorseChase : public BounceableEnemy {
 public:
  struct States;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

  bool IsDying() const override;
  void Die() override;
  void Respawn() override;

 private:
  using Zones = std::vector<Ref<TriggerPickup>>;
  Zones FindZones(const char* name) const;
  static bool IsAnyEntered(const Zones& zones);

  void ResetTriggerPickups();
  void TeleportTo(Vector3 place);
  void LookAtHer();
  void ShowSmoke() const;  // round its middle
  void ShowShadow(const char* clip);

  Ref<SpriteAnimator> animator, waterShadow;
  Zones appearTriggerPickups, teleportTriggerPickups, disappearTriggerPickups;
  std::vector<Ref<SeahorseSmall>> seahorseSmalls;
  Vector3 startPosition;
  Hidden<States> states;
};
