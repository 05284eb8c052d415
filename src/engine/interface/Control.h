#pragma once
#include "engine/interface/PointerListener.h"
#include "engine/scene/Scene.h"

namespace engine {

/// Base of what can be pressed.
class Control : public Component, public PointerListener {
 public:
  bool interactable = true;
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
  void OnDisabled() override { isHeld = false; }

 private:
  bool isHeld = false, isOver = false;
};

class Button : public Control {
 public:
  Event<> onClick;

  void Describe(Fields& fields) override;
  bool OnClick(const PointerEvent&) override;
};

}  // namespace engine
