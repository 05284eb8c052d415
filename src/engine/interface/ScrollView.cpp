#include "engine/interface/ScrollView.h"

#include "engine/time/Time.h"

namespace engine {

namespace {

constexpr float slowestFling = 8;             // units a second
constexpr float slowing = 2.5f, spring = 14;  // a second
constexpr float give = 40;                    // units that it can be pulled beyond its ends at most

/// What shows of a pull beyond an end: less and less of it.
float Give(float beyond) { return beyond * give / (beyond + give); }
float Ungive(float shown) { return shown * give / std::max(give - shown, 0.01f); }

}  // namespace

void ScrollView::Describe(Fields& fields) { MEMBERS(fields, content, onChanged); }

float ScrollView::Range() const {
  return content ? std::max(0.0f, content->Size().y - object().Require<Element>().Size().y) : 0;
}

float ScrollView::Offset() const { return content ? content->anchoredPosition.y : 0; }

float ScrollView::Position() const {
  float range = Range();
  return range > 0 ? 1 - Offset() / range : 1;
}

// Positions beyond its ends are allowed: a finger that takes over a list begins where that is.
void ScrollView::SetPosition(float position) {
  speed = 0;
  MoveTo((1 - position) * Range());
}

void ScrollView::SetOffset(float units) {
  speed = 0;
  MoveTo(Clamp(units, 0, Range()));
}

void ScrollView::MoveTo(float units) {
  if (content) content->anchoredPosition.y = units;
}

// A touch on a running list is meant to stop it, not to press what passes by.
bool ScrollView::OnCatch(const PointerEvent&) {
  bool wasRunning = std::abs(speed) > slowestFling;
  speed = 0;
  return wasRunning;
}

bool ScrollView::OnBeginDrag(const PointerEvent& event) {
  Vector2 moved = glm::abs(event.position - event.pressPosition);
  if (!content || moved.x > moved.y) return false;
  float offset = Offset(), range = Range();
  isDragged = true;
  pulled = offset < 0 ? -Ungive(-offset) : offset > range ? range + Ungive(offset - range) : offset;
  lastPulled = pulled;
  speed = 0;
  return true;
}

bool ScrollView::OnDrag(const PointerEvent& event) {
  if (!isDragged) return false;
  pulled += event.delta.y / object().Require<Element>().ScreenPixels();
  float range = Range();
  MoveTo(pulled < 0 ? -Give(-pulled) : pulled > range ? range + Give(pulled - range) : pulled);
  return true;
}

void ScrollView::OnEndDrag(const PointerEvent&) { isDragged = false; }

void ScrollView::OnStep() {
  float seconds = Time::Delta();
  if (!content || seconds <= 0) return;
  if (isDragged) {  // the speed of the last few frames
    float now = (std::exchange(lastPulled, pulled) - pulled) / -seconds;
    speed = Lerp(speed, now, seconds * 20);
    return;
  }
  float range = Range(), next = Offset() + speed * seconds, end = Clamp(next, 0, range);
  if (next == end) {
    speed = std::abs(speed) < slowestFling ? 0 : speed * std::exp(-seconds * slowing);
    return MoveTo(next);
  }
  // A spring that never swings past its rest
  float beyond = Offset() - end, fading = std::exp(-seconds * spring), push = speed + spring * beyond;
  speed = (speed - spring * push * seconds) * fading;
  beyond = (beyond + push * seconds) * fading;
  if (std::abs(beyond) < 0.1f && std::abs(speed) < slowestFling) beyond = speed = 0;
  MoveTo(end + beyond);
}

void ScrollView::OnLateStep() {
  if (!content || object().Require<Element>().Size().y <= 0) return;
  float position = Position();
  if (told && *told != position) onChanged({0, position});
  told = position;
}

}  // namespace engine
