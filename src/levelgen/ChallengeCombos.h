#pragma once
#include <map>

#include "kit/GlobalRandom.h"
#include "levelgen/LevelLayout.h"

namespace LevelGeneration {

/// Returns the layout without the rules that the player has not unlocked, or with only the one that must come next.
/// Sections that have no rule left are dropped.
LevelLayout ExcludeInvalidChallengeCombos(const LevelLayout& layout);

/// Draws the rule of a challenge section. Rules that came up lately rest for a while.
class ChallengeComboSelector {
 public:
  using ChallengeCombo = ChallengeFloorChallenges::ChallengeCombo;
  using PlayerPearlBehaviours = ChallengeFloorChallenges::PlayerPearlBehaviours;
  using Modifiers = ChallengeFloorChallenges::Modifiers;

  /// Draws a rule that the section holds enough for, with one modifier at most. Returns nothing if there is none.
  std::optional<ChallengeCombo> Draw(const std::vector<ChallengeCombo>& authored, const SectionStats& stats,
                                     SeededRandom& random) const;
  void OnSelect(PlayerPearlBehaviours behaviour, Modifiers modifier);

 private:
  float CalculatePriority(const ChallengeCombo& combo) const;

  std::map<PlayerPearlBehaviours, int> playerPearlBehavioursStepSinceLastSelectCount;
  std::map<Modifiers, int> modifiersStepSinceLastSelectCount;
};

}  // namespace LevelGeneration
