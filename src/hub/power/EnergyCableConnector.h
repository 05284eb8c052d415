#pragma once
#include "kit/Platform.h"

/// The door in which all cables of the story meet, or those of the endless floors. It has a light for each portal.
class EnergyCableConnector : public Component {
 public:
  static EnergyCableConnector* GetInstance(bool storyMode) { return UNBUILT(), nullptr; }

  void SwitchToTurnedOn(int iLevel) { UNBUILT(); }
  void SwitchToTurningOn(int iLevel) { UNBUILT(); }
  void SwitchToTurnedOff() { UNBUILT(); }
  /// On the first visit it wakes when she comes near, and opens the first portal.
  void EnableStartSequence() { UNBUILT(); }
  void HideExceptLightingSprites() { UNBUILT(); }
  Vector2 CameraFramePosition() const { return UNBUILT(), Flat(object().Position()); }
};
