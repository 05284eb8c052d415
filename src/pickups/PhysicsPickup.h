#pragma once
#include "collision/PhysicsSprite.h"
#include "collision/TileTrackPath.h"
#include "pickups/AnimatedPickup.h"

/// A collectable with a body: it falls, rebounds and slides, and ends in lava or when something crushes it. It may fly
/// along a track.
class PhysicsPickup : public AnimatedPickup, public ITileTrackEdited, public INotifiedOnPlaceChunk {
 public:
  void Describe(Fields& fields) override;

  bool CanBePickedUp() const override { return AnimatedPickup::CanBePickedUp() && !isSquashed; }
  void Pickedup(Side pickupSide, bool pickedUpInstantaneously) override;
  void Disappear() override;
  void Reset() override;
  PhysicsSprite& Body() const { return *body; }

  // The track, from its beginning
  void StartMovingAcrossTileTrack();
  void StartFreeFlying();

  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override { placement.OnPlaceChunk(chunk, path); }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

  float FindFreeFlyingVolume() const;

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void AttractTowardsMainCharacter(Vector3 toHer, float distance, float attractForce) override;

  bool IsFollowingTileTrack() const override { return tileTrack != nullptr; }
  bool IsAutoJumpEnabled() const override { return body->IsAutoJumpEnabled(); }
  bool UsePickupDeathAnimationClip() const override { return body->IsRisingOrFinishedRising(); }
  void OnKept(Keeps keep) override;
  void OnReleased(Keeps keep) override;
  void OnExitedFloorLine() override { body->isCollisionSoundEnabled = true; }

 private:
  bool IsKeptOrGone() const;
  bool LeavesTrail() const;
  void OnElementEnteredActiveArea();
  void OnElementLeftActiveArea();
  void OnEnteredFxTile(const TileCollision::TileColliderInfo& info, Side enteredSide, Point iTile,
                       engine::TileMap& tileMap);
  void CheckSunk();
  void Squash();
  void HoverAtTrackEnd();
  void AdvanceAlongTrack();

  bool isInsideChallengeFloorSection = false;
  bool isFreeFlying = false;  // by itself, as long as it is awake
  TileTrackPath path;
  TileTrackPlacement placement;
  std::unique_ptr<TileTrack> tileTrack;
  float tileTrackDistanceAlong = 0;

  Ref<PhysicsSprite> body;
  bool isSquashed = false;
  Side sinksThrough = Side::Invalid;  // of the hurting liquid that it has entered
  float surface = 0;                  // where that side is
};
