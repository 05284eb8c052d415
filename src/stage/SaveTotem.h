#pragma once
#include "collision/SurfaceSeat.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// A checkpoint. It sinks under the heroine, or when she passes on a dragonfly, and becomes the place where she comes
/// back to life. All others pop up again.
class SaveTotem : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override { MEMBERS(fields, timeAlongTileTrack); }

  bool HasBeenActivated() const { return hasBeenActivated; }  // stays when the totem pops up again
  Sprite& GetSprite() const { return *sprite; }
  float timeAlongTileTrack = -1;  // where the camera takes up its track again; -1 without one

  static SaveTotem* GetHasBeenActivated();  // the first in the scene, if any
  static void ResetExcept(const SaveTotem& activated);

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void SettleOnGround();
  bool IsFlownOver() const;
  bool IsRunOver();

  Ref<Sprite> sprite;
  Ref<SpriteAnimator> spriteAnimator;
  bool hasBeenActivated = false;
  bool hasSettled = false;
  Vector3 herFeet;  // where they were a frame ago
  SurfaceSeat seat;
  Hidden<States> states;
};
