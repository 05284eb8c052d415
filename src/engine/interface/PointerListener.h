#pragma once
#include "engine/maths/Vector.h"

namespace engine {

/// An action of a finger on the interface. Places are pixels of `Screen`.
struct PointerEvent {
  Vector2 position, delta, pressPosition;
  float pressTime = 0;  // of `Time::UnscaledNow`
  int finger = 0;
};

/// The interface of components that fingers touch. Each function returns whether it took the event; if not, the
/// object above gets it. A press begins at the uppermost element with `isHit` below the finger.
class PointerListener {
 public:
  virtual ~PointerListener() = default;

  // The first finger comes onto the element; the last one leaves it, or is lifted. While nothing touches the screen,
  // the pointer lies on the undermost element.
  virtual void OnEnter(const PointerEvent&) {}
  virtual void OnExit(const PointerEvent&) {}

  /// Asked before all others, the outermost first. A listener that takes this keeps the finger from everything below.
  virtual bool OnCatch(const PointerEvent&) { return false; }
  virtual bool OnDown(const PointerEvent&) { return false; }
  virtual void OnUp(const PointerEvent&) {}  // for the one that took the press; earlier if another takes the drag
  /// The finger was lifted where it had pressed, and nobody took a drag in between.
  virtual bool OnClick(const PointerEvent&) { return false; }

  // After a distance of 4 units. A whole drag goes to the first listener that takes any part of it.
  virtual bool OnBeginDrag(const PointerEvent&) { return false; }
  virtual bool OnDrag(const PointerEvent&) { return false; }
  virtual void OnEndDrag(const PointerEvent&) {}

  // Sent when it is pressed, and when something else is after that.
  virtual bool OnSelect(const PointerEvent&) { return false; }
  virtual void OnDeselect(const PointerEvent&) {}
};

/// Tells the listeners what fingers do, before the steps of a frame.
namespace Pointers {
void Frame();
}

}  // namespace engine
