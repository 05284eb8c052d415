#pragma once
#include <string>

#include "engine/maths/Box.h"

/// The window that stands for a phone's screen. It shows that screen whole, at any size.
namespace engine::Window {

enum class Mode {
  Visible,
  Offscreen,  // real drawing without a display
};

/// False when there is no display or no graphics; `reason` then says what is missing.
bool Open(Mode mode, int width, int height, std::string& reason);
void Close();
bool IsOpen();

/// Hands input on. False once the player has closed the window.
bool HandleEvents();
void Present();

int Width();   // in pixels of the display
int Height();
Rect PhoneArea();  // the part that shows the phone's screen, from the lower left

}  // namespace engine::Window
