#pragma once
#include <vector>

#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

/// A room on the endless floors whose portals show the other biomes that are open, each a different one. Portals that
/// are left over stay away.
class PortalRoom : public Component {
 public:
  using StageNames = CleanLevelLoader::StageNames;

  static std::vector<StageNames> FindPossibleTeleportingBiomes();
  static int FindPossibleTeleportingBiomeCount() { return static_cast<int>(FindPossibleTeleportingBiomes().size()); }

 protected:
  void OnCreate() override;
};

/// A zone that moves the heroine to its child "teleportTo", once in each of her lives.
class Teleporter : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, teleportWith); }
  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Ref<Object> teleportWith;  // comes along; may be left out
  Ref<Object> teleportTo;
  Ref<class TriggerPickup> triggerPickup;
  bool hasTeleported = false;
};
