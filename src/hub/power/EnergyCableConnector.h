#pragma once
#include "audio/AudioManager.h"
#include "engine/sprites/SpriteAnimator.h"
#include "hub/power/Flicker.h"
#include "kit/StateMachine.h"

class Elevator;
class EnergyCable;
class FoxHubPortal;
class LevelPortal;
class TriggerPickup;

/// The door in which all cables of the story meet, or those of the endless floors. It has a moon for each portal, and
/// one for what they lead to in the end: those that are done shine, the next one flashes.
class EnergyCableConnector : public Component {
 public:
  struct States;
  enum class Behaviours { StoryMode, EndlessMode };

  static EnergyCableConnector* GetInstance(bool storyMode);  // none but in the hall

  void Describe(Fields& fields) override;

  void SwitchToTurnedOn(int iLevel);  // not while it wakes for the first time
  void SwitchToTurningOn(int iLevel);
  void SwitchToTurnedOff();
  /// On the first visit it wakes when she comes near, and opens the first portal.
  void EnableStartSequence();
  void HideExceptLightingSprites();
  Vector2 CameraFramePosition() const { return cameraFramePosition; }

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  bool IsLastLevel(int iLevel) const { return iLevel + 1 == static_cast<int>(moons.size()); }
  bool IsVisible() const;
  void PlayIfVisible(const Effect& sound) const;
  void PlayFrameLightsAnimation(int iLevel, bool showChargeAnimation) const;
  void ChargeFrameLight(int iLevel) const;
  void HideFrameLights(bool hide) const;
  void SetIndicatorLightAlpha(float alpha) const;

  // Authored
  Behaviours behaviour = Behaviours::StoryMode;
  Curve turningOnLightIntensity, startSequenceLightIntensity;  // over seconds
  // The cable that it wakes on the first visit, and what it opens in the end
  Ref<EnergyCable> energyCable;
  Ref<LevelPortal> levelPortal;
  Ref<FoxHubPortal> foxPortal;
  Ref<Elevator> elevatorExit, elevatorDungeon;

  Vector2 cameraFramePosition{};
  Ref<SpriteAnimator> frameBack, frameFore, lightsTop;
  std::vector<Ref<SpriteAnimator>> moons;
  Ref<TriggerPickup> startSequenceTrigger;
  std::vector<Ref<engine::Renderer>> renderersExceptLightingSprites;
  Ref<engine::Sprite> glow;  // none in an unlit scene
  float glowStartAlpha = 1, lightIntensity = 0;
  Flicker flicker;
  Hidden<States> states;
};
