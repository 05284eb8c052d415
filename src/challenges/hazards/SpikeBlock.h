#pragma once
#include "kit/Spawnable.h"

/// Blocks with thorns that rise through the view while a challenge brings them.
class SpikeBlock : public PoolMessageReceiver {
 public:
  static void Show() { UNBUILT(); }
  static void Hide() { UNBUILT(); }
  static void UpdateShow() { UNBUILT(); }
  static void OnMainCharacterTeleported(Vector2 offset) { UNBUILT(); }
};
