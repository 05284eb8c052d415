#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/scene/Owner.h"

namespace engine {

/// Logs an error thrown out of a callback. It ends that call only.
void ReportFailure(Owner* owner, std::string_view reason);

template <class Signature>
class Callback;

/// A function bound to an owner: {this, &Bubble::OnTouched} or {this, [this] { ... }}.
/// Calling it does nothing once that owner is destroyed, or while none is set.
template <class Result, class... Arguments>
class Callback<Result(Arguments...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class T, class Base>
  Callback(T* owner, Result (Base::*method)(Arguments...))
      : owner(owner), function([owner, method](Arguments... arguments) -> Result {
          return (owner->*method)(arguments...);
        }) {}

  template <class Function>
    requires std::is_invocable_r_v<Result, Function, Arguments...>
  Callback(Owner* owner, Function function) : owner(owner), function(std::move(function)) {}

  Result operator()(Arguments... arguments) const {
    if (!*this) return Result();
    auto running = function;  // it may replace or clear itself
    try {
      return running(arguments...);
    } catch (const std::exception& error) {
      ReportFailure(owner, error.what());
      return Result();
    }
  }

  explicit operator bool() const { return function && owner.Find() && !owner.Find()->IsDestroyed(); }
  Owner* GetOwner() const { return owner; }

 private:
  Ref<Owner> owner;
  std::function<Result(Arguments...)> function;
};

using Subscription = int;

/// Several callbacks, called in the order in which they were added.
template <class... Arguments>
class Event {
 public:
  Subscription Add(Callback<void(Arguments...)> callback) {
    entries.push_back({++last, std::move(callback)});
    return last;
  }
  void Remove(Subscription subscription) {
    RemoveIf([=](const Entry& entry) { return entry.id == subscription; });
  }
  void Remove(Owner* owner) {
    RemoveIf([=](const Entry& entry) { return entry.callback.GetOwner() == owner; });
  }

  void operator()(Arguments... arguments) {
    ++raised;
    for (size_t i = 0, count = entries.size(); i < count; ++i)
      if (entries[i].id) Callback<void(Arguments...)>(entries[i].callback)(arguments...);
    if (--raised == 0) std::erase_if(entries, [](const Entry& entry) { return !entry.id; });
  }

 private:
  struct Entry {
    Subscription id;  // 0: removed while the event is raised
    Callback<void(Arguments...)> callback;
  };

  template <class Condition>
  void RemoveIf(Condition condition) {
    for (Entry& entry : entries)
      if (condition(entry)) entry.id = 0;
    if (raised == 0) std::erase_if(entries, [](const Entry& entry) { return !entry.id; });
  }

  std::vector<Entry> entries;
  Subscription last = 0;
  int raised = 0;
};

}  // namespace engine
