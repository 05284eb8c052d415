#pragma once
#include "engine/scene/Scenes.h"

namespace engine {

/// Holds the roots of everything: one object without parent for each open scene, one for kept objects, and one,
/// never active, for templates.
class World {
 public:
  /// Where a new object without parent belongs: to the scene of the component whose step is running.
  static Object& RootForNew();
  static Object& Templates();
  static Object& Kept();

  static Object* NewBelow(Object& root, std::string name);
  static LoadOperation Request(std::string_view name, bool beside, Callback<void()> done);
  static void RequestUnload(std::string_view name);
  /// Opens and closes what was asked for in this frame.
  static void ApplyChanges();
  static void Quit();

  static bool SetActive(std::string_view name);
  static std::string ActiveName();
  static std::vector<Object*> Roots(Inactive inactive);

 private:
  static Object* OpenRoot(std::string name, bool isActive);
  static void CloseAll();
  static void Open(std::string_view name, LoadOperation operation, const Callback<void()>& whenDone, bool beside);
};

}  // namespace engine
