#include "hub/slates/StorySlateTouch.h"

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "kit/GameTime.h"

void StorySlateTouch::Update(const Limits& limits, bool ignoresFingers) {
  std::vector<Vector2> fingers;
  if (!ignoresFingers)
    for (const engine::Touch& touch : engine::Input::Touches())
      if (touch.phase != engine::TouchPhase::Ended && touch.phase != engine::TouchPhase::Cancelled &&
          fingers.size() < 2)
        fingers.push_back(touch.position);

  Vector2 middle{};
  for (Vector2 finger : fingers) middle += finger / static_cast<float>(fingers.size());
  float apart = fingers.size() == 2 ? glm::distance(fingers[0], fingers[1]) / engine::Screen::Density() : 0;

  letGoBeyond = {};
  if (fingers.size() != fingerCount) {  // grabbed anew, so nothing jumps
    if (fingers.empty()) letGoBeyond = pulled;
    if (fingerCount == 0) velocity = {};
    fingerCount = fingers.size();
    grabbedPlace = place;
    grabbedPoint = Flat(camera.ToWorld(middle)) - place;
    grabbedZoom = camera.zoom;
    grabbedApart = apart;
    pulled = {};
  }
  float seconds = std::min(GameTime::guiDeltaTime, 0.1f);
  if (fingers.empty()) return Swing(limits, seconds);
  Vector2 before = place;
  Drag(limits, middle, apart);
  constexpr float memory = 0.05f;  // seconds
  if (seconds > 0) velocity = glm::mix(velocity, (place - before) / seconds, 1 - std::exp(-seconds / memory));
}

void StorySlateTouch::Drag(const Limits& limits, Vector2 middle, float apart) {
  constexpr float zoomPerInch = 1.2f, closest = 2, give = 9;  // units that it gives at most
  if (fingerCount == 2) {
    float start = camera.StartZoom();
    camera.zoom = Clamp(grabbedZoom + (apart - grabbedApart) * zoomPerInch, start, start + closest);
    camera.UpdateMatrix();
  }
  Vector2 wanted = Flat(camera.ToWorld(middle)) - grabbedPoint;
  // What lay beyond the limits when it was grabbed, in mid-swing, gives no further.
  Limits now{glm::min(limits.min, grabbedPlace), glm::max(limits.max, grabbedPlace)};
  Vector2 nearest = now.Nearest(wanted);
  pulled = wanted - nearest;
  place = nearest + pulled / (1.0f + glm::abs(pulled) / give);
}

/// Free inside its limits, on a spring beyond them. In equal small steps, so it swings alike at any rate of frames.
void StorySlateTouch::Swing(const Limits& limits, float seconds) {
  constexpr float step = 1 / 480.0f, friction = 3, pull = 144, damping = 22;  // a second, a second squared
  for (unsettled += seconds; unsettled >= step; unsettled -= step) {
    Vector2 beyond = place - limits.Nearest(place);
    for (int axis = 0; axis < 2; ++axis)
      velocity[axis] +=
          (beyond[axis] == 0 ? -friction * velocity[axis] : -pull * beyond[axis] - damping * velocity[axis]) * step;
    place += velocity * step;
  }
}
