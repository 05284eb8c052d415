#pragma once
#include "collision/Sprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TiledSprite.h"

/// The bolt of a `RainyCloudBody`: from its place down to the first ground. Anyone in its path when it strikes dies.
class RainyCloudThunder : public Component {
 public:
  void Announce() const;  // heard while the cloud glows
  void Show();
  void FadeOut();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  float Measure() const;
  Box Path(float length) const;
  float FindProximityVolume(float length) const;

  Ref<Sprite> sprite;
  Ref<SpriteAnimator> animator;
  Ref<engine::TiledSprite> picture;
  float width = 0;  // pixels
  float fadeOutStartTime = -1;
};
