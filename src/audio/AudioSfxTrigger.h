#pragma once
#include "collision/ZoneBehaviour.h"

/// A zone that plays a sound.
class AudioSfxTrigger : public ZoneBehaviour {
 public:
  enum class Sfx { EndOfLevelFall, EndOfLevelFallFish, EndOfLevelFallDragonfly, EnterSecretArea, ChainFalls, SunWakes };

  void Describe(Fields& fields) override;

 protected:
  void OnEntered(Side) override;
  Arming ArmedFor() const override { return Arming::WithZone; }

 private:
  Sfx sfx = Sfx::EndOfLevelFall;
  bool useSfxExtra = false;        // starts partway into the clip and fades in
  float sfxExtraTimeOffset = -1;   // seconds
  float sfxExtraFadeInSpeed = -1;  // as in `Fade`
};
