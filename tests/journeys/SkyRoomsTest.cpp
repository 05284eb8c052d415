#include <gtest/gtest.h>

#include "challenges/rooms/ChallengeRoomProgressTracker.h"
#include "enemies/sky/BouncyBlock.h"
#include "engine/graphics/Camera.h"
#include "support/RoomPlayer.h"

using engine::Vector3, VexaUI::TakenScreen;

namespace {

/// A player in a room behind a gap, whose planks appear while she waits at its edge.
struct PatientGuest : RoomPlayer {
  using RoomPlayer::RoomPlayer;

  void WaitForWayIn() override {
    const engine::Object& planks = *engine::Scenes::Find("bridge to the " + room.name)->Child("planks");
    float edge = Place().x + 1;
    for (int frame = 0; frame < 10 * 60 && !planks.IsActive(); ++frame) Towards(edge);
  }
};

struct Sorter : PatientGuest {
  Sorter() : PatientGuest("1-6", "sorter", {-5.5f, 31, 0}) {}

  /// Plays one frame: rides up and across, and drops to `x` when she is over that place.
  void DropTo(Vector3 place, float x, int storey) {
    constexpr float overIt = 1.6f, reach = 1.3f;
    Vector3 rotor = Part<Sprite>("rotor", storey).object().Position(), below = rotor - Place(), away = place - Place();
    bool rides = std::abs(below.x) < 1 && below.y < 0 && below.y > -1;
    bool drops = rides ? away.y < -overIt && std::abs(away.x) < reach : away.y < -1;
    float bed = room.Child("rotor" + std::to_string(storey))->Position().x;
    Towards(drops ? x : !rides ? bed : std::abs(below.x) < 0.1f ? Place().x : rotor.x);
  }
  /// Bounces a block into its socket. Hit on its left side, it moves to the right.
  bool Sort(int i, int storey, const char* socket) {
    constexpr float atEdge = 0.2f, near = 0.4f;
    const auto& block = Part<BouncyBlock>("bouncyBlockFlying", i);
    for (int frame = 0; frame < 30 * 60 && !IsDying(); ++frame) {
      if (block.IsSlottingOrSlotted()) return true;
      Vector3 place = block.object().Position(), offset = room.Child(socket)->Position() - place;
      DropTo(place, place.x - (std::abs(offset.x) < near ? 0 : engine::Sign(offset.x) * atEdge), storey);
    }
    return false;
  }
  /// Completes one picture, and goes down through the land that falls.
  void Complete(int picture) {
    struct Piece {
      int block, picture;
      const char* socket;
    };
    static constexpr Piece pieces[] = {
        {0, 0, "flower"}, {1, 1, "wheel"}, {2, 2, "right eye"}, {3, 2, "left eye"}, {4, 3, "sun"}};
    static constexpr float holes[] = {4.8f, 4, 5.1f};  // beside the blocks below
    int pearls = CurrentGameData::Pearls();
    for (const auto& [block, whole, socket] : pieces) {
      if (whole != picture) continue;
      const auto& prize = Part<BouncyBlock>("bouncyBlockFlying", block);
      if (!prize.HasSpawnedPrize()) pearls += prize.CalculatePearlTotalValue();
      ASSERT_TRUE(Sort(block, picture, socket)) << socket;
    }
    if (picture == 3) return;
    ASSERT_TRUE(Wait(9, [] { return !TakenScreen::Has(TakenScreen::Steering); }));
    EXPECT_GE(CurrentGameData::Pearls(), pearls) << "what the blocks pay comes to her before the land falls";
    ASSERT_TRUE(WalkTo(room.Position().x + holes[picture]));
    Wait(1.5f);
  }
};

struct Latches : PatientGuest {
  Latches() : PatientGuest("1-6", "latches", {-14.3f, 0.6f, 0}) {}

  /// Boards the platform that comes to her, and steps off onto the latch, or else on the wrong side.
  bool Ride(int i, bool toTheLatch = true) {
    const auto& rotor = Part<Sprite>("rotor", i);
    Vector3 latch = room.Child("challengeRoomProgressTrackerFloorButton" + std::to_string(i))->Position();
    for (int frame = 0; frame < 20 * 60 && !IsDying(); ++frame) {
      Vector3 offset = rotor.object().Position() - Place();
      if (!toTheLatch && Place().y > latch.y - 3) {
        Towards(room.Position().x + 0.4f);
      } else if (Place().y > latch.y + 0.5f) {
        if (std::abs(Place().x - latch.x) < 0.2f || TakenScreen::Has(TakenScreen::Borders)) return true;
        Towards(latch.x);
      } else if (rotor.IsMainCharacterStanding() || (rotor.IsUsable() && offset.y < -0.4f && offset.y > -1.5f)) {
        Towards(rotor.object().Position().x);
      } else {
        Wait(1 / 60.0f);
      }
    }
    return false;
  }
};

}  // namespace

TEST(Journey, TheShapesAreSorted) {
  SaveGame::Clear();
  Sorter player;
  constexpr Vector3 thorns[] = {{7.2f, 30.2f, 0}, {0.4f, 20.2f, 0}, {7.2f, 10.2f, 0}, {0.4f, 1.8f, 0}};
  for (int last = 0; last < 4; ++last) {
    SCOPED_TRACE(last);
    player.Enter(2.2f);
    for (int picture = 0; picture < last; ++picture) player.Complete(picture);
    Vector3 place = player.room.Position() + thorns[last];
    for (int frame = 0; frame < 20 * 60 && !player.IsDying(); ++frame) player.DropTo(place, place.x, last);
    player.ExpectLost();
  }
  player.Enter(2.2f);
  for (int picture = 0; picture < 4; ++picture) player.Complete(picture);
  const auto& lamps = player.Part<ChallengeRoomProgressTracker>("challengeRoomProgressTracker", 4);
  for (bool areFlashing : {true, false})
    ASSERT_TRUE(player.Wait(5, [&] { return lamps.IsUnlockingCornerOrCompleting() == areFlashing; }));
  EXPECT_LT(glm::distance(engine::Camera::Main()->object().Position().y, lamps.object().Position().y), 2)
      << "she sees them to the end";
  player.ExpectWon(RedcoinCollectedSlateIds::Stage1_6_A);
}

TEST(Journey, TheLatchesAreOpened) {
  SaveGame::Clear();
  Latches player;
  for (int last = 1; last <= 3; ++last) {
    SCOPED_TRACE(last);
    player.Enter(3);
    for (int latch = 1; latch < last; ++latch) ASSERT_TRUE(player.Ride(latch)) << latch;
    player.Ride(last, false);
    player.ExpectLost();
  }
  player.Enter(3);
  for (int latch = 1; latch <= 4; ++latch) ASSERT_TRUE(player.Ride(latch)) << latch;
  player.ExpectWon(RedcoinCollectedSlateIds::Stage1_6_B);
}
