#pragma once
#include <set>

#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// A sequence of sprites.
struct Clip {
  struct Frame {
    std::shared_ptr<const SpriteCollection> collection;
    int sprite;
    std::string event;  // raised when the frame comes up by itself
  };
  std::string name;
  std::vector<Frame> frames;
  float rate = 12;  // frames a second
  bool loops = false;

  float Length() const { return static_cast<float>(frames.size()) / rate; }
};
using ClipRef = std::shared_ptr<const Clip>;

/// A library of clips: those of one sheet, by name.
class SpriteAnimation : public std::enable_shared_from_this<SpriteAnimation> {
 public:
  SpriteAnimation(std::string name, std::vector<Clip> clips) : name(std::move(name)), clips(std::move(clips)) {}

  /// None when missing, which is reported once. A clip keeps its library alive, so that a name always gives the same
  /// clip.
  ClipRef Find(std::string_view clip) const;

 private:
  std::string name;
  std::vector<Clip> clips;
  mutable std::set<std::string, std::less<>> missed;
};

/// "_sprites/NAME": the tags of NAME.json, as Aseprite exports them.
template <>
struct AssetLoader<SpriteAnimation> {
  static std::shared_ptr<SpriteAnimation> Load(std::string_view path);
};

}  // namespace engine
