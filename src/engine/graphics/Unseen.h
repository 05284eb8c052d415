#pragma once
#include <vector>

#include "engine/maths/Maths.h"

namespace engine {

/// Takes what a component would show to those who build.
class Marks {
 public:
  void Area(const Box& box) { areas.push_back({box, true}); }
  void Outline(const Box& box) { areas.push_back({box, false}); }
  /// Seen only while the mouse is there.
  void AreaUnderPointer(const Box& box);
  void Way(std::vector<Vector3> points) { ways.push_back(std::move(points)); }
  /// A line below the names, where something else is marked.
  void Note(std::string text) { note = std::move(text); }

 private:
  friend class UnseenView;
  struct Marked {
    Box box;
    bool isFilled;
  };
  std::vector<Marked> areas;
  std::vector<std::vector<Vector3>> ways;
  std::string note;
};

/// Base of components of which players see nothing, or not all: zones, sounds, the ways of what moves. With
/// `./play --unseen` their marks are seen, with the name that the object has in its file, and with the class.
class Unseen {
 public:
  virtual ~Unseen() = default;
  virtual void Mark(Marks& marks) const = 0;

  /// From now on, in every scene.
  static void ShowAll();
};

}  // namespace engine
