#include "engine/input/Input.h"

namespace engine::Input {

namespace {

struct Happening {
  int finger;
  TouchPhase phase;
  Vector2 position;
};

std::vector<Happening> waiting;  // until the next frame
std::vector<Touch> touches;
Vector2 pointer, lastPointer, nextPointer;
bool hasTouch = true, isByMouse = false;
float turned = 0, nextTurned = 0;
bool isPointerLocked = false, isPointerVisible = true;
constexpr size_t keyCount = static_cast<size_t>(Key::Count);
std::array<bool, keyCount> keys, keysBefore, nextKeys;
std::string typed, nextTyped;
bool isKeyboardWanted = false;

Touch* Find(int finger) {
  auto found = std::find_if(touches.begin(), touches.end(), [=](const Touch& touch) { return touch.finger == finger; });
  return found == touches.end() ? nullptr : &*found;
}

bool IsOver(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled; }

/// False when it has to wait for another frame: a finger does one thing in each.
bool Apply(const Happening& happening) {
  Touch* touch = Find(happening.finger);
  if (happening.phase == TouchPhase::Began) {
    if (touch) return !IsOver(*touch);  // what is down cannot come down
    touches.push_back({happening.finger, TouchPhase::Began, happening.position});
    return true;
  }
  bool moves = happening.phase == TouchPhase::Moved;
  if (!touch || (moves && touch->position == happening.position)) return true;
  if (touch->phase != TouchPhase::Stationary && !(moves && touch->phase == TouchPhase::Moved)) return false;
  touch->phase = happening.phase;
  if (moves) touch->position = happening.position;
  return true;
}

const Touch* OfButton(Button button) { return Find(static_cast<int>(button)); }

}  // namespace

const std::vector<Touch>& Touches() { return touches; }
bool HasTouch() { return hasTouch; }
void SetHasTouch(bool has) { hasTouch = has; }
bool IsByMouse() { return isByMouse; }
void SetByMouse(bool isMouse) { isByMouse = isMouse; }

Vector2 Pointer() { return pointer; }
bool Held(Button button) { return OfButton(button) && !IsOver(*OfButton(button)); }
bool WentDown(Button button) { return OfButton(button) && OfButton(button)->phase == TouchPhase::Began; }
bool WentUp(Button button) { return OfButton(button) && IsOver(*OfButton(button)); }
float Axis(std::string_view name) { return name == "Mouse X" ? (pointer.x - lastPointer.x + turned) * 0.05f : 0; }

bool KeyHeld(Key key) { return keys[static_cast<size_t>(key)]; }
bool KeyWentDown(Key key) { return KeyHeld(key) && !keysBefore[static_cast<size_t>(key)]; }

std::string_view Typed() { return typed; }
void SetKeyboard(bool isWanted) { isKeyboardWanted = isWanted; }
bool IsKeyboardWanted() { return isKeyboardWanted; }

void FingerDown(int finger, Vector2 position) { waiting.push_back({finger, TouchPhase::Began, position}); }
void FingerMove(int finger, Vector2 position) { waiting.push_back({finger, TouchPhase::Moved, position}); }
void FingerUp(int finger) { waiting.push_back({finger, TouchPhase::Ended, {}}); }
void FingerCancel(int finger) { waiting.push_back({finger, TouchPhase::Cancelled, {}}); }
void SetPointerLocked(bool locked) { isPointerLocked = locked; }
bool IsPointerLocked() { return isPointerLocked; }
void SetPointerVisible(bool visible) { isPointerVisible = visible; }
bool IsPointerVisible() { return isPointerVisible; }
void Turn(float pixels) { nextTurned += pixels; }
void MovePointer(Vector2 position) { nextPointer = position; }
void SetKey(Key key, bool held) { nextKeys[static_cast<size_t>(key)] = held; }

void Type(std::string_view text) { nextTyped += text; }

void Reset() {
  nextTyped.clear();
  waiting.clear();
  touches.clear();
  keys = keysBefore = nextKeys = {};
  pointer = lastPointer = nextPointer = {};
  turned = nextTurned = 0;
}

void BeginFrame() {
  std::erase_if(touches, IsOver);
  for (Touch& touch : touches) touch.phase = TouchPhase::Stationary;
  std::vector<int> late;  // fingers that have more to do in later frames
  std::erase_if(waiting, [&](const Happening& happening) {
    if (std::find(late.begin(), late.end(), happening.finger) != late.end()) return false;
    if (Apply(happening)) return true;
    late.push_back(happening.finger);
    return false;
  });
  keysBefore = std::exchange(keys, nextKeys);
  typed = std::exchange(nextTyped, "");
  lastPointer = pointer;
  if (const Touch* first = Find(0)) nextPointer = first->position;
  pointer = nextPointer;
  turned = std::exchange(nextTurned, 0);
}

}  // namespace engine::Input
