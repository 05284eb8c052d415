#include "engine/scene/Scenes.h"

#include "engine/device/Device.h"
#include "engine/scene/Living.h"
#include "engine/scene/World.h"

namespace engine {

Event<std::string_view> Scenes::onLoaded;

void Scenes::Load(std::string_view name) { World::Request(name, false, {}); }
LoadOperation Scenes::LoadBeside(std::string_view name, Callback<void()> done) {
  return World::Request(name, true, std::move(done));
}
void Scenes::Unload(std::string_view name) { World::RequestUnload(name); }
std::string Scenes::ActiveName() { return World::ActiveName(); }
void Scenes::SetActive(std::string_view name) {
  if (!World::SetActive(name)) Device::Log(LogLevel::Error, "no open scene is called " + std::string(name));
}
std::vector<Object*> Scenes::Roots(Inactive inactive) { return World::Roots(inactive); }

void Scenes::Keep(Object& object) { Living::MoveTo(object, World::Kept()); }

Object* Scenes::New(std::string name, Vector3 position, Object* parent) {
  Object* object = World::NewBelow(parent ? *parent : World::RootForNew(), std::move(name));
  object->SetPosition(position);
  Living::Refresh(*object);
  return object;
}

namespace {

template <class Visit>
bool VisitActive(const Object& object, Visit visit) {  // until `visit` answers true
  for (Object* child : object.Children())
    if (child->IsActive() && (visit(*child) || VisitActive(*child, visit))) return true;
  return false;
}

}  // namespace

Object* Scenes::Find(std::string_view name) {
  Object* found = nullptr;
  for (Object* root : World::Roots(Inactive::Skip))
    if (VisitActive(*root, [&](Object& object) { return object.name == name && (found = &object); })) break;
  return found;
}

int Scenes::Count(std::string_view name) {
  int count = 0;
  for (Object* root : World::Roots(Inactive::Skip))
    VisitActive(*root, [&](Object& object) {
      count += object.name == name;
      return false;
    });
  return count;
}

}  // namespace engine
