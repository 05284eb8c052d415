#pragma once
#include "challenges/rooms/ChallengeRoom.h"

class ActivePlatform;
class TriggeredSpawner;

/// Three gongs, in the furnace. Whichever she steps on is struck, and the others answer by lighting one more lamp. The
/// third stroke lifts her out.
class ChallengeRoom_15 : public ChallengeRoom {
 public:
  ChallengeRoom_15();
  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void Enter() override;
  void OnLost() override;
  void OnRedcoinTaken() override;

 private:
  void OnPlatformActive(ActivePlatform& platform);

  Ref<TriggeredSpawner> exitTriggeredSpawner;  // authored: leads on from the reward

  std::array<Ref<ActivePlatform>, 3> activePlatforms;
  std::vector<Ref<TriggeredSpawner>> triggeredSpawners;
  int activatedPlatformCount = 0;  // since she came in
};
