#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/Assets.h"
#include "engine/scene/Enum.h"
#include "engine/scene/Owner.h"
#include "engine/scene/Reader.h"
#include "engine/scene/Value.h"

namespace engine {

class Component;

/// The authored values of one class, listed once in its `Describe`:
///   fields("regrowTime", regrowTime)("nextBubble", nextBubble);
///   fields.Operation("Pop", &Bubble::Pop);
/// Reading content, copying templates, messages and key frames all go by this list.
/// Direct members only; types are bool, numbers, texts, enumerations, vectors, boxes, colours, curves,
/// references, shared assets, records with a `Describe` of their own, and lists of all these.
class Fields {
 public:
  struct Type {
    void (*read)(const Reader&, void* value);
    void (*assign)(void* to, const void* from);
    void (*retarget)(void* value);  // none where no reference can be in it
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

  /// Something that messages, key frames and controls call by name, with one argument or none.
  template <class C, class Result>
  Fields& Operation(std::string_view name, Result (C::*method)()) {
    operations[name] = [method](Component* component, const Value&) { (Cast<C>(component)->*method)(); };
    return *this;
  }
  template <class C, class Result, class Argument>
  Fields& Operation(std::string_view name, Result (C::*method)(Argument)) {
    operations[name] = [method](Component* component, const Value& value) {
      if (auto* argument = value.As<std::decay_t<Argument>>()) (Cast<C>(component)->*method)(*argument);
    };
    return *this;
  }

  void Read(const Reader& reader, void* target) const;
  void Copy(void* to, const void* from) const;
  void Retarget(void* target) const;
  bool Call(std::string_view operation, Component& component, const Value& argument) const;

 private:
  template <class C>
  static C* Cast(Component* component) {
    return static_cast<C*>(component);
  }

  template <class T>
  static const Type& TypeOf();

  char* base;
  std::vector<Field> all;
  std::map<std::string_view, std::function<void(Component*, const Value&)>> operations;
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
concept Record = requires(T value, Fields& fields) { value.Describe(fields); };

template <class T>
void Read(const Reader& reader, T& value) {
  if constexpr (Record<T>) {
    FieldsOf<T>().Read(reader, &value);
  } else if constexpr (std::is_enum_v<T>) {
    std::string name;
    if (!reader.IsText()) {
      int number = static_cast<int>(value);
      reader.Read(number);
      value = static_cast<T>(number);
    } else if (reader.Read(name); auto found = ValueOf<T>(name)) {
      value = *found;
    } else {
      reader.Report("\"" + name + "\" is not one of its values");
    }
  } else {
    reader.Read(value);
  }
}

template <class T>
void Read(const Reader& reader, std::shared_ptr<T>& value) {
  std::string path;
  reader.Read(path);
  if (path.empty()) return;
  value = Resources::Load<std::remove_const_t<T>>(path);
  if (!value) reader.Report("could not load \"" + path + "\"");
}

template <class T>
T* FindIn(Object* object);  // Object.h

template <class T>
void Read(const Reader& reader, Ref<T>& value) {
  Object* object = reader.FindObject();
  if (!object) return;
  value = FindIn<T>(object);
  if (!value) reader.Report("the object named there has no component of the right kind");
}

template <class T>
void Read(const Reader& reader, std::vector<T>& values) {
  std::vector<T> read(reader.Size());
  for (size_t i = 0; i < read.size(); ++i)
    if (!reader[i].IsNull()) Read(reader[i], read[i]);
  values = std::move(read);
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
template <class T>
struct References<std::vector<T>> {
  static constexpr bool possible = References<T>::possible;
  static void Retarget(std::vector<T>& values) {
    for (T& value : values) References<T>::Retarget(value);
  }
};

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
    return made;
  }();
  return type;
}

}  // namespace engine
