#pragma once
#include "engine/interface/PointerListener.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"

namespace engine {
class Image;
}

namespace VexaUI {

/// The borders of a scene that plays by itself. They are there while somebody has taken them: `TakenScreen`.
class UICutsceneBorders : public Component, public OnlyOne<UICutsceneBorders>, public engine::PointerListener {
 public:
  /// Shows bright borders until they are hidden, even when nobody has taken them.
  static void ShowWhiteBorders(bool doShow, float duration, float delay = 0);
  /// For whoever takes them or gives them back now: how long they come or go, in place of 0.5 s.
  static void FadeOver(float duration, float delay = 0);
  /// While a finger is on them, the scene plays three times as fast. It ends with the scene.
  static void AllowFastForward(bool isAllowed);
  static bool IsVisible();
  static bool IsHeld();

  void Describe(Fields& fields) override;
  bool OnDown(const engine::PointerEvent&) override;
  void OnUp(const engine::PointerEvent&) override { isHeld = false; }

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  Ref<engine::Image> borders, fastForward;
  float shown = 0;  // 0 to 1
  float duration = 0.5f, delay = 0;
  bool isWhite = false, mayFastForward = false, isHeld = false;
};

}  // namespace VexaUI
