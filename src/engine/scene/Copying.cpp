/*
 * Clones an object with its components and children in two passes. The first builds the new tree
 * and marks each original with its clone; the second assigns the described fields and then
 * retargets the references in them. Fields wait until the whole tree is marked, because a
 * reference may lead to an object that is built later.
 */
#include "engine/scene/Fields.h"
#include "engine/scene/Living.h"

namespace engine {

Object* Copying::Copy(const Object& original, Object& parent) {
  std::vector<std::pair<Component*, Component*>> copied;
  std::vector<Owner*> originals;
  auto remember = [&](const Owner& from, Owner& to) {
    auto& known = const_cast<Owner&>(from);  // marks it for as long as the copying takes
    known.copy = &to;
    originals.push_back(&known);
  };
  auto copy = [&](auto& self, const Object& from) -> Object* {
    auto* to = new Object;
    to->name = from.name;
    to->tag = from.tag;
    to->layer = from.layer;
    to->localPosition = from.localPosition;
    to->localRotation = from.localRotation;
    to->localAngle = from.localAngle;
    to->localScale = from.localScale;
    to->selfActive = from.selfActive;
    remember(from, *to);
    to->components.reserve(from.components.size());
    for (Component* component : from.components) {
      if (component->IsDestroyed()) continue;
      Component& made = to->MakeComponent(component->Class());
      made.enabled = component->enabled;
      remember(*component, made);
      copied.push_back({component, &made});
    }
    for (Object* child : from.children)
      if (!child->IsDestroyed()) self(self, *child)->AttachTo(to);
    return to;
  };
  Object* top = copy(copy, original);
  top->AttachTo(&parent);
  for (auto& [from, to] : copied) {
    const Fields& fields = from->Class().FieldsFor(*to);
    fields.Copy(to, from);
    // The assignment has just brought over the original's references, so this has to come after
    // it.
    fields.Retarget(to);
  }
  // The marks belong to this copying alone; a later one must not find them.
  for (Owner* owner : originals) owner->copy = nullptr;
  return top;
}

}  // namespace engine
