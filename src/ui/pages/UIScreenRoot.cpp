#include "ui/pages/UIScreenRoot.h"

#include "audio/AudioPlayer.h"
#include "camera/Bump.h"
#include "engine/scene/Templates.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "kit/Logging.h"
#include "stage/EmptyScene.h"
#include "ui/pages/UIOverlayFx.h"
#include "ui/pages/UIUtils.h"
#include "ui/play/UICutsceneBorders.h"

namespace VexaUI {

static float askedScale = 1;
static const ForgetScene forget([](SceneMemory::Moment moment) {
  if (moment == SceneMemory::Moment::LevelUnloaded) askedScale = 1;
});

static Object* Copy(std::string_view name, Object* parent) {
  std::string path = "_prefabs/_ui/" + std::string(name);
  if (Object* original = engine::Templates::Find(path)) return Instantiate(original, {}, engine::unturned, parent);
  Logging::LogError("there is no page " + path);
  return nullptr;
}

Object* UIScreenRoot::Holder(Layer layer) const {
  return layer == Layer::Play ? play : layer == Layer::Pages ? pages : notices;
}

Object* UIScreenRoot::Find(std::string_view name, Layer layer) {
  return Instance() ? Instance()->Holder(layer)->Child(name) : nullptr;
}

Object* UIScreenRoot::Make(std::string_view name, Layer layer) {
  if (!Instance()) Copy("root", nullptr);  // a scene that did not expect to show anything
  if (!Instance()) return nullptr;
  if (Object* made = Find(name, layer)) return made;
  Object* made = Copy(name, Instance()->Holder(layer));
  if (made) made->name = name;
  return made;
}

void UIScreenRoot::Describe(Fields& fields) { MEMBERS(fields, play, pages, notices, fullScreenOverlayFx); }

/// It comes into view together with its scene.
void UIScreenRoot::OnStep() {
  object().Require<engine::Canvas>().visible = !EmptyScene::IsVisible() || EmptyScene::SceneAlpha() < 1;
}

// Other code slows play down as well, so this only sets the time scale when its own wish changes. Play stops at once:
// whatever is about to happen to her waits until the player sees her again.
void UIScreenRoot::UpdateGameClock() {
  constexpr float rampTime = 0.5f, fast = 3;
  float scale = UIScreen::IsAnyOpen() ? 0 : UICutsceneBorders::IsHeld() ? fast : 1;
  if (scale == askedScale) return;
  bool isResumed = askedScale == 0;
  askedScale = scale;
  if (Bump* bump = Bump::OfMainCamera()) bump->PauseBump(scale == 0);
  GameTime::guiTimeScale = std::max(scale, 1.0f);
  GameTime::SetTimeScale(isResumed ? GameTime::timeScale : scale, scale, isResumed ? rampTime : 0);
}

bool UIScreenRoot::IsLeaving() { return Instance() && Instance()->fullScreenOverlayFx->object().IsActive(); }

void UIScreenRoot::Leave(const Callback<void()>& call, float seconds) {
  if (!Instance()) return call();
  AudioPlayer::uiMenuClose.Play();
  Instance()->fullScreenOverlayFx->DissolveIn(seconds, TextColorEnergy, Color::black, call);
}

}  // namespace VexaUI
