#pragma once
#include <string>

#include "engine/maths/Box.h"

/// The window, which stands for a phone's screen: it shows all of that screen, whatever its own size and shape.
namespace engine::Window {

enum class Mode {
  Visible,
  Offscreen,  // real drawing without a display
};

/// Returns nothing, or a message that says what is missing. Without a size the window is as tall as fits the display.
std::string Open(Mode mode, const std::string& title, int width = 0, int height = 0);
void Close();
bool IsVisible();

/// Passes on what the player does. While the window is minimised this call waits, and no clock counts that time. False
/// once the window has been closed.
bool HandleEvents();
/// Shows what was drawn, then waits for the display, or for as long as the target of `Screen::SetPacing` says.
void Present();

// In pixels of the display.
int Width();
int Height();
/// The part that shows the phone's screen, from the lower left.
Rect PhoneArea();

}  // namespace engine::Window
