#pragma once
#include "audio/AudioManager.h"
#include "objects/insects/BaseBouncyRock.h"

/// The ball that a purple beetle has rolled together.
class BeetleDungBall : public BaseBouncyRock {
 protected:
  Look Looks() const override {
    return {"dungBall_idle", "dungBall_disappear", FxSprite::Clips::BeetleDungBallBounceDust};
  }
  void PlayAudioBounce() const override { AudioManager::PlayBeetleDungBallBounceAudioClip(FindProximityVolume()); }
};
