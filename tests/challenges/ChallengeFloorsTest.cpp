#include <gtest/gtest.h>

#include "challenges/ChallengeFloorEntrance.h"
#include "challenges/ChallengeFloorExit.h"
#include "levelgen/EndlessRun.h"
#include "support/Logged.h"

namespace {

/// The only one of the floor.
template <class T>
T& Find() {
  auto all = engine::Scenes::All<T>();
  EXPECT_EQ(all.size(), 1u);
  return *all.at(0);
}

}  // namespace

// Else she would wait for ever for the one that must come next.
TEST(ChallengeFloors, CanBeBuiltHoweverManyAreWon) {
  constexpr int last = 14;
  for (const std::string& place : EndlessRun::Places())
    for (int won = 0; won <= last; ++won) {
      SCOPED_TRACE("place " + place + ", won " + std::to_string(won));
      Logged whatWasTriedInVain;
      EndlessRun run(won, {"-biome=S" + place, "-challenge=" + std::to_string(won)});
      Find<ChallengeFloorEntrance>();
      Find<ChallengeFloorExit>();
      EXPECT_LE(run.Generator().FailedGenerationAttemptCount(), 5);
    }
}
