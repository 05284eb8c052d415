#include "objects/FallingLiquidStream.h"

#include "audio/ProximityVolume.h"
#include "collision/Collision.h"
#include "collision/TileMaps.h"
#include "effects/LiquidStreamBubbles.h"
#include "engine/maths/Random.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/StateMachine.h"

using engine::unitsPerPixel;

struct FallingLiquidStream::States : StatesOf<States, FallingLiquidStream> {
  explicit States(FallingLiquidStream& pour) : StatesOf(pour) { Start<Pouring>(); }

  void Update() {
    if (!floorHeight) floorHeight = mainObject.FindFloorHeight();
    StatesOf::Update();
  }
  void PourAnew() {
    floorHeight = {};
    hitFloorTime = -1;
    SwitchTo<Pouring>();
  }
  bool HasHitFloor() const { return hitFloorTime >= 0; }

  struct PourState : BaseState {
   protected:
    FallingLiquidStream& Pour() const { return Thing(); }
    Box Column() const { return Pour().columnCollider->WorldBox(); }
    float Floor() const { return *Machine().floorHeight; }
    float Fall(float deltaTime) const {
      constexpr float speed = 2.5f;
      return deltaTime * speed * Pour().tuning.fallSpeed;
    }
    void Place(SpriteAnimator& foam, float height) const {
      Vector3 place = foam.object().Position();
      foam.object().SetPosition({place.x, height, place.z});
    }
    void HitFloor(float streamRate) {
      Machine().hitFloorTime = GameTime::time;
      Pour().foamSpriteBottom->PlayFrom(Pour().clips.foamSplash);
      Pour().columnAnimator->ResetRate();
      Pour().columnAnimator->SetRate(Pour().columnAnimator->Rate() * streamRate);
      Pour().SetHeight(Column().Max().y - Floor());
      Place(*Pour().foamSpriteBottom, Column().Min().y);
      Pour().ShowSplashOnce();
    }
  };

  /// Grows from its place until it meets the floor, then stands.
  struct Pouring : PourState {
    void begin() override {
      Pour().foamSpriteBottom->PlayFrom(Pour().clips.foamEnd);
      Pour().foamSpriteTop->object().SetActive(false);
      Pour().columnAnimator->PlayFrom(Pour().clips.body);
      Pour().SetHeight(0);
      Place(*Pour().foamSpriteBottom, Column().Min().y);
    }
    void update(float deltaTime) override {
      constexpr float splashRate = 1.3f;
      if (Machine().HasHitFloor()) return;
      if (Column().Min().y - unitsPerPixel < Floor()) return HitFloor(splashRate);
      Pour().SetHeight(Pour().Height() + Fall(deltaTime));
      Place(*Pour().foamSpriteBottom, Column().Min().y);
    }
  };

  /// The tail falls and shortens on the floor.
  struct NotPouring : PourState {
    void begin() override {
      bottomEdge = Column().Min().y;
      Pour().foamSpriteTop->object().SetActive(true);
    }
    void update(float deltaTime) override {
      float fallen = Fall(deltaTime);
      Pour().object().SetPosition(Pour().object().Position() - Vector3(0, fallen, 0));
      bottomEdge -= fallen;
      if (bottomEdge <= Floor() + unitsPerPixel) {
        bottomEdge = Floor();
        if (!Machine().HasHitFloor()) HitFloor(0);
      }
      Place(*Pour().foamSpriteBottom, bottomEdge);
      float top = Column().Max().y;
      if (top > bottomEdge) {
        Pour().SetHeight(top - bottomEdge);
        Place(*Pour().foamSpriteTop, top);
      } else {
        Pour().ShowSplashOnce();
        Pour().DespawnOrDestroy();
      }
    }
    float bottomEdge = 0;
  };

  std::optional<float> floorHeight;
  float hitFloorTime = -1;
};

void FallingLiquidStream::Describe(Fields& fields) {
  PushingLiquidStream::Describe(fields);
  fields("fallSpeed", tuning.fallSpeed)("maxFallDistance", tuning.maxFallDistance)("collideAgainst",
                                                                                   tuning.collideAgainst);
  MEMBERS(fields, fadeInGradients);
}

void FallingLiquidStream::OnCreate() {
  PushingLiquidStream::OnCreate();
  body = object().Get<GenericSprite>("body");
  foamSpriteTop = object().Get<SpriteAnimator>("foamSpriteTop");
  foamSpriteBottom = object().Get<SpriteAnimator>("foamSpriteBottom");
  auto find = [&](const char* clip) {
    return FindClip({"fallingWaterStream", "fallingWaterStream", "fallingLavaStream", "fallingCorruptWaterStream"},
                    clip);
  };
  clips = {find("streamBody"), find("streamFoamEnd"), find("streamFoamSplash")};
  foamSpriteTop->Play(clips.foamEnd);
  startTuning = tuning;
  startInfo = body->info;
  spawnedTime = GameTime::time;
  bubbles = object().GetBelow<LiquidStreamBubblesNotPooled>();
  if (bubbles) bubbles->Initialize(*body);
  states.Make(*this);
}

void FallingLiquidStream::OnSpawned() {
  if (!CheckActive() || !states) return;
  spawnedTime = GameTime::time;
  body->info = startInfo;
  tuning = startTuning;
  states->PourAnew();
}

void FallingLiquidStream::OnDespawned() { SwitchToNotPouring(); }

void FallingLiquidStream::SwitchToPouring() {
  if (CheckActive()) states->PourAnew();
}
void FallingLiquidStream::SwitchToNotPouring() {
  if (CheckActive()) states->SwitchTo<States::NotPouring>();
}

void FallingLiquidStream::SetBodySpritesSolidSides(bool solidSides, bool solidTop, bool solidBottom) {
  body->info.solidSides = solidSides;
  body->info.solidTop = solidTop;
  body->info.solidBottom = solidBottom;
}

void FallingLiquidStream::OnStep() {
  states->Update();
  if (!object().IsActive()) return;
  PlaceBubbles();
  using enum FxSprite::Clips;
  UpdateSideSplashes({.first = {FallingWaterStreamSmallSideSplash0, FallingLavaStreamSmallSideSplash0,
                                FallingCorruptWaterStreamSmallSideSplash0},
                      .aboveBottom = 1,
                      .belowTop = 1,
                      .order = 3});
  if (!fadeInGradients) return UpdateLight();
  constexpr float shadeAbove = -0.66f, lightBelow = 0.4f;
  float sinceHit = states->HasHitFloor() ? GameTime::time - states->hitFloorTime : 0;
  UpdateLight(Vector2(shadeAbove * InverseLerp(0.2f, 0.5f, GameTime::time - spawnedTime),
                      lightBelow * InverseLerp(0, 0.5f, sinceHit)));
}

void FallingLiquidStream::PlaceBubbles() const {
  constexpr float above = 0.5f;  // its end
  Box box = body->Bounds();
  if (bubbles) bubbles->object().SetPosition({box.center.x, box.Min().y + above, bubbles->object().Position().z});
}

float FallingLiquidStream::FindFloorHeight() const {
  constexpr float inset = 0.05f, into = 0.05f;
  Box box = ExtensionMethods::Contract(columnCollider->WorldBox(), inset, inset, 0, 0);
  Collision::ObstacleSearch search;
  search.searchDirection = Side::Bottom;
  search.collideAgainst = tuning.collideAgainst;
  search.tileMaps = &TileMaps::AllTileMaps();
  search.sprites = &Sprite::solidSpritesExceptEnemyAndShot;
  search.searchPriority = Collision::SearchPriority::PreferCanSquashMainCharacter;
  search.considerNonSolidFxTilesToBeSolid = true;
  Collision::Obstacle floor;
  if (!Collision::FindObstacle(box, search, floor)) return box.Min().y - tuning.maxFallDistance;
  return box.Min().y - std::min(floor.distance, tuning.maxFallDistance) - into;
}

void FallingLiquidStream::ShowSplashOnce() const {
  using enum FxSprite::Clips;
  FxSprite::Clips clip = ClipOfItsLiquid(
      {FallingWaterStreamFoamSplashOnce, FallingLavaStreamFoamSplashOnce, FallingCorruptWaterStreamFoamSplashOnce});
  FxSprite::Spawn(foamSpriteBottom->object().Position(), clip, Random::Value() > 0.5f, 5);
}

float FallingLiquidStream::FindProximityVolume() const {
  return ProximityVolume(columnCollider->WorldBox().center, 1, 7);
}
