#include "support/Checkpoints.h"

#include <gtest/gtest.h>

#include "engine/maths/Random.h"
#include "heroine/MainCharacterMove.h"
#include "stage/SaveTotem.h"
#include "support/Logged.h"
#include "support/Player.h"
#include "support/Walker.h"

namespace {

void StandAt(engine::Vector2 place) {
  MainCharacterMove::Instance()->RespawnTo(engine::Vector3(place, 0), RespawnTypes::RespawnOnTheFloorStandingStill,
                                           true);
}

}  // namespace

void ExpectNoneMissed(const std::string& stage, std::span<const Approach> approaches) {
  Player player(stage, "checkpoints", Player::Pictures::No);
  for (const Approach& approach : approaches) {
    StandAt(approach.from);
    player.WalkTo(approach.to, 6);  // a portal may rise on the way
    float totem = engine::Scenes::Find(approach.totem)->Position().x;
    EXPECT_NEAR(MainCharacterMove::Instance()->RespawnPosition().x, totem, 0.1f) << approach.totem;
  }
}

void ExpectNoTraps(const std::string& stage, std::span<const Approach> approaches) {
  Logged logged;
  for (const Approach& approach : approaches) {
    Player player(stage, "random fingers", Player::Pictures::No);
    engine::Random::Seed(7);
    StandAt(approach.from);
    float least = 1e9f, most = -1e9f;
    for (int i = 0; i < 35 && MainCharacterMove::Instance(); ++i) {  // she may find the end
      player.WalkTo(player.Place().x + engine::Random::Range(-6.0f, 6.0f), engine::Random::Range(0.2f, 2.0f));
      least = std::min(least, player.Place().x), most = std::max(most, player.Place().x);
    }
    EXPECT_GT(most - least, 2) << "caught at " << player.Place().x << ", " << player.Place().y;
  }
  for (const std::string& line : logged.Lines()) EXPECT_FALSE(line.starts_with("error")) << line;
}

void ExpectPassable(const std::string& stage, std::span<const Approach> approaches,
                    const std::set<std::string>& tooHard) {
  const char* last = nullptr;
  for (const Approach& approach : approaches) {
    const char* from = std::exchange(last, approach.totem);
    if (tooHard.contains(approach.totem)) continue;
    Player player(stage, "walked", Player::Pictures::No);
    if (from) StandAt(Flat(engine::Scenes::Find(from)->Position()) + engine::Vector2(0, 0.7f));
    player.Wait(1);
    const auto& totem = engine::Scenes::Find(approach.totem)->Require<SaveTotem>();
    EXPECT_TRUE(Walker([&] { return totem.HasBeenActivated(); }).Passes()) << approach.totem;
  }
}
