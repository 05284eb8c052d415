#include "engine/input/ScriptedFinger.h"

#include <sstream>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/maths/Functions.h"

namespace engine {

bool ScriptedFinger::Read(std::string_view script, std::string& reason) {
  std::istringstream lines{std::string(script)};
  std::string line;
  while (std::getline(lines, line)) {
    std::istringstream words(line);
    float time;
    std::string deed;
    Vector2 at;
    if (line.empty() || line[0] == '#') continue;
    words >> time >> deed;
    if (deed != "up") words >> at.x >> at.y;
    if (!words || (deed != "down" && deed != "move" && deed != "up")) {
      reason = "cannot read the line \"" + line + "\"";
      return false;
    }
    steps.push_back({time, deed == "down" ? Deed::Down : deed == "move" ? Deed::Move : Deed::Up, at});
  }
  return true;
}

void ScriptedFinger::Play(float time) {
  auto pixels = [](Vector2 share) { return share * Vector2(Screen::Width(), Screen::Height()); };
  for (; next < steps.size() && steps[next].time <= time; ++next) {
    const Step& step = steps[next];
    if (step.deed == Deed::Up) {
      Input::FingerUp(0);
      continue;
    }
    step.deed == Deed::Down ? Input::FingerDown(0, pixels(step.place)) : Input::FingerMove(0, pixels(step.place));
    place = step.place;
    since = step.time;
  }
  if (next < steps.size() && steps[next].deed == Deed::Move) {
    float share = (time - since) / (steps[next].time - since);
    Input::FingerMove(0, pixels(place + (steps[next].place - place) * share));
  }
}

}  // namespace engine
