#pragma once
#include "engine/graphics/CameraAnchor.h"
#include "engine/scene/Scene.h"
#include "engine/text/TextArea.h"

namespace engine {

class Canvas;

/// Distances from the sides of a rectangle, inwards.
struct Insets {
  float left = 0, right = 0, top = 0, bottom = 0;
  void Describe(Fields& fields);
  bool operator==(const Insets&) const = default;
};
Insets Mix(const Insets& a, const Insets& b, float share);  // for tweens

enum class Axes { None, Width, Height, Both };

/// A rectangle on a canvas, for the renderer beside it and the elements below it. Lengths are units of the canvas:
/// pixels of the game, 20 to a unit of the world.
///
/// Its anchors are two points of the parent's rectangle, as shares from its lower left corner. Where they are equal, it
/// has the size `sizeDelta`; where they are not, it stretches with the parent and is larger by that. The pivot is the
/// point of its own rectangle at which its object stands, `anchoredPosition` away from the anchors.
class Element : public Component, public TextArea {
 public:
  Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, anchoredPosition, sizeDelta;
  float widest = 0;        // where it stretches sideways; 0: no limit
  Axes fits = Axes::None;  // takes the size of the text, the picture or the layout group beside it
  bool isHit = false;      // fingers touch it, not what is behind

  void Describe(Fields& fields) override;

  Vector2 Size() const;
  void SetWidth(float width);  // with the present anchors
  void SetHeight(float height);
  /// Its rectangle, relative to the object's place.
  Rect Area() const override;
  Vector2 FromWorld(Vector3 place) const;
  Vector2 FromPixels(Vector2 pixels) const;  // of the screen
  bool IsAt(Vector2 pixels) const;
  /// How many pixels of the phone one unit has.
  float ScreenPixels() const override;

  /// Moves the object to where its rectangle lies. Each frame's layout does so; call this to know places earlier.
  void Place();

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnMoved() override;

 private:
  friend class LayoutGroup;

  Element* Above() const;  // none for a canvas that stands by itself
  Canvas* OutermostCanvas() const;
  /// The rectangle that it is anchored to, relative to the parent object's place.
  Rect AnchorArea() const;
  bool Stretches(int axis) const { return anchorMin[axis] != anchorMax[axis]; }
  float SizeAlong(int axis) const;  // 0: width
  float WantedAlong(int axis) const;
  float ContentAlong(int axis) const;

  // Authored: both anchors and the pivot in one word, and the directions in which it stretches
  static constexpr auto none = static_cast<Anchor>(-1);
  Anchor anchor = none;
  Axes fills = Axes::None;

  mutable Ref<Element> above;
  mutable Ref<Canvas> whole;
  bool hasCell = false;  // a layout group says where it lies
  Rect cell;             // in the group's rectangle, from its lower left corner
  bool isPlaced = false;
  Vector2 placed;  // where it last put its object: moving that moves the element
};

}  // namespace engine
