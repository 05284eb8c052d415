#pragma once
#include "challenges/rooms/ChallengeRoom.h"
#include "kit/Side.h"
#include "kit/StateMachine.h"

class BasePickup;
class Clayhead;
class GenericSprite;
class RisingLiquidStream;
class TriggerPickup;

/// A set of bells. Clay heads turn up in niches, one figure at a time, and no two runs have the same. Once she has
/// bounced on all heads of a figure the next one comes. At the end a floor comes to her, with a red coin, and light
/// lifts her out.
class ChallengeRoom_13 : public ChallengeRoom {
 public:
  struct States;

  ChallengeRoom_13();
  void Describe(Fields& fields) override;
  void OnMainCharacterSpawn();

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;
  void OnLost() override;
  void OnComplete() override;

 private:
  struct Clayheads {
    std::vector<Ref<Clayhead>> clayheads;
    void Describe(Fields& fields);
  };

  void ForEachHead(const std::function<void(Clayhead&)>& action) const;
  Clayhead* Head(int row, int column) const;  // none, with a message, where none is authored
  void Ring(Clayhead& head);
  void HideHeads() const;
  void ClearAway();  // heads, streams and pearls
  void SpawnPearl(std::string_view place);
  void OnPearlPickedUp(BasePickup& pearl, Side);
  void ShowFloor(bool show) const;
  void SpawnFloorDust() const;

  // Authored
  std::vector<Clayheads> clayheads;  // rows
  std::vector<Ref<RisingLiquidStream>> risingLiquidStreams;
  bool debugFromLastStage = false;  // begins with the end

  Ref<TriggerPickup> startTriggerPickup, exitTriggerPickup;  // if she walks out she has lost
  Ref<GenericSprite> floorSprite;
  std::vector<Ref<BasePickup>> pearls;
  bool hasStarted = false;
  int note = 0;
  Hidden<States> states;
};
