#pragma once
#include "engine/device/Device.h"

/// Asks once for a rating in the store.
class ReviewSystem {
 public:
  void RequestReview() {
    if (!std::exchange(hasAsked, true)) engine::Device::RequestReview();
  }

 private:
  bool hasAsked = false;
};
