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

/// Reads objects from the JSON files of content/.
class Content {
 public:
  /// Builds a scene's objects below `root`, which is off. False when the file cannot be read.
  static bool ReadScene(std::string_view name, Object& root);
  /// Puts the template into `result` before its fields are read, since these may refer to it.
  static void ReadTemplate(std::string_view path, Object& root, Object*& result);
  /// The template that a content file names. None when there is none; that is for the caller to report.
  static Object* FindTemplate(std::string_view path);

  static Component& MakeComponent(Object& object, const ComponentClass& kind);  // without its first steps
  /// What "/" stands for: a scene's root, or the template that the object is part of.
  static Object& Top(Object& object);
};

}  // namespace engine
