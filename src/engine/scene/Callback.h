#pragma once
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Owner.h"
#include "engine/scene/Value.h"

namespace engine {

class Object;

/// Logs an error thrown out of a callback. It ends that call only.
void ReportFailure(Owner* owner, std::string_view reason);

template <class Signature>
class Callback;

/// A function bound to an owner: {this, &Bubble::OnTouched} or {this, [this] { ... }}. Calling it does nothing once the
/// owner is destroyed, or while no function is set.
template <class Result, class... Arguments>
class Callback<Result(Arguments...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class T, class Base>
  Callback(T* owner, Result (Base::*method)(Arguments...))
      : Callback(owner, [owner, method](Arguments... arguments) -> Result { return (owner->*method)(arguments...); }) {}
  template <class T, class Base>
  Callback(T* owner, Result (Base::*method)(Arguments...) const)
      : Callback(owner, [owner, method](Arguments... arguments) -> Result { return (owner->*method)(arguments...); }) {}

  template <class Function>
  requires std::is_invocable_r_v<Result, Function, Arguments...> Callback(Owner* owner, Function function)
      : owner(owner), function(std::move(function)) {}

  Result operator()(Arguments... arguments) const {
    if (!*this) return Result();
    auto running = *this;  // it may replace or clear itself
    try {
      return running.function(arguments...);
    } catch (const std::exception& error) {
      ReportFailure(running.owner, error.what());
      return Result();
    }
  }

  explicit operator bool() const { return function && owner.Find() && !owner.Find()->IsDestroyed(); }
  Owner* GetOwner() const { return owner; }

 private:
  Ref<Owner> owner;
  std::function<Result(Arguments...)> function;
};

/// A call that content binds to an event: an operation that components of an object list in their `Describe`.
struct BoundCall {
  Ref<Object> target;
  std::string operation;
  Value argument;  // in place of the event's own, unless it is empty

  void operator()(std::span<const Value> arguments) const;
  void Retarget();
};

namespace detail {
template <class T>
Value ToValue(T& argument) {  // what cannot be copied is passed as a pointer
  if constexpr (std::is_copy_constructible_v<T>)
    return Value(argument);
  else
    return Value(&argument);
}
}  // namespace detail

using Subscription = int;

/// Several callbacks, called in the order in which they were added. As an authored field it also holds calls that
/// content binds to it; these come first, and they alone are copied.
template <class... Arguments>
class Event {
 public:
  std::vector<BoundCall> bound;

  Event() = default;
  Event(const Event& other) : bound(other.bound) {}
  Event& operator=(const Event& other) {
    bound = other.bound;
    return *this;
  }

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
    for (size_t i = 0; i < bound.size(); ++i) bound[i](std::initializer_list<Value>{detail::ToValue(arguments)...});
    for (size_t i = 0, count = entries.size(); i < count; ++i)
      if (entries[i].id) Callback<void(Arguments...)>(entries[i].callback)(arguments...);
    if (--raised == 0) std::erase_if(entries, [](const Entry& entry) { return !entry.id || !entry.callback; });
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
