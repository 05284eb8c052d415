#pragma once
#include "challenges/ChallengeFloorRoom.h"
#include "kit/Side.h"
#include "ui/pages/TakenScreen.h"

class BasePickup;
class ChallengeFloorSlots;

/// The first room of a challenge floor. Its machine shows the rule, then she is free to accept: one path leads over the
/// start line, the other past the challenge to the last room.
class ChallengeFloorEntrance : public ChallengeFloorRoom {
 public:
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void OnOpen();
  void OnStartPulling();
  void OnFinishPullingSlot(int slot, bool isDoorClosed);
  void OnFinishPulling();
  Routine ExplainRule();
  Routine TakePowerup();
  void ExplainFloatyBoots();
  void OnReject();
  void OnStartLine(BasePickup&, Side);

  Ref<ChallengeFloorSlots> slots;
  VexaUI::TakenScreen screen;
};
