#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

/// A stone beside a slate that leads to the next one. It fades in and out, and sways towards where it leads.
class StorySlateSideArrow : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, looksRight); }

  void Appear();
  void Disappear();
  /// Fades out, and comes back looking to the given side.
  void Reappear(bool lookRight);
  void Press();
  void Depress();
  bool IsPressed() const { return animator->Current()->name == pressedClip; }
  bool IsWorldPositionOver(Vector2 point) const;  // once it has appeared
  bool IsAppeared() const { return isWanted && alpha == 1; }
  bool IsAppearing() const { return isWanted && alpha < 1; }
  bool IsDisappearing() const { return !isWanted && alpha > 0; }
  /// Keeps it beside its slate, but never out of sight.
  void KeepInView(const Box& view);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void LookToSide(bool lookRight);

  static constexpr std::string_view pressedClip = "sideArrow_pressed";

  bool looksRight = true;
  bool isWanted = false;
  std::optional<bool> reappearLookRight;  // while it fades out to come back
  float alpha = 0;
  Vector3 startLocalPosition;
  Ref<engine::SpriteAnimator> animator;  // of its child "sprite"
};
