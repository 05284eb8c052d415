#pragma once
#include "kit/Platform.h"
#include "kit/Side.h"

class BasePickup;

/// Plays a sound when the heroine enters the zone on the same object.
class AudioSfxTrigger : public Component {
 public:
  enum class Sfx { EndOfLevelFall, EndOfLevelFallFish, EndOfLevelFallDragonfly, EnterSecretArea };

  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;

 private:
  void OnPickedUp(BasePickup& zone, Side side);

  Sfx sfx = Sfx::EndOfLevelFall;
  bool useSfxExtra = false;        // begins inside the clip and fades in
  float sfxExtraTimeOffset = -1;   // seconds
  float sfxExtraFadeInSpeed = -1;  // as of volume fades
};
