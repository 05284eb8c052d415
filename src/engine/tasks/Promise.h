#pragma once
#include <optional>

#include "engine/scene/Callback.h"
#include "engine/tasks/Tasks.h"

namespace engine {

namespace detail {

/// An answer that others wait for, whatever its type.
class Answer : public std::enable_shared_from_this<Answer> {
 public:
  using Queue = void (*)(std::function<void()>);

  static constexpr float forever = 1e9f;  // seconds

  bool Wait(float seconds = forever);  // false when it hasn't come by then
  /// `call` goes to the queue as soon as the answer is there.
  void Then(Queue queue, std::function<void(Answer&)> call);

 protected:
  bool Claim();  // false, with a message, for all but the first
  void Publish();

 private:
  void Pass(Queue queue, std::function<void(Answer&)> call);

  bool isClaimed = false, isThere = false;
  int waitingWorkers = 0;
  std::vector<std::pair<Queue, std::function<void(Answer&)>>> next;
};

template <class T>
class AnswerOf : public Answer {
 public:
  void Complete(T newValue) {
    if (!Claim()) return;
    value = std::move(newValue);
    Publish();
  }
  const T& Value() const { return *value; }  // once it is there

 private:
  std::optional<T> value;
};

}  // namespace detail

/// An answer that may still be on its way. Copies share the same answer.
template <class T>
class Result {
 public:
  /// Blocks until the answer is there. On the main thread, too: no answer needs its help.
  T Wait() const {
    answer->Wait();
    return answer->Value();
  }
  std::optional<T> WaitFor(float seconds) const {
    return answer->Wait(seconds) ? std::optional(answer->Value()) : std::nullopt;
  }
  /// Makes the call in a later frame, even when the answer is there already. Only the main thread may ask for it.
  void Then(Callback<void(T)> call) const {
    answer->Then(Tasks::OnMain, [call](detail::Answer& done) { call(ValueOf(done)); });
  }
  void ThenOnWorker(std::function<void(T)> call) const {
    answer->Then(Tasks::OnWorker, [call](detail::Answer& done) { call(ValueOf(done)); });
  }

 private:
  template <class U>
  friend class Promise;
  explicit Result(std::shared_ptr<detail::AnswerOf<T>> answer) : answer(std::move(answer)) {}
  static const T& ValueOf(detail::Answer& done) { return static_cast<detail::AnswerOf<T>&>(done).Value(); }

  std::shared_ptr<detail::AnswerOf<T>> answer;
};

/// A promise to give an answer, held by whoever owes it. The answer is given once, from any thread. That thread goes on
/// at once: what others do with the answer happens elsewhere.
///
///   Promise<int> count;
///   Tasks::OnWorker([count] { count.Complete(CountStars()); });
///   count.GetResult().Then({this, &Sky::ShowCount});
template <class T>
class Promise {
 public:
  void Complete(T value) const { answer->Complete(std::move(value)); }
  Result<T> GetResult() const { return Result<T>(answer); }

 private:
  std::shared_ptr<detail::AnswerOf<T>> answer = std::make_shared<detail::AnswerOf<T>>();
};

/// An answer that is known at once, but arrives like any other: later, from another thread.
template <class T>
Result<T> AnswerLater(T value) {
  Promise<T> promise;
  Tasks::OnWorker([promise, value = std::move(value)] { promise.Complete(value); });
  return promise.GetResult();
}

}  // namespace engine
