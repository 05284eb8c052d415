#pragma once
#include "collision/Sprite.h"
#include "kit/StateSwitcher.h"
#include "objects/TileTrackRider.h"
#include "pickups/AwaitedZone.h"
#include "pickups/TriggerPickup.h"

/// A track rider that can be started by its zone or by the mover before it in a chain, like most platforms and hazards.
/// A mover derives from it as well as from its sprite class, lists its fields, and calls `CreateMover` when it is
/// created.
class TileTrackMover : public TileTrackRider {
 public:
  enum class TriggerBehaviours { IgnoreTrigger, AppearOnTrigger, TriggeredExternally };

  // For the mover before it in a chain, or whoever else starts it
  bool CanBeTriggeredExternally() const {
    return triggerBehaviour == TriggerBehaviours::TriggeredExternally && IsWaiting();
  }
  void TriggerExternally();
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  /// The object of `self` must have a sprite.
  explicit TileTrackMover(Component& self) : TileTrackRider(self) {}

  void Describe(Fields& fields, const char* timeOffsetName = "timeOffset");
  void DescribeTrack(Fields& fields, const char* timeOffsetName = "timeOffset");  // all but what starts it
  /// The zone that starts it is its sibling of that name.
  void CreateMover(const char* zone = "triggerAppear");
  /// Builds the states and starts the timetable. Runs at creation; on generated floors once it is placed.
  virtual void CreateStates() = 0;

  // Waiting to be started
  virtual bool IsWaiting() const { return false; }
  virtual void Begin() {}
  /// Call it every frame: it begins once she has entered the zone.
  void BeginOnTrigger();
  bool IsSheInZone() const { return zone && zone->IsOverlappingMainCharacter(0); }
  /// Starts the next mover in a chain, once, as soon as that one is waiting.
  void TriggerNext(TileTrackMover* next);
  /// For a new life: armed again. False for movers that wait for nothing.
  bool ArmTrigger();
  void ShowAppearingSmoke() const;

  /// Where it is at a time of `pathTraversalCurve`, with the offset curves.
  Vector3 CalculatePosition(float time) const;

  TriggerBehaviours triggerBehaviour = TriggerBehaviours::IgnoreTrigger;
  float offsetStartTime = 0;  // game time from which the offset curves count

 private:
  void OnPlaced() override;

  AwaitedZone zone;
  bool hasTriggeredNext = false;
  Curve offsetX, offsetY;  // seconds to units
  float aside = 1;         // -1 where the level is mirrored
  float offsetTimeOffset = 0;
};
