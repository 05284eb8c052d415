#pragma once
#include "kit/Platform.h"

/// Takes the pieces of the story slates that she has found.
class Shrine : public Component {
 public:
  bool ShouldPlayPoweringSequence() const { return UNBUILT(), false; }
  void PlayPoweringSequence(bool save) { UNBUILT(); }
  void DepositSlatePieces() { UNBUILT(); }
};
