#pragma once
#include "engine/graphics/Renderer.h"
#include "engine/interface/Element.h"

namespace engine {

class Camera;

/// A surface that draws all objects below it, in the order of the hierarchy. The `Element` beside it is its rectangle.
///
/// A canvas below another one is a part of that, with switches of its own: while it is off it is not seen, and without
/// `takesInput` no finger reaches it. With an `order` above 0 it lies over all the rest, and no mask cuts it.
class Canvas : public Renderer, public DrawsBelow {
 public:
  enum class Space {
    Screen,  // fills the screen, over all that cameras show; those with a higher `order` lie over others
    Camera,  // fills the view of the main camera, or of the one above it, among all that it shows
    World,   // stands in the world like a sprite
  };
  Space space = Space::Screen;
  float scale = 1;  // of the screen's pixels for one unit; for `Screen` alone
  bool takesInput = true;

  void Describe(Fields& fields) override;
  Box Bounds() const override;

  /// The outermost one above an object, itself included.
  static Canvas* Of(const Object& object);
  Vector2 ViewSize() const;    // in units, rounded up
  float ScreenPixels() const;  // for one unit
  Vector3 ToWorld(Vector2 pixels) const;

  /// The uppermost element with `isHit` at that point. Canvases on the screen come first, except for their undermost
  /// element, which comes last.
  static Element* Hit(Vector2 pixels);
  /// The undermost element of all canvases on the screen.
  static Element* Undermost();

  void Arrange();  // now; each frame's layout does it too
  static void ArrangeAll();

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void Draw(Painter& painter) const override;
  Rect Overlay() const override;

 private:
  Camera* SeenBy() const;
};

/// Fades everything below it, and switches the controls there on or off.
class CanvasGroup : public Component {
 public:
  float alpha = 1;
  bool interactable = true;

  void Describe(Fields& fields) override;
  /// Whether all groups from the object upwards allow it.
  static bool IsInteractable(const Object& object);
};

/// Cuts off everything below it at the rectangle of the element beside it.
class Mask : public Component {
 public:
  Insets insets;

  void Describe(Fields& fields) override;
  Rect Area() const;  // in the world
};

}  // namespace engine
