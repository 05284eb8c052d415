#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

class TriggerPickup;

/// The sign above the door of a challenge room: whether it has been done. When it has just been, the sign is completed
/// before her eyes as she passes.
class ChallengeRoomEntrance : public Component {
 public:
  void SetComplete() { Show("frame_complete", "icon_complete"); }
  void CompleteOnTrigger();  // when she next passes

 protected:
  void OnCreate() override;

 private:
  void Show(const char* frame, const char* icon) const;
  void OnPassed();

  Ref<SpriteAnimator> frameSpriteAnimator, iconSpriteAnimator;
  Ref<TriggerPickup> triggerPickup;
  bool completeOnTrigger = false;
};
