#pragma once
#include <optional>

#include "kit/ChallengeTypes.h"
#include "kit/RedcoinCollectedSlateIds.h"
#include "levelgen/Progression.h"
#include "levelgen/SectionStats.h"

enum class Powerups;

/// Which rules may come up on a challenge floor, how much time they leave, and what they ask for.
namespace ChallengeFloorChallenges {

using LevelGeneration::DifficultyRanks;
using LevelGeneration::SectionStats;
using LevelGeneration::StageNames;

// What is unlocked in a biome, by the tier that was reached and the challenges won in it
Modifiers FindUnlockedModifiersForTier(Tiers tier, int completedCount, StageNames biome);
PlayerPearlBehaviours FindUnlockedPlayerPearlBehavioursForTier(Tiers tier, int completedCount, StageNames biome);

// The same for the player's own progress in the active biome
/// The rule that must come next, because it teaches something new.
std::optional<ChallengeCombo> NeedFixedChallengeCombo();
/// Returns false when that leaves nothing to choose from.
bool DisableLockedModifiersForActiveBiomeAndCompletedChallengeCountInUnlockedChallengeTier(Modifiers& modifiers,
                                                                                           bool noneModifierAllowed);
bool IsPlayerPearlBehaviourUnlocked(const ChallengeCombo& combo);

/// Does a section hold enough for the rule?
bool CanUseChallengeComboForSectionStats(const SectionStats& stats, StageNames biome, const ChallengeCombo& combo,
                                         bool debugLog = false);
/// Whole seconds.
int CalculateChallengeTime(float timeScale, const SectionStats& stats, Tiers tier, PlayerPearlBehaviours behaviour,
                           Modifiers modifier, DifficultyRanks rank, bool applyRounding);

// How much she must pick up, or may at most
int CalculatePickupChallengePearls(const SectionStats& stats, Tiers tier, StageNames biome, Modifiers modifier,
                                   DifficultyRanks rank);
int CalculateAvoidPickupChallengeCount(const SectionStats& stats, Tiers tier, StageNames biome, Modifiers modifier,
                                       DifficultyRanks rank);
int CalculatePickupSkullsChallengeCount(const SectionStats& stats, Tiers tier, DifficultyRanks rank);
int CalculateAvoidSkullsChallengeCount(const SectionStats& stats, Tiers tier, Modifiers modifier, DifficultyRanks rank);

int GetChallengeCountForTier(Tiers tier);  // to win before the next tier
Tiers NextTier(Tiers tier);
/// The slate that reaching the tier is rewarded with.
RedcoinCollectedSlateIds UnlockedTierToRedcoinCollectedSlateId(Tiers tier, StageNames biome);

constexpr bool IsPowerupModifier(Modifiers modifiers) {
  using enum Modifiers;
  return (modifiers & (PearlMagnet | BouncyBoots | FloatyBoots)) != None;
}
Powerups PowerupModifierToMainCharacterMovePowerup(Modifiers modifier);
ChallengeFloorSlotsIcons ModifiersToChallengeFloorSlotsIcons(Modifiers modifier);

}  // namespace ChallengeFloorChallenges
