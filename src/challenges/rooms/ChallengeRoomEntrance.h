#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

class TriggerPickup;

/// The sign above the door of a challenge room: whether it has been done. When it has just been, the sign is completed
/// before her eyes as she passes.
class ChallengeRoomEntrance : public Component {
 public:
  void SetComplete();        // also before it is created
  void CompleteOnTrigger();  // when she next passes
  /// One owner, told when it is completed before her eyes; the first stays.
  void SetOnCompletingMethod(Callback<void(ChallengeRoomEntrance&)> method);

 protected:
  void OnCreate() override;

 private:
  void Show(const char* frame, const char* icon) const;
  void OnPassed();

  Ref<SpriteAnimator> frameSpriteAnimator, iconSpriteAnimator;
  Ref<TriggerPickup> triggerPickup;
  bool needSwitchToComplete = false, completeOnTrigger = false;
  Callback<void(ChallengeRoomEntrance&)> onCompletingMethod;
};
