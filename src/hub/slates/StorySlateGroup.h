#pragma once
#include <vector>

#include "hub/slates/StorySlate.h"

/// Shows the slates over everything else: what she has found so far, or how pieces fall into place.
class StorySlateGroup : public Component {
 public:
  static StorySlateGroup* Instance() { return UNBUILT(), nullptr; }  // made when it is first asked for

  void ViewSlatePieces(const std::vector<RedcoinCollectedSlateIds>& collectedSlateIds, int iSlate) { UNBUILT(); }
  void UnlockMultipleStorySlatePieces(const std::vector<RedcoinCollectedSlateIds>& collectedSlateIds,
                                      const std::vector<RedcoinCollectedSlateIds>& slateIds) {
    UNBUILT();
  }
  // Once it is open; they run once
  void SetOnStartedDisappearingMethod(const Callback<void()>& method) { UNBUILT(); }
  void SetOnDisappearedMethod(const Callback<void()>& method) { UNBUILT(); }
};
