#include "engine/input/ScriptedFinger.h"

#include <sstream>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"

namespace engine {

ScriptedFinger& ScriptedFinger::Add(Step step) {
  steps.push_back(step);
  return *this;
}

std::string ScriptedFinger::Read(const std::string& script) {
  std::istringstream lines(script);
  std::string line;
  for (int number = 1; std::getline(lines, line); ++number) {
    if (line.find_first_not_of(" \t\r") == line.npos || line[0] == '#') continue;
    float time, x, y, over = 0;
    char word[8] = "";
    int count = std::sscanf(line.c_str(), "%f %7s %f %f over %f", &time, word, &x, &y, &over);
    std::string_view deed = word;
    if (deed == "down" && count == 4)
      Down(time, {x, y});
    else if (deed == "move" && count >= 4)
      Move(time, {x, y}, over);
    else if (deed == "up" && count == 2)
      Up(time);
    else
      return "line " + std::to_string(number) + " makes no sense: " + line;
  }
  return "";
}

Vector2 ScriptedFinger::PlaceAt(float time) const {
  return glide.over > 0 ? Lerp(from, glide.place, (time - glide.time) / glide.over) : glide.place;
}

void ScriptedFinger::Play(float time) {
  Vector2 screen(Screen::Width(), Screen::Height());
  for (; next < steps.size() && steps[next].time <= time; ++next) {
    const Step& step = steps[next];
    if (step.deed == Deed::Up) {
      Input::FingerMove(number, PlaceAt(step.time) * screen);
      Input::FingerUp(number);
      isDown = false;
      continue;
    }
    from = PlaceAt(step.time);
    glide = step;
    if (step.deed == Deed::Down) Input::FingerDown(number, step.place * screen), isDown = true;
  }
  if (isDown) Input::FingerMove(number, PlaceAt(time) * screen);
}

}  // namespace engine
