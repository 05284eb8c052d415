#pragma once
#include "collision/Sprite.h"
#include "collision/TileTrackPath.h"
#include "kit/StateSwitcher.h"

/// What platforms and hazards that ride a tile track have in common: the track, the way along it, the start by a zone
/// or by the mover before it, and their placement. A mover derives from it beside its sprite class, lists its fields,
/// and calls `CreateMover` when it is created.
class TileTrackMover : public ITileTrackEdited, public virtual INotifiedOnPlaceChunk {
 public:
  enum class TriggerBehaviours { IgnoreTrigger, AppearOnTrigger, TriggeredExternally };

  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override { placement.OnPlaceChunk(chunk, path); }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

  // For the mover before it in a chain, or whoever else starts it
  bool CanBeTriggeredExternally() const {
    return triggerBehaviour == TriggerBehaviours::TriggeredExternally && IsWaiting();
  }
  void TriggerExternally();

 protected:
  /// Its object has a sprite.
  explicit TileTrackMover(Component& self) : self(self) {}

  void Describe(Fields& fields);
  /// The zone that starts it is its sibling of that name.
  void CreateMover(const char* zone = "triggerAppear");
  /// Builds the states and starts the timetable. Runs at creation; on generated floors once it is placed.
  virtual void CreateStates() = 0;
  void SwitchOffUnusedTrigger();

  // Waiting to be started
  virtual bool IsWaiting() const { return false; }
  virtual void Begin() {}
  /// Begins when she has entered the zone. Every frame.
  void BeginOnTrigger();
  /// Starts the next of a chain, once, as soon as that waits for it.
  void TriggerNext(TileTrackMover* next);
  /// For a new life: armed again. False for movers that wait for nothing.
  bool ArmTrigger();
  void ShowAppearingSmoke() const;

  /// Where it is at a time of `pathTraversalCurve`.
  Vector3 CalculatePosition(float time) const;

  TileTrackPath path;
  std::unique_ptr<TileTrack> tileTrack;  // none: it stays where it is, but for the offset curves
  Curve pathTraversalCurve;              // seconds to the place on the track, 0 to 1; loops go on beyond
  TriggerBehaviours triggerBehaviour = TriggerBehaviours::IgnoreTrigger;
  Vector3 startPosition;
  float offsetStartTime = 0;  // game time from which the offset curves count
  float timeOffset = 0;       // of the timetable; movers with equal ones keep step

 private:
  Vector3 TrackPosition(float time) const;
  bool Retarget(const SectionPlacement& section);

  Component& self;
  Ref<TriggerPickup> triggerZone;
  bool hasTriggered = false, hasTriggeredNext = false;
  Curve offsetX, offsetY;  // seconds to units
  float offsetTimeOffset = 0;
  TileTrackPlacement placement;
};
