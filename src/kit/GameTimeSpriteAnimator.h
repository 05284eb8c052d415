#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/GameTime.h"
#include "kit/Platform.h"

/// Stands still while play is paused.
class GameTimeSpriteAnimator : public SpriteAnimator {
 protected:
  float FrameTime() const override { return GameTime::deltaTime; }
};

/// Goes on in menus and pauses.
class GuiTimeSpriteAnimator : public SpriteAnimator {
 protected:
  float FrameTime() const override { return GameTime::guiDeltaTime; }
};
