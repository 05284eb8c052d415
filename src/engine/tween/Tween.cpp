#include "engine/tween/Tween.h"

#include "engine/scene/Object.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

std::vector<std::shared_ptr<Motion>> all;  // that play, and some that no longer do

void SetGoing(const std::shared_ptr<Motion>& motion) {
  motion->state = Motion::State::Playing;
  motion->since = Time::Frame();
  if (!std::exchange(motion->isListed, true)) all.push_back(motion);
}

}  // namespace

// One tween

std::shared_ptr<Motion> Tween::Find() const {
  bool isOver = !motion || motion->IsGone() || (motion->state == Motion::State::Over && !motion->isReusable);
  return isOver || motion->state == Motion::State::Part ? nullptr : motion;
}

Tween Tween::Ease(Easing easing) {
  if (motion) motion->easing = easing;
  return *this;
}
Tween Tween::Ease(float (*curve)(float)) {
  if (motion) motion->curve = curve;
  return *this;
}
Tween Tween::Delay(float seconds) {
  if (motion) motion->delay = seconds;
  return *this;
}
Tween Tween::Loops(int count, Wrap wrap) {
  if (motion) motion->rounds = count, motion->wrap = wrap;
  return *this;
}
Tween Tween::OnUpdate(Callback<void()> call) {
  if (motion) motion->onUpdate = std::move(call);
  return *this;
}
Tween Tween::OnComplete(Callback<void()> call) {
  if (motion) motion->onComplete = std::move(call);
  return *this;
}
Tween Tween::Reusable() {
  if (motion) motion->isReusable = true, motion->state = Motion::State::Waiting;
  return *this;
}

void Tween::Play() {
  if (auto found = Find(); found && found->state == Motion::State::Waiting) SetGoing(found);
}
void Tween::Pause() {
  if (IsPlaying()) motion->state = Motion::State::Waiting;
}
void Tween::Restart() {
  auto found = Find();
  if (!found) return;
  found->Forget();
  SetGoing(found);
}
void Tween::GoTo(float seconds) {
  auto found = Find();
  if (!found) return;
  if (found->state == Motion::State::Over) {
    found->Forget();
    found->state = Motion::State::Waiting;
  }
  found->MoveTo(seconds, Motion::Calls::Skip);
}
void Tween::Complete() {
  if (auto found = Find()) found->Complete();
}
void Tween::Stop() {
  if (auto found = Find()) found->Stop();
}

// All of them

Tween Tweens::Start(std::shared_ptr<Motion> motion) {
  SetGoing(motion);
  return Tween(std::move(motion));
}

void Tweens::Frame() {
  for (size_t i = 0, count = all.size(); i < count; ++i) {  // what their calls start begins in the next frame
    Motion& motion = *all[i];
    if (motion.state != Motion::State::Playing) continue;
    try {
      if (motion.IsGone())
        motion.state = Motion::State::Over;
      else
        motion.PlayTo(motion.Time() + (motion.since == Time::Frame() ? 0 : Time::Delta()));
    } catch (const std::exception& error) {
      ReportFailure(motion.owner, error.what());
      motion.state = Motion::State::Over;
    }
  }
  std::erase_if(all, [](const auto& motion) {
    return motion->state != Motion::State::Playing && std::exchange(motion->isListed, false);
  });
}

namespace {

template <class Function>
void ForEachOf(const Owner* owner, Function function) {
  for (size_t i = 0, count = all.size(); i < count; ++i)
    if (all[i]->state == Motion::State::Playing && !all[i]->IsGone() && (!owner || all[i]->owner == owner))
      function(*std::shared_ptr(all[i]));
}

}  // namespace

void Tweens::Complete(const Owner& owner) {
  ForEachOf(&owner, [](Motion& motion) { motion.Complete(); });
}
void Tweens::Stop(const Owner& owner) {
  ForEachOf(&owner, [](Motion& motion) { motion.Stop(); });
}
void Tweens::StopAll() {
  ForEachOf(nullptr, [](Motion& motion) { motion.Stop(); });
}

// Of an object

Tween Tweens::Move(Object& object, Vector3 position, float seconds) {
  return To(
      object, [&object] { return object.Position(); }, [&object](Vector3 place) { object.SetPosition(place); },
      position, seconds);
}

Tween Tweens::MoveLocal(Object& object, Vector3 localPosition, float seconds) {
  return To(
      object, [&object] { return object.LocalPosition(); },
      [&object](Vector3 place) { object.SetLocalPosition(place); }, localPosition, seconds);
}

Tween Tweens::Scale(Object& object, Vector3 localScale, float seconds) {
  return To(
      object, [&object] { return object.LocalScale(); }, [&object](Vector3 scale) { object.SetLocalScale(scale); },
      localScale, seconds);
}

namespace {

struct Turning {
  float angle;
};

Turning Mix(Turning a, Turning b, float share) { return {a.angle + DeltaAngle(a.angle, b.angle) * share}; }

}  // namespace

Tween Tweens::Turn(Object& object, float localAngle, float seconds) {
  return To(
      object, [&object] { return Turning{object.LocalAngle()}; },
      [&object](Turning turning) { object.SetLocalAngle(turning.angle); }, Turning{localAngle}, seconds);
}

}  // namespace engine
