#pragma once
#include <coroutine>
#include <exception>
#include <memory>

#include "engine/scene/Value.h"

namespace engine {

struct Seconds {  // of scaled time
  explicit Seconds(float seconds) : seconds(seconds) {}
  float seconds;
};
struct RealSeconds {
  explicit RealSeconds(float seconds) : seconds(seconds) {}
  float seconds;
};
struct EndOfFrame {};  // goes on after drawing

/// Work that stops and goes on in later frames: a coroutine that waits with `co_yield`.
///   co_yield {};              the next frame; so does any plain value, a result for whoever steps the routine
///   co_yield Seconds(0.5f);   also RealSeconds(30), EndOfFrame()
///   co_yield handle;          until that routine has ended
/// Whatever it keeps over a wait, arguments included, is a value or a `Ref`: anything else may dangle.
class Routine {
 public:
  struct promise_type {
    promise_type() = default;
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    std::suspend_always yield_value(Value value) {
      last = std::move(value);
      return {};
    }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    Value last;
    std::exception_ptr error;
  };

  Routine() = default;
  Routine(Routine&& other) noexcept : coroutine(std::exchange(other.coroutine, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(coroutine, other.coroutine);
    return *this;
  }
  ~Routine() {
    if (coroutine) coroutine.destroy();
  }

  /// Runs to the next wait; false when it has ended instead.
  bool Step();
  /// What it yielded last.
  const Value& Last() const { return coroutine.promise().last; }

 private:
  explicit Routine(std::coroutine_handle<promise_type> coroutine) : coroutine(coroutine) {}
  std::coroutine_handle<promise_type> coroutine;
};

/// Names a started routine.
class RoutineHandle {
 public:
  bool IsRunning() const;

 private:
  friend class Routines;
  std::shared_ptr<struct StartedRoutine> started;
};

}  // namespace engine
