#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/maths/Maths.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Tag.h"
#include "engine/scene/Value.h"

namespace engine {

enum class Keep { World, Local };
enum class Inactive { Skip, Include };

/// A thing in a scene: a name, a place, components, and other objects below it.
/// It is active when its own flag and those of all its ancestors are on.
class Object : public Owner {
 public:
  std::string name;
  Tag tag;
  int layer = 0;

  bool IsActive() const { return active; }
  bool IsSelfActive() const { return selfActive; }
  void SetActive(bool active);

  // Places in the world; the local ones are relative to the parent.
  Vector3 Position() const;
  void SetPosition(Vector3 position);
  Vector3 LocalPosition() const { return localPosition; }
  void SetLocalPosition(Vector3 position) { localPosition = position; }
  Quaternion Rotation() const;
  void SetRotation(Quaternion rotation);
  Quaternion LocalRotation() const { return localRotation; }
  void SetLocalRotation(Quaternion rotation);
  float Angle() const;  // degrees about the z axis, 0 to below 360
  void SetAngle(float degrees);
  float LocalAngle() const { return localAngle; }
  void SetLocalAngle(float degrees);
  Vector3 LocalScale() const { return localScale; }
  void SetLocalScale(Vector3 scale) { localScale = scale; }
  Vector3 Scale() const;

  Vector3 ToWorld(Vector3 point) const;
  Vector3 ToLocal(Vector3 point) const;
  Vector3 VectorToWorld(Vector3 vector) const;        // with scale
  Vector3 DirectionToWorld(Vector3 direction) const;  // rotation only
  Box ToWorld(const Box& box) const;                  // the upright box around it
  Matrix LocalToWorld() const;

  Object* Parent() const;
  bool IsInSceneOf(const Object& other) const { return Root() == other.Root(); }
  void SetParent(Object* parent, Keep keep = Keep::World);
  int ChildCount() const { return static_cast<int>(children.size()); }
  Object* ChildAt(int index) const { return children[static_cast<size_t>(index)]; }
  const std::vector<Object*>& Children() const { return children; }
  void MoveToEnd();  // the last among its siblings
  /// A direct child by its exact name, or a path: "tongue/tip". Inactive ones included.
  Object* Child(std::string_view path) const;
  Object* Sibling(std::string_view name) const;
  /// The same, with "..": "../trigger".
  Object* At(std::string_view path) const;

  /// The first component that is a T, be that a class, a base class or an interface.
  template <class T>
  T* Get() const;
  template <class T>
  T* Get(std::string_view path) const {
    Object* there = At(path);
    return there ? there->Get<T>() : nullptr;
  }
  template <class T>
  T& Require() const {
    if (T* found = Get<T>()) return *found;
    ThrowMissing(typeid(T));
  }
  template <class T>
  std::vector<T*> GetAll() const;
  // From this object downwards, itself included, parents before children. `Skip` leaves out objects whose
  // own flag is off, with all below them; flags above this object do not count.
  template <class T>
  T* GetBelow(Inactive inactive = Inactive::Skip) const;
  template <class T>
  std::vector<T*> AllBelow(Inactive inactive = Inactive::Skip) const;
  /// The nearest T from this object upwards, itself included.
  template <class T>
  T* GetAbove() const;

  template <class T>
  T& Add() {
    return static_cast<T&>(AddComponent(ClassOf<T>()));
  }
  const std::vector<Component*>& Components() const { return components; }

  /// Calls every component of this object that lists the message in its `Describe`.
  void Send(std::string_view message, const Value& argument = {});
  /// The same with several arguments.
  void Call(std::string_view operation, std::span<const Value> arguments);

  /// Switches it off now; references to it and all below it then read as none. It is removed at the end of the frame.
  void Destroy();
  /// The same, but it leaves its parent's children at once.
  void DestroyNow();

 private:
  friend class Living;
  friend class Copying;
  friend class Content;
  friend class World;

  Component& AddComponent(const ComponentClass& kind);
  Component& MakeComponent(const ComponentClass& kind);  // without its first steps
  void AttachTo(Object* parent);
  void LeaveParent();
  Object* Root() const;
  [[noreturn]] void ThrowMissing(const std::type_info& type) const;
  /// Searches leave out destroyed parts, except for code that is still running in a destroyed object.
  bool Sees(const Owner& part) const { return !part.IsDestroyed() || IsDestroyed(); }

  Object* parent = nullptr;  // a scene's root for objects without parent
  std::vector<Object*> children;
  std::vector<Component*> components;
  Vector3 localPosition;
  Quaternion localRotation = unturned;
  float localAngle = 0;  // as given, so that 90 reads back as 90
  Vector3 localScale{1, 1, 1};
  bool selfActive = true;
  bool active = false;
  bool isLeaving = false;  // `Destroy` is under way
};

/// Copies an object with everything below it. Its components have been created when this returns.
Object* Instantiate(const Object* original, Vector3 position, Quaternion rotation = unturned, Object* parent = nullptr);

namespace detail {

/// The offset of the T within a component, by the component's class: found once by a cast, then looked up.
template <class T>
T* CastTo(Component* component) {
  if constexpr (std::is_same_v<T, Component>) return component;
  static constexpr int32_t unknown = INT32_MAX, none = INT32_MIN;
  static std::vector<int32_t> offsets;
  auto index = static_cast<size_t>(component->Class().index);
  if (index >= offsets.size()) offsets.resize(index + 1, unknown);
  int32_t& offset = offsets[index];
  if (offset == unknown) {
    T* found = dynamic_cast<T*>(component);
    offset = found ? static_cast<int32_t>(reinterpret_cast<char*>(found) - reinterpret_cast<char*>(component)) : none;
  }
  return offset == none ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(component) + offset);
}

template <class T>
T* FindIn(Object* object) {
  if constexpr (std::is_same_v<T, Object>)
    return object;
  else
    return object->Get<std::remove_const_t<T>>();
}

}  // namespace detail

template <class T>
T* Object::Get() const {
  for (Component* component : components)
    if (T* found = Sees(*component) ? detail::CastTo<T>(component) : nullptr) return found;
  return nullptr;
}

template <class T>
std::vector<T*> Object::GetAll() const {
  std::vector<T*> all;
  for (Component* component : components)
    if (T* found = Sees(*component) ? detail::CastTo<T>(component) : nullptr) all.push_back(found);
  return all;
}

template <class T>
T* Object::GetBelow(Inactive inactive) const {
  if (inactive == Inactive::Skip && !selfActive) return nullptr;
  if (T* found = Get<T>()) return found;
  for (Object* child : children)
    if (T* found = Sees(*child) ? child->GetBelow<T>(inactive) : nullptr) return found;
  return nullptr;
}

template <class T>
std::vector<T*> Object::AllBelow(Inactive inactive) const {
  std::vector<T*> all;
  auto visit = [&](auto& self, const Object& object) -> void {
    if (!Sees(object) || (inactive == Inactive::Skip && !object.selfActive)) return;
    for (Component* component : object.components)
      if (T* found = Sees(*component) ? detail::CastTo<T>(component) : nullptr) all.push_back(found);
    for (Object* child : object.children) self(self, *child);
  };
  visit(visit, *this);
  return all;
}

template <class T>
T* Object::GetAbove() const {
  for (const Object* object = this; object; object = object->Parent())
    if (T* found = object->Get<T>()) return found;
  return nullptr;
}

}  // namespace engine
