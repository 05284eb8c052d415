#pragma once
#include "engine/graphics/Renderer.h"
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// One picture of a collection, shown at its object's place.
class Sprite : public Renderer {
 public:
  Color color;
  bool flipX = false;  // mirrors about the object's origin, box colliders too
  Vector3 scale{1, 1, 1};

  void Describe(Fields& fields) override;
  void Show(const std::shared_ptr<const SpriteCollection>& newCollection, int id);
  bool Show(std::string_view name);  // of the collection that it has; false when there is none
  int Id() const;                    // -1 while nothing is shown
  const std::shared_ptr<const SpriteCollection>& Collection() const { return collection; }
  const SpriteDefinition* Definition() const;  // none while nothing is shown

  virtual Box LocalBounds() const;  // without the object's own scale
  Box Bounds() const override;

 protected:
  void Draw(Painter& painter) const override;
  /// Draws a part of the present picture: `place` in units from the origin, `share` as fractions of the picture.
  void DrawPart(Painter& painter, Rect place, Rect share, Fill fill = Fill::Holes) const;
  void DrawWhole(Painter& painter, Rect place) const;
  Box Scaled(const Box& box) const;  // with the sprite's own scale, and flipped

 private:
  /// The picture by its authored name. The name is looked up when the picture is first needed, perhaps before creation,
  /// and again when key frames have changed it.
  struct Choice {
    static constexpr int asAuthored = -2;
    std::string name;  // empty: the first
    mutable int id = asAuthored;

    Choice() = default;
    Choice(const Choice& other) : name(other.name) {}
    Choice& operator=(const Choice& other) {
      name = other.name;
      id = asAuthored;
      return *this;
    }
    void Read(const Reader& reader) { reader.Read(name); }
  };

  std::shared_ptr<const SpriteCollection> collection;
  Choice choice;
};

}  // namespace engine
