#pragma once
#include "engine/graphics/Camera.h"
#include "kit/Platform.h"

/// Moves a picture as if it lay on a table: one finger drags it, two pull it close. It gives at its edges, swings on
/// when it is let go, and comes to rest where all of it, or nothing but it, is seen.
class StorySlateTouch {
 public:
  /// Where the picture may rest.
  struct Limits {
    Vector2 min, max;
    Vector2 Nearest(Vector2 place) const { return glm::clamp(place, min, max); }
  };

  explicit StorySlateTouch(engine::Camera& camera) : camera(camera) {}

  /// One frame of it. Without fingers it goes on by itself.
  void Update(const Limits& limits, bool ignoresFingers);
  /// How far the fingers pull it beyond its limits: in the frame in which the last one lets go, else nothing.
  Vector2 LetGoBeyond() const { return letGoBeyond; }

  Vector2 place;  // of the picture, in units

 private:
  void Drag(const Limits& limits, Vector2 middle, float apart);
  void Swing(const Limits& limits, float seconds);

  engine::Camera& camera;
  size_t fingerCount = 0;
  Vector2 grabbedPoint, grabbedPlace;  // of the picture, under the fingers; where it lay
  Vector2 pulled;                      // beyond the limits, by these fingers
  float grabbedZoom = 1, grabbedApart = 0;
  Vector2 velocity, letGoBeyond;  // units a second; units
  float unsettled = 0;            // seconds that it has still to swing
};
