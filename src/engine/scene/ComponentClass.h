#pragma once
#include <memory>
#include <typeinfo>

#include "engine/scene/Component.h"

namespace engine {

/// Places in the step order: lower first, creation order among equals.
struct Order {
  int create = 500, first = 500, step = 500, late = 100;
};

/// The platform's record of one class of components.
struct ComponentClass {
  std::string name;
  const std::type_info* type;
  int index;  // counts the classes
  std::unique_ptr<Component> (*make)();
  Order order;
  bool hasFirstRun, hasStep, hasLateStep;  // whether it overrides them
  bool isRegistered = false;
  mutable std::unique_ptr<Fields> fields;

  /// Made on first use, from a component of this class.
  const Fields& FieldsFor(Component& sample) const;
  const Fields& AllFields() const { return FieldsFor(*make()); }
  /// None for a name that was not registered.
  static const ComponentClass* Find(std::string_view name);
};

/// Finds out which steps T overrides, by the class that the member functions belong to. For this they must be protected
/// or public in T, not private.
template <class T>
struct Probe : T {
  template <class M>
  static constexpr bool Overrides(M) {
    return !std::is_same_v<M, void (Component::*)()>;
  }
  static void Fill(ComponentClass& known) {
    known.hasFirstRun = Overrides(&Probe::OnFirstRun);
    known.hasStep = Overrides(&Probe::OnStep);
    known.hasLateStep = Overrides(&Probe::OnLateStep);
  }
};

/// "Bubble"; the platform's own without "engine::".
std::string ReadableName(const std::type_info& type);

namespace detail {
ComponentClass& AddClass(const std::type_info& type, std::unique_ptr<Component> (*make)());
}

template <class T>
ComponentClass& ClassOf() {
  static ComponentClass& known = []() -> ComponentClass& {
    ComponentClass& made =
        detail::AddClass(typeid(T), []() -> std::unique_ptr<Component> { return std::make_unique<T>(); });
    Probe<T>::Fill(made);
    return made;
  }();
  return known;
}

/// Makes a class known to content under its own name. Each folder's Register.cpp lists its classes.
template <class T>
void Register(Order order = {}) {
  ComponentClass& known = ClassOf<T>();
  known.order = order;
  known.isRegistered = true;
}

/// The same for classes of the platform, which come before those of the game.
template <class T>
void RegisterBuiltIn(Order order = {0, 0, 0, 0}) {
  Register<T>(order);
}

}  // namespace engine
