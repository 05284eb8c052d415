#include "engine/tasks/Tasks.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/scene/Frames.h"
#include "engine/tasks/Promise.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

using Call = std::function<void()>;

constexpr int mostWorkers = 4;  // besides those that wait for an answer

struct State {
  std::mutex mutex;
  std::condition_variable changed;  // work has come or ended, or an answer is there
  std::deque<Call> work;
  std::vector<Call> mainCalls;
  int workers = 0, busyWorkers = 0;  // without those that wait for an answer
  bool inTurn = false;  // a stepped run does one thing after the other, so that equal runs get equal answers
};

State& Get() {
  static auto* state = new State;  // workers outlive the end of the program's statics
  return *state;
}

std::atomic<std::thread::id> mainThread;
thread_local bool isWorker = false;

void Run(const Call& call) {
  try {
    call();
  } catch (const std::exception& error) {
    ReportFailure(nullptr, error.what());
  }
}

void Work() {
  isWorker = true;
  State& state = Get();
  std::unique_lock lock(state.mutex);
  for (;;) {
    state.changed.wait(lock, [&] { return !state.work.empty() && !(state.inTurn && state.busyWorkers); });
    Call call = std::move(state.work.front());
    state.work.pop_front();
    ++state.busyWorkers;
    lock.unlock();
    Run(call);
    call = nullptr;  // what it holds goes before the work counts as done
    lock.lock();
    --state.busyWorkers;
    state.changed.notify_all();
  }
}

/// Called with the lock held, whenever there is more work or a worker less.
void CallWorkers() {
  State& state = Get();
  int free = state.workers - state.busyWorkers;
  if (free < static_cast<int>(state.work.size()) && state.workers < mostWorkers) {
    ++state.workers;
    std::thread(Work).detach();
  }
  state.changed.notify_all();
}

void RunMainCalls() {
  if (Time::IsSteppedByHand()) Tasks::Finish();  // so an answer comes in the frame after its question
  std::vector<Call> calls;
  {
    std::lock_guard lock(Get().mutex);
    calls.swap(Get().mainCalls);
  }
  for (const Call& call : calls) Run(call);
}

}  // namespace

void Tasks::OnMain(Call call) {
  std::lock_guard lock(Get().mutex);
  Get().mainCalls.push_back(std::move(call));
}

void Tasks::OnWorker(Call work) {
  std::lock_guard lock(Get().mutex);
  if (IsMain()) Get().inTurn = Time::IsSteppedByHand();
  Get().work.push_back(std::move(work));
  CallWorkers();
}

bool Tasks::IsMain() { return mainThread == std::this_thread::get_id(); }

void Tasks::Open() {
  mainThread = std::this_thread::get_id();
  Frames::At(Phase::Input, RunMainCalls);
}

void Tasks::Finish() {
  State& state = Get();
  std::unique_lock lock(state.mutex);
  state.changed.wait(lock, [&] { return state.work.empty() && !state.busyWorkers; });
}

namespace detail {

bool Answer::Wait(float seconds) {
  State& state = Get();
  std::unique_lock lock(state.mutex);
  if (isThere) return true;
  auto waits = [&](int sign) {
    if (!isWorker) return;
    waitingWorkers += sign;
    state.workers -= sign, state.busyWorkers -= sign;
  };
  waits(1);
  CallWorkers();
  state.changed.wait_for(lock, std::chrono::duration<double>(seconds), [&] { return isThere; });
  if (!isThere) waits(-1);
  return isThere;
}

void Answer::Then(Queue queue, std::function<void(Answer&)> call) {
  {
    std::lock_guard lock(Get().mutex);
    if (!isThere) return next.emplace_back(queue, std::move(call)), void();
  }
  Pass(queue, std::move(call));
}

bool Answer::Claim() {
  std::lock_guard lock(Get().mutex);
  if (!isClaimed) return isClaimed = true;
  ReportFailure(nullptr, "a promise was completed a second time");
  return false;
}

void Answer::Publish() {
  {
    State& state = Get();
    std::lock_guard lock(state.mutex);
    isThere = true;
    state.workers += waitingWorkers, state.busyWorkers += waitingWorkers;  // they are about to go on
    state.changed.notify_all();
  }
  for (auto& [queue, call] : next) Pass(queue, std::move(call));  // nobody adds to it any more
  next.clear();
}

void Answer::Pass(Queue queue, std::function<void(Answer&)> call) {
  queue([self = shared_from_this(), call = std::move(call)] { call(*self); });
}

}  // namespace detail

}  // namespace engine
