#include "engine/scene/Object.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/scene/Fields.h"
#include "engine/scene/Living.h"
#include "engine/scene/World.h"

namespace engine {

// Places

namespace {

float TurnOf(Quaternion rotation) {  // about the z axis; what was 90 degrees before is 90 again
  float degrees = std::atan2(2 * (rotation.w * rotation.z + rotation.x * rotation.y),
                             1 - 2 * (rotation.y * rotation.y + rotation.z * rotation.z)) *
                  toDegrees;
  float whole = std::round(degrees);
  return std::abs(degrees - whole) < 0.001f ? whole : degrees;
}

/// Most objects are unturned: then the result is the same to the last bit, and comes several times as quickly.
Vector3 Turn(const Quaternion& rotation, Vector3 vector) { return rotation == unturned ? vector : rotation * vector; }

float SafeRatio(float value, float scale) { return scale == 0 ? 0 : value / scale; }

}  // namespace

Vector3 Object::ToWorld(Vector3 point) const {
  for (const Object* object = this; object->parent; object = object->parent)
    point = object->localPosition + Turn(object->localRotation, object->localScale * point);
  return point;
}

Vector3 Object::ToLocal(Vector3 point) const {
  if (!parent) return point;
  Vector3 turned = glm::inverse(localRotation) * (parent->ToLocal(point) - localPosition);
  return {SafeRatio(turned.x, localScale.x), SafeRatio(turned.y, localScale.y), SafeRatio(turned.z, localScale.z)};
}

Vector3 Object::VectorToWorld(Vector3 vector) const {
  for (const Object* object = this; object->parent; object = object->parent)
    vector = Turn(object->localRotation, object->localScale * vector);
  return vector;
}

Vector3 Object::DirectionToWorld(Vector3 direction) const { return Rotation() * direction; }

Box Object::ToWorld(const Box& box) const {
  Box around(ToWorld(box.center), {});
  for (int axis = 0; axis < 3; ++axis) {
    Vector3 reach;
    reach[axis] = box.extents[axis];
    if (reach[axis] != 0) around.extents += glm::abs(VectorToWorld(reach));
  }
  return around;
}

Matrix Object::LocalToWorld() const {
  if (!parent) return Matrix(1);
  Matrix own = glm::translate(Matrix(1), localPosition) * glm::mat4_cast(localRotation);
  return parent->LocalToWorld() * glm::scale(own, localScale);
}

Vector3 Object::Position() const { return parent ? parent->ToWorld(localPosition) : localPosition; }
void Object::SetPosition(Vector3 position) { localPosition = parent ? parent->ToLocal(position) : position; }

Quaternion Object::Rotation() const {
  return parent && parent->parent ? parent->Rotation() * localRotation : localRotation;
}

void Object::SetRotation(Quaternion rotation) {
  SetLocalRotation(parent && parent->parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

void Object::SetLocalRotation(Quaternion rotation) {
  localRotation = rotation;
  localAngle = Repeat(TurnOf(rotation), 360);
}

float Object::Angle() const {
  return parent && parent->parent ? Repeat(parent->Angle() + localAngle, 360) : localAngle;
}

void Object::SetAngle(float degrees) { SetLocalAngle(parent && parent->parent ? degrees - parent->Angle() : degrees); }

void Object::SetLocalAngle(float degrees) {
  localAngle = Repeat(degrees, 360);
  localRotation = Turned(localAngle);
}

Vector3 Object::Scale() const { return parent && parent->parent ? parent->Scale() * localScale : localScale; }

// Hierarchy

Object* Object::Parent() const { return parent && parent->parent ? parent : nullptr; }

Object* Object::Root() const { return parent ? parent->Root() : const_cast<Object*>(this); }

void Object::AttachTo(Object* newParent) {
  parent = newParent;
  parent->children.push_back(this);
}

void Object::LeaveParent() {
  if (parent) parent->children.erase(std::find(parent->children.begin(), parent->children.end(), this));
  parent = nullptr;
}

void Object::SetParent(Object* newParent, Keep keep) {
  Object* above = newParent ? newParent : Root();
  if (above == parent) return;
  for (const Object* object = above; object; object = object->parent)
    if (object == this) throw std::runtime_error(name + " cannot hang below itself");
  Vector3 position = Position();
  Quaternion rotation = Rotation();
  Vector3 scale = Scale();
  LeaveParent();
  AttachTo(above);
  if (keep == Keep::World) {
    SetPosition(position);
    SetRotation(rotation);
    Vector3 outer = above->parent ? above->Scale() : Vector3(1);
    localScale = {SafeRatio(scale.x, outer.x), SafeRatio(scale.y, outer.y), SafeRatio(scale.z, outer.z)};
  }
  Living::Refresh(*this);
  for (Component* component : AllBelow<Component>(Inactive::Include)) Living::Call(*component, &Component::OnMoved);
}

void Object::MoveToEnd() {
  std::erase(parent->children, this);
  parent->children.push_back(this);
}

Object* Object::At(std::string_view path) const {
  const Object* object = this;
  while (object && !path.empty()) {
    size_t slash = path.find('/');
    std::string_view step = path.substr(0, slash);
    path = slash == path.npos ? "" : path.substr(slash + 1);
    if (step == "..") {
      object = object->Parent();
      continue;
    }
    const Object* next = nullptr;
    for (const Object* child : object->children)
      if (child->name == step && Sees(*child)) {
        next = child;
        break;
      }
    object = next;
  }
  return const_cast<Object*>(object);
}

Object* Object::Child(std::string_view path) const { return path.empty() ? nullptr : At(path); }

Object* Object::Sibling(std::string_view siblingName) const {
  Object* above = Parent();
  return above ? above->Child(siblingName) : nullptr;
}

// Life

void Object::SetActive(bool newActive) {
  selfActive = newActive;
  Living::Refresh(*this);
}

Component& Object::MakeComponent(const ComponentClass& kind) {
  Component* component = kind.make().release();
  component->holder = this;
  component->kind = &kind;
  components.push_back(component);
  return *component;
}

Component& Object::AddComponent(const ComponentClass& kind) {
  Component& component = MakeComponent(kind);
  Living::Settle(component);
  return component;
}

void Object::Send(std::string_view message, const Value& argument) {
  Call(message, {&argument, argument.IsEmpty() ? size_t{0} : size_t{1}});
}

void Object::Call(std::string_view operation, std::span<const Value> arguments) {
  for (size_t i = 0; i < components.size(); ++i)
    if (Component& component = *components[i]; !component.IsDestroyed())
      Living::Run(component, [&] { component.Class().FieldsFor(component).Call(operation, component, arguments); });
}

void BoundCall::operator()(std::span<const Value> arguments) const {
  if (target) target->Call(operation, argument.IsEmpty() ? arguments : std::span(&argument, 1));
}

void BoundCall::Retarget() {
  target.Retarget();
  if (auto* object = argument.As<Ref<Object>>()) {
    Ref<Object> moved = *object;
    moved.Retarget();
    argument = moved;
  }
}

void Object::Destroy() { Living::Destroy(*this); }
void Object::DestroyNow() { Living::DestroyNow(*this); }

void Object::ThrowMissing(const std::type_info& type) const {
  throw std::runtime_error(name + " has no " + ReadableName(type));
}

Object* Instantiate(const Object* original, Vector3 position, Quaternion rotation, Object* parent) {
  if (!original) return nullptr;
  Object* copy = Copying::Copy(*original, parent ? *parent : World::RootForNew());
  copy->SetPosition(position);
  copy->SetRotation(rotation);
  Living::Refresh(*copy);
  return copy;
}

}  // namespace engine
