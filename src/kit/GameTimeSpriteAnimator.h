#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/GameTime.h"
#include "kit/Platform.h"

/// An animator that stands still while play is paused.
class GameTimeSpriteAnimator : public SpriteAnimator {
 protected:
  float FrameTime() const override { return GameTime::deltaTime; }
};

/// An animator that goes on in menus and pauses.
class GuiTimeSpriteAnimator : public SpriteAnimator {
 protected:
  float FrameTime() const override { return GameTime::guiDeltaTime; }
};
