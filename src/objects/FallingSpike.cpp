#include "objects/FallingSpike.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "collision/Collision.h"
#include "collision/SpriteStates.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"

struct FallingSpike::States : StatesOf<States, FallingSpike> {
  explicit States(FallingSpike& spike) : StatesOf(spike) { Begin(); }

  void Begin() { mainObject.startInvisible ? SwitchTo<Invisible>() : SwitchTo<Idle>(); }
  bool IsStuckToCeiling() const { return Is<Idle>() || Is<Shaking>() || Is<Appearing>(); }

  struct Invisible : Absent<BaseState> {};

  struct Harmless : Passable<BaseState> {
    void Play(const char* clip) {
      Passable::begin();
      Thing().picture->PlayFrom(clip);
    }
    bool IsOver() const { return !Thing().picture->IsPlaying(); }
  };

  struct Appearing : Harmless {
    void begin() override {
      Play("appear");
      Thing().object().SetPosition(Thing().startPosition);
      if (Thing().hasBeenChallengeRoomActivated)
        FxSprite::Spawn(Thing().startPosition, FxSprite::Clips::PickupAppearSmall,
                        {.order = 3, .randomizeSpeed = 0.5f});
    }
    void update(float) override {
      if (IsOver()) SwitchTo<Idle>();
    }
  };

  struct Idle : Harmless {
    void begin() override {
      Play("idle");
      Thing().startsOnRightSide.reset();
    }
    void update(float) override {
      const Heroine* heroine = Heroine::Instance();
      if (!heroine) return;
      bool isBelow = Thing().IsMainCharacterBelow();
      if (heroine->IsDying()) return;
      if (Thing().hasBeenChallengeRoomActivated)
        SwitchTo<Falling>();
      else if (isBelow)
        SwitchTo<Shaking>();
    }
  };

  struct Shaking : Harmless {
    void begin() override {
      Play("shake");
      AudioManager::PlayFallingSpikesShakeAudioClip(Thing().FindProximityVolume());
    }
    void update(float) override {
      if (IsOver()) SwitchTo<Falling>();
    }
  };

  struct Falling : BaseState {
    void begin() override {
      Thing().picture->PlayFrom("fall");
      AudioManager::PlayFallingSpikeDislodgeAudioClip(Thing().FindProximityVolume());
    }
    void update(float deltaTime) override {
      constexpr float curveTime = 0.4f, fastest = 10;
      float speed = Thing().fallVelocity.At(Passed() / curveTime) * fastest;
      if (!Thing().Fall(speed * deltaTime)) SwitchTo<Disappearing>();
    }
  };

  struct Disappearing : Harmless {
    void begin() override {
      Play("disappear");
      SpriteAnimator& picture = *Thing().picture;
      picture.SetRate(picture.Rate() * Random::Range(0.6f, 1.4f));
      AudioManager::PlayFallingSpikesBreakAudioClip(Thing().FindProximityVolume());
    }
    void update(float) override {
      if (IsOver() && Passed() >= Thing().timeToRegrow && !Thing().hasBeenChallengeRoomActivated) SwitchTo<Appearing>();
    }
  };
};

void FallingSpike::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, fallVelocity, timeToRegrow, startInvisible, collideAgainst, bakeCollisions);
  fields.Operation("ChallengeRoomActivate", &FallingSpike::ChallengeRoomActivate);
}

void FallingSpike::OnCreate() {
  GenericSprite::OnCreate();
  picture = object().Get<SpriteAnimator>("sprite");
  states.Make(*this);
}

void FallingSpike::OnLateStep() {
  if (!std::exchange(isHanging, true)) HangFromCeiling();
  if (ceiling.IsRiding() && states->IsStuckToCeiling()) object().SetPosition(ceiling.Place());
  states->Update();
  GenericSprite::OnLateStep();
}

// Places

void FallingSpike::HangFromCeiling() {
  Vector3 place = object().Position();
  if (auto found = ceiling.Find(Bounds(), Side::Top, place, solidSpritesExceptEnemyAndShot))
    object().SetPosition(found->sprite ? ceiling.Place() : place + Vector3(0, found->distance, 0));
  startPosition = object().Position();
  if (bakeCollisions) bakedCollisionHeight = FindLandingHeight();
}

Box FallingSpike::MakeCollisionBounds() const {
  return {object().Position() - Vector3(0.025f, 0.2f, 0), {0.35f, 0.4f, boundsDepth}};
}

float FallingSpike::FindLandingHeight() const {
  Box box = MakeCollisionBounds();
  auto distance = Collision::FindGround(box, collideAgainst, maxFallDistance);
  return distance ? box.Max().y - std::min(maxFallDistance, *distance) : box.center.y - maxFallDistance;
}

bool FallingSpike::Fall(float distance) {
  if (!bakeCollisions)
    return Collision::Move(object(), MakeCollisionBounds(), Side::Bottom, distance, collideAgainst, true) &&
           startPosition.y - object().Position().y < maxFallDistance;
  Vector3 place = object().Position() - Vector3(0, distance, 0);
  bool isFalling = place.y > bakedCollisionHeight;
  object().SetPosition(isFalling ? place : Vector3(place.x, bakedCollisionHeight, 0));
  return isFalling;
}

// Below it, or past it since the last frame, with nothing between.
bool FallingSpike::IsMainCharacterBelow() {
  const Heroine& heroine = *Heroine::Instance();
  Box box = Bounds();
  float x = object().Position().x, herX = heroine.object().Position().x, herTop = heroine.MakeBounds().Max().y;
  if (herTop > box.Min().y) return false;
  bool isOnRightSide = x > herX;
  if (!startsOnRightSide) startsOnRightSide = isOnRightSide;
  bool isUnder = herX >= box.Min().x && herX <= box.Max().x;
  if (!isUnder && isOnRightSide == *startsOnRightSide) return false;
  if (bakeCollisions) return herTop > bakedCollisionHeight;
  auto distance = Collision::FindGround(box, Collision::CollideAgainst::TilesAndSprites);
  return !distance || *distance >= box.Min().y - herTop;
}

float FallingSpike::FindProximityVolume() const { return ProximityVolume(object().Position(), -0.3f, 2.45f); }

// Lives

void FallingSpike::ChallengeRoomActivate() {
  hasBeenChallengeRoomActivated = true;
  states->SwitchTo<States::Appearing>();
}

void FallingSpike::BeginAnew() {
  if (isHanging) object().SetPosition(startPosition);
  ResetCollisionBoundsAfterMoving();
  states->Begin();
  startsOnRightSide.reset();
}
