#include "kit/Singleton.h"

#include <gtest/gtest.h>

#include "support/Logged.h"

namespace {
class Clock : public Singleton<Clock> {};
}  // namespace

TEST(Singleton, IsMadeOnceAndNotAgainAfterItsEnd) {
  Logged logged;
  Clock* clock = Clock::Instance();
  ASSERT_TRUE(clock);
  EXPECT_EQ(Clock::Instance(), clock);
  clock->object().DestroyNow();
  EXPECT_FALSE(Clock::Instance());
  engine::Frames::Quit();
}
