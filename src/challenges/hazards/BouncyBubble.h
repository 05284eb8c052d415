#pragma once
#include "kit/Spawnable.h"

/// Bubbles that rise through the view while a challenge brings them. She bounces off them, and they burst.
class BouncyBubble : public PoolMessageReceiver {
 public:
  static void Show() { UNBUILT(); }
  static void Hide() { UNBUILT(); }
  static void UpdateShow() { UNBUILT(); }
  static void OnMainCharacterTeleported(Vector2 offset) { UNBUILT(); }
};
