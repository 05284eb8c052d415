#pragma once
#include "challenges/ChallengeFloorRoom.h"
#include "challenges/LampRow.h"
#include "kit/Side.h"
#include "ui/pages/TakenScreen.h"

class BasePickup;
class ChallengeFloorSlots;

/// The lamps of the house: they run, faster while its blocks roll, and shine when these rest.
class ChallengeFloorEntranceLights : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, lights, extraLights); }

  void IncreaseFlashSpeed() { row->SetSpeed(20); }
  void StartFlashing() { row->Flash(90); }

 protected:
  void OnFirstRun() override { row.emplace(lights, extraLights, LampRow::State::Spinning, 3.5f); }
  void OnStep() override { row->Step(); }

 private:
  LampRow::Lamps lights, extraLights;  // authored
  std::optional<LampRow> row;
};

/// The first room of a challenge floor. Its machine says the rule, then she is free to take it: one way leads over the
/// start line, the other one past the challenge to the last room.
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
