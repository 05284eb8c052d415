#pragma once
#include "kit/Platform.h"

/// The challenge that she runs, if any: all questions are answered with no while there is none.
namespace ChallengeFloorChallenges {

inline bool IsChallengeActive() { return UNBUILT(), false; }   // from the slot machine to the exit
inline bool IsChallengeRunning() { return UNBUILT(), false; }  // from the start line until it is won or lost
inline bool IsPearlAvoidanceChallengeActive() { return UNBUILT(), false; }
inline bool IsSkullAvoidanceChallengeActive() { return UNBUILT(), false; }
inline bool IsSkullCollectionChallengeActive() { return UNBUILT(), false; }
inline bool IsPowerupModifierActive() { return UNBUILT(), false; }
/// Pearls that the magnet draws in at the start line don't count.
inline bool JustStartedPearlAvoidanceWithAttractMagnetChallenge() { return UNBUILT(), false; }

inline void Update() { UNBUILT(); }

// What happens to the heroine
inline void OnMainCharacterGoInsideBubble() { UNBUILT(); }
inline void OnMainCharacterInsideBubbleStartedShowingChallengeFloorExit() { UNBUILT(); }
inline void OnMainCharacterLeaveBubble() { UNBUILT(); }
inline void OnMainCharacterFallingTeleported() { UNBUILT(); }

}  // namespace ChallengeFloorChallenges
