#pragma once
#include "support/SteppedByHand.h"

/// The box around all places where an object has been while the game ran for so long.
inline engine::Box Track(SteppedByHand& game, const engine::Object& object, float seconds) {
  game.Run(game.frame);  // it may leave at once for the place where it begins
  engine::Box places(object.Position(), {});
  game.RunUntil(seconds - game.frame, [&] {
    places.Enclose(object.Position());
    return false;
  });
  return places;
}
