#pragma once
#include "kit/Platform.h"

namespace VexaUI {

/// Mirrors its object in languages that run from right to left. Below a mirrored object it turns back whatever has to
/// stay readable; a row that it turns back reverses its order.
class UIRtLAdjustment : public Component {
 public:
  bool alsoFlipTextAlignment = false;
  bool keepsSide = false;  // keeps its distance from the left

  void Describe(Fields& fields) override;
  void SetRtLScale();

 protected:
  void OnCreate() override;

 private:
  bool IsTurned() const;

  bool wasTurned = false;
};

}  // namespace VexaUI
