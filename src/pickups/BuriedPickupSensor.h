#pragma once
#include "collision/PhysicsSprite.h"
#include "collision/TileTrackPath.h"

class AnimatedPickup;
class Spawner;

/// A shell with a handle that lies on the ground over buried pickups. Dragging the ground below it turns it, and the
/// pickups rise along a short track whose end is deep in the earth. One more strong pull, and the shell springs off and
/// lets them out. Kept in the air by ten further pulls, it pays through the spawner on its object.
class BuriedPickupSensor : public Component, public ITileTrackEdited, public INotifiedOnPlaceChunk {
 public:
  void Describe(Fields& fields) override;

  /// Pulls with the speed of the dragged ground.
  void PullOut(float vx);
  bool HasPlucked() const { return hasPlucked; }
  PhysicsSprite& Body() const { return *physicsSprite; }

  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override { placement.OnPlaceChunk(chunk, path); }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  /// A pickup that is still in the earth, jostled around its place on the track.
  struct BuriedPickup {
    Ref<AnimatedPickup> animatedPickup;
    Vector2 localPosition{}, velocity{}, force{};

    void Move(float deltaTime);
  };
  static constexpr int consecutivePullOutGoal = 10;

  void BuildTrack();
  void LieDown();
  void BuryPickups();
  void SpreadPickups();
  Vector3 PositionFromPathTraversalCurveT(float t) const;
  float FindProximityVolume() const;

  void Pluck();
  void AddToVelocity(float vx, float xMaxVelocity, float yMaxVelocity);
  void Turn();
  void WindBack();
  void PopNearest();
  void RaiseGroup();
  void JostlePickups();
  float CalculateLocalburiedFactor(size_t iBuriedPickup) const;
  float CalculateFinalPluckFactor() const;
  void OnCollide(const SpritePhysics::CollisionInfo& info);
  void OnElementEnteredActiveArea();

  // Authored
  std::vector<Ref<AnimatedPickup>> pickups;
  TileTrackPath path;
  Curve pathTraversalCurve;                         // 0: where they come out, 1: the deep end
  Curve repulsionForceScale, attractionForceScale;  // by depth, 0 to 1
  Curve buriedFactorSmooth;                         // of one pickup's depth

  TileTrackPlacement placement;
  std::unique_ptr<TileTrack> tileTrack;
  Vector2 pluckPosition;
  float floorLine = 0;

  Ref<PhysicsSprite> physicsSprite;
  Ref<SpriteAnimator> spriteAnimator;
  Ref<Spawner> spawner;
  std::vector<BuriedPickup> buriedPickups;
  float buriedFactor = 1, buriedVelocity = 0;  // the group's depth, 1: all at the deep end
  float pluckFactor = 0;                       // gathered by pulls when all are up
  bool hasPlucked = false, isDisappeared = false;
  float lastPluckTime = -1, lastTimePulledOut = -100;  // game time, like all that follow
  int consecutivePullOuts = 0;
  float lastTimeConsecutivePullOut = -100;

  float rotation = 0, rotationVelocity = 0;  // in frames of its turn
  int lastFrame = 0;
  float startUndoRotationTime = -1, startUndoRotationRotation = 0, undoRotationValue = 0;
  float lastDustTime = -1;
  Side lastDustSide = Side::Invalid;
};
