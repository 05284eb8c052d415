#include "hub/slates/MouseControls.h"

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "kit/GameTime.h"

void MouseControls::Curves::Describe(Fields& fields) {
  MEMBERS(fields, releaseInsideAnimationCurve, releaseToPositionAnimationCurve, releaseToPositionReboundAnimationCurve,
          overflowPositionDampCurve);
}

void MouseControls::Update(const Box& slate, bool ignoresInput) {
  constexpr float usualDensity = 160;  // where the screen doesn't know its own
  std::vector<Vector2> fingers;
  std::vector<int> numbers;
  if (!ignoresInput)
    for (const engine::Touch& touch : engine::Input::Touches())
      if (touch.phase != engine::TouchPhase::Ended && touch.phase != engine::TouchPhase::Cancelled &&
          fingers.size() < 2) {
        fingers.push_back(touch.position);
        numbers.push_back(touch.finger);
      }

  Vector2 pointer{};
  for (Vector2 finger : fingers) pointer += finger / static_cast<float>(fingers.size());
  float density = engine::Screen::Density() > 0 ? engine::Screen::Density() : usualDensity;
  float apart = fingers.size() == 2 ? glm::distance(fingers[0], fingers[1]) / density : 0;

  swiped = 0;
  if (std::exchange(holding, numbers) != numbers) fingers.empty() ? LetGo(slate) : Grab(pointer, apart);
  fingers.empty() ? Slide(slate) : Drag(slate, pointer, apart);
}

/// A small slate stays in the view, a large one fills it.
MouseControls::Limits MouseControls::LimitsOf(const Box& slate) const {
  Box view = camera.View();
  Vector2 middle = place + Flat(view.center - slate.center), room = glm::abs(Flat(view.extents - slate.extents));
  return {middle - room, middle + room};
}

// Under the fingers

/// Takes hold anew whenever a finger comes or goes, so that nothing jumps.
void MouseControls::Grab(Vector2 pointer, float apart) {
  for (Released& each : released) each.Reset();
  timeAveraged.Reset();
  grabbedPlace = place;
  grabbedPoint = Flat(camera.ToWorld(pointer)) - place;
  fingersApart = apart;
}

void MouseControls::Drag(const Box& slate, Vector2 pointer, float apart) {
  constexpr float zoomPerInch = 1.2f, closest = 2, leastGive = 8;  // units
  if (holding.size() == 2) {
    float start = camera.StartZoom();
    camera.zoom =
        Clamp(camera.zoom + (apart - std::exchange(fingersApart, apart)) * zoomPerInch, start, start + closest);
    camera.UpdateMatrix();
  }
  Vector2 point = Flat(camera.ToWorld(pointer)), wanted = point - grabbedPoint;
  timeAveraged.SupplyNewSample(point);

  // If it was grabbed while it was still beyond the limits, that part of the distance doesn't add to the resistance.
  Limits limits = LimitsOf(slate);
  limits = {glm::min(limits.min, grabbedPlace), glm::max(limits.max, grabbedPlace)};
  const Curve& damp = curves.overflowPositionDampCurve;
  float most = damp.At(damp.Length()), give = slate.extents.x / (most > 0 ? most : 1) + leastGive;
  place = limits.Nearest(wanted);
  pulled = wanted - place;
  for (int axis = 0; axis < 2; ++axis)
    pulled[axis] = std::copysign(give * damp.At(std::min(std::abs(pulled[axis]) / give, 1.0f)), pulled[axis]);
  place += pulled;
}

/// A slate must be pulled far to give way to the next one.
void MouseControls::LetGo(const Box& slate) {
  constexpr float farEnough = 0.4f;  // of its width
  constexpr float share = 0.1f, fastest = 0.5f, slowest = 0.0001f;
  if (std::abs(pulled.x) > farEnough * slate.Size().x) swiped = pulled.x < 0 ? 1 : -1;
  pulled = {};
  if (isArriving && Fits(slate)) return GoTo(slate);
  Vector2 velocity = glm::clamp(timeAveraged.CalculateVelocity() * share, -fastest, fastest);
  for (int axis = 0; axis < 2; ++axis)
    if (std::abs(velocity[axis]) > slowest) StartReleaseFromVelocity(axis, velocity[axis]);
}

// Let go

void MouseControls::Slide(const Box& slate) {
  constexpr float least = 0.001f;  // units; less than that is rounding
  Limits limits = LimitsOf(slate);
  for (int axis = 0; axis < 2; ++axis) {
    Released& release = released[axis];
    float limit = limits.Nearest(place)[axis];
    bool isOutside = std::abs(place[axis] - limit) > least;
    bool isRebounding = release.IsOn(curves.releaseToPositionReboundAnimationCurve);
    if (isOutside && !isRebounding && !release.IsOn(curves.releaseToPositionAnimationCurve))
      StartReleaseToPosition(axis, limit);
    if (!release.IsActive()) continue;

    float sign = release.CalculateAdvancingSign(), slope = release.CalculateSlope();
    place[axis] = release.CalculateValue();
    limit = limits.Nearest(place)[axis];
    if (isRebounding || (place[axis] - limit) * sign <= least) continue;
    constexpr float lost = 0.01f;
    place[axis] = limit;
    StartReleaseToPositionRebound(axis, sign * slope * lost);
  }
  isArriving &= released[0].IsActive() || released[1].IsActive();
}

void MouseControls::GoTo(const Box& slate) {
  isArriving = true;
  Limits limits = LimitsOf(slate);
  Vector2 middle = (limits.min + limits.max) / 2.0f;
  StartReleaseToPosition(0, Fits(slate) ? middle.x : limits.Nearest(place).x);
  StartReleaseToPosition(1, middle.y);
}

void MouseControls::CenterAtOnce(const Box& slate) {
  for (Released& each : released) each.Reset();
  place += Flat(camera.View().center - slate.center);
}

// Each has a distance in units and a time in seconds

void MouseControls::StartReleaseToPosition(int axis, float end) {
  float distance = end - place[axis];
  released[axis].Start(curves.releaseToPositionAnimationCurve, place[axis], distance,
                       std::min(1.0f, std::abs(distance)) * 0.6f);
}
void MouseControls::StartReleaseFromVelocity(int axis, float velocity) {
  released[axis].Start(curves.releaseInsideAnimationCurve, place[axis], velocity * 50, std::abs(velocity) * 10);
}
void MouseControls::StartReleaseToPositionRebound(int axis, float velocity) {
  released[axis].Start(curves.releaseToPositionReboundAnimationCurve, place[axis], velocity * 25,
                       std::abs(velocity) * 30);
}

void MouseControls::Released::Start(const Curve& newCurve, float newStart, float newDistance, float newSeconds) {
  curve = &newCurve;
  start = newStart;
  distance = newDistance;
  startTime = GameTime::guiTime;
  seconds = newSeconds;
}

float MouseControls::Released::Share() const {
  return seconds > 0 ? Clamp01((GameTime::guiTime - startTime) / seconds) : 1;
}

float MouseControls::Released::CalculateSlope() const {
  constexpr float step = 0.001f;
  return std::abs(curve->At(Share() + step) - curve->At(Share())) / step;
}

float MouseControls::Released::CalculateValue() {
  float share = Share(), value = start + distance * Clamp01(curve->At(share));
  if (share == 1) Reset();
  return value;
}

void MouseControls::TimeAveraged::SupplyNewSample(Vector2 point) {
  constexpr float sampleInterval = 0.016f;
  constexpr size_t sampleCount = 5;
  if (!values.empty() && GameTime::guiTime - values.back().first < sampleInterval) return;
  values.emplace_back(GameTime::guiTime, point);
  if (values.size() > sampleCount) values.pop_front();
}

Vector2 MouseControls::TimeAveraged::CalculateVelocity() const {
  constexpr size_t fewest = 3;
  constexpr float frame = 1 / 60.0f;
  if (values.size() < fewest) return {};
  Vector2 sum{};
  for (size_t i = 1; i < values.size(); ++i) {
    auto weight = static_cast<float>(i);
    sum += weight * (values[i].second - values[i - 1].second) * frame / (values[i].first - values[i - 1].first);
  }
  return sum / static_cast<float>(SumOfFirst(values.size() - 1));
}

std::optional<Vector2> MouseControls::TimeAveraged::CalculateAverage() const {
  if (values.empty()) return {};
  Vector2 sum{};
  for (const auto& [time, point] : values) sum += point;
  return sum / static_cast<float>(values.size());
}
