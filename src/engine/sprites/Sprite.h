#pragma once
#include "engine/graphics/CameraAnchor.h"
#include "engine/graphics/Renderer.h"
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// Shows one picture of a collection at its object's place.
class Sprite : public Renderer {
 public:
  Color color;
  bool flipX = false;  // mirrors about the object's origin, box colliders too
  Vector3 scale{1, 1, 1};

  void Describe(Fields& fields) override;
  void Show(const std::shared_ptr<const SpriteCollection>& collection, int id);
  bool Show(std::string_view name);  // of the collection that it has; false when there is none
  int Id() const { return sprite; }
  const std::shared_ptr<const SpriteCollection>& Collection() const { return collection; }
  /// None while nothing is shown.
  const SpriteDefinition* Definition() const;

  Box LocalBounds() const;  // without the object's own scale
  Box UntrimmedBounds() const;
  Box Bounds() const override;
  void Draw(Painter& painter) const override;

 protected:
  void OnCreate() override;
  /// Draws a part of the present picture, `place` in local units, `share` as fractions of the frame.
  void DrawPart(Painter& painter, Rect place, Rect share) const;

 private:
  std::shared_ptr<const SpriteCollection> collection;
  int sprite = -1;
  std::string name;  // authored
};

/// Repeats its picture over any size, growing from its anchor.
class TiledSprite : public Sprite {
 public:
  Anchor anchor = Anchor::MiddleCenter;
  bool sizesCollider = false;  // the box collider follows a new size at once

  void Describe(Fields& fields) override;
  void SetSize(Vector2 pixels);  // at least 1
  Vector2 Size() const { return size; }
  Box Bounds() const override;
  void Draw(Painter& painter) const override;

 private:
  Rect Area() const;  // local units
  Vector2 size{8, 8};
};

/// Shows a rectangle of its picture, given in fractions of the frame.
class ClippedSprite : public Sprite {
 public:
  void SetRegion(Rect fractions) { region = fractions; }
  void Draw(Painter& painter) const override;

 private:
  Rect region{{0, 0}, {1, 1}};
};

}  // namespace engine
