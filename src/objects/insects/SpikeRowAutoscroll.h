#pragma once
#include "collision/GenericSprite.h"
#include "collision/ZoneBehaviour.h"
#include "kit/StateMachine.h"

/// A row of thorns along the whole edge of the view. It is attached to the camera, yet its thorns stay where they are
/// in the world: it scrolls against the view. Zones let it slide in and out.
class SpikeRowAutoscroll : public GenericSprite {
 public:
  struct States;
  enum class Positioning { Invalid, Top, Bottom };
  enum class Groups { All, TopOnly, BottomOnly };

  static void Appear(Groups group);     // those that are there slide in again
  static void Disappear(Groups group);  // hidden ones show once more as they leave
  static bool IsAnyAppearedOrAppearing();

  void Describe(Fields& fields) override;

  // Checkpoints remember whether it is there.
  void Save(Component&);
  void BeginAnew();
  static void OnEndOfRunSequenceStart();  // all of them as at the last checkpoint

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  bool BelongsTo(Groups group) const;
  bool IsThere() const;  // or is about to be
  void SlideIn();
  Vector3 Outside(float share) const;
  void FollowHeight();

  Positioning positioning = Positioning::Bottom;
  bool appearMovingRight = true;
  bool moveToCameraMinimumPositionY = false;  // it rises with the lowest place that the view may have

  Vector3 startLocalPosition;
  // After it has slid in below the view, it lags behind the view at first.
  bool isPositionFrozen = false;
  float localPositionFrozenY = 0, cameraPositionStartFrozenY = 0;
  float lowest = 0;  // place of the view, as long as one was set: there it stays
  bool wasThere = false, wasPositionFrozen = false;  // at the last checkpoint
  Hidden<States> states;
};

/// A zone that shows or hides them.
class SpikeRowAutoscrollSettings : public ZoneBehaviour {
 public:
  enum class Settings { FadeIn, FadeOut };

  void Describe(Fields& fields) override { MEMBERS(fields, settings, group, resetTriggerOnLeave); }

 protected:
  void OnEntered(Side side) override;
  Arming ArmedFor() const override { return resetTriggerOnLeave ? Arming::EachVisit : Arming::EachLife; }

 private:
  Settings settings = Settings::FadeIn;
  SpikeRowAutoscroll::Groups group = SpikeRowAutoscroll::Groups::All;
  bool resetTriggerOnLeave = true;
};
