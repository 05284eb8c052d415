#pragma once
#include "engine/scene/Scene.h"

/// A cloud that rains, pours and thunders by turns.
class RainyCloudBody : public engine::Component {
 public:
  bool HasFullyAppeared() const {
    UNBUILT();
    return true;
  }
};
