#pragma once
#include "engine/interface/PointerListener.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/SpriteRef.h"

namespace engine {

class Control;
class Image;
class Text;

/// The look of a control in a certain state, compared with its usual one.
struct ControlLook {
  SpriteRef picture;         // for the image beside it
  Color ink = Color::clear;  // for the texts below it
  float sinks = 0;           // units, with all that is right below it

  void Describe(Fields& fields);
};

/// The controls that come next in each direction.
struct Navigation {
  Ref<Control> up, down, left, right;
  void Describe(Fields& fields);
};

/// Base of everything that can be pressed. An animator beside it gets the parameters "Pressed" and "Off".
class Control : public Component, public PointerListener {
 public:
  bool interactable = true;
  Ref<Image> face;  // shows the pictures of its looks; none: the image beside it
  ControlLook pressed, off;
  Navigation navigation;  // for devices with keys; where it says nothing, the nearest one comes next
  Event<> onPressed, onReleased;

  void Describe(Fields& fields) override;
  /// Whether it can be used; the groups above it are asked, too.
  bool IsInteractable() const;
  bool IsPressed() const { return isHeld && isOver; }

  void OnEnter(const PointerEvent&) override { isOver = true; }
  void OnExit(const PointerEvent&) override { isOver = false; }
  bool OnDown(const PointerEvent&) override;
  void OnUp(const PointerEvent&) override;

 protected:
  void OnLateStep() override;
  void OnDisabled() override;
  virtual const ControlLook* PresentLook() const;      // none: as at rest
  void Tell(const char* parameter, bool value) const;  // the animator

 private:
  void Show(const ControlLook* look);

  bool isHeld = false, isOver = false;
  const ControlLook* shown = nullptr;
  SpriteRef restingPicture;
  std::vector<std::pair<Ref<Text>, Color>> restingInks;
};

class Button : public Control {
 public:
  Event<> onClick;

  void Describe(Fields& fields) override;
  bool OnClick(const PointerEvent&) override;
};

}  // namespace engine
