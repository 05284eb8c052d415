#pragma once
#include <span>

#include "engine/graphics/Mesh.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Assets.h"

namespace engine {

struct AttachPoint {
  std::string name;
  Vector3 place;  // from the sprite's origin, unflipped
};

/// A part of a picture that is worth drawing.
struct SpritePart {
  Rect share;  // of the picture, from its lower left corner
  Fill fill = Fill::Holes;
};

/// One picture of a collection. Lengths are in units, 20 pixels each.
struct SpriteDefinition {
  std::string name;
  Rect pixels;                    // its place in the sheet, from the lower left corner
  Box bounds;                     // of the drawn part, from the sprite's origin
  Box untrimmedBounds;            // of the whole frame
  Vector2 uv[4];                  // lower left, lower right, upper left, upper right
  std::vector<SpritePart> parts;  // several for a large picture, without its empty areas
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

  /// A picture to cut out of a sheet. The pixels around each picture are repeated, so neighbours never bleed in.
  struct Cut {
    std::string name;
    int x, y, width, height;  // in the sheet, from its top
    Vector2 offset;           // of the picture's upper left corner from the sprite's origin, pixels, y up
    Rect whole;               // the untrimmed frame, likewise in pixels from the origin
    std::vector<Vector3> collider;
    std::vector<AttachPoint> attachPoints;
  };
  /// Throws when one of them lies outside the sheet.
  static std::shared_ptr<SpriteCollection> Make(std::string name, const Picture& sheet, std::span<const Cut> cuts);

 private:
  std::vector<SpriteDefinition> sprites;
};

/// "_sprites/NAME": NAME.png with NAME.json, as Aseprite exports them.
template <>
struct AssetLoader<SpriteCollection> {
  static std::shared_ptr<SpriteCollection> Load(std::string_view path);
};

}  // namespace engine
