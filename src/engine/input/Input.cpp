#include "engine/input/Input.h"

#include <array>

namespace engine::Input {

namespace {

struct Finger {
  int id;
  Vector2 position;
  bool isDown = true;
  bool hasMoved = false;
  bool isNew = true;
};

struct Switch {
  bool next = false, wentDown = false, held = false, pressed = false, released = false;
  void Set(bool on) {
    wentDown = wentDown || (on && !next);  // a press and release within one frame still counts
    next = on;
  }
  void BeginFrame() {
    bool before = held;
    held = next || std::exchange(wentDown, false);
    pressed = held && !before;
    released = before && !held;
  }
};

struct State {
  std::vector<Finger> fingers;
  std::vector<Touch> touches;
  Vector2 pointer;
  float motion = 0;
  Switch primary, secondary;
  std::array<Switch, static_cast<size_t>(Key::Count)> keys;
  bool hasTouch = true;
};
State state;

Finger* Find(int id) {
  for (Finger& finger : state.fingers)
    if (finger.id == id && finger.isDown) return &finger;
  return nullptr;
}

}  // namespace

const std::vector<Touch>& Touches() { return state.touches; }
bool HasTouch() { return state.hasTouch; }
Vector2 Pointer() { return state.pointer; }
bool Held(Button button) { return button == Button::Primary ? state.primary.held : state.secondary.held; }
bool WentDown(Button button) { return button == Button::Primary ? state.primary.pressed : state.secondary.pressed; }
bool WentUp(Button button) { return button == Button::Primary ? state.primary.released : state.secondary.released; }
float Axis(std::string_view name) { return name == "Mouse X" ? state.motion * 0.05f : 0; }
bool KeyHeld(Key key) { return state.keys[static_cast<size_t>(key)].held; }
bool KeyWentDown(Key key) { return state.keys[static_cast<size_t>(key)].pressed; }
void SetCursor(bool, bool) {}  // the pointer of a desktop stays visible

void FingerDown(int id, Vector2 position) {
  if (!Find(id)) state.fingers.push_back({id, position});
}

void FingerMove(int id, Vector2 position) {
  if (Finger* finger = Find(id)) {
    finger->hasMoved = finger->hasMoved || finger->position != position;
    finger->position = position;
  } else if (id == 0 && state.fingers.empty()) {
    state.motion += position.x - state.pointer.x;
    state.pointer = position;
  }
}

void FingerUp(int id) {
  if (Finger* finger = Find(id)) finger->isDown = false;
}

void SetSecondary(bool held) { state.secondary.Set(held); }
void SetKey(Key key, bool held) { state.keys[static_cast<size_t>(key)].Set(held); }
void SetHasTouch(bool hasTouch) { state.hasTouch = hasTouch; }
void Reset() { state = {}; }

void BeginFrame() {
  state.touches.clear();
  Vector2 pointerBefore = state.pointer;
  if (!state.fingers.empty()) state.pointer = state.fingers.front().position;
  state.primary.Set(!state.fingers.empty() && (state.fingers.front().isDown || state.fingers.front().isNew));
  state.primary.BeginFrame();
  state.secondary.BeginFrame();
  for (Switch& key : state.keys) key.BeginFrame();
  state.motion = state.primary.pressed ? 0 : state.motion + state.pointer.x - pointerBefore.x;

  std::vector<Finger> staying;
  for (Finger& finger : state.fingers) {
    TouchPhase phase = finger.isNew      ? TouchPhase::Began
                       : !finger.isDown  ? TouchPhase::Ended
                       : finger.hasMoved ? TouchPhase::Moved
                                         : TouchPhase::Stationary;
    state.touches.push_back({finger.id, phase, finger.position});
    if (phase != TouchPhase::Ended) staying.push_back({finger.id, finger.position, finger.isDown, false, false});
  }
  state.fingers = std::move(staying);
}

}  // namespace engine::Input
