#pragma once
#include "collision/Sprite.h"
#include "effects/FxSprite.h"
#include "kit/Platform.h"

class TriggerPickup;

/// A button in the floor. Its object also has the `TriggerPickup` that she steps into, a sprite and its animator.
///
/// It never presses itself: it tells its owner that she steps on or off, and the owner calls `Press` and `Unpress`. A
/// new kind of button defines the dust it makes; its sheet has the four clips.
class BaseFloorButton : public Component {
 public:
  using Method = Callback<void(BaseFloorButton&)>;

  void Describe(Fields& fields) override;

  // There is one owner: the first to register stays.
  void SetOnPressedMethod(Method method);
  void SetOnExitMethod(Method method);

  void Press(bool pressedByMainCharacter);  // pressed by her it clicks, also when it comes up again
  void Unpress(bool force);                 // `force` arms and shows it anew though it is up
  void PressUnpress();                      // shown only
  void Appear();
  void Hide();
  void SetAlpha(float a);

  bool IsPressed() const { return isPressed; }
  bool HasMainCharacterEntered() const { return hasMainCharacterEntered; }
  bool IsOverlappingMainCharacter() const;
  Box TriggerBounds() const;

  void BeginAnew();

 protected:
  virtual std::string_view PressedClip() const { return "button_pressed"; }
  virtual std::string_view UnpressedClip() const { return "button_unpressed"; }
  virtual std::string_view PressedUnpressedClip() const { return "button_pressedUnpressed"; }
  virtual std::string_view AppearingClip() const { return "button_appearing"; }
  virtual FxSprite::Clips DustClip() const = 0;
  virtual bool AutoExitDetection() const { return true; }  // the zone tells when she leaves

  void OnCreate() override;
  void OnFirstRun() override;

  void ShowPressed(bool byMainCharacter);
  void ShowUnpressed();
  void OnMainCharacterExit();

 private:
  void OnMainCharacterEnter();

  Ref<TriggerPickup> triggerPickup;
  Ref<SpriteAnimator> animator;  // none before it is created: it then shows nothing
  Ref<Sprite> sprite;
  Method onPressedMethod, onExitMethod;
  bool hasMainCharacterEntered = false, isPressed = false, pressedByMainCharacter = false;
};

class GreyFloorButton1_0 : public BaseFloorButton {
 protected:
  FxSprite::Clips DustClip() const override { return FxSprite::Clips::GreyFloorButton_Dust; }
};
