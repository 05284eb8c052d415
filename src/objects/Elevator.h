#pragma once
#include "engine/sprites/TiledSprite.h"
#include "kit/StateMachine.h"
#include "objects/BaseFloorButton.h"

/// The button on an elevator. Its arrow shows where the next ride goes.
class ElevatorButton : public BaseFloorButton {
 public:
  void SwitchToDirection(bool up);
  bool checkForMainCharacterExitEnabled = true;  // off while it rides: then she does not leave it

 protected:
  std::string_view PressedClip() const override { return isUp ? "buttonUp_pressed" : "buttonDown_pressed"; }
  std::string_view UnpressedClip() const override { return isUp ? "buttonUp_unpressed" : "buttonDown_unpressed"; }
  std::string_view PressedUnpressedClip() const override {
    return isUp ? "buttonUp_pressedUnpressed" : "buttonDown_unpressed";
  }
  std::string_view AppearingClip() const override { return UnpressedClip(); }
  FxSprite::Clips DustClip() const override { return FxSprite::Clips::Elevator_ButtonDust; }
  bool AutoExitDetection() const override { return false; }
  void OnStep() override;

 private:
  bool isUp = false;
};

/// A platform on a telescopic pillar that stops at its notches. It leaves when she stands on its button, and comes to
/// the notch nearest to her when she is elsewhere. Turned off, it holds its button down and stays.
class Elevator : public Component {
 public:
  struct States;
  enum class AudioBehaviours { Normal, FirstElevator };  // the latter sounds when it starts, not when it arrives

  /// A stretch on which the platform scrapes along a wall.
  struct SpawnDustSpan {
    float heightStart = 0, heightEnd = 0;  // in the world
    bool leftSide = false;
    void Describe(Fields& fields) { MEMBERS(fields, heightStart, heightEnd, leftSide); }
  };

  // Elevators of the hub, by name
  static constexpr std::string_view elevator1_0ExitName = "elevatorExit",
                                    elevator1_0AlternateExitName = "elevatorAlternateExit",
                                    elevator1_0DungeonName = "elevatorDungeon";
  static constexpr int noNotch = -1;

  void Describe(Fields& fields) override;

  void TurnOn(bool on, bool useTurnOnBigEffect);
  void TurnOffAfterNextFinishedMovingToNotch(int iNotch) { turnOffAtNotch = iNotch; }
  void SetAudioBehaviour(AudioBehaviours behaviour) { audioBehaviour = behaviour; }
  /// Comes for her where she first enters the hall, a step below her floor, and stays where it has brought her.
  void BeFirstElevator();
  void MoveToNotchInstantaneous(int iNotch);
  /// Rides the last stretch, from `heightOffset` above the end.
  void SlideToNotch(int iStartNotch, int iEndNotch, float heightOffset);
  void HideButtons() { button->Hide(); }
  bool IsVisible() const { return platform->IsInsideVisibleArea(); }

  // These hold for all her lives to come
  /// Turns it on in each new life, with the big effect until it has arrived at that notch.
  void TurnOnOnMainCharacterRespawn(int iBigEffectNotch);
  void TurnOffAfterNextFinishedMovingToNotchOnMainCharacterRespawn(int iNotch) { respawn.turnOffAtNotch = iNotch; }

  /// Once it has come to that notch it stays there. In each new life it leads there again.
  void EndAtNotch(int iNotch);

  static void ResetAllPositionToMainCharacter();
  void BeginAnew();
  float FindMovingVolume() const;

 protected:
  void OnCreate() override;
  void OnFirstRun() override { ResetPositionToMainCharacter(); }
  void OnStep() override;

 private:
  void MakePillar();
  void SetHeight(float height);
  void ResetPositionToMainCharacter();
  int FindClosestNotchToMainCharacter() const;
  bool IsMainCharacterElsewhere() const;
  bool IsMainCharacterAboard() const;

  void OnFloorButtonPressed(BaseFloorButton&);
  void OnFloorButtonExit(BaseFloorButton&);
  void ReleaseButton();

  void SpawnShaftDust();
  void MoveShaftDust();
  void Blink();

  // Authored
  std::vector<float> notches;  // heights in the world, upwards
  Curve easeCurve;             // speed over the first stretch of a ride and, backwards, over the last; never 0
  std::vector<SpawnDustSpan> spawnDustSpans;
  AudioBehaviours audioBehaviour = AudioBehaviours::Normal;

  Ref<Sprite> platform, pillar;
  Ref<SpriteAnimator> icon;
  int iconStartOrder = 0;
  Ref<ElevatorButton> button;
  Vector3 startPosition;
  bool isTurnedOn = false;
  std::optional<float> buttonPressedTime;  // game time, while a ride is due
  int turnOffAtNotch = noNotch;
  int bigEffectUntilNotch = noNotch;
  struct {
    bool turnOn = false;
    int turnOffAtNotch = noNotch, bigEffectUntilNotch = noNotch;
  } respawn;
  int lastTurnOnClipFrame = 0;

  struct ShaftDust {
    Ref<Spawnable> dust;
    float elevatorHeight, height;  // when it appeared
  };
  std::vector<ShaftDust> shaftDusts;

  Hidden<States> states;
};
