#pragma once
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/Members.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Enum.h"
#include "engine/scene/Owner.h"
#include "engine/scene/Reader.h"
#include "engine/scene/Value.h"

namespace engine {

class Component;

namespace detail {

template <class T>
T* FindIn(Object* object);  // Object.h

/// Converts an argument to the type that an operation takes: between types of numbers, from a name to its enumerator,
/// from an object to its component. None when that is impossible.
template <class T>
std::optional<T> Convert(const Value& given) {
  if (auto* same = given.As<T>()) return *same;
  if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
    if (auto* number = given.As<int>()) return static_cast<T>(*number);
    if constexpr (std::is_enum_v<T>) {
      if (auto* name = given.As<std::string>()) return ValueOf<T>(*name);
    } else {
      if (auto* number = given.As<float>()) return static_cast<T>(*number);
      if (auto* flag = given.As<bool>()) return static_cast<T>(*flag);
    }
  } else if constexpr (std::is_same_v<T, std::string_view>) {
    if (auto* text = given.As<std::string>()) return *text;
  } else if constexpr (std::is_pointer_v<T>) {
    if (auto* object = given.As<Ref<Object>>()) return *object ? FindIn<std::remove_pointer_t<T>>(*object) : nullptr;
  }
  return {};
}

}  // namespace detail

/// The authored values of one class, listed once in its `Describe`:
///   MEMBERS(fields, regrowTime, nextBubble);
///   fields.Operation("Pop", &Bubble::Pop);
/// Reading content, copying templates, messages and key frames all use this list. Direct members only; types are bool,
/// numbers, texts, enumerations, vectors, boxes, colours, curves, events, references, shared assets, records with a
/// `Describe` or a `Read` of their own, and lists of all these.
class Fields {
 public:
  struct Type {
    void (*read)(const Reader&, void* value);
    void (*assign)(void* to, const void* from);
    void (*retarget)(void* value);  // none where no reference can be in it
    std::shared_ptr<void> (*make)();
    std::string_view floats;   // those that it consists of: "x" for a number, "xyz", "rgba"; none for all else
    const Fields& (*parts)();  // of a record
  };
  struct Member {
    size_t offset;
    const Type* type;
    bool operator==(const Member&) const = default;
  };
  struct Field {
    std::string_view name;
    size_t offset;
    const Type* type;
  };

  explicit Fields(void* base) : base(static_cast<char*>(base)) {}

  template <class T>
  Fields& operator()(std::string_view name, T& member) {
    all.push_back({name, static_cast<size_t>(reinterpret_cast<char*>(&member) - base), &TypeOf<T>()});
    return *this;
  }

  /// Something that messages, key frames and events call by name. It takes as many of their arguments as it has
  /// parameters.
  template <class C, class Result, class... Parameters>
  Fields& Operation(std::string_view name, Result (C::*method)(Parameters...)) {
    operations[name] = [method](Component* component, std::span<const Value> given) {
      return [&]<size_t... i>(std::index_sequence<i...>) {
        if (given.size() < sizeof...(i)) return false;
        std::tuple arguments{detail::Convert<std::decay_t<Parameters>>(given[i])...};
        if (!(true && ... && std::get<i>(arguments))) return false;
        (Cast<C>(component)->*method)(*std::get<i>(arguments)...);
        return true;
      }
      (std::index_sequence_for<Parameters...>());
    };
    return *this;
  }

  /// Reads a record: its members by name, or a list of them in their order.
  void Read(const Reader& reader, void* target) const;
  void ReadMember(std::string_view name, const Reader& value, void* target) const;
  void Copy(void* to, const void* from) const;
  void Retarget(void* target) const;
  /// A member by its name, or a part of one: "color", "color.a".
  std::optional<Member> Find(std::string_view path) const;
  bool Has(std::string_view operation) const { return operations.contains(operation); }
  /// Does nothing when there is no such operation, throws when it needs other arguments.
  void Call(std::string_view operation, Component& component, std::span<const Value> arguments) const;

 private:
  template <class C>
  static C* Cast(Component* component) {
    return static_cast<C*>(component);
  }

  template <class T>
  static const Type& TypeOf();
  const Field* FindField(std::string_view name) const;

  char* base;
  std::vector<Field> all;
  std::map<std::string_view, std::function<bool(Component*, std::span<const Value>)>> operations;
};

/// The list of a plain record, made once.
template <class T>
const Fields& FieldsOf() {
  static const Fields fields = [] {
    T sample;
    Fields made(&sample);
    sample.Describe(made);
    return made;
  }();
  return fields;
}

namespace detail {

template <class T>
concept Record = requires(T value, Fields& fields) {
  value.Describe(fields);
};

template <class T>
void Read(const Reader& reader, T& value) {
  if constexpr (Record<T>) {
    FieldsOf<T>().Read(reader, &value);
  } else if constexpr (std::is_enum_v<T>) {
    std::string name;
    if (Flags<T> && reader.IsList()) {
      long joined = 0;
      for (size_t i = 0; i < reader.Size(); ++i) {
        T flag{};
        Read(reader[i], flag);
        joined |= static_cast<long>(flag);
      }
      value = static_cast<T>(joined);
    } else if (!reader.IsText()) {
      int number = static_cast<int>(value);
      reader.Read(number);
      value = static_cast<T>(number);
    } else if (reader.Read(name); auto found = ValueOf<T>(name)) {
      value = *found;
    } else {
      reader.Report("\"" + name + "\" is not one of its values");
    }
  } else if constexpr (requires { value.Read(reader); }) {
    value.Read(reader);
  } else {
    reader.Read(value);
  }
}

template <class T>
void Read(const Reader& reader, std::shared_ptr<T>& value) {
  std::string path;
  if (!reader.IsNull()) reader.Read(path);
  value = path.empty() ? nullptr : Resources::Load<std::remove_const_t<T>>(path);
  if (!value && !path.empty()) reader.Report("could not load \"" + path + "\"");
}

template <class T>
void Read(const Reader& reader, Ref<T>& value) {
  Object* object = reader.IsNull() ? nullptr : reader.FindObject();
  value = object ? FindIn<T>(object) : nullptr;
  if (object && !value) reader.Report("the object named there has no component of the right kind");
}

template <class T>
void Read(const Reader& reader, std::vector<T>& values) {
  values.clear();
  for (size_t i = 0; i < reader.Size(); ++i) {
    T value{};
    if (!reader[i].IsNull()) Read(reader[i], value);
    values.push_back(std::move(value));
  }
}

template <class... Arguments>
void Read(const Reader& reader, Event<Arguments...>& event) {
  Read(reader, event.bound);
}

template <class T>
struct References {
  static constexpr bool possible = Record<T>;
  static void Retarget(T& value) { FieldsOf<T>().Retarget(&value); }
};
template <class T>
struct References<Ref<T>> {
  static constexpr bool possible = true;
  static void Retarget(Ref<T>& value) { value.Retarget(); }
};
template <>
struct References<BoundCall> {
  static constexpr bool possible = true;
  static void Retarget(BoundCall& call) { call.Retarget(); }
};
template <class... Arguments>
struct References<Event<Arguments...>> {
  static constexpr bool possible = true;
  static void Retarget(Event<Arguments...>& event) {
    for (BoundCall& call : event.bound) call.Retarget();
  }
};
template <class T>
struct References<std::vector<T>> {
  static constexpr bool possible = References<T>::possible;
  static void Retarget(std::vector<T>& values) {
    for (T& value : values) References<T>::Retarget(value);
  }
};

template <class T>
inline constexpr std::string_view floatsOf;
template <>
inline constexpr std::string_view floatsOf<float> = "x";
template <>
inline constexpr std::string_view floatsOf<Vector2> = "xy";
template <>
inline constexpr std::string_view floatsOf<Vector3> = "xyz";
template <>
inline constexpr std::string_view floatsOf<Vector4> = "xyzw";
template <>
inline constexpr std::string_view floatsOf<Color> = "rgba";

}  // namespace detail

template <class T>
const Fields::Type& Fields::TypeOf() {
  static const Type type = [] {
    Type made;
    made.read = [](const Reader& reader, void* value) { detail::Read(reader, *static_cast<T*>(value)); };
    made.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    made.retarget = nullptr;
    if constexpr (detail::References<T>::possible)
      made.retarget = [](void* value) { detail::References<T>::Retarget(*static_cast<T*>(value)); };
    made.make = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    made.floats = detail::floatsOf<T>;
    made.parts = nullptr;
    if constexpr (detail::Record<T>) made.parts = FieldsOf<T>;
    return made;
  }();
  return type;
}

}  // namespace engine
