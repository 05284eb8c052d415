#include <gtest/gtest.h>

#include "challenges/ChallengeFloorEntrance.h"
#include "challenges/ChallengeFloorExit.h"
#include "challenges/ChallengeFloorSlots.h"
#include "challenges/ChallengeFloorTiers.h"
#include "challenges/ChallengeRules.h"
#include "levelgen/EndlessRun.h"
#include "pickups/StaticPickup.h"
#include "support/Logged.h"
#include "support/Walker.h"

namespace {

using namespace ChallengeFloorChallenges;
using engine::Vector2;

/// The only one of the floor.
template <class T>
T& Find() {
  auto all = engine::Scenes::All<T>();
  EXPECT_EQ(all.size(), 1u);
  return *all.at(0);
}

/// The shortest way through a challenge that a walker finds, from the start line to the exit.
struct Way {
  float seconds = 0;
  int pearls = 0;  // that lie on it

  explicit Way(EndlessRun& run) {
    const auto& chunks = run.Generator().Chunks();
    const engine::TileMap& map = *run.Generator().DestTilemaps()[0];
    const auto &first = *chunks[2], &exit = *chunks[chunks.size() - 2];
    Heroine& heroine = run.DropHeroine(first.StartSocketWorldPosition(map));
    run.RunUntil(5, [&] { return heroine.IsOnTheFloor(); });
    std::vector<std::pair<Vector2, int>> pearls;
    for (const auto& chunk : chunks)
      for (const auto* pearl : chunk->GetComponentsInChildren<StaticPickup>())
        pearls.emplace_back(Flat(pearl->object().Position()), pearl->score);

    float begin = heroine.object().Position().y, end = exit.StartSocketWorldPosition(map).y;
    std::vector<Vector2> steps, shortest;
    Walker walker([&] {
      constexpr float leap = 1, storey = 4;  // units; whoever leaps begins another life
      Vector2 here = Flat(heroine.object().Position());
      if (!steps.empty() && glm::distance(steps.back(), here) > leap) steps.clear();
      steps.push_back(here);
      bool isWhole = here.y < end && steps.front().y > begin - storey;
      if (isWhole && (shortest.empty() || steps.size() < shortest.size())) shortest = steps;
      return here.y < end;
    });
    walker.patience = 2.5f;  // she is in a hurry
    walker.Explore(8000);
    seconds = walker.Play(30).fastest;
    for (const auto& [place, score] : pearls)
      if (std::ranges::any_of(shortest, [&, place = place](Vector2 step) {
            Vector2 away = glm::abs(step - place);
            return away.x < 0.45f && away.y < 0.7f;
          }))
        this->pearls += score;
  }
};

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

// There is time enough, even in the last tier and for the best. How many pearls lie in the way tells whether a kind of
// floor suits the rule to leave them.
TEST(Journey, ChallengesCanBeWon) {
  const char *wanted = std::getenv("WALKED_CHALLENGES"), *place = std::getenv("PLACE");
  int count = wanted ? std::atoi(wanted) : 2, wonCount = 0;
  for (int seed = 0; seed < count; ++seed) {
    EndlessRun run(seed,
                   {std::string("-biome=S") + (place ? place : "1_2"), "-difficulty=2", "-challenge=AvoidPearls"});
    constexpr auto rank = LevelGeneration::DifficultyRanks::Rank2;
    const auto& stats = run.Generator().CurrentFloor().stats;
    int time = CalculateChallengeTime(Find<ChallengeFloorSlots>().ChallengeTweaks().timeScale, stats, Tiers::Tier4,
                                      PlayerPearlBehaviours::Ignore, Modifiers::None, rank, true);
    int pearls = CalculateAvoidPickupChallengeCount(
        stats, Tiers::Tier2, SaveGame::GetLevelGenerationData().activeBiomeStageName, Modifiers::None, rank);
    Way way(run);
    wonCount += way.seconds > 0 && way.seconds < static_cast<float>(time);
    if (!wanted) continue;
    std::cout << "floor " << seed << ": " << way.seconds << " of " << time << " s, " << way.pearls
              << " pearls in the way, " << pearls << " allowed;";
    for (const auto& chunk : run.Generator().Chunks()) std::cout << ' ' << chunk->Name();
    std::cout << std::endl;
  }
  EXPECT_GE(wonCount * 3, count * 2);
}
