#pragma once
#include "engine/maths/Box.h"

namespace engine {

/// The interface of a component that gives the text beside it a rectangle, as on a canvas.
class TextArea {
 public:
  virtual ~TextArea() = default;
  virtual Rect Area() const = 0;           // from the object's place, in pixels of the game
  virtual float ScreenPixels() const = 0;  // of the phone's screen for one of the game
};

}  // namespace engine
