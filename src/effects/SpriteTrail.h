#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Spawnable.h"

/// Leaves after-images behind the sprite of its object. They stay where they were dropped and fade out.
class SpriteTrail : public PoolMessageReceiver {
 public:
  enum class States { Dropping, NotDropping, Disabled };

  void Describe(Fields& fields) override;

  bool IsDropping() const { return state == States::Dropping && !IsWaitingToStopDropping(); }
  bool IsWaitingToStopDropping() const { return spriteTrailStopDroppingTime >= 0; }
  bool IsNotDropping() const { return state == States::NotDropping; }
  bool IsDisabled() const { return state == States::Disabled; }

  void StartDropping();
  void StopDropping(float delay = 0);
  void Enable(bool startDropping);
  void Disable();  // the present after-images still fade out
  void OnMainCharacterTeleported(Vector2 offset);

  void OnDespawned() override { Clear(); }

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  struct TrailSprite {
    Ref<engine::Sprite> sprite;
    int framesLeft = 0;
    Vector3 worldPosition;
  };

  bool CheckInitialised() const;
  void Clear();
  void SwitchTo(States newState);
  void CreateTrailSprite();
  void Age();
  void Drop();
  void SkipNext();
  void Show();

  // Authored
  Ref<Object> trailSpritePrefab;
  Color colorAStart = engine::ByteColor{57, 187, 167}, colorAEnd = engine::ByteColor{0, 76, 46};
  Color colorBStart = engine::ByteColor{57, 175, 187}, colorBEnd = engine::ByteColor{0, 75, 76};
  bool flicker = true;
  int preloadCount = 5;
  bool sortingOrderBelow = true;

  std::vector<TrailSprite> trailSprites;  // the newest first
  Ref<engine::Sprite> original;
  States state = States::NotDropping;
  size_t iSkippingTrailSprite = 0;  // hidden by the flicker
  float lastTimeDroppedTrail = 0, lastTimeStepSprite = 0, lastTimeIncrementSkippingTrail = 0;
  float spriteTrailStopDroppingTime = -1;
};
