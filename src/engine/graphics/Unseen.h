#pragma once
#include <vector>

#include "engine/maths/Maths.h"

namespace engine {

/// The marks that a component shows to people who build stages.
class Marks {
 public:
  void Area(const Box& box) { areas.push_back({box, true}); }
  void Outline(const Box& box) { areas.push_back({box, false}); }
  /// A box that is seen only while the mouse is in it.
  void AreaUnderPointer(const Box& box);
  void Path(std::vector<Vector3> points) { paths.push_back(std::move(points)); }
  /// A line below the names, where something else is marked.
  void Note(std::string text) { note = std::move(text); }

 private:
  friend class UnseenView;
  struct Marked {
    Box box;
    bool isFilled;
  };
  std::vector<Marked> areas;
  std::vector<std::vector<Vector3>> paths;
  std::string note;
};

/// Base of components that players can't see, or not fully: zones, sounds, the paths of moving things. `./play
/// --unseen` shows their marks, with the object's name in its file and the class.
class Unseen {
 public:
  virtual ~Unseen() = default;
  virtual void Mark(Marks& marks) const = 0;

  /// Shows all marks from now on, in every scene.
  static void ShowAll();
};

}  // namespace engine
