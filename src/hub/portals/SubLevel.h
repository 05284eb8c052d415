#pragma once
#include "kit/Platform.h"
#include "kit/RedcoinCollectedSlateIds.h"

class ChallengeRoomEntrance;
class LevelPortal;

/// The secret stage behind a portal within a stage.
struct SubLevel {
  Ref<LevelPortal> levelPortal;
  RedcoinCollectedSlateIds redcoinCollectedSlateId = RedcoinCollectedSlateIds::None;  // it lies there
  Ref<ChallengeRoomEntrance> challengeRoomEntrance;                                   // may be left out

  void Describe(Fields& fields);

  bool IsComplete() const;
  bool CameFromThere() const;
  /// She sees the sign completed once: when she passes, back from there for the first time. `hasSeenCompleting` is the
  /// setting that remembers it.
  void ShowSign(bool& hasSeenCompleting) const;
};
