#pragma once
#include "kit/Platform.h"

namespace VexaUI {

/// Mirrors its object in languages that run from right to left. Below a mirrored one it turns back what has to stay
/// readable; a row that turns back reverses its order.
class UIRtLAdjustment : public Component {
 public:
  bool alsoFlipTextAlignment = false;
  bool keepsSide = false;  // stays as far from the left as it was

  void Describe(Fields& fields) override;
  void SetRtLScale();

 protected:
  void OnCreate() override;

 private:
  bool IsTurned() const;

  bool wasTurned = false;
};

}  // namespace VexaUI
