#pragma once
#include "challenges/ChallengeTypes.h"
#include "kit/Platform.h"

/// Shows the rule of a running challenge: what is left to pick up, or may still be touched, the time, and the way
/// behind her.
class UIChallengeFloor {
 public:
  static void Show(const ChallengeFloorChallenges::ChallengeCombo& challengeCombo, bool useGoldChestIcon) { UNBUILT(); }
  static void SetProgress(float progress) { UNBUILT(); }  // 0 to 1
  static void SetTime(int time) { UNBUILT(); }            // whole seconds left
  static void SetPearls(int pearls) { UNBUILT(); }
  static void SetJesters(int jesters) { UNBUILT(); }  // skulls
  static void DestroyPowerup() { UNBUILT(); }         // she has lost what she wore
  static void ChallengeEnded(bool playerDied, bool playerFailedDuring, bool playerFailedAtEnd) { UNBUILT(); }
  static bool ShouldDisplay() { return UNBUILT(), false; }
};
