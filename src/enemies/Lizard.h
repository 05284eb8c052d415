#pragma once
#include "collision/SurfaceSeat.h"
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TiledSprite.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"
#include "pickups/AwaitedZone.h"

/// A lizard that hides in the ground, comes up by its timetable and shoots out its tongue. Its body dies of one bounce,
/// its tongue is springy: both are enemies, the children "body" and "tongue". It may wait for its zone in the first
/// line of its timetable.
class Lizard : public Component, public INotifiedOnPlaceChunk {
 public:
  struct States;
  enum class Commands { Appear, ShootTowardsPlayer, ShootLeft, ShootRight, ShootUp, Disappear, Invisible };
  using CommandSlot = StateSlot<Commands>;

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

  void BeginAnew();

 protected:
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void InitializeStateSwitcher();
  void StartOnTrigger();
  void Settle();
  bool IsFlipped() const { return object().LocalScale().x < 0; }  // looks to the left
  void Flip();
  void ShowTongue(bool isShown);
  void SetTongueLength(float pixels, float width);
  void OnMainCharacterBouncedOffMainSprite(Sprite&);
  void OnMainCharacterBouncedOffTongue(Sprite&);

  std::vector<CommandSlot> commandSlots;
  float timeOffset = 0;    // seconds
  Curve tongueShootCurve;  // share of the shot to share of its full length
  float tongueLength = 1;  // times 3.5 units
  int loopToCommandSlot = 0;

  Ref<BaseEnemy> body, tongue;
  Ref<SpriteAnimator> animator;
  Ref<engine::TiledSprite> tonguePicture;
  Ref<engine::Sprite> tongueTip;
  AwaitedZone zone;  // without one it follows its timetable from the start
  SurfaceSeat seat;
  bool isSettled = false;
  bool isMirrored = false, isUsedInGeneratedLevel = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
