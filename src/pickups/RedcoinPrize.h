#pragma once
#include "kit/Platform.h"
#include "kit/RedcoinCollectedSlateIds.h"

/// Hands her a red coin for what she has done. Its piece is recorded at once; when she has taken the coin, the piece is
/// shown, unless the save had it before.
namespace RedcoinPrize {

struct Prize {
  RedcoinCollectedSlateIds slate;
  Vector3 place;
  bool hangsInTheAir = false;   // else it leaps up, falls, and goes on hopping
  Vector2 autojumpScale{1, 1};  // of its hops
};

/// `onTaken` is called when the coin has gone, `onSeen` when the player has seen the piece, too.
void Spawn(const Prize& prize, const Callback<void()>& onTaken, const Callback<void()>& onSeen);

}  // namespace RedcoinPrize
