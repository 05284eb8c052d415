#include <gtest/gtest.h>

#include "challenges/ChallengeFloorEntrance.h"
#include "challenges/ChallengeFloorExit.h"
#include "challenges/ChallengeFloorTiers.h"
#include "levelgen/EndlessRun.h"
#include "support/Logged.h"

namespace {

/// The only T on the floor.
template <class T>
T& Find() {
  auto all = engine::Scenes::All<T>();
  EXPECT_EQ(all.size(), 1u);
  return *all.at(0);
}

}  // namespace

// Otherwise she would wait for ever for the challenge that must come next.
TEST(ChallengeFloors, CanBeBuiltHoweverManyChallengesAreWon) {
  constexpr int last = 14;
  for (const std::string& place : EndlessRun::Places())
    for (int won = 0; won <= last; ++won) {
      SCOPED_TRACE("place " + place + ", won " + std::to_string(won));
      Logged failedAttempts;
      EndlessRun run(won, {"-biome=S" + place, "-challenge=" + std::to_string(won)});
      Find<ChallengeFloorEntrance>();
      Find<ChallengeFloorExit>();
      EXPECT_LE(run.Generator().FailedGenerationAttemptCount(), 5);
    }
}

TEST(ChallengeFloors, BoardsShowWhatIsWon) {
  struct {
    int won;
    const char* icon;
    size_t lit;
  } boards[] = {
      {0, "tier0_unlocked", 0}, {1, "tier1_unlocked", 1}, {8, "tier2_unlocked", 8}, {13, "tier4_unlocked", 13}};
  for (auto [won, icon, lit] : boards) {
    SCOPED_TRACE(won);
    EndlessRun run(0, {"-biome=S1_2", "-challenge=" + std::to_string(won)});
    const engine::Object& board = Find<ChallengeFloorTiers>().object();
    auto clip = [&](const std::string& part) { return board.Get<SpriteAnimator>(part)->Current()->name; };
    run.Run(0.1f);
    EXPECT_EQ(clip("icon"), icon);
    EXPECT_EQ(board.Child("tierLights")->IsSelfActive(), won < 13);
    for (size_t light = 0; light < 13 && won < 13; ++light) {
      bool isCorner = light == 4 || light == 8;
      EXPECT_EQ(clip("tierLights/light" + std::to_string(light)),
                (isCorner ? "cornerLight_" : "light_") + std::string(light < lit    ? "on"
                                                                     : light == lit ? "onStayActive"
                                                                                    : "off"));
    }
  }
}
