#pragma once
#include "engine/scene/Object.h"

namespace engine {

/// Reads objects from the JSON files of content/.
class Content {
 public:
  /// Builds a scene's objects below `root`, which is off. False when the file cannot be read.
  static bool ReadScene(std::string_view name, Object& root);
  /// The template that a content file names. None when it doesn't exist, which the caller has to report.
  static Object* FindTemplate(std::string_view path);

  static Component& MakeComponent(Object& object, const ComponentClass& kind);  // without its first steps
  /// The object that a path in a content file leads to: ".", "child/below", "../sibling", or "/root/below" from the top
  /// of the scene or of the template that it is part of.
  static Object* Find(std::string_view path, Object& from);
};

}  // namespace engine
