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
///   co_yield {};              the next frame; so does any plain value, as a result for the caller
///   co_yield Seconds(0.5f);   also RealSeconds(30), EndOfFrame()
///   co_yield handle;          until that routine has ended
///   co_await Other();         does all of another routine's work here; its waits are this one's
/// Everything it keeps across a wait, arguments included, must be a value or a `Ref`: anything else may dangle.
class Routine {
 public:
  struct promise_type;
  struct Inner;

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
    Inner await_transform(Routine inner);

    Value last;
    std::exception_ptr error;
    Inner* awaited = nullptr;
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

/// A routine that another one awaits. An error in it goes on in that one.
struct Routine::Inner {
  Routine routine;
  std::exception_ptr error = nullptr;

  bool Step();  // false when it has ended
  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<promise_type> outer) { outer.promise().awaited = this; }
  void await_resume() const {
    if (error) std::rethrow_exception(error);
  }
};
inline Routine::Inner Routine::promise_type::await_transform(Routine inner) { return {std::move(inner)}; }

/// A handle of a started routine.
class RoutineHandle {
 public:
  bool IsRunning() const;

 private:
  friend class Routines;
  std::shared_ptr<struct StartedRoutine> started;
};

}  // namespace engine
