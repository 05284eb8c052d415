#include "engine/input/ScriptedFinger.h"

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"

namespace engine {

ScriptedFinger& ScriptedFinger::Down(float time, Vector2 place) {
  steps.push_back({time, Deed::Down, place, 0});
  return *this;
}

ScriptedFinger& ScriptedFinger::Move(float time, Vector2 place, float over) {
  steps.push_back({time, Deed::Move, place, over});
  return *this;
}

ScriptedFinger& ScriptedFinger::Up(float time) {
  steps.push_back({time, Deed::Up, {}, 0});
  return *this;
}

ScriptedFinger& ScriptedFinger::Tap(float time, Vector2 place) { return Down(time, place).Up(time + 0.05f); }

std::string ScriptedFinger::Read(std::string_view script) { return ""; }

void ScriptedFinger::Play(float time) {}

}  // namespace engine
