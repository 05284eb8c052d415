#pragma once
#include "engine/input/Input.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"

/// A hand that points at a button over play. There is only one; each request makes it appear anew.
class TutorialHandPoint : public Component, public OnlyOne<TutorialHandPoint> {
 public:
  enum class PointToOptions { GearButton, InvertButton, SlateButton, ExitButton };

  /// None when the scene has no camera to hold it. With `useGuiTime` it goes on while play is paused.
  static TutorialHandPoint* GetInstance(int sortingOrder, bool useGuiTime, PointToOptions pointToOption);

  void FadeIn() { Fade(true); }
  void FadeOut() { Fade(false); }
  void PointFaster() { timeExtraSpeed += 1; }
  bool IsFadedIn() const { return isWanted && FadeLocalTime() == 1; }
  bool IsFadedInOrFadingIn() const { return isWanted; }
  PointToOptions PointToOption() const { return pointToOption; }

  void Describe(Fields& fields) override { MEMBERS(fields, handSprite, separation); }

 protected:
  void OnCreate() override { SetInstance(this); }
  void OnStep() override;

 private:
  void AttachTo(PointToOptions option);
  void Fade(bool in);
  float Time() const;
  float FadeLocalTime() const;  // 0 to 1

  Ref<engine::Sprite> handSprite;
  Curve separation;  // from what it points at, by seconds

  PointToOptions pointToOption{};
  Vector2 offset;
  bool useGuiTime = false, isWanted = false;
  float fadeTimeStart = 0, timeOffset = 0, timeExtraSpeed = 0;
};

/// An exhibition's pointer, in place of the system's: a hand that closes while the mouse button is down.
class ShowHandMouse : public Component {
 protected:
  void OnEnabled() override { engine::Input::SetPointerVisible(false); }
  void OnDisabled() override { engine::Input::SetPointerVisible(true); }
  void OnLateStep() override;
};

/// A small mark with a text, for looking at what fingers do.
class FingerMark : public Component {
 public:
  void Initialize(const std::string& text, Color tintColor) {
    object().GetBelow<engine::TextMesh>()->text = text;
    object().GetBelow<engine::Sprite>()->color = tintColor;
  }
};
