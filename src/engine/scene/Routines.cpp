#include "engine/scene/Living.h"
#include "engine/time/Time.h"

namespace engine {

struct StartedRoutine {
  Component* owner;
  Routine routine;
  bool isRunning = false;  // in its code at this moment
  bool hasEnded = false;

  // What it waits for. Every wait lasts at least until the next frame.
  int frame = 0;
  double until = 0, untilReal = 0;
  bool afterDrawing = false;
  RoutineHandle other;

  void End() {
    hasEnded = true;
    if (!isRunning) routine = {};
  }
};

namespace {

std::vector<std::shared_ptr<StartedRoutine>> all;

struct DelayedCall {
  Ref<Component> owner;
  double at;
  std::function<void()> call;
};
std::vector<DelayedCall> calls;

}  // namespace

bool Routine::Step() {
  if (!coroutine || coroutine.done()) return false;
  promise_type& promise = coroutine.promise();
  promise.last = {};
  do {
    if (promise.awaited && promise.awaited->Step()) {
      promise.last = promise.awaited->routine.Last();
      return true;
    }
    promise.awaited = nullptr;
    coroutine.resume();
  } while (promise.awaited);
  if (promise.error) std::rethrow_exception(std::exchange(promise.error, nullptr));
  return !coroutine.done();
}

bool Routine::Inner::Step() {
  try {
    return routine.Step();
  } catch (...) {
    error = std::current_exception();
    return false;
  }
}

bool RoutineHandle::IsRunning() const { return started && !started->hasEnded; }

RoutineHandle Routines::Start(Component& owner, Routine routine) {
  RoutineHandle handle;
  if (!owner.object().IsActive() || owner.IsDestroyed()) return handle;
  owner.hasRoutines = true;
  handle.started = std::make_shared<StartedRoutine>();
  handle.started->owner = &owner;
  handle.started->routine = std::move(routine);
  all.push_back(handle.started);
  Advance(handle.started);
  return handle;
}

void Routines::Advance(std::shared_ptr<StartedRoutine> started) {
  started->isRunning = true;
  bool goesOn = false;
  Living::Run(*started->owner, [&] { goesOn = started->routine.Step(); });
  started->isRunning = false;
  if (!goesOn || started->hasEnded) return started->End();

  const Value& wait = started->routine.Last();
  started->frame = Time::Frame() + 1;
  started->until = started->untilReal = 0;
  started->afterDrawing = wait.As<EndOfFrame>() != nullptr;
  started->other = {};
  if (started->afterDrawing) started->frame = Time::Frame();
  if (auto* seconds = wait.As<Seconds>()) started->until = Time::Now() + seconds->seconds;
  if (auto* seconds = wait.As<RealSeconds>()) started->untilReal = Time::SinceStart() + seconds->seconds;
  if (auto* other = wait.As<RoutineHandle>()) started->other = *other;
}

void Routines::Stop(const RoutineHandle& handle) {
  if (!handle.IsRunning()) return;
  RoutineHandle other = handle.started->other;
  handle.started->End();
  Stop(other);
}

void Routines::StopAll(Component& owner) {
  owner.hasRoutines = false;
  for (size_t i = 0; i < all.size(); ++i)
    if (all[i]->owner == &owner && !all[i]->hasEnded) {
      RoutineHandle handle;
      handle.started = all[i];
      Stop(handle);
    }
}

void Routines::Continue() {
  for (bool again = true; std::exchange(again, false);)  // for those that waited for one that has ended just now
    for (size_t i = 0; i < all.size(); ++i) {
      const StartedRoutine& waiting = *all[i];
      if (waiting.hasEnded || waiting.afterDrawing || Time::Frame() < waiting.frame || Time::Now() < waiting.until ||
          Time::SinceStart() < waiting.untilReal || waiting.other.IsRunning())
        continue;
      Advance(all[i]);
      again |= all[i]->hasEnded;
    }
  std::erase_if(all, [](const auto& started) { return started->hasEnded; });
}

void Routines::ContinueAfterDrawing() {
  for (size_t i = 0, count = all.size(); i < count; ++i)
    if (!all[i]->hasEnded && all[i]->afterDrawing && Time::Frame() >= all[i]->frame) {
      Advance(all[i]);
      if (all[i]->afterDrawing) all[i]->frame = Time::Frame() + 1;
    }
}

void Routines::CallAfter(Component& owner, float seconds, std::function<void()> call) {
  calls.push_back({&owner, Time::Now() + seconds, std::move(call)});
}

void Routines::CancelCalls(Component& owner) {
  for (DelayedCall& call : calls)
    if (call.owner == &owner) call.owner = nullptr;
}

void Routines::RunCalls() {
  std::stable_sort(calls.begin(), calls.end(), [](const DelayedCall& a, const DelayedCall& b) { return a.at < b.at; });
  for (size_t i = 0, count = calls.size(); i < count; ++i) {
    if (!calls[i].owner || calls[i].at > Time::Now()) continue;
    Component* owner = std::exchange(calls[i].owner, nullptr);
    auto call = std::move(calls[i].call);
    Living::Run(*owner, call);
  }
  std::erase_if(calls, [](const DelayedCall& call) { return !call.owner; });
}

}  // namespace engine
