#pragma once
#include "kit/Platform.h"

/// A cloud that rains, pours and thunders by turns.
class RainyCloudBody : public Component {
 public:
  bool HasFullyAppeared() const {
    UNBUILT();
    return true;
  }
};
