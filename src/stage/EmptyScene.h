#pragma once
#include "engine/graphics/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

namespace VexaUI {
class UILabel;
class UIScreenTitle;
}  // namespace VexaUI

/// The loading screen between two stages. It names the next one, which loads behind it. All its pictures are children
/// of its object; they fade together with its texts.
class EmptyScene : public Component {
 public:
  static bool IsVisible() { return isVisible; }
  static float SceneAlpha() { return sceneAlpha; }

  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;
  void OnDestroyed() override { isVisible = false; }  // also when another scene has cut it short

 private:
  struct States;

  void PrepareCamera();
  void ShowWhatLoads();
  void SetAlpha(float alpha);

  static inline bool isVisible = false;
  static inline float sceneAlpha = 1;

  Ref<engine::Camera> camera;
  Ref<engine::Sprite> background, loadingSprite;
  Ref<engine::CanvasGroup> canvasGroup;
  Ref<VexaUI::UILabel> loadingLabel, endlessModeLabel, bonusLabel;
  Ref<VexaUI::UIScreenTitle> locationLabel;
  Hidden<States> states;
};
