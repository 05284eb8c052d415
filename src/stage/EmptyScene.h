#pragma once
#include "engine/graphics/Camera.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

class LevelsDatas;

/// The loading screen between two stages. It names the next one, which loads behind it. All its pictures are children
/// of its object and fade together.
class EmptyScene : public Component {
 public:
  static bool IsVisible() { return isVisible; }
  static float SceneAlpha() { return sceneAlpha; }

  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  struct States;

  void PrepareCamera();
  void ShowWhatLoads();
  void SetAlpha(float alpha);

  static inline bool isVisible = false;
  static inline float sceneAlpha = 1;

  Ref<engine::Camera> camera;
  Ref<engine::Sprite> background, loadingSprite, locationIcon;
  Ref<engine::TextMesh> loadingLabel, locationLabel, endlessModeLabel, bonusLabel;
  std::shared_ptr<LevelsDatas> levelsDatas;
  Hidden<States> states;
};
