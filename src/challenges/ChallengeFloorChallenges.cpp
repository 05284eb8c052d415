#include "challenges/ChallengeFloorChallenges.h"

#include "kit/Platform.h"

namespace ChallengeFloorChallenges {

bool IsChallengeActive() { return UNBUILT(), false; }
bool IsChallengeRunning() { return UNBUILT(), false; }
bool IsPearlAvoidanceChallengeActive() { return UNBUILT(), false; }
bool IsSkullAvoidanceChallengeActive() { return UNBUILT(), false; }
bool IsSkullCollectionChallengeActive() { return UNBUILT(), false; }
bool IsPowerupModifierActive() { return UNBUILT(), false; }
bool JustStartedPearlAvoidanceWithAttractMagnetChallenge() { return UNBUILT(), false; }
void Update() { UNBUILT(); }
void OnEnterChallengeFloorEntrance(ChallengeFloorSlots&) { UNBUILT(); }
void ActivateChallengeCombo(LevelGeneration::DifficultyRanks, const LevelGeneration::SectionStats&,
                            const ChallengeTweaks&, const ChallengeCombo&) {
  UNBUILT();
}
void RejectActiveChallenge() { UNBUILT(); }
void ActiveChallengeStart() { UNBUILT(); }
void AboutToReachEndActiveChallenge() { UNBUILT(); }
void ReachEndActiveChallenge() { UNBUILT(); }
void ReachDropToFloorActiveChallenge() { UNBUILT(); }
void ExitActiveChallenge() { UNBUILT(); }
void OnMainCharacterGoInsideBubble() { UNBUILT(); }
void OnMainCharacterInsideBubbleStartedShowingChallengeFloorExit() { UNBUILT(); }
void OnMainCharacterLeaveBubble() { UNBUILT(); }
void OnMainCharacterFallingTeleported() { UNBUILT(); }

}  // namespace ChallengeFloorChallenges
