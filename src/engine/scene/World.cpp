#include "engine/scene/World.h"

#include "engine/scene/Content.h"
#include "engine/scene/Living.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

struct Opening {
  std::string name;
  bool beside;
  LoadOperation operation;
  Callback<void()> whenDone;
};

std::vector<Object*> scenes;  // their roots, in the order of opening
Object* activeScene = nullptr;
Object *kept = nullptr, *templates = nullptr;
std::vector<Opening> openings;
std::vector<std::string> unloads;

}  // namespace

Object* World::OpenRoot(std::string name, bool isActive) {
  auto* root = new Object;
  root->name = std::move(name);
  root->selfActive = root->active = isActive;
  return root;
}

Object& World::Templates() {
  if (!templates) templates = OpenRoot("templates", false);
  return *templates;
}

Object& World::Kept() {
  if (!kept) kept = OpenRoot("kept", true);
  return *kept;
}

Object& World::RootForNew() {
  if (Living::running) {
    Object* root = Living::running->object().Root();
    if (root != kept && root != templates && !root->IsDestroyed()) return *root;
  }
  if (!activeScene) scenes.push_back(activeScene = OpenRoot("", true));
  return *activeScene;
}

Object* World::NewBelow(Object& parent, std::string name) {
  auto* object = new Object;
  object->name = std::move(name);
  object->AttachTo(&parent);
  return object;
}

LoadOperation World::Request(std::string_view name, bool beside, Callback<void()> whenDone) {
  if (!beside) openings.clear();  // it would replace them at once
  LoadOperation operation;
  operation.progress = std::make_shared<LoadOperation::Progress>();
  openings.push_back({std::string(name), beside, operation, std::move(whenDone)});
  return operation;
}

void World::RequestUnload(std::string_view name) { unloads.emplace_back(name); }

// Last steps may create new objects and so open a scene again, so it takes a few rounds. Objects that are still being
// made after the last round stay.
void World::CloseAll() {
  for (int round = 0; round < 10 && !scenes.empty(); ++round) {
    activeScene = nullptr;
    for (Object* scene : std::exchange(scenes, {})) Living::Destroy(*scene);
    Living::Bury();
  }
  activeScene = nullptr;
}

void World::Open(std::string_view name, LoadOperation operation, const Callback<void()>& whenDone, bool beside) {
  Object* root = OpenRoot(std::string(name), false);
  if (!Content::ReadScene(name, *root)) {  // what is open stays
    *operation.progress = LoadOperation::Progress::Failed;
    Living::Destroy(*root);
    Living::Bury();
    return;
  }
  if (!beside) CloseAll();
  scenes.push_back(root);
  if (!activeScene) {
    activeScene = root;
    Time::SceneBecameActive();
  }
  root->selfActive = true;
  Living::Open(*root);
  *operation.progress = LoadOperation::Progress::Done;
  Scenes::onLoaded(root->name);
  whenDone();
}

void World::ApplyChanges() {
  for (const std::string& name : std::exchange(unloads, {})) {
    auto scene = std::find_if(scenes.begin(), scenes.end(), [&](Object* open) { return open->name == name; });
    if (scene == scenes.end()) continue;
    Object* root = *scene;
    scenes.erase(scene);
    if (activeScene == root) activeScene = scenes.empty() ? nullptr : scenes.front();
    Living::Destroy(*root);
    Living::Bury();
  }
  for (Opening& opening : std::exchange(openings, {}))
    Open(opening.name, opening.operation, opening.whenDone, opening.beside);
}

void World::Quit() {
  for (Object* root : Roots(Inactive::Skip))
    for (Component* component : root->AllBelow<Component>(Inactive::Include)) Living::Quit(*component);
  for (int round = 0; round < 10 && (kept || !scenes.empty()); ++round) {  // last steps may keep objects again
    if (kept) scenes.push_back(std::exchange(kept, nullptr));
    CloseAll();
  }
  openings.clear();
  unloads.clear();
}

bool World::SetActive(std::string_view name) {
  for (Object* scene : scenes)
    if (scene->name == name) {
      activeScene = scene;
      Time::SceneBecameActive();
      return true;
    }
  return false;
}

std::string World::ActiveName() { return activeScene ? activeScene->name : ""; }

std::vector<Object*> World::Roots(Inactive inactive) {
  std::vector<Object*> roots = scenes;
  if (kept && inactive == Inactive::Skip) roots.push_back(kept);
  return roots;
}

}  // namespace engine
