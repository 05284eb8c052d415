#pragma once
#include <memory>

#include "engine/scene/Object.h"

namespace engine {

/// A scene that is being opened beside others.
class LoadOperation {
 public:
  bool IsDone() const { return progress && *progress == Progress::Done; }
  bool HasFailed() const { return !progress || *progress == Progress::Failed; }  // also when nothing was asked for

 private:
  friend class World;
  enum class Progress { Waiting, Done, Failed };
  std::shared_ptr<Progress> progress;
};

/// The open scenes. A change takes place at the end of the frame.
namespace Scenes {

/// Opens a scene in place of all others. If its file cannot be read, these stay.
void Load(std::string_view name);
LoadOperation LoadBeside(std::string_view name, Callback<void()> done = {});
void Unload(std::string_view name);
std::string ActiveName();
void SetActive(std::string_view name);
extern Event<std::string_view> onLoaded;  // after its creation steps, before its first runs

/// Lets an object outlive changes of scene.
void Keep(Object& object);
/// An empty object at a place in the world.
Object* New(std::string name, Vector3 position = {}, Object* parent = nullptr);

/// The first active object with exactly that name.
Object* Find(std::string_view name);
int Count(std::string_view name);
/// All components that are a T, in the order of the hierarchy. With inactive ones, kept objects are left out.
template <class T>
std::vector<T*> All(Inactive inactive = Inactive::Skip);

std::vector<Object*> Roots(Inactive inactive);

}  // namespace Scenes

template <class T>
std::vector<T*> Scenes::All(Inactive inactive) {
  std::vector<T*> all;
  for (Object* root : Roots(inactive))
    for (T* found : root->AllBelow<T>(inactive)) all.push_back(found);
  return all;
}

}  // namespace engine
