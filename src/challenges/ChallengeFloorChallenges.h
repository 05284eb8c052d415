#pragma once
#include "kit/ChallengeTypes.h"
#include "kit/DifficultyRanks.h"

class ChallengeFloorSlots;
namespace LevelGeneration {
struct SectionStats;
}

/// The challenge that she runs, if any: all questions are answered with no while there is none.
///
/// It belongs to its floor. The machine in the entrance makes it, the start line begins it, the exit pays and drops it;
/// it goes when its floor goes. Counters, music, gear and hazards follow from its state, so nobody else has to put them
/// back.
namespace ChallengeFloorChallenges {

bool IsChallengeActive();   // from the slot machine to the exit
bool IsChallengeRunning();  // from the start line until it is won or lost
bool IsPearlAvoidanceChallengeActive();
bool IsSkullAvoidanceChallengeActive();
bool IsSkullCollectionChallengeActive();
bool IsPowerupModifierActive();
/// Pearls that the magnet draws in at the start line don't count.
bool JustStartedPearlAvoidanceWithAttractMagnetChallenge();

void Update();

// Her progress through a challenge floor, reported by its rooms
void OnEnterChallengeFloorEntrance(ChallengeFloorSlots& slots);
/// Called by the machine when she steps on its button. Sets the blocks rolling.
void ActivateChallengeCombo(ChallengeFloorSlots& slots, LevelGeneration::DifficultyRanks rank,
                            const LevelGeneration::SectionStats& stats, const ChallengeTweaks& tweaks,
                            const ChallengeCombo& combo);
void RejectActiveChallenge();  // also when she never stepped on the button: takes her to the exit
void ActiveChallengeStart();
void AboutToReachEndActiveChallenge();  // won or lost from here on
void ReachEndActiveChallenge();
void ReachDropToFloorActiveChallenge();
void ExitActiveChallenge();

// What happens to the heroine
void OnMainCharacterGoInsideBubble();
void OnMainCharacterInsideBubbleStartedShowingChallengeFloorExit();
void OnMainCharacterLeaveBubble();
void OnMainCharacterFallingTeleported();

}  // namespace ChallengeFloorChallenges
