#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/TiledSprite.h"
#include "kit/StateMachine.h"

class SaveTotem;
class TriggerPickup;

/// A gate that slams shut: down from the ceiling, or across from the wall that it is turned to. It closes when she
/// enters one of the zones below it or steps on one of its checkpoints, or when its owner says so. A zone with
/// "deactivate" in its name freezes it for ever in its present state.
class FallingWall : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

  void Expand();    // closes
  void Contract();  // opens, at once unless it was closed
  Box Bounds() const { return body->Bounds(); }

  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Place();
  void SetDrawnLength(float length);
  void SetSolidLength(float length);
  float LengthAt(const Curve& curve, float share) const;
  Side LandingSide() const { return anchorSide.Inverted(); }

  bool IsAnyZoneEntered(bool isDeactivating) const;
  bool IsAnySaveTotemActivated() const;
  void ArmZones();

  // Authored
  float expandVelocity = 1, contractVelocity = 1;    // 1 is 5 units a second
  float restDistance = 1;                            // its length when open
  Curve expandPositionCurve, contractPositionCurve;  // share of the time to share of the distance, 0: open
  std::vector<Ref<SaveTotem>> saveTotemTriggers;
  bool contractOnMainCharacterSpawn = false;

  Ref<GenericSprite> body;
  Ref<engine::TiledSprite> picture;  // hangs at the wall's lower end, so that its stones move along
  Ref<engine::BoxCollider> collider;
  Ref<SpriteAnimator> foot;  // with lamps that warn; may be left out
  std::vector<Ref<TriggerPickup>> zones;
  Side anchorSide;
  float expandDistance = 0;  // its length when closed
  bool isDeactivated = false;

  Hidden<States> states;
};
