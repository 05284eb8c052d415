/*
 * States for dying off the floor, divided by what she falls into. The liquid ones share a base
 * that holds her without gravity or shadow, and differ only in clip and sound.
 */
#pragma once
#include "heroine/HeroineStates.h"

struct MainCharacterMove::States::DyingFalling : BaseState {
  Families Family() const override { return Families::None; }
  // Takes the clip over at the time where OnTheFloorDying left it, so her collapse does not start
  // again.
  void Initialize(float animationStartTime) { Animator().PlayFrom("dyingFalling", animationStartTime); }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override { Ground().UnlockPosition(); }
  void OnEnteredFxTile(const TileCollision::TileColliderInfo& info, Point iTile, engine::TileMap& tileMap) override;
};

/// She falls out of the level through its bottom.
struct MainCharacterMove::States::FallingIntoBottomlessPit : BaseState {
  bool CanDrawShadow() const override { return false; }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override;

 private:
  // Negative until the wait for the respawn begins, then the game time of that moment.
  float fallOutOfScreenTime = -1;
};

struct MainCharacterMove::States::BaseFallingIntoHurtingLiquid : BaseState {
  Families Family() const override { return Families::FallingIntoHurtingLiquid; }
  bool FallsByGravity() const override { return false; }
  bool CanDrawShadow() const override { return false; }
  void Initialize(float waterSurfaceY) { OnEnteredLiquidTile(waterSurfaceY, false, Machine()); }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override { Ground().UnlockPosition(); }

  // Static, because DyingFalling uses it too without belonging to this family.
  static void OnEnteredLiquidTile(float liquidSurfaceY, bool clipBelowLiquidSurface, States& owner);
};
struct MainCharacterMove::States::Drowning : BaseFallingIntoHurtingLiquid {
  void begin() override;
};
struct MainCharacterMove::States::FallingIntoLava : BaseFallingIntoHurtingLiquid {
  void begin() override;
};
