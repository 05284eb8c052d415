#pragma once
#include "engine/maths/Box.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"

class Sprite;

/// The heroine as everything in a stage sees her: the questions it asks, and the little that it tells her. She does not
/// exist between stages, so ask for `Instance` each time. Code that steers her or tells her story includes
/// `MainCharacterMove.h`.
class Heroine : public Component, public OnlyOne<Heroine> {
 public:
  class Floor;             // GroundDrag.h
  class CharacterPhysics;  // CharacterPhysics.h
  class PushingLiquidFx;   // PushingLiquidFx.h
  struct States;           // HeroineStates.h

  ~Heroine() override;

  Box MakeBounds() const;
  bool IsDying() const;
  bool IsDyingOrAppearing() const;
  bool CanDie() const;  // neither dying nor appearing, nor inside a bubble
  bool IsInsideBubble() const;
  bool IsInsideWater() const;
  bool IsOnTheFloor() const;
  bool IsFallingOrDyingFalling() const;
  bool IsBouncingOffEnemy() const;
  bool IsWakingUp() const;
  bool IsFlyingBehaviour() const { return behaviour == Behaviours::Flying; }
  Sprite* StandingOnSprite() const;
  float HorizontalVelocity() const;
  float CameraMovementVelocity() const;
  float LastRealHorizontalDisplacement() const;          // of the last frame
  virtual bool IsWalkingForTime() const = 0;             // by herself, in a scene
  Vector2 CameraBounds() const { return cameraBounds; }  // size of the view when she set out
  bool IsFloorLocked() const;
  bool IsFloorDragging() const;
  static constexpr Vector2 ActionAreaDimensions() { return {38.4f, 32}; }

  virtual void DrawShadow() = 0;
  void LockFloorPosition();  // the player no longer steers her
  void UnlockFloorPosition();
  void MoveToPosition(Vector3 position);
  void DieOrGoInsideBubble();
  void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds);  // it is about to move against her

 protected:
  enum class Behaviours { Normal, Sick, Flying };

  Heroine();

  std::unique_ptr<Floor> floor;
  std::unique_ptr<CharacterPhysics> characterPhysics;
  std::unique_ptr<States> states;
  std::unique_ptr<PushingLiquidFx> pushingLiquidFx;
  Behaviours behaviour = Behaviours::Normal;
  Vector2 cameraBounds;
};
