#pragma once
#include <optional>

#include "kit/Platform.h"

/// Wind and waves of the beach. They set in when the heroine has woken up, and the waves fade as she walks inland.
class AmbientSound : public Component {
 protected:
  void OnStep() override;

 private:
  std::optional<float> wokenUpTime;  // game time
  bool hasStarted = false, hasFadedOut = false;
};
