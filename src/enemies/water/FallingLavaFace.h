#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"
#include "objects/FallingLiquidStream.h"
#include "pickups/PickupRelease.h"
#include "scenery/Glow.h"

class BasePickup;

/// A face in a wall or ceiling. By its timetable it opens its mouth and pours out water, or worse. Pickups may sink
/// down the pour in bubbles; those that she has taken don't come again.
class FallingLavaFace : public GenericSprite, public INotifiedOnPlaceChunk {
 public:
  struct States;
  enum class StateNames { Open, Close };

  void Describe(Fields& fields) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void Play(const std::string& clip);
  float FindProximityVolume() const;
  void StayAwakeWithPour();
  FallingLiquidStream* SpawnFallingLiquidStream() const;
  void SpawnPickup(FallingLiquidStream* stream);
  void OnElementEnteredActiveArea();
  void OnElementLeftActiveArea();

  std::vector<StateSlot<StateNames>> stateSlots;
  float timeOffset = 0;
  LiquidTypes liquidType = LiquidTypes::Water;

  // The pickups that sink down the pour
  Pooling::Prefab spawnPrefab = Pooling::Prefab::None;
  int spawnCount = 1;                                 // for each opening, less those that she has taken
  float spawnTimeStart = 0.5f, spawnInterval = 0.3f;  // seconds
  float spawnedPickupLifetime = 3, spawnedFallSpeed = 1;
  int spawnSkip = 0;  // openings without any before one with some
  PickupRelease::NotifyWhenMovedOptions spawnedNotifyWhenMovedOption = PickupRelease::NotifyWhenMovedOptions::DontSet;
  PickupRelease::CollideAgainstOptions spawnedCollideAgainstOption = PickupRelease::CollideAgainstOptions::DontSet;

  // The pour
  PickupRelease::NotifyWhenMovedOptions liquidStreamNotifyWhenMovedOption =
      PickupRelease::NotifyWhenMovedOptions::DontSet;
  PickupRelease::CollideAgainstOptions liquidStreamCollideAgainst = PickupRelease::CollideAgainstOptions::DontSet;
  bool liquidStreamSetSolid = false;  // like the face
  float liquidStreamFallSpeed = 1, liquidStreamMaxFallDistance = 40;

  Ref<SpriteAnimator> mainSpriteBack, mainSpriteFront;  // the pour falls between them
  Ref<Object> mouth;
  Glow glow;
  int spawnedPickedUpCount = 0, spawnSkippedCount = 0;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
