#pragma once
#include "engine/interface/PointerListener.h"
#include "engine/scene/Scene.h"
#include "engine/sprites/SpriteRef.h"

namespace engine {

class Control;
class Image;
class Text;

/// How a control differs from its rest while it is in a state.
struct ControlLook {
  SpriteRef picture;         // for the image beside it
  Color ink = Color::clear;  // for the texts below it
  float sinks = 0;           // units, with all that is right below it

  void Describe(Fields& fields);
};

/// Which control comes next in each direction.
struct Navigation {
  Ref<Control> up, down, left, right;
  void Describe(Fields& fields);
};

/// Base of what can be pressed. An animator beside it is told "Pressed" and "Off".
class Control : public Component, public PointerListener {
 public:
  bool interactable = true;
  Ref<Image> face;  // shows the pictures of its looks; none: the image beside it
  ControlLook pressed, off;
  Navigation navigation;  // for devices with keys; where it says nothing, the nearest one comes next
  Event<> onPressed, onReleased;

  void Describe(Fields& fields) override;
  /// Also as the groups above say.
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
