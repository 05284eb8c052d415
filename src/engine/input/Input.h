#pragma once
#include <string_view>
#include <vector>

#include "engine/maths/Vector.h"

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };
struct Touch {
  int finger = 0;
  TouchPhase phase = TouchPhase::Began;
  Vector2 position;
};
enum class Button { Primary, Secondary };
enum class Key { A, B, C, D, S, U, W, Seven, Space, Up, Down, Control, Command, Back, Count };

/// What the player does, constant within a frame. Positions are pixels of `Screen`, from the lower left.
/// The mouse is finger 0; the first finger is also pointer and primary button.
namespace Input {

const std::vector<Touch>& Touches();  // in the order of touching
bool HasTouch();                      // the device has a touch screen
Vector2 Pointer();
bool Held(Button button);
bool WentDown(Button button);
bool WentUp(Button button);
float Axis(std::string_view name);    // "Mouse X": 0.05 for a pixel moved in this frame
bool KeyHeld(Key key);
bool KeyWentDown(Key key);
void SetCursor(bool locked, bool visible);

// For whatever feeds it: the window, or a test. Takes effect with the next frame.
void FingerDown(int finger, Vector2 position);
void FingerMove(int finger, Vector2 position);
void FingerUp(int finger);
void SetSecondary(bool held);
void SetKey(Key key, bool held);
void SetHasTouch(bool hasTouch);
void Reset();
void BeginFrame();

}  // namespace Input
}  // namespace engine
