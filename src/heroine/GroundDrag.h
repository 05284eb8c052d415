#pragma once
#include "heroine/MainCharacterMove.h"
#include "kit/StateMachine.h"

/// The ground under the heroine, which the player drags. It glides on after the finger lets go, and can be locked.
/// She moves by the opposite of its displacement.
class Heroine::Floor : public StateFamily<Heroine::Floor> {
 public:
  struct BaseState : SKState<Floor> {
    virtual void OnHorizontalCollision() {}
    virtual void OnLand() {}
  };

  explicit Floor(MainCharacterMove& heroine);

  void Update();
  void OnHorizontalCollision();  // she hit a wall or was placed anew
  void OnLand();
  void ClearDisplacements();
  void LockPosition();
  void UnlockPosition();

  float LastDisplacement() const { return lastDisplacement; }  // units in this frame
  float LastDisplacementFiltered() const { return lastDisplacementFiltered; }
  float LastHorizontalNonZeroDisplacementFiltered() const { return lastHorizontalNonZeroDisplacementFiltered; }
  float AccumulatedDisplacement() const { return accumulatedDisplacement; }
  bool IsDragging() const { return Is<DragState>(); }
  bool IsLockedPosition() const { return Is<LockedState>(); }
  float FilteredVelocity() const;

 private:
  /// Gliding, or at rest with velocity 0.
  struct FreeState : BaseState {
    void Initialize(float newStartVelocity);
    void update(float deltaTime) override;
    void OnHorizontalCollision() override;
    void OnLand() override;
    float startVelocity = 0, velocity = 0;
  };
  struct DragState : BaseState {
    void begin() override;
    void update(float deltaTime) override;
    void OnHorizontalCollision() override;
    float accumulatedVelocity = 0;
  };
  struct LockedState : BaseState {
    void begin() override { Machine().SetLastDisplacement(0); }
  };

  void SetLastDisplacement(float displacement);
  bool IsSlow() const;  // sick, or riding the dragonfly on the ground
  float DraggedDistance() const;
  float StepUnderFinger() const;

  MainCharacterMove& heroine;
  float lastDisplacement = 0, lastDisplacementFiltered = 0, lastHorizontalNonZeroDisplacementFiltered = 0,
        accumulatedDisplacement = 0;
};
