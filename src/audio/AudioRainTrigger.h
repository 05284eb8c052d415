#pragma once
#include "kit/Platform.h"

/// Rain sets in when the heroine enters the zone on the same object.
class AudioRainTrigger : public Component {
 protected:
  void OnFirstRun() override;
};
