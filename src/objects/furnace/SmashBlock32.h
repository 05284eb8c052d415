#pragma once
#include "collision/Sprite.h"
#include "pickups/AwaitedZone.h"

/// A ram beside a passage. Once she has been in its zone it strikes every 3.5 seconds, and steam gives warning. It
/// strikes to one side only, so it is used only in hand-made stages.
class SmashBlock32 : public Component {
 public:
  void Describe(Fields& fields) override;

  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void PlaceAt(float time);
  void ReleaseSteam() const;

  Curve displacementCurve;      // sideways, over seconds
  float displacementScale = 1;  // below 0 it strikes to the left
  float displacementCurveSpeed = 1;
  float displacementOffset = 0;

  Vector3 startPosition;
  Ref<Sprite> bodySprite;
  AwaitedZone zone;
  float startTime = 0, lastTime = 0;  // of its first strike; of this one
  bool hasReleasedSteam = false;
};
