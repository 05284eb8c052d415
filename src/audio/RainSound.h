#pragma once
#include "audio/AudioHub.h"
#include "kit/Platform.h"

/// The sound of rain, until its object is switched off.
class RainSound : public Component {
 protected:
  void OnEnabled() override { AudioHub::Current().rain.Follow(1); }
  void OnDisabled() override { AudioHub::Current().rain.Follow(-1); }
};
