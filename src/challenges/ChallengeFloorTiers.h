#pragma once
#include "challenges/ChallengeTypes.h"

/// The boards that show how many challenges the player has won in this biome. All of a floor change together.
class ChallengeFloorTiers : public Component {
 public:
  using Tiers = ChallengeFloorChallenges::Tiers;

  static void SetCompletedChallenge(bool unlockingNewTier, int completedCount, Tiers tier) { UNBUILT(); }
  static void ShowLightOn(int light, bool stayActive, Tiers tier) { UNBUILT(); }
  static void TurnOnLight(int completedCount, bool active, Tiers tier) { UNBUILT(); }
};
