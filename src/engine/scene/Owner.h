#pragma once
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace engine {

class Owner;

/// The life of an owner, as references see it. Never freed while the program runs, only reused.
struct Life {
  uint32_t serial;  // 0 while the target is destroyed
  Owner* target;
};

/// Something that `Ref` and `Callback` can follow: objects, components, and any plain class derived from it.
class Owner {
 public:
  Owner();
  virtual ~Owner();
  Owner(const Owner&) = delete;
  Owner& operator=(const Owner&) = delete;

  /// Rises with every new owner: the order of creation.
  uint32_t Serial() const { return serial; }
  /// Stays true while references resolve once more, for the last steps.
  bool IsDestroyed() const { return destroyed; }

 protected:
  void EndLife();                                 // references read as none from now on
  void ResolveAgain() { life->serial = serial; }  // for the last steps
  void StopResolving() { life->serial = 0; }

 private:
  template <class T>
  friend class Ref;
  friend class Copying;
  friend class Living;

  Life* life;
  uint32_t serial;
  bool destroyed = false;
  Owner* copy = nullptr;  // set while the object that holds this is copied
};

/// A reference that becomes none the moment its target is destroyed. Use it for everything that is kept beyond a call.
/// T may be an object, a component, an interface of a component, or any class based on `Owner`.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) {
    if (!target) return;
    Owner* owner;
    if constexpr (std::is_base_of_v<Owner, T>)
      owner = target;
    else
      owner = dynamic_cast<Owner*>(target);
    life = owner->life;
    serial = owner->serial;
    offset = static_cast<int32_t>(reinterpret_cast<const char*>(target) - reinterpret_cast<const char*>(owner));
  }
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Find())) {}

  T* Find() const {
    return life->serial == serial ? reinterpret_cast<T*>(reinterpret_cast<char*>(life->target) + offset) : nullptr;
  }
  operator T*() const { return Find(); }
  T* operator->() const { return &Require(); }
  T& operator*() const { return Require(); }

  /// Points into the copy when the target is part of what is being copied.
  void Retarget() {
    if (T* target = Find(); target && life->target->copy) {
      Owner* copy = life->target->copy;
      life = copy->life;
      serial = copy->serial;
    }
  }

 private:
  T& Require() const {
    if (T* target = Find()) return *target;
    throw std::runtime_error("used a reference to nothing");
  }

  static inline Life none{~0u, nullptr};

  Life* life = &none;
  uint32_t serial = 0;
  int32_t offset = 0;  // from the owner to the T in it
};

}  // namespace engine
