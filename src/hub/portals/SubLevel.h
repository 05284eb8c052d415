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
  /// Shows the sign above the door. She sees it being completed once, when she passes after her first visit there; the
  /// setting `hasSeenCompleting` remembers that.
  void ShowSign(bool& hasSeenCompleting) const;
};
