#pragma once

class ChallengeFloorExit;

/// What she gets at the exit of a challenge floor. Its wall opens when she has it, or when it is gone.
namespace ChallengePrize {

/// For a challenge that was won: a chest, or the piece of a slate with the last one before the next tier. The save
/// counts it.
void Pay(const ChallengeFloorExit& exit);
void GiveConsolation(const ChallengeFloorExit& exit);

}  // namespace ChallengePrize
