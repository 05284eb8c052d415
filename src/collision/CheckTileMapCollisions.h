#pragma once
#include "engine/graphics/Unseen.h"
#include "kit/Platform.h"

/// Shows level designers which tiles around the heroine only look like ground.
class CheckTileMapCollisions : public Component, public engine::Unseen {
 public:
  void Mark(engine::Marks& marks) const override;
};
