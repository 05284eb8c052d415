#pragma once
#include "challenges/hazards/RisingHazard.h"
#include "kit/StateMachine.h"

/// A bubble that swings as it rises. She bounces off it, and it bursts; another one takes its place.
class BouncyBubble : public HazardKind<BouncyBubble> {
 public:
  struct States;
  static HazardSwarm::Manner SwarmManner();

  void Initialize() override;
  void Disappear() override;
  void OnTeleported(Vector2 offset) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  float velocity = 0, waveFrequency = 0, waveAmplitude = 0;  // kept as long as the object lives
  Hidden<States> states;
};
