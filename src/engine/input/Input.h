#pragma once
#include <string_view>
#include <vector>

#include "engine/maths/Vector.h"

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
  int finger = 0;  // the lowest number that is free; stays the same while it is down
  TouchPhase phase = TouchPhase::Began;
  Vector2 position;
};

enum class Key { A, B, C, D, S, U, W, Seven, Space, Enter, Up, Down, Left, Right, Control, Command, Back, Count };

/// What the player does, constant within a frame. Positions are pixels of `Screen`, from the lower left.
/// The mouse is finger 0. Finger 0 is also the pointer and the primary button, finger 1 the secondary one.
namespace Input {

enum class Button { Primary, Secondary };

const std::vector<Touch>& Touches();  // in the order of touching
bool HasTouch();                      // whether the device has a touch screen
void SetHasTouch(bool hasTouch);
bool IsByMouse();  // whether the last finger was the mouse
void SetByMouse(bool isByMouse);

Vector2 Pointer();
bool Held(Button button);
bool WentDown(Button button);
bool WentUp(Button button);
/// "Mouse X": how far the pointer moved in this frame, 0.05 a pixel.
float Axis(std::string_view name);

bool KeyHeld(Key key);
bool KeyWentDown(Key key);

/// What was written in this frame; '\b' takes away a character, '\n' ends.
std::string_view Typed();
/// Shows a phone's keyboard, or hides it.
void SetKeyboard(bool isWanted);
bool IsKeyboardWanted();

/// For knobs that act as a mouse: the pointer is hidden and only turns the axis, without end.
void SetPointerLocked(bool locked);
bool IsPointerLocked();
/// For scenes that draw a pointer of their own.
void SetPointerVisible(bool visible);
bool IsPointerVisible();

// Events from outside, reported by the window or a test. It takes effect with the next frame. A finger does one thing
// a frame, so even a quick tap has a beginning and an end.
void FingerDown(int finger, Vector2 position);
void FingerMove(int finger, Vector2 position);
void FingerUp(int finger);
void FingerCancel(int finger);
void MovePointer(Vector2 position);  // without touching
void Turn(float pixels);             // while the pointer is locked
void SetKey(Key key, bool held);
void Type(std::string_view text);
void Reset();

void BeginFrame();

}  // namespace Input
}  // namespace engine
