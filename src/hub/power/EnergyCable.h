#pragma once
#include "kit/Platform.h"

/// Light runs through it: from a portal to the connector, and on to what that opens. Halfway, at the connector, it may
/// stop or begin.
class EnergyCable : public Component {
 public:
  void StartPoweringUpFromStartToEndAndDontDisappear() { UNBUILT(); }
  void StartPoweringUpFromStartToConnectorAndDisappear(bool moveCameraDown, bool useEndlessModeEnergyCableConnector) {
    UNBUILT();
  }
  void StartPoweringUpFromConnectorToEndAndDontDisappear(Vector2 endPosition) { UNBUILT(); }
  void PoweredUpFromConnectorToEndAndDontDisappear() { UNBUILT(); }
  void PoweredDown() { UNBUILT(); }

  bool IsPoweringUp() const { return UNBUILT(), false; }
  float LastStartPoweringUpTime() const { return UNBUILT(), -1.0f; }  // game time; -1: never
  void ClearLastStartPoweringUpTime() { UNBUILT(); }
  float FindAnimationTimeFromStartToConnectorAndDontDisappear() const { return UNBUILT(), 0.0f; }  // seconds
  float FindAnimationTimeFromStartToConnectorAndDisappear() const { return UNBUILT(), 0.0f; }
};
