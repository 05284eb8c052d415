#include "enemies/water/SeahorseChase.h"

#include "collision/Collision.h"
#include "enemies/DyingEnemy.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"

struct SeahorseChase::States : StatesOf<States, SeahorseChase> {
  explicit States(SeahorseChase& seahorse) : StatesOf(seahorse) { Start<Underwater>(); }

  struct Underwater : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().animator->PlayFrom("underwater_big");
      Thing().ShowShadow("shadowUnderwater_big");
      for (const auto& small : Thing().seahorseSmalls) {
        small->isRunningAway = false;
        small->Hide();
      }
    }
    void update(float) override {
      if (IsAnyEntered(Thing().appearTriggerPickups)) SwitchTo<ShowHead>();
    }
  };

  struct ShowHead : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("showHead_big");
      Thing().ShowShadow("shadowUnderwater_big");
      Thing().LookAtHer();
    }
    void update(float) override {
      constexpr float warningTime = 1;
      if (Passed() > warningTime) SwitchTo<LeaveWater>();
    }
  };

  struct LeaveWater : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("leaveWater_big");
      Thing().ShowShadow("shadowLeaveWater_big");
    }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) SwitchTo<Floating>();
    }
  };

  struct Floating : BaseState {
    void begin() override {
      turn.Begin(*Thing().animator);
      Thing().ShowShadow(nullptr);
      velocity = {0, 0.2f};
      isDisappearing = false;
      for (const auto& small : Thing().seahorseSmalls) small->Float();
    }
    void update(float deltaTime) override {
      constexpr float fleesFor = 6;
      SeahorseChase& seahorse = Thing();
      const Heroine* heroine = Heroine::Instance();
      if (!heroine || deltaTime == 0) return;
      if (!isDisappearing && IsAnyEntered(seahorse.disappearTriggerPickups)) Flee();
      if (isDisappearing && GameTime::time - startedDisappearingTime > fleesFor) {
        seahorse.ShowSmoke();
        seahorse.ArmAgain();
        return seahorse.Respawn();
      }
      Vector2 toHer = Flat(heroine->object().Position() - seahorse.object().Position());
      Steer(isDisappearing ? -toHer : toHer, deltaTime);
      turn.Update(*seahorse.animator, (toHer.x >= 0) != isDisappearing);
    }

   private:
    void Flee() {
      isDisappearing = true;
      startedDisappearingTime = GameTime::time;
      for (const auto& small : Thing().seahorseSmalls) small->isRunningAway = true;
    }
    void Steer(Vector2 direction, float deltaTime) {
      constexpr float eagerness = 3.5f, near = 0.5f, pace = 0.3f, paceOfFlight = 5, drag = 1.5f, mostDrag = 0.1f;
      const float time = GameTime::time;
      if (glm::length(direction) > near) velocity += Normalized(direction) * std::min(1.0f, eagerness * deltaTime);
      if (!isDisappearing) velocity = Flat(engine::Turned(0.5f * std::sin(2 * time)) * Vector3(velocity, 0));
      float speed = (1 + 0.4f * std::sin(time)) * (isDisappearing ? paceOfFlight : 1) * pace;
      Thing().object().SetPosition(Thing().object().Position() + Vector3(velocity * (speed * deltaTime), 0));
      velocity -= velocity * std::min(mostDrag, drag * deltaTime);
    }

    SeahorseTurn turn{"_big"};
    Vector2 velocity;
    bool isDisappearing = false;
    float startedDisappearingTime = 0;
  };

  struct Dead : Absent<BaseState> {};

  struct Dying : DyingEnemy<BaseState, Dead> {
    void begin() override {
      DyingEnemy::begin();
      Thing().animator->PlayFrom("dying_big");
      Thing().ShowShadow(nullptr);
      for (const auto& small : Thing().seahorseSmalls) small->Die();
      AudioManager::PlayVaseSmashAudioClip();
    }
    void ShowSmoke() override { Thing().ShowSmoke(); }
  };
};

void SeahorseChase::OnCreate() {
  BounceableEnemy::OnCreate();
  animator = object().Get<SpriteAnimator>("sprite");
  waterShadow = object().Get<SpriteAnimator>("waterShadowSprite");
  appearTriggerPickups = FindZones("appearTriggers");
  teleportTriggerPickups = FindZones("teleportTriggers");
  disappearTriggerPickups = FindZones("disappearTriggers");
  for (SeahorseSmall* small : object().AllBelow<SeahorseSmall>()) seahorseSmalls.push_back(small);
  states.Make(*this);
}

void SeahorseChase::OnFirstRun() {
  BounceableEnemy::OnFirstRun();
  startPosition = object().Position();
  constexpr float waterline = 1.1f;  // below its place
  Box shadowTop(startPosition - Vector3(0, waterline, 0), {0.4f, 0.1f, Sprite::boundsDepth});
  if (auto ground = Collision::FindGround(shadowTop, Collision::CollideAgainst::Tiles))
    waterShadow->ShownOn().HideBelow(shadowTop.Min().y - *ground);
  for (const auto& zone : teleportTriggerPickups) {
    const Object* arrival = zone->object().ChildAt(0);
    if (!arrival) {
      Logging::LogError(zone->object().name + " needs a child where the sea horse goes");
      continue;
    }
    zone->SetOnPickedUpMethod({this, [this, to = arrival->Position()](BasePickup&, Side) { TeleportTo(to); }});
  }
}

void SeahorseChase::OnLateStep() {
  states->Update();
  BounceableEnemy::OnLateStep();
}

// Its zones

SeahorseChase::Zones SeahorseChase::FindZones(const char* name) const {
  Zones zones;
  const Object* holder = object().Sibling(name);
  if (!holder) return Logging::LogError(object().name + " has no " + name + " beside it"), zones;
  for (TriggerPickup* zone : holder->AllBelow<TriggerPickup>()) zones.push_back(zone);
  return zones;
}

bool SeahorseChase::IsAnyEntered(const Zones& zones) {
  return std::any_of(zones.begin(), zones.end(), [](const auto& zone) { return zone && zone->HasBeenEntered(); });
}

void SeahorseChase::TeleportTo(Vector3 place) {
  if (IsDying()) return;
  object().SetPosition(place);
  ResetCollisionBoundsAfterMoving();
  ShowSmoke();
  states->SwitchTo<States::Floating>();
  LookAtHer();
  for (const auto& small : seahorseSmalls) small->OnParentJustTeleported();
}

// Looks

void SeahorseChase::ShowSmoke() const { FxSprite::ShowSmoke(object().Position(), 0); }

void SeahorseChase::LookAtHer() {
  const Heroine* heroine = Heroine::Instance();
  animator->ShownOn().flipX = heroine && heroine->object().Position().x < object().Position().x;
}

/// Shows its shadow in the water; null hides it.
void SeahorseChase::ShowShadow(const char* clip) {
  waterShadow->object().SetActive(clip);
  if (clip) waterShadow->PlayFrom(clip);
}

// Life and death

bool SeahorseChase::IsDying() const { return states->Is<States::Dying>() || states->Is<States::Dead>(); }
void SeahorseChase::Die() { states->SwitchTo<States::Dying>(); }

void SeahorseChase::ResetTriggerPickups() {
  for (const Zones* zones : {&appearTriggerPickups, &teleportTriggerPickups, &disappearTriggerPickups})
    for (const auto& zone : *zones)
      if (zone) zone->Arm();
}

void SeahorseChase::Respawn() {
  ResetTriggerPickups();
  object().SetPosition(startPosition);
  states->SwitchTo<States::Underwater>();
  ResetCollisionBoundsAfterMoving();
}
