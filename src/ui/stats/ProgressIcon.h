#pragma once
#include "engine/sprites/Sprite.h"
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// A sign with a number that slides in from above and out below, as behind a window.
class ProgressIcon : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override {
    MEMBERS(fields, showAsTime, movingAnimationCurve, dropValueToZeroAnimationCurve, flashAnimationCurve);
  }

  void MoveIn(bool doAnimation, int newValue);
  void MoveOut(bool doAnimation);
  void DropValueToZero(bool doAnimation, float time);  // seconds
  bool IsHidden() const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void SetValue(int newValue);
  void SetFlash(float flash);
  void SetHeight(float height);  // 0 in the window, 1 above it

  bool showAsTime = false;                                                         // minutes and seconds
  Curve movingAnimationCurve, dropValueToZeroAnimationCurve, flashAnimationCurve;  // over 0 to 1

  int value = 0;
  Ref<engine::TextMesh> number;
  Ref<engine::Sprite> icon;
  Hidden<States> states;
};

/// Pearls, time and deaths, one at a time in the same window.
class ProgressIcons : public Component {
 public:
  enum class IconNames { Pearls, Time, Deaths };

  void ShowIcon(IconNames name, bool doAnimation, int value);
  void DropValueToZero(IconNames name, bool doAnimation, float time);
  void Hide(bool doAnimation);

 protected:
  void OnCreate() override;

 private:
  std::vector<ProgressIcon*> progressIcons;
};
