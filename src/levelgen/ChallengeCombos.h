#pragma once
#include <map>

#include "kit/GlobalRandom.h"
#include "levelgen/LevelLayout.h"

namespace LevelGeneration {

/// Without the rules that the player has not unlocked, or with that one alone which must come next, and without the
/// sections that have no rule left.
LevelLayout ExcludeInvalidChallengeCombos(const LevelLayout& layout);

/// Draws the rule of a challenge section. What came up lately rests for a while.
class ChallengeComboSelector {
 public:
  using ChallengeCombo = ChallengeFloorChallenges::ChallengeCombo;
  using PlayerPearlBehaviours = ChallengeFloorChallenges::PlayerPearlBehaviours;
  using Modifiers = ChallengeFloorChallenges::Modifiers;

  /// One that the section holds enough for, with one modifier at most. None when there is no such.
  std::optional<ChallengeCombo> Draw(const std::vector<ChallengeCombo>& authored, const SectionStats& stats,
                                     SeededRandom& random) const;
  void OnSelect(PlayerPearlBehaviours behaviour, Modifiers modifier);

 private:
  float CalculatePriority(const ChallengeCombo& combo) const;

  std::map<PlayerPearlBehaviours, int> playerPearlBehavioursStepSinceLastSelectCount;
  std::map<Modifiers, int> modifiersStepSinceLastSelectCount;
};

}  // namespace LevelGeneration
