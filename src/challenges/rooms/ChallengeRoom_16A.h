#pragma once
#include "challenges/rooms/ChallengeRoom.h"

class BouncyBlock;
class CollapsingLand;

/// The shape sorter, in the sky. Each picture on its wall lacks a block, one of them two. With each picture completed,
/// a piece of land falls and opens the way down; with the last one, light lifts her out.
class ChallengeRoom_16A : public ChallengeRoom {
 public:
  ChallengeRoom_16A();
  void OnMainCharacterSpawn();

 protected:
  void OnCreate() override;
  void Enter() override;

 private:
  void OnStartedSlotting(int block);
  Routine ShowWholePicture(size_t picture);

  std::vector<Ref<BouncyBlock>> bouncyBlocks;
  std::vector<Ref<CollapsingLand>> collapsingLands;
};
