#pragma once
#include "challenges/ChallengeFloorRoom.h"
#include "objects/FallingWall.h"

/// The last room of a challenge floor. Its zones tell `ChallengeFloorChallenges` how far she has come; its wall opens
/// when she has her prize.
class ChallengeFloorExit : public ChallengeFloorRoom {
 public:
  // Where she and the chest come down
  Vector2 MainCharacterSpawnPointFailPosition() const { return PlaceOf("mainCharacterSpawnPointFail"); }
  Vector2 ChestSpawnPointSucceedPosition() const { return PlaceOf("chestSpawnPointSucceed"); }
  Vector2 ChestSpawnPointFailPosition() const { return PlaceOf("chestSpawnPointFail"); }

  ::FallingWall& FallingWall() const { return Part<::FallingWall>("fallingWall"); }

  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  Vector2 PlaceOf(std::string_view child) const { return Flat(object().Child(child)->Position()); }
  static void OnLeave();
};
