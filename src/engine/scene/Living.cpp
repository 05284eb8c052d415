/*
 * Takes objects and components through their lives: created, switched on and off, ended, buried. A
 * change of state first collects the components it affects and then settles them one by one, which
 * runs their own code and may lead back into these methods. That is why state is written before a
 * step is called and checked again after it. Ending only marks things and queues them; Bury runs
 * the outstanding last steps and frees the memory.
 */
#include "engine/scene/Living.h"

#include "engine/device/CrashReports.h"
#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Ready.h"

namespace engine {

Component* Living::running = nullptr;

namespace {

// Components whose state is being settled. Calls nest, each on its own stretch at the end.
std::vector<Component*> changed;

// What was destroyed in this frame, parents first.
std::vector<Object*> endedObjects;
std::vector<Component*> endedComponents;
bool isBurying = false;

}  // namespace

// Without an owner, or with one that is no component, the reason is reported alone.
void ReportFailure(Owner* owner, std::string_view reason) {
  auto* component = dynamic_cast<Component*>(owner);
  std::string name = component ? component->object().name + ", " + component->Class().name + ": " : "";
  name += reason;
  Device::Log(LogLevel::Error, name);
  CrashReports::Report(name);
}

void Living::Refresh(Object& object) {
  size_t first = changed.size();
  Collect(object, object.parent && object.parent->active);
  SettleChanged(first);
}

void Living::Open(Object& root) {
  size_t first = changed.size();
  // The root counts as having an active parent, since nothing above it could switch it on.
  Collect(root, true);
  SettleChanged(first);
}

void Living::MoveTo(Object& object, Object& parent) {
  // Moving to the same parent changes nothing, not even the place among the siblings.
  if (object.parent == &parent) return;
  object.LeaveParent();
  object.AttachTo(&parent);
  // Steps run only if the active state differs under the new parent; between two active parents
  // nothing is switched off and on.
  Refresh(object);
}

void Living::SettleChanged(size_t first) {
  std::sort(changed.begin() + static_cast<long>(first), changed.end(), [](const Component* a, const Component* b) {
    int orderA = a->kind->order.create, orderB = b->kind->order.create;
    // Equal orders fall back to the serial number, so the sequence doesn't depend on the sort,
    // which isn't stable.
    return orderA != orderB ? orderA < orderB : a->Serial() < b->Serial();
  });
  // By index, because a step may collect more components and make the vector move. Such a nested
  // call cuts its own stretch off again before it returns, so this loop never meets it.
  for (size_t i = first; i < changed.size(); ++i) Settle(*changed[i]);
  changed.resize(first);
}

void Living::Collect(Object& object, bool isParentActive) {
  bool active = isParentActive && object.selfActive && !object.isLeaving && !object.IsDestroyed();
  // What is below depends on this object only through its active state, so an unchanged one ends
  // the descent.
  if (active == object.active) return;
  object.active = active;
  for (Component* component : object.components) {
    if (!active && component->hasRoutines) Routines::StopAll(*component);
    changed.push_back(component);
  }
  for (Object* child : object.children) Collect(*child, active);
}

void Living::Settle(Component& component) {
  // A refresh from within OnCreate stops here; the outer call works out the state once OnCreate
  // has returned.
  if (component.stage == Component::Stage::Creating || component.IsDestroyed()) return;
  if (component.stage == Component::Stage::New) {
    // Creation waits until the object is first active. Whether the component is enabled doesn't
    // matter for it, only for being on.
    if (!component.holder->active) return;
    component.stage = Component::Stage::Creating;
    bool isMade = Call(component, &Component::OnCreate);
    component.stage = Component::Stage::Created;
    // The stage is already Created, so OnDestroyed still comes for it later.
    if (!isMade && !component.IsDestroyed()) return Remove(component);  // half made, nobody may find it
    if (!component.Class().hasFirstRun)
      for (auto* tell : onReady) tell(component);
  }
  bool on = !component.IsDestroyed() && component.IsActiveAndEnabled();
  if (on == component.on) return;
  // Set before the step: if OnEnabled disables its own component, the nested call sees it as on
  // and runs OnDisabled.
  component.on = on;
  if (on) {
    Passes::Join(component);
    Call(component, &Component::OnEnabled);
  } else {
    Passes::Leave(component);
    Call(component, &Component::OnDisabled);
  }
}

// Switches the object off for good. False when it was destroyed by one of the steps that this runs.
bool Living::SwitchOff(Object& object) {
  // Makes Collect treat the object as inactive whatever selfActive says.
  object.isLeaving = true;
  Refresh(object);
  // This may be called from within a refresh that has not reached all components yet.
  while (Component* late = FindOn(object)) Settle(*late);
  return !object.IsDestroyed();
}

Component* Living::FindOn(const Object& object) {
  for (Component* component : object.components)
    if (component->on) return component;
  for (const Object* child : object.children)
    if (Component* found = FindOn(*child)) return found;
  return nullptr;
}

void Living::Destroy(Object& object) {
  // A step during the switching off may destroy the same object. Ending it again would queue it
  // twice, and Bury would delete it twice.
  if (!object.IsDestroyed() && SwitchOff(object)) EndLives(object);
}

// Runs the last steps at once instead of at the end of the frame. The memory still stays until
// Bury, as Destroy has queued everything.
void Living::DestroyNow(Object& object) {
  Destroy(object);
  object.LeaveParent();
  std::vector<Owner*> ended;
  std::vector<Component*> components;
  auto collect = [&](auto& self, Object& below) -> void {
    ended.push_back(&below);
    ended.insert(ended.end(), below.components.begin(), below.components.end());
    components.insert(components.end(), below.components.begin(), below.components.end());
    for (Object* child : below.children) self(self, *child);
  };
  collect(collect, object);
  // All of them resolve before the first last step, so that each OnDestroyed can still reach the
  // others.
  for (Owner* owner : ended) owner->ResolveAgain();
  for (Component* component : components) LastStep(*component);
  if (isBurying) return;  // then all of them resolve a little longer
  for (Owner* owner : ended) owner->StopResolving();
}

void Living::Remove(Component& component) {
  if (component.IsDestroyed()) return;
  // Settling a disabled component runs OnDisabled if it was on, and that step may already have
  // removed it.
  component.enabled = false;
  Settle(component);
  if (!component.IsDestroyed()) EndLife(component);
}

void Living::EndLives(Object& object) {
  object.EndLife();
  endedObjects.push_back(&object);
  // Whatever was destroyed earlier is in the queue already and must not enter it again.
  for (Component* component : object.components)
    if (!component->IsDestroyed()) EndLife(*component);
  for (Object* child : object.children)
    if (!child->IsDestroyed()) EndLives(*child);
}

void Living::EndLife(Component& component) {
  if (component.hasRoutines) Routines::StopAll(component);
  static_cast<Owner&>(component).EndLife();
  endedComponents.push_back(&component);
}

void Living::LastStep(Component& component) {
  // A component that was never created gets no OnDestroyed. One that is destroyed at once within
  // its own OnCreate is passed over here and gets it at the burial.
  if (component.stage != Component::Stage::Created) return;
  component.stage = Component::Stage::New;  // so that it comes once
  Call(component, &Component::OnDestroyed);
}

void Living::Quit(Component& component) {
  if (component.stage == Component::Stage::Created && !component.IsDestroyed()) Call(component, &Component::OnQuit);
}

// Destroys whatever was added to objects after their end. False when there was nothing.
bool Living::EndStragglers() {
  bool found = false;
  for (size_t i = 0; i < endedObjects.size(); ++i) {
    for (Component* component : endedObjects[i]->components)
      if (!component->IsDestroyed()) EndLife(*component), found = true;
    // Loops over a copy of the children, since the steps that Destroy runs may change the list.
    for (Object* child : std::vector(endedObjects[i]->children))
      if (!child->IsDestroyed()) Destroy(*child), found = true;
  }
  return found;
}

void Living::Bury() {
  if (endedObjects.empty() && endedComponents.empty()) return;
  isBurying = true;
  // These positions carry on through all rounds, so each round handles only what was added. If the
  // first of two last steps destroys a third component, the size is read anew and the third gets
  // its turn too.
  size_t object = 0, component = 0, called = 0;
  do {
    for (; called < endedComponents.size(); ++called) {
      // Repeated before each last step, to include what the previous one ended.
      for (; object < endedObjects.size(); ++object) endedObjects[object]->ResolveAgain();
      for (; component < endedComponents.size(); ++component) endedComponents[component]->ResolveAgain();
      LastStep(*endedComponents[called]);
    }
  } while (EndStragglers());
  isBurying = false;
  Passes::Clean();
  // Only a surviving holder needs its list cleaned; a destroyed one goes as a whole. This and the
  // next loop read holders and parents, so they have to finish before anything is deleted.
  for (Component* component : endedComponents)
    if (!component->holder->IsDestroyed()) std::erase(component->holder->components, component);
  for (Object* object : endedObjects)
    if (object->parent && !object->parent->IsDestroyed())
      std::erase_if(object->parent->children, [](Object* child) {  // all of them in one go
        // Clearing the parent makes the outer loop skip this child later: 50 destroyed siblings
        // cost one pass over the list, not 50.
        if (child->IsDestroyed()) child->parent = nullptr;
        return !child->parent;
      });
  // The queues are emptied before the deleting starts, so anything ended meanwhile waits in a
  // fresh queue for the next burial.
  for (Component* component : std::exchange(endedComponents, {})) delete component;
  for (Object* object : std::exchange(endedObjects, {})) delete object;
}

}  // namespace engine
