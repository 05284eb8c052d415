#include "ui/pages/UIScreenRoot.h"

#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "kit/Logging.h"

namespace VexaUI {

static float askedScale = 1;
static const ForgetScene forget([](SceneMemory::Moment moment) {
  if (moment == SceneMemory::Moment::LevelUnloaded) askedScale = 1;
});

Object* UIScreenRoot::Make(std::string_view name) {
  std::string path = "_prefabs/_ui/" + std::string(name);
  if (Object* original = engine::Templates::Find(path)) return Instantiate(original, {});
  Logging::LogError("there is no page " + path);
  return nullptr;
}

// Others slow play down as well, so it is asked for only when that changes.
void UIScreenRoot::UpdateGameClock() {
  constexpr float rampTime = 0.5f;
  UNBUILT();  // a finger on the borders makes the scene play faster
  float scale = UIScreen::IsAnyOpen() ? 0.0f : 1.0f;
  if (scale == askedScale) return;
  askedScale = scale;
  GameTime::SetTimeScale(GameTime::timeScale, scale, rampTime);
}

}  // namespace VexaUI
