#pragma once
#include "collision/GenericSprite.h"
#include "enemies/furnace/FireShots.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"
#include "objects/TileTrackRider.h"
#include "pickups/AwaitedZone.h"
#include "scenery/Glow.h"

/// A stove. By its timetable a door of blades opens and lets out fire in one to five directions: flames, or small suns.
/// It may burn only once she has been in its zone, or while she is there, and it may ride a track.
class FireBlock : public Component, public TileTrackRider {
 public:
  struct States;
  enum class StateNames { Idle, OpenSingle, OpenTwoway, OpenThreeway, OpenFourway, OpenFiveway, ShootTwoway, Close };
  enum class ShotTypes { Fire, Round };
  enum class TriggerBehaviours { Ignore, ShootAfterOverlapping, ShootWhileOverlapping };

  FireBlock() : TileTrackRider(static_cast<Component&>(*this)) {}

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

  void BeginAnew();
  float FindFireLoopVolume() const;
  float FindMovingOnTiletrackLoopVolume() const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Snap() override { bodySprite->ResetCollisionBoundsAfterMoving(); }
  void NoticeMainCharacter();
  void Rest();
  float NextStartFireAngle();
  Vector2 FireDirection(float startAngle, int i, int count, float wobble) const;
  float FindProximityVolume() const;
  void Ride();
  float TrackVelocity(float time) const;

  std::vector<StateSlot<StateNames>> stateSlots;
  TriggerBehaviours triggerBehaviour = TriggerBehaviours::Ignore;
  ShotTypes shotType = ShotTypes::Fire;
  float startFireAngle = 0;                  // degrees; 0 is right, 90 up
  std::vector<float> startFireAngleOffsets;  // taken in turn, one for each opening from the second on
  Curve fireAngle;                           // whole turns, over the share of the slot
  float fireRange = 1;                       // how fast flames are, how far suns fly
  float fireDensity = 1;                     // flames: 0 to 1; suns: so many a second
  float roundFireSpeed = 1;
  bool roundFireUseConstantSpeed = false;
  Collision::CollideAgainst roundCollideAgainst = Collision::CollideAgainst::Nothing;
  NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::SpritesAndMainCharacter;

  Ref<SpriteAnimator> mainSpriteAnimator;
  Ref<Sprite> bodySprite;
  Glow glow;
  AwaitedZone zone;
  bool isSheInZone = false;
  size_t iStartFireAngleOffset = 0;
  bool isMirrored = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
