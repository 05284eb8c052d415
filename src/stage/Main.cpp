#include "stage/Main.h"

#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "stage/CleanLevelLoader.h"

namespace {

bool IsTouched() {
  using namespace engine;
  return Input::Held(Input::Button::Primary) || Input::Held(Input::Button::Secondary) || !Input::Touches().empty() ||
         Input::Axis("Mouse X") != 0;
}

}  // namespace

void Main::OnCreate() { startTime = engine::Time::Now(); }

void Main::OnStep() {
  float passed = engine::Time::Now() - startTime;
  if (hasAsked || passed <= (IsTouched() ? 3.0f : 10.0f)) return;
  hasAsked = true;
  CleanLevelLoader::LoadLevelAfterCleaning(nextStageNameMobile);
}
