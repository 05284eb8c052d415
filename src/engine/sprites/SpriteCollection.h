#pragma once
#include <span>

#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Assets.h"

namespace engine {

struct AttachPoint {
  std::string name;
  Vector3 place;  // from the sprite's origin, unflipped
};

/// One picture of a collection. Lengths are in units, 20 pixels each.
struct SpriteDefinition {
  std::string name;
  Box bounds;           // of the drawn part, from the sprite's origin
  Box untrimmedBounds;  // of the whole frame
  Vector2 uv[4];        // lower left, lower right, upper left, upper right
  std::vector<Vector3> collider;  // empty, or a box: centre and half size
  std::vector<AttachPoint> attachPoints;

  const AttachPoint* Find(std::string_view attachPoint) const;
};

/// Pictures that share one texture, with their numbers from 0.
class SpriteCollection {
 public:
  std::string name;
  std::shared_ptr<const Texture> texture;
  std::vector<std::string> tileInfos;  // by sprite; may be shorter than the sprites

  int Count() const { return static_cast<int>(sprites.size()); }
  const SpriteDefinition& Definition(int id) const { return sprites[static_cast<size_t>(id)]; }
  int Find(std::string_view sprite) const;  // -1 when there is none

  /// What is cut out of a sheet. The pixels around each picture are repeated, so neighbours never bleed in.
  struct Cut {
    std::string name;
    int x, y, width, height;  // in the sheet, from its top
    Vector2 offset;           // of the picture's upper left corner from the sprite's origin, pixels, y up
    Rect whole;               // the untrimmed frame, likewise in pixels from the origin
    std::vector<Vector3> collider;
    std::vector<AttachPoint> attachPoints;
  };
  static std::shared_ptr<SpriteCollection> Make(std::string name, const Picture& sheet, std::span<const Cut> cuts);

 private:
  std::vector<SpriteDefinition> sprites;
};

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

/// The clips of one sheet, by name.
class SpriteAnimation {
 public:
  ClipRef Find(std::string_view name) const;  // none when missing
  std::vector<ClipRef> clips;
};

/// "_sprites/NAME": NAME.png with NAME.json, as Aseprite exports them.
template <>
struct AssetLoader<SpriteCollection> {
  static std::shared_ptr<SpriteCollection> Load(std::string_view path);
};
/// The clips of the sheet at that path; also by "NAMESpriteAnimation" alone.
template <>
struct AssetLoader<SpriteAnimation> {
  static std::shared_ptr<SpriteAnimation> Load(std::string_view path);
};

}  // namespace engine
