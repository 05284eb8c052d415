#pragma once
#include "collision/PlacementNotices.h"
#include "objects/FallingWall.h"

/// The last room of a challenge floor. Its zones tell `ChallengeFloorChallenges` how far she has come; its wall opens
/// when she has her prize.
class ChallengeFloorExit : public Component, public INotifiedOnPlaceChunk {
 public:
  // Where she and the chest come down, asked for when they do: the room may have been mirrored since it was made
  Vector2 MainCharacterSpawnPointFailPosition() const { return PlaceOf("mainCharacterSpawnPointFail"); }
  Vector2 ChestSpawnPointSucceedPosition() const { return PlaceOf("chestSpawnPointSucceed"); }
  Vector2 ChestSpawnPointFailPosition() const { return PlaceOf("chestSpawnPointFail"); }

  ::FallingWall& FallingWall() const { return object().Child("fallingWall")->Require<::FallingWall>(); }

 private:
  Vector2 PlaceOf(std::string_view child) const {
    const Object* place = object().Child(child);
    return Flat(place ? place->Position() : object().Position());
  }
};
