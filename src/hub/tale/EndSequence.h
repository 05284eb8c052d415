#pragma once
#include "kit/Platform.h"
#include "ui/pages/TakenScreen.h"

class PropellerPlatform;

/// A scene at the end of the story. An animation calls its operations, each at its own moment.
class EndSequence : public Component {
 public:
  void Describe(Fields& fields) override;

  void ToggleCutsceneOn();
  void ToggleCutsceneOff();
  void PlayTempleSound();
  void SetCameraShake(int state) { cameraShakeState = state == 1; }
  void EnableDustParticles(int start);
  void ForceLookRight();
  /// Lets her walk most of the way there and stand still. Each call starts the platforms.
  void MoveCharacter(Object* target);

 protected:
  void OnStep() override;

 private:
  void StandStill();

  std::vector<Ref<PropellerPlatform>> propellerPlatforms;
  float walkTime = 1, walkFactor = 0.7f;       // seconds, share of the distance
  Ref<Object> teleporter, invisibleWallStart;  // go once she walks

  bool cameraShakeState = false;
  std::optional<float> startTime;
  bool adjustPosition = false, destroyCollision = false;
  VexaUI::TakenScreen screen;
};
