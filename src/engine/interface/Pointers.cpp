#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/PointerListener.h"
#include "engine/scene/Living.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

struct Finger {
  PointerEvent event;
  Ref<Element> pressed;  // what was hit
  Ref<Object> downTaker;
  Ref<Object> dragTaker;
  bool isDragging = false;
  bool isOver = true;  // where it was pressed
};

std::vector<Finger> fingers;
std::vector<Ref<Object>> entered;  // that were told of it
Ref<Object> selected;

template <class Call>
void ForListeners(Object& object, Call call) {
  for (size_t i = 0; i < object.Components().size(); ++i) {
    Component& component = *object.Components()[i];
    auto* listener = detail::CastTo<PointerListener>(&component);
    if (listener && component.IsActiveAndEnabled()) Living::Run(component, [&] { call(*listener); });
  }
}

using Offer = bool (PointerListener::*)(const PointerEvent&);
using Notice = void (PointerListener::*)(const PointerEvent&);

bool Tell(Object& object, Offer offer, const PointerEvent& event) {
  bool isTaken = false;
  ForListeners(object, [&](PointerListener& listener) { isTaken |= (listener.*offer)(event); });
  return isTaken;
}

void Tell(Object* object, Notice notice, const PointerEvent& event) {
  if (object && object->IsActive())
    ForListeners(*object, [&](PointerListener& listener) { (listener.*notice)(event); });
}

/// Offers the event to the listeners from the object upwards, until one takes it.
Object* Ask(const Ref<Element>& element, Offer offer, const PointerEvent& event) {
  if (!element) return nullptr;
  for (Ref<Object> object = &element->object(); object;) {
    Ref<Object> above = object->Parent();
    if (Tell(*object, offer, event)) return object;
    object = above;
  }
  return nullptr;
}

Object* ListenerAt(const Element* element) {
  for (Object* object = element ? &element->object() : nullptr; object; object = object->Parent())
    if (object->Get<PointerListener>()) return object;
  return nullptr;
}

void Select(const Finger& finger) {
  if (!finger.pressed) return;
  for (Object* object = &finger.pressed->object(); object; object = object->Parent())
    if (object == selected) return;
  Tell(std::exchange(selected, nullptr), &PointerListener::OnDeselect, finger.event);
  selected = Ask(finger.pressed, &PointerListener::OnSelect, finger.event);
}

/// Asks the outermost listener first. One that catches the finger gets it in place of the element that was hit.
void OfferCatch(Finger& finger) {
  std::vector<Ref<Object>> path;
  for (Object* object = finger.pressed ? &finger.pressed->object() : nullptr; object; object = object->Parent())
    path.emplace_back(object);
  for (size_t i = path.size(); i-- > 0;)
    if (path[i] && Tell(*path[i], &PointerListener::OnCatch, finger.event)) {
      finger.pressed = path[i]->Get<Element>();
      return;
    }
}

void Press(Finger& finger) {
  OfferCatch(finger);
  Select(finger);
  finger.downTaker = Ask(finger.pressed, &PointerListener::OnDown, finger.event);
}

void Drag(Finger& finger) {
  constexpr float dragFrom = 4;  // units
  const PointerEvent& event = finger.event;
  if (!finger.isDragging) {
    if (!finger.pressed ||
        glm::distance(event.position, event.pressPosition) < dragFrom * finger.pressed->ScreenPixels())
      return;
    finger.isDragging = true;
    finger.dragTaker = Ask(finger.pressed, &PointerListener::OnBeginDrag, event);
  }
  if (finger.dragTaker)
    Tell(*finger.dragTaker, &PointerListener::OnDrag, event);
  else
    finger.dragTaker = Ask(finger.pressed, &PointerListener::OnDrag, event);
  if (finger.dragTaker && finger.downTaker != finger.dragTaker)
    Tell(std::exchange(finger.downTaker, nullptr), &PointerListener::OnUp, event);
}

void Lift(Finger& finger, bool isCancelled) {
  Tell(finger.downTaker, &PointerListener::OnUp, finger.event);
  if (finger.dragTaker)
    Tell(finger.dragTaker, &PointerListener::OnEndDrag, finger.event);
  else if (finger.isOver && !isCancelled)
    Ask(finger.pressed, &PointerListener::OnClick, finger.event);
}

/// Tells the objects that fingers have come onto, and those that they have left.
void Enter(const std::vector<Ref<Object>>& now, const PointerEvent& event) {
  auto isIn = [](const std::vector<Ref<Object>>& list, Object* object) {
    return std::any_of(list.begin(), list.end(), [=](const Ref<Object>& other) { return other == object; });
  };
  std::vector<Ref<Object>> before = std::exchange(entered, now);
  for (const Ref<Object>& object : before)
    if (object && !isIn(now, object)) Tell(object, &PointerListener::OnExit, event);
  for (const Ref<Object>& object : now)
    if (object && !isIn(before, object)) Tell(object, &PointerListener::OnEnter, event);
}

void EnterAll(const PointerEvent& event) {
  std::vector<Ref<Object>> now;
  for (const Finger& finger : fingers)
    if (finger.isOver && finger.pressed) now.emplace_back(ListenerAt(finger.pressed));
  Enter(now, event);
}

/// Lays the pointer on the undermost element while nothing is touched.
void Rest() {
  static bool isResting = false;
  if (!fingers.empty()) isResting = false;
  if (!fingers.empty() || (isResting && entered[0] && entered[0]->IsActive())) return;
  PointerEvent event;
  event.position = Input::Pointer();
  Enter({ListenerAt(Canvas::Undermost())}, event);
  isResting = true;
}

}  // namespace

void Pointers::Frame() {
  std::erase_if(fingers, [](const Finger& finger) {  // after `Input::Reset`
    return std::none_of(Input::Touches().begin(), Input::Touches().end(),
                        [&](const Touch& touch) { return touch.finger == finger.event.finger; });
  });
  for (const Touch& touch : Input::Touches()) {
    auto known = std::find_if(fingers.begin(), fingers.end(),
                              [&](const Finger& finger) { return finger.event.finger == touch.finger; });
    if (touch.phase == TouchPhase::Began) {
      Finger fresh;
      fresh.event = {touch.position, {}, touch.position, Time::UnscaledNow(), touch.finger};
      fresh.pressed = Canvas::Hit(touch.position);
      if (known != fingers.end()) fingers.erase(known);
      fingers.push_back(fresh);
      EnterAll(fresh.event);
      Press(fingers.back());
      continue;
    }
    if (known == fingers.end()) continue;
    Finger& finger = *known;
    finger.event.delta = touch.position - std::exchange(finger.event.position, touch.position);
    if (bool isOver = finger.pressed && finger.pressed->object().IsActive() && finger.pressed->IsAt(touch.position);
        isOver != finger.isOver) {
      finger.isOver = isOver;
      EnterAll(finger.event);
    }
    if (touch.phase == TouchPhase::Moved) Drag(finger);
    if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Cancelled) continue;
    Finger lifted = finger;
    fingers.erase(known);
    Lift(lifted, touch.phase == TouchPhase::Cancelled);
    if (!fingers.empty()) EnterAll(lifted.event);
  }
  Rest();
}

}  // namespace engine
