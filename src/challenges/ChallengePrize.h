#pragma once

class ChallengeFloorExit;

/// The prize that she gets at the exit of a challenge floor. Its wall opens when she has it, or when it is gone.
namespace ChallengePrize {

/// Pays for a challenge that was won: a chest, or a piece of a slate if it was the last one before the next tier. The
/// save counts it.
void Pay(const ChallengeFloorExit& exit);
void GiveConsolation(const ChallengeFloorExit& exit);

}  // namespace ChallengePrize
