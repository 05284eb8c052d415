#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

class SpikyTurny;

/// A cocoon that holds a caterpillar until it is due, then opens and lets it fall.
class SpikyTurnyCocoon : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, openFrame); }

  void PutInside(SpikyTurny& caterpillar);  // it closes
  void Open();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Drop();

  int openFrame = 10;  // of its opening; the point "foot" is where the caterpillar comes out

  Ref<SpriteAnimator> animator;
  Ref<SpikyTurny> spikyTurny;
};
