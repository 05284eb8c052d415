#include "objects/FallingWall.h"

#include "audio/AudioManager.h"
#include "camera/Bump.h"
#include "collision/Collision.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "kit/ExtensionMethods.h"
#include "pickups/TriggerPickup.h"
#include "stage/SaveTotem.h"

struct FallingWall::States : StatesOf<States, FallingWall> {
  explicit States(FallingWall& wall) : StatesOf(wall) { Start<Idling>(); }

  /// Changes its length over some time.
  struct Sliding : BaseState {
   protected:
    float Share(float velocity) const {
      constexpr float unitsPerVelocity = 5;
      float time = std::abs(Thing().expandDistance - Thing().restDistance) / velocity / unitsPerVelocity;
      return time > 0 ? Clamp01(Passed() / time) : 1;
    }
  };

  struct Idling : BaseState {
    void begin() override {
      FallingWall& wall = Thing();
      float length = wall.LengthAt(wall.expandPositionCurve, 0);
      wall.SetDrawnLength(length);
      wall.SetSolidLength(length);
      wall.body->isIgnored = length < engine::unitsPerPixel;
      wall.ArmZones();
    }
    void update(float) override {
      if (Thing().IsAnyZoneEntered(false) || Thing().IsAnySaveTotemActivated()) SwitchTo<Expanding>();
    }
    void end(StateType) override { Thing().body->isIgnored = false; }
  };

  /// Solid over its whole length from the first moment on: nobody slips through below it.
  struct Expanding : Sliding {
    void begin() override {
      FallingWall& wall = Thing();
      wall.SetSolidLength(wall.expandDistance);
      wall.body->ResetCollisionBoundsAfterMoving();
      hasLanded = false;
      if (wall.foot) wall.foot->Play("footWarning");
      if (wall.body->IsInsideVisibleArea()) AudioManager::PlayFallingWallCloseAudioClip();
    }
    void update(float) override {
      constexpr float landsAt = 0.55f;
      float share = Share(Thing().expandVelocity);
      Thing().SetDrawnLength(Thing().LengthAt(Thing().expandPositionCurve, share));
      if (share >= landsAt && !std::exchange(hasLanded, true)) Land();
      if (share >= 1) SwitchTo<Hitting>();
    }
    void end(StateType) override {
      if (Thing().foot) Thing().foot->Play("foot");
    }

   private:
    void Land() const {
      constexpr float bump = 0.5f;
      Side side = Thing().LandingSide();
      Vector3 place = ExtensionMethods::GetEdgeCenter(Thing().Bounds(), side);
      for (bool movingRight : {true, false})
        FxSprite::Spawn(place, FxSprite::Clips::SpikyPillarDust,
                        {.movingRight = movingRight, .order = 1, .rotation = Thing().object().Angle()});
      if (Bump* camera = Bump::OfMainCamera(); camera && Thing().body->IsInsideVisibleArea())
        side.IsHorizontal() ? camera->AddBump(0, bump) : camera->AddBump(bump, 0);
    }
    bool hasLanded;
  };

  struct Hitting : BaseState {
    void begin() override { Thing().SetDrawnLength(Thing().LengthAt(Thing().expandPositionCurve, 1)); }
  };

  struct Contracting : Sliding {
    void begin() override {
      if (Thing().body->IsInsideVisibleArea()) AudioManager::PlayFallingWallOpenAudioClip();
    }
    void update(float) override {
      float share = Share(Thing().contractVelocity), length = Thing().LengthAt(Thing().contractPositionCurve, share);
      Thing().SetDrawnLength(length);
      Thing().SetSolidLength(length);
      if (share >= 1) SwitchTo<Idling>();
    }
  };
};

void FallingWall::Describe(Fields& fields) {
  MEMBERS(fields, expandVelocity, contractVelocity, restDistance, expandPositionCurve, contractPositionCurve,
          saveTotemTriggers, contractOnMainCharacterSpawn);
  fields.Operation("Expand", &FallingWall::Expand);
  fields.Operation("Contract", &FallingWall::Contract);
}

void FallingWall::OnCreate() {
  body = &object().Require<GenericSprite>();
  picture = object().Get<engine::TiledSprite>("sprite");
  collider = object().Get<engine::BoxCollider>("sprite");
  if (Object* child = picture->object().Child("foot")) foot = child->Get<SpriteAnimator>();
  for (TriggerPickup* zone : object().AllBelow<TriggerPickup>()) zones.push_back(zone);
  Place();
  states.Make(*this);
}

void FallingWall::OnStep() {
  isDeactivated = isDeactivated || IsAnyZoneEntered(true);
  if (!isDeactivated) states->Update();
}

// Its place and length

// Moves it up to the surface from which it will fall, while its zones stay where they are. Then measures the gap.
void FallingWall::Place() {
  constexpr float withoutEnd = 10;
  constexpr float clear = 0.01f;  // of the surface it hangs from, which might otherwise count as its end
  anchorSide = Side::FromAngle(object().Angle());
  Collision::ObstacleSearch search = Collision::SearchForSolid(anchorSide);
  Collision::Obstacle surface;
  if (TileCollision::FindClosestTileInDirection(Bounds(), search, surface)) {
    Vector3 offset = anchorSide.ToVector(surface.distance);
    object().SetPosition(object().Position() + offset);
    for (TriggerPickup* zone : zones) zone->object().SetPosition(zone->object().Position() - offset);
    body->ResetCollisionBoundsAfterMoving();
  }

  Box edge(ExtensionMethods::GetEdgeCenter(Bounds(), anchorSide), Bounds().Size());
  (anchorSide.IsHorizontal() ? edge.extents.y : edge.extents.x) = 0;
  edge.center += LandingSide().ToVector(clear);
  search.searchDirection = LandingSide();
  bool ends = TileCollision::FindClosestTileInDirection(edge, search, surface);
  expandDistance = ends ? surface.distance + clear : withoutEnd;
  using enum Collision::StretchFromPoint;
  body->info.stretchFromPoint = anchorSide == Side::Left ? LeftEdge : anchorSide == Side::Right ? RightEdge : Center;
}

float FallingWall::LengthAt(const Curve& curve, float share) const {
  return Lerp(restDistance, expandDistance, curve.At(share));
}

void FallingWall::SetDrawnLength(float length) {
  float bottom = collider->offset.y + picture->object().LocalPosition().y;
  picture->SetSize({picture->Size().x, length / engine::unitsPerPixel});
  picture->object().SetLocalPosition({picture->object().LocalPosition().x, -length, 0});
  collider->offset.y = bottom + length;
}

void FallingWall::SetSolidLength(float length) {
  collider->size.y = length;
  collider->offset.y = -length / 2 - picture->object().LocalPosition().y;
}

// What closes it

bool FallingWall::IsAnyZoneEntered(bool isDeactivating) const {
  return std::any_of(zones.begin(), zones.end(), [=](TriggerPickup* zone) {
    return zone && zone->HasBeenEntered() &&
           (zone->object().name.find("deactivate") != std::string::npos) == isDeactivating;
  });
}

bool FallingWall::IsAnySaveTotemActivated() const {
  return std::any_of(saveTotemTriggers.begin(), saveTotemTriggers.end(),
                     [](SaveTotem* totem) { return totem && totem->HasBeenActivated(); });
}

void FallingWall::ArmZones() {
  for (TriggerPickup* zone : zones)
    if (zone) zone->Arm();
}

void FallingWall::Expand() { states->SwitchTo<States::Expanding>(); }

void FallingWall::Contract() {
  if (!saveTotemTriggers.empty())
    Logging::LogError(
        "fallingWall should only be asked to contract if it triggers with trigger pickups, not with save totems");
  ArmZones();
  states->Is<States::Hitting>() ? states->SwitchTo<States::Contracting>() : states->SwitchTo<States::Idling>();
}

void FallingWall::BeginAnew() {
  if (contractOnMainCharacterSpawn) Contract();
}
