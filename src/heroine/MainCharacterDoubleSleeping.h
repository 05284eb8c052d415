#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

/// The sleeping double that the heroine sees: a picture that shows for a while where she falls.
class MainCharacterDoubleSleeping : public Component {
 public:
  void FadeIn();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Ref<engine::Sprite> sprite;
  float startAlpha = 1;
  float fadeStartTime = -1;  // -1: not asked for
};
