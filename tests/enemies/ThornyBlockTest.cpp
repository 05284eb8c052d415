#include "enemies/ThornyBlock.h"

#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "levelgen/EndlessRun.h"
#include "support/Level.h"

TEST(ThornyBlock, KillsHerUnlessSheWearsTheBoots) {
  for (bool hasBoots : {false, true}) {
    Level level({"......", "..1...", "......", "......", "......", "..2...", "......", "######"});
    auto& heroine = level.AddHeroine<MainCharacterMove>('1');
    if (hasBoots) heroine.ReceivePowerup(Powerups::BouncyBoots);
    level.Add<ThornyBlock>("_prefabs/_enemies/thornyBlock", level.At('2'));
    heroine.MoveToPosition(level.At('1'));
    EXPECT_TRUE(level.RunUntil(3, [&] { return hasBoots ? heroine.IsBouncingOffEnemy() : heroine.IsDying(); }));
  }
}

TEST(ThornyBlock, AppearsOnlyWhereTheBootsAreGiven) {
  for (bool hasBoots : {true, false}) {
    size_t count = 0;
    for (int seed = 0; seed < 4; ++seed) {
      EndlessRun run(seed,
                     {"-biome=S1_4", hasBoots ? "-challenge=PickupPearls,BouncyBoots" : "-challenge=PickupPearls"});
      for (const ThornyBlock* block : engine::Scenes::All<ThornyBlock>(engine::Inactive::Include))
        count += !block->NeedDestroyIfChallengeModifiers();
    }
    EXPECT_EQ(count > 0, hasBoots);
  }
}
