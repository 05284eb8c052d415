#include "challenges/ChallengeRules.h"

#include <gtest/gtest.h>

#include "services/SaveGame.h"
#include "support/Logged.h"

using namespace ChallengeFloorChallenges;
using enum Modifiers;
using enum PlayerPearlBehaviours;
using enum DifficultyRanks;
using StageNames::S1_2, StageNames::S1_3;

namespace {

/// A section with nothing in it but its length.
SectionStats Section(Point tileLength) {
  SectionStats stats{0, tileLength, true};
  for (int* count : {&stats.spawnerPickupPearlTotalValue, &stats.spawnerPickupPearlSpawnCount,
                     &stats.spawnerPickupPearlWillPrizeSpawnCount, &stats.spawnerAvoidPearlTotalValue,
                     &stats.spawnerAvoidPearlSpawnCount, &stats.spawnerAvoidPearlWillPrizeSpawnCount,
                     &stats.pickupPearlTotalValue, &stats.pickupPearlCount, &stats.avoidPearlTotalValue,
                     &stats.avoidPearlCount, &stats.enemyPickupPearlTotalValue, &stats.enemyPickupPearlCount,
                     &stats.enemyAvoidPearlTotalValue, &stats.enemyAvoidPearlCount, &stats.manekinekoCount})
    *count = 0;
  return stats;
}

}  // namespace

TEST(ChallengeRules, TimeGrowsWithTheSectionAndItsPearls) {
  SectionStats stats = Section({20, 100});
  stats.spawnerPickupPearlSpawnCount = 30;
  stats.pickupPearlCount = 20;
  stats.manekinekoCount = 1;
  auto time = [&](PlayerPearlBehaviours behaviour, Modifiers modifier, DifficultyRanks rank, float scale = 0,
                  bool applyRounding = true) {
    return CalculateChallengeTime(scale, stats, Tiers::Tier0, behaviour, modifier, rank, applyRounding);
  };
  EXPECT_EQ(time(PickupPearls, Modifiers::None, Rank1), 45);
  EXPECT_EQ(time(PickupPearls, Modifiers::None, Rank1, 0, false), 41);
  EXPECT_EQ(time(Ignore, Modifiers::None, Rank2, 0, false), 18);
  EXPECT_EQ(time(Ignore, SpikeBlocks, Rank2, 0, false), 48);
  EXPECT_EQ(time(Ignore, Modifiers::None, Rank0, 2, false), 44);
  EXPECT_EQ(time(Ignore, Modifiers::None, Rank2, 100), 300) << "five minutes are the most";
}

TEST(ChallengeRules, AsksForWhatTheSectionHolds) {
  SectionStats stats = Section({20, 100});
  stats.spawnerPickupPearlTotalValue = 299;
  stats.avoidPearlTotalValue = 300;
  stats.spawnerPickupPearlWillPrizeSpawnCount = 5;
  auto canUse = [&](PlayerPearlBehaviours behaviour, StageNames biome = S1_2) {
    return CanUseChallengeComboForSectionStats(stats, biome, {false, behaviour});
  };
  EXPECT_FALSE(canUse(Ignore));
  EXPECT_FALSE(canUse(PickupPearls));
  EXPECT_TRUE(canUse(AvoidPearls));
  EXPECT_TRUE(canUse(PickupSkulls));
  EXPECT_FALSE(canUse(AvoidSkulls));
  stats.enemyPickupPearlTotalValue = 3;
  EXPECT_FALSE(canUse(PickupPearls));
  EXPECT_TRUE(canUse(PickupPearls, S1_3)) << "where a third of the enemies' pearls counts";

  using enum Tiers;
  EXPECT_EQ(CalculatePickupChallengePearls(stats, Tier4, S1_3, Modifiers::None, Rank0), 170);
  EXPECT_EQ(CalculatePickupChallengePearls(stats, Tier4, S1_3, Modifiers::None, Rank2), 285);
  EXPECT_EQ(CalculateAvoidPickupChallengeCount(stats, Tier0, S1_2, Modifiers::None, Rank2), 70);
  EXPECT_EQ(CalculateAvoidPickupChallengeCount(stats, Tier0, S1_2, PearlMagnet, Rank0), 295) << "never all of them";
  EXPECT_EQ(CalculatePickupSkullsChallengeCount(stats, Tier0, Rank2), 2);
  EXPECT_EQ(CalculateAvoidSkullsChallengeCount(stats, Tier0, Modifiers::None, Rank2), 3);
}

TEST(ChallengeRules, ACombinationSpansWhatItCanBecome) {
  const ChallengeCombo wide{true, PickupPearls, PearlMagnet | SpikeBlocks, true};
  const std::pair<ChallengeCombo, bool> cases[] = {{{true, PickupPearls, SpikeBlocks}, true},
                                                   {{false, PickupPearls, Modifiers::None}, true},
                                                   {{false, AvoidPearls, SpikeBlocks}, false},
                                                   {{false, PickupPearls, BouncyBoots}, false}};
  for (auto& [combo, expected] : cases) EXPECT_EQ(wide.Spans(combo), expected) << combo.ToString();
  EXPECT_FALSE(ChallengeCombo({false, PickupPearls, SpikeBlocks}).Spans({false, PickupPearls, Modifiers::None}));
  EXPECT_FALSE(ChallengeCombo({false, PickupPearls, SpikeBlocks}).Spans({true, PickupPearls, SpikeBlocks}));
}

TEST(ChallengeRules, ThirteenChallengesLeadToTheLastTier) {
  Logged log;
  int challenges = 0;
  std::vector<RedcoinCollectedSlateIds> slates;
  Tiers tier = Tiers::Tier0;
  for (; tier != Tiers::Tier4; slates.push_back(UnlockedTierToRedcoinCollectedSlateId(tier, S1_2))) {
    challenges += GetChallengeCountForTier(tier);
    tier = NextTier(tier);
  }
  EXPECT_EQ(challenges, 13);
  using enum RedcoinCollectedSlateIds;
  EXPECT_EQ(slates, (std::vector{Stage1_2ChallengeBronze, Stage1_2ChallengeSilver, Stage1_2ChallengeGold,
                                 Stage1_2ChallengeEnd}));
  EXPECT_TRUE(log.Lines().empty());
  EXPECT_EQ(NextTier(Tiers::Tier4), Tiers::None);
  EXPECT_EQ(log.Lines().size(), 1u);
}
