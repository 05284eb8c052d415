#pragma once
#include "engine/scene/Scene.h"

/// Rain sets in when the heroine enters the zone on the same object.
class AudioRainTrigger : public engine::Component {
 protected:
  void OnFirstRun() override;
};
