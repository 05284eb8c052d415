#pragma once
#include "kit/Platform.h"

/// A pad that charges under the heroine and then throws her up, low and high in turn.
class BouncyFlower : public Component {
 public:
  void Charge(bool highBounce) { UNBUILT(); }  // when done it calls `MainCharacterMove::BounceOffBouncyFlower`
  void Bounce(bool highBounce) { UNBUILT(); }

  void OnTeleport(Vector2 offset) { UNBUILT(); }  // it has been moved along with her

  float highBounceScale = 1;  // of her speed early in a high bounce
  float fallingCameraSettingsYOffset = -4.1f, fallingCameraSettingsYSpeed = 3.5f;  // while she falls after one
};
