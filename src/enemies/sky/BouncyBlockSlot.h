#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

/// A socket for one `BouncyBlock`.
class BouncyBlockSlot : public Component {
 public:
  bool isSlotted = false;  // a block is in it, or on its way

  /// Makes room for a block in front of its picture, and returns the block's sorting order.
  int PushRenderOrder() {
    ShowBehind(1);
    return startOrder;
  }
  void RestoreRenderOrder() { ShowBehind(0); }
  void BeginAnew() { isSlotted = false; }

  /// The first free one within that distance of a point, or none.
  static BouncyBlockSlot* IsThereAnyCloserThan(Vector2 point, float distance, const BouncyBlockSlot* except = nullptr);

 private:
  void ShowBehind(int steps);

  Ref<engine::Sprite> sprite;  // found when it is first needed: a block may be created before its socket
  int startOrder = 0;
};
