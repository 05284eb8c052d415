#pragma once
#include <gtest/gtest.h>

#include "heroine/Heroine.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "support/Player.h"
#include "ui/pages/TakenScreen.h"

/// A player in a challenge room of a stage, from its door to the red coin, or to a death.
struct RoomPlayer : Player {
  RoomPlayer(const std::string& stage, const std::string& name, engine::Vector3 door)
      : Player(stage, name), room(*engine::Scenes::Find(name)), door(door) {}

  const engine::Object& room;
  const engine::Vector3 door;  // relative to the room

  static bool IsDying() { return Heroine::Instance()->IsDying(); }
  template <class T>
  const T& Part(const std::string& name, int number) const {
    return *room.Child(name + std::to_string(number))->GetBelow<T>(engine::Inactive::Include);
  }
  void Towards(float x) {
    constexpr float near = 0.08f;
    float distance = x - Place().x;
    std::abs(distance) < near ? Wait(1 / 60.0f) : Drag(engine::Clamp(distance * 1.2f, -1, 1));
  }
  virtual void WaitForWayIn() {}
  void Enter(float inside) {
    Heroine::Instance()->MoveToPosition(room.Position() + door);
    Wait(0.5f);
    WaitForWayIn();
    EXPECT_TRUE(WalkTo(room.Position().x + inside));
    EXPECT_TRUE(CurrentGameData::HasSetEndTime()) << "the run's clock stands still";
  }
  void ExpectLost() {
    EXPECT_TRUE(Wait(15, IsDying));
    EXPECT_TRUE(Wait(10, [] { return !Heroine::Instance()->IsDyingOrAppearing(); }));
    EXPECT_FALSE(CurrentGameData::HasSetEndTime());
  }
  void ExpectWon(RedcoinCollectedSlateIds slate, std::optional<float> wayOut = {}) {
    EXPECT_TRUE(Wait(15, [&] { return SaveGame::HasCollectedSlateId(slate); }));
    EXPECT_TRUE(Wait(30, [] { return !VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Counters); }))
        << "the coin falls to her";
    EXPECT_TRUE(WalkTo(room.Position().x + wayOut.value_or(door.x))) << "the way out is free";
    EXPECT_FALSE(CurrentGameData::HasSetEndTime());
  }
};
