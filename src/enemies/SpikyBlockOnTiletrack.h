#pragma once
#include "enemies/RidingEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "objects/TileTrackRider.h"
#include "pickups/AwaitedZone.h"

/// A block with thorns all round that rides a tile track. Its place is a curve of the game clock, so blocks with equal
/// curves keep step. It may wait at the start until she enters its zone, the sibling "trigger". Before it moves, its
/// eye begins to glow.
class SpikyBlockOnTiletrack : public RidingEnemy<BaseEnemy, TileTrackRider> {
 public:
  enum class TriggerBehaviours { Ignore, StartMovingAfterTriggered };

  void Describe(Fields& fields) override;
  /// It belongs to every challenge, so the rule for enemies does not apply.
  bool OnPlaceSectionChunks(const SectionPlacement& section) override {
    return TileTrackRider::OnPlaceSectionChunks(section);
  }

  float FindMovingVolume() const { return isAwake ? FindProximityVolume() : -1; }

 protected:
  void OnCreate() override;
  void OnStep() override;
  void OnMainCharacterSpawn() override;

 private:
  bool MovesSoon(float time) const;
  float FindProximityVolume() const;
  bool WaitsForZone() const { return behaviour == TriggerBehaviours::StartMovingAfterTriggered; }
  bool IsWaiting() const { return WaitsForZone() && !zone.IsTaken(); }

  TriggerBehaviours behaviour = TriggerBehaviours::Ignore;
  AwaitedZone zone;
  Ref<SpriteAnimator> picture;
  bool isAwake = false;
};
