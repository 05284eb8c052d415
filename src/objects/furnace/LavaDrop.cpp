#include "objects/furnace/LavaDrop.h"

#include "audio/AudioManager.h"
#include "camera/ActionArea.h"
#include "collision/Collision.h"
#include "heroine/Heroine.h"
#include "kit/Pooling.h"

// What lets it fall

struct LavaDropSpawner::States : StatesOf<States, LavaDropSpawner>, ISwitchable {
  explicit States(LavaDropSpawner& spawner) : StatesOf(spawner) { Start<Idling>(); }

  void SwitchState(int iState) override {
    iState == static_cast<int>(StateNames::Drop) ? SwitchTo<Drop>() : SwitchTo<Idling>();
  }
  bool CanSwitchState(int, bool) override { return true; }

  struct Idling : BaseState {};
  struct Drop : BaseState {
    void begin() override {
      LavaDropSpawner& spawner = Thing();
      LavaDrop::Spawn(spawner.object().Position(), {spawner.seat, spawner.cachedFloorCollision,
                                                    spawner.notifyWhenMovedOption, spawner.collideAgainst});
    }
    void restart() override { begin(); }
  };
};

void LavaDropSpawner::Describe(Fields& fields) {
  MEMBERS(fields, stateSlots, timeOffset, cachedFloorCollision, notifyWhenMovedOption, collideAgainst);
}

void LavaDropSpawner::OnCreate() { states.Make(*this); }

void LavaDropSpawner::OnLateStep() {
  if (!std::exchange(hasFoundCeiling, true)) {
    FindCeiling();
    stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, true, true);
  }
  stateSwitcher.Update();
  states->Update();
  if (seat.IsRiding()) object().SetPosition(seat.Place());
}

/// Finds the floor as well: the source is awake while any part of the gap between them is near.
void LavaDropSpawner::FindCeiling() {
  Vector3 place = object().Position();
  auto ceiling = seat.Find({place - Vector3(0, 0.1f, 0), {0.1f, 0.2f, Sprite::boundsDepth}}, Side::Top, place);
  if (ceiling && !ceiling->sprite) object().SetPosition(place + Vector3(0, ceiling->distance, 0));
  if (seat.IsRiding()) object().SetPosition(seat.Place());

  constexpr float width = 0.5f;
  place = object().Position();
  Collision::Obstacle floor;
  auto search = Collision::SearchForSolid(Side::Bottom, -1, Collision::CollideAgainst::Tiles);
  auto* element = object().Get<ActionAreaElement>();
  if (!Collision::FindObstacle({place - Vector3(0, width, 0), {width, width, Sprite::boundsDepth}}, search, floor))
    Logging::LogError(object().name + " couldn't find tile floor to calculate action area");
  else if (element)
    element->OverrideBounds({place - Vector3(0, floor.distance / 2, 0), {width, floor.distance, 0}});
}

// The drop

struct LavaDrop::States : StatesOf<States, LavaDrop> {
  explicit States(LavaDrop& drop) : StatesOf(drop) { Start<Accumulating>(); }

  struct Accumulating : BaseState {
    void begin() override {
      Thing().mainSpriteAnimator->PlayFrom("accumulating");
      Thing().secondarySpriteAnimator->object().SetActive(false);
      Thing().mainSprite->isIgnored = true;
    }
    void restart() override { begin(); }  // from the pool, in the midst of it
    void update(float) override {
      if (Thing().settings.seat.IsRiding()) Thing().object().SetPosition(Thing().settings.seat.Place());
      if (!Thing().mainSpriteAnimator->IsPlaying("accumulating")) SwitchTo<Falling>();
    }
    void end(StateType) override { Thing().mainSprite->isIgnored = false; }
  };

  struct Falling : BaseState {
    void begin() override {
      LavaDrop& drop = Thing();
      drop.startPosition = drop.object().Position();
      drop.mainSpriteAnimator->PlayFrom("falling");
      drop.secondarySpriteAnimator->object().SetActive(true);
      drop.secondarySpriteAnimator->PlayFrom("disappearing");
      if (drop.mainSprite->IsInsideVisibleArea()) AudioManager::PlayLavaDropAppearAudioClip();
    }
    void update(float deltaTime) override {
      constexpr float curveTime = 0.4f, speed = 5.4f;
      if (!Thing().Fall(Thing().fallVelocity.At(Passed() / curveTime) * deltaTime * speed)) SwitchTo<Splash>();
    }
  };

  struct Splash : BaseState {
    void begin() override {
      Thing().mainSpriteAnimator->PlayFrom("splash");
      Thing().mainSprite->isIgnored = true;
      if (Thing().mainSprite->IsInsideVisibleArea()) AudioManager::PlayLavaDropSplatAudioClip();
    }
    void update(float) override {
      if (!Thing().mainSpriteAnimator->IsPlaying("splash")) Thing().DespawnOrDestroy();
    }
  };
};

void LavaDrop::Spawn(Vector3 position, const Settings& settings) {
  Pooling* pools = Pooling::Instance();
  auto* drop = pools ? pools->Spawn<LavaDrop>(Pooling::Prefab::LavaDrop, position) : nullptr;
  if (!drop) return;
  drop->settings = settings;
  drop->startPosition = position;
  drop->mainSprite->info.notifyWhenMovedOption = settings.notifyWhenMovedOption;
  if (settings.cachedFloorCollision) drop->floorHeight = drop->FindFloor();
  drop->states->SwitchTo<States::Accumulating>();
}

void LavaDrop::OnCreate() {
  mainSpriteAnimator = object().Get<SpriteAnimator>("sprite");
  secondarySpriteAnimator = object().Get<SpriteAnimator>("secondarySprite");
  mainSprite = &object().Require<GenericSprite>();
  states.Make(*this);
}

void LavaDrop::OnLateStep() {
  constexpr float farthest = 20;
  const Heroine* heroine = Heroine::Instance();
  if (heroine && heroine->object().Position().y - object().Position().y > farthest) return DespawnOrDestroy();
  states->Update();
  secondarySpriteAnimator->object().SetPosition(settings.seat.IsRiding() ? settings.seat.Place() : startPosition);
}

namespace {
constexpr float maxFallDistance = 15;
}

/// False when it has landed.
bool LavaDrop::Fall(float distance) {
  if (!settings.cachedFloorCollision)
    return Collision::Move(object(), MakeCollisionBounds(), Side::Bottom, distance, settings.collideAgainst, true) &&
           startPosition.y - object().Position().y < maxFallDistance;
  Vector3 place = object().Position() - Vector3(0, distance, 0);
  bool isFalling = place.y > floorHeight;
  object().SetPosition(isFalling ? place : Vector3(place.x, floorHeight, 0));
  return isFalling;
}

float LavaDrop::FindFloor() const {
  Collision::Obstacle floor;
  auto search = Collision::SearchForSolid(Side::Bottom, -1, settings.collideAgainst);
  bool isFound = Collision::FindObstacle(MakeCollisionBounds(), search, floor);
  return object().Position().y - (isFound ? std::min(floor.distance, maxFallDistance) : maxFallDistance);
}

/// Its tip, as it hangs from its place.
Box LavaDrop::MakeCollisionBounds() const {
  constexpr float below = 0.45f, size = 0.2f;
  return {object().Position() - Vector3(0, below, 0), {size, size, Sprite::boundsDepth}};
}
