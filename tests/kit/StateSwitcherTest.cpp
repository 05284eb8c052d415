#include "kit/StateSwitcher.h"

#include <gmock/gmock.h>

#include "kit/GameTime.h"

namespace {

using testing::ElementsAre;

struct Lamp : ISwitchable {
  void SwitchState(int iState) override { states.push_back(iState); }
  bool CanSwitchState(int, bool) override { return isWilling; }
  std::vector<int> states;
  bool isWilling = true;
};

struct StateSwitcherTest : testing::Test {
  StateSwitcherTest() { GameTime::time = 0; }

  void PassUntil(float time) {
    constexpr float frame = 1 / 64.0f;  // exact, so that the clock doesn't drift
    GameTime::deltaTime = frame;
    while (GameTime::time < time) {
      GameTime::time += frame;
      switcher.Update();
    }
  }

  Lamp lamp;
  StateSwitcher switcher;
  std::vector<StateSwitcher::Slot> slots{{10, 1.0f}, {11, 2.0f}, {12, 3.0f}};
};

}  // namespace

TEST_F(StateSwitcherTest, PlaysTheIntroOnceAndKeepsTimeWithTheClock) {
  switcher.Initialize(lamp, slots, 0, 1, true, true);
  PassUntil(7.5f);
  EXPECT_THAT(lamp.states, ElementsAre(10, 11, 12, 11));
  EXPECT_NEAR(switcher.CurrentLoopTime(), 2.5f, 1e-4f);

  Lamp late;
  StateSwitcher other;
  other.Initialize(late, slots, 0, 1, true, true);
  EXPECT_EQ(other.ActiveSlotIndex(), switcher.ActiveSlotIndex()) << "whenever it is made, it is in phase";
}

TEST_F(StateSwitcherTest, StaysInItsLastSlotWithoutLooping) {
  switcher.Initialize(lamp, slots, 0, 0, false);
  PassUntil(20);
  EXPECT_THAT(lamp.states, ElementsAre(10, 11, 12));
}

TEST_F(StateSwitcherTest, ARefusedSlotStartsInFullOnceItIsAccepted) {
  switcher.Initialize(lamp, slots, 0, 0, true, true);
  lamp.isWilling = false;
  PassUntil(5);
  EXPECT_THAT(lamp.states, ElementsAre(10));
  lamp.isWilling = true;
  PassUntil(6.9f);
  EXPECT_THAT(lamp.states, ElementsAre(10, 11)) << "two seconds are not over";
  PassUntil(7.1f);
  EXPECT_THAT(lamp.states, ElementsAre(10, 11, 12));
}

TEST_F(StateSwitcherTest, ContinuesWhereItWasPaused) {
  for (bool catchup : {false, true}) {
    for (int loopTo : {0, 2}) {
      GameTime::time = 50;
      switcher = {};
      switcher.Initialize(lamp, slots, 0, loopTo, true);
      PassUntil(50.5f);
      switcher.Pause(60, catchup);
      PassUntil(59);
      EXPECT_NEAR(switcher.CurrentLoopTime(), 0.51f, 0.02f);
      PassUntil(60);
      EXPECT_NEAR(switcher.CurrentLoopTime(), 0.51f, 0.03f) << "loop to " << loopTo << ", catching up " << catchup;
      EXPECT_EQ(switcher.IsCatchingUp(), catchup);
      PassUntil(80);
      EXPECT_FALSE(switcher.IsCatchingUp());
    }
  }
}
