#pragma once
#include "engine/maths/Vector.h"

namespace engine {

/// What a finger does on the interface. Places are pixels of `Screen`.
struct PointerEvent {
  Vector2 position, delta, pressPosition;
  float pressTime = 0;  // of `Time::UnscaledNow`
  int finger = 0;
};

/// An interface of components that fingers touch. Each answers whether it took the event; what it leaves goes to the
/// object above. A press begins at the uppermost element below the finger that is to be hit (`Element::isHit`).
class PointerListener {
 public:
  virtual ~PointerListener() = default;

  // The first finger comes onto the element; the last one leaves it, or is lifted. While nothing touches the screen,
  // the pointer lies on the undermost element.
  virtual void OnEnter(const PointerEvent&) {}
  virtual void OnExit(const PointerEvent&) {}

  /// Asked before all others, the outermost first: who takes it keeps the finger from everything below.
  virtual bool OnCatch(const PointerEvent&) { return false; }
  virtual bool OnDown(const PointerEvent&) { return false; }
  virtual void OnUp(const PointerEvent&) {}  // for who took the press; earlier when another one takes the drag
  /// It was lifted where it was pressed, and nobody took a drag in between.
  virtual bool OnClick(const PointerEvent&) { return false; }

  // After a way of 4 units. All of a drag goes to the first one that takes any of it.
  virtual bool OnBeginDrag(const PointerEvent&) { return false; }
  virtual bool OnDrag(const PointerEvent&) { return false; }
  virtual void OnEndDrag(const PointerEvent&) {}

  // Pressed last, until something else is.
  virtual bool OnSelect(const PointerEvent&) { return false; }
  virtual void OnDeselect(const PointerEvent&) {}
};

/// Brings what fingers do to the listeners, before the steps of a frame.
namespace Pointers {
void Frame();
}

}  // namespace engine
