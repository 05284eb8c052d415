#include "objects/water/WaterfallLog.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "camera/ActionArea.h"
#include "collision/SpriteStates.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "kit/Pooling.h"
#include "services/AchievementsManager.h"

struct WaterfallLog::States : StatesOf<States, WaterfallLog> {
  explicit States(WaterfallLog& log) : StatesOf(log) { Start<Appearing>(); }

  struct Drifting : BaseState {
   protected:
    void Slide(float deltaTime) const {
      if (!Thing().Move(-idleFallSpeed * deltaTime)) SwitchTo<Crashing>();
    }
  };

  struct Appearing : Drifting {
    void begin() override { Thing().sprite->PlayFrom("appear"); }
    void restart() override { begin(); }
    void update(float deltaTime) override {
      if (!Thing().sprite->IsPlaying("appear")) return SwitchTo<Idling>();
      if (Thing().behaviour == Behaviours::Falling) Slide(deltaTime);
    }
  };

  struct Idling : Drifting {
    void begin() override { Thing().sprite->PlayFrom("idle"); }
    void update(float deltaTime) override {
      if (Thing().IsMainCharacterStanding()) return SwitchTo<Falling>();
      if (Thing().behaviour == Behaviours::Falling) return Slide(deltaTime);
      constexpr float bobbing = 0.05f;
      float time = GameTime::time, bob = (std::cos(time) + std::cos(time * 0.67f)) * bobbing;
      if (!Thing().Move(Thing().startPosition.y + bob - Thing().object().Position().y)) SwitchTo<Crashing>();
    }
  };

  struct Falling : BaseState {
    void begin() override {
      Thing().sprite->PlayFrom("idle");
      if (Thing().IsInsideVisibleArea()) AudioManager::PlayWaterfallLogCrackAudioClip();
    }
    void update(float deltaTime) override {
      constexpr float drag = 0.9f;
      if (!Thing().Move(Thing().fallVelocity.At(Passed()) * drag * deltaTime)) SwitchTo<Crashing>();
    }
  };

  struct Crashing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().sprite->PlayFrom("crash");
      if (Thing().IsInsideVisibleArea()) AudioPlayer::PlayRandom(AudioPlayer::logLand);
      Achievements::AchievementsManager::LogBroken();
    }
    void update(float) override {
      constexpr float blinksFrom = 0.5f, blink = 1 / 15.0f, goneAfter = 1;
      if (Passed() > blinksFrom) Thing().SetHidden(engine::Repeat(GameTime::time, blink) > blink / 2);
      if (Passed() <= goneAfter) return;
      if (Thing().behaviour == Behaviours::Floating)
        Thing().Initialize();
      else
        Thing().DespawnOrDestroy();
    }
    void end(StateType next) override {
      Passable::end(next);
      Thing().SetHidden(false);
    }
  };
};

void WaterfallLog::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, behaviour, fallVelocity, cachedFloorCollision, collideAgainst);
}

void WaterfallLog::OnCreate() {
  GenericSprite::OnCreate();
  sprite = object().Get<SpriteAnimator>("sprite");
  startPosition = object().Position();
  states.Make(*this);
}

void WaterfallLog::OnFirstRun() {
  GenericSprite::OnFirstRun();
  if (IsManagedByPool()) return;
  startPosition = object().Position();
  Initialize();
}

WaterfallLog* WaterfallLog::Spawn(Vector3 position, bool cachedFloorCollision,
                                  NotifyWhenMovedOptions notifyWhenMovedOption,
                                  Collision::CollideAgainst collideAgainst) {
  Pooling* pools = Pooling::Instance();
  auto* log = pools ? pools->Spawn<WaterfallLog>(Pooling::Prefab::WaterfallLogFalling, position) : nullptr;
  if (!log) return nullptr;
  log->cachedFloorCollision = cachedFloorCollision;
  log->collideAgainst = collideAgainst;
  log->startPosition = position;
  log->Initialize();
  log->info.notifyWhenMovedOption = notifyWhenMovedOption;
  return log;
}

void WaterfallLog::Initialize() {
  object().SetPosition(startPosition);
  ResetCollisionBoundsAfterMoving();
  if (cachedFloorCollision) cachedFloorCollisionHeight = FindFloorHeight(maxFallDistance);
  states->SwitchTo<States::Appearing>();
}

void WaterfallLog::OnStep() { states->Update(); }

void WaterfallLog::BeginAnew() {
  if (behaviour == Behaviours::Floating && !states->Is<States::Appearing>() && !states->Is<States::Idling>())
    Initialize();
}

// Moves

/// The height at which it would lie on the first thing below it that is not a log.
float WaterfallLog::FindFloorHeight(float distance) const {
  constexpr float inset = 0.005f;
  SpriteList logs;
  instancesOf<WaterfallLog>.ForEach([&](WaterfallLog& log) { logs.push_back(&log); });
  Collision::ObstacleSearch search = Collision::SearchForSolid(Side::Bottom, distance, collideAgainst);
  search.ignoreSprites = &logs;
  Collision::Obstacle floor;
  bool isFound = Collision::FindObstacle(ExtensionMethods::Contract(Bounds(), inset, inset, 0, 0), search, floor);
  return isFound ? object().Position().y - floor.distance : startPosition.y - maxFallDistance;
}

/// False when it has come down on something.
bool WaterfallLog::Move(float up) {
  float floor = cachedFloorCollision ? cachedFloorCollisionHeight : FindFloorHeight(std::max(0.0f, -up));
  Vector3 place = object().Position() + Vector3(0, up, 0);
  object().SetPosition({place.x, std::max(place.y, floor), 0});
  return place.y > floor;
}

bool WaterfallLog::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order0) return true;
  startPosition = object().Position();
  ResetCollisionBoundsAfterMoving();
  if (auto* element = object().GetAbove<ActionAreaElement>()) element->ReachDownTo(FindFloorHeight(maxFallDistance));
  return true;
}
