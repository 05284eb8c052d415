#include "enemies/insects/Dragonfly.h"

#include "enemies/DyingEnemy.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "pickups/TriggerPickup.h"

struct Dragonfly::States : StatesOf<States, Dragonfly>, ISwitchable {
  explicit States(Dragonfly& dragonfly) : StatesOf(dragonfly) {
    if (!dragonfly.needDestroyIfChallengeModifiers && !dragonfly.appearOnTriggered)
      Start<Disappeared>();
    else if (!dragonfly.needDestroyIfChallengeModifiers && !dragonfly.keepSync)
      Start<WaitingToAppear>();
    else
      Start<Dead>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Moving: return SwitchTo<Moving>();
      case StateNames::Appearing: return SwitchTo<Appearing>();
      case StateNames::Disappearing: return SwitchTo<Disappearing>();
    }
    Logging::LogError("unexpected state");
  }
  bool CanSwitchState(int, bool) override { return !Is<Diving>() && !Is<Dying>() && IsAlive(); }

  bool IsAlive() const { return !Is<WaitingToAppear>() && !Is<Dead>(); }
  bool IsSeen() const { return !Is<Disappeared>() && IsAlive(); }

  /// It turns round while it goes on.
  struct Turning : BaseState {
   protected:
    void StartTurning(const char* clip) {
      isTurning = true;
      Thing().animator->PlayFrom(clip);
    }
    void FinishTurn(const char* clip) {
      if (!std::exchange(isTurning, false)) return;
      Thing().Mirror(!Thing().IsMirrored());
      Thing().animator->PlayFrom(clip);
    }
    bool isTurning = false;
  };

  /// Hovers at one end of its path.
  struct AtRest : Passable<BaseState> {
   protected:
    void Show(const char* clip, const Leg& leg, Vector2 place) {
      Passable<BaseState>::begin();
      Thing().disableCastShadow = true;
      Thing().object().SetPosition(Vector3(place, 0));
      Thing().Face(leg);
      Thing().animator->PlayFrom(clip);
    }
    void end(StateType next) override {
      Passable<BaseState>::end(next);
      Thing().disableCastShadow = false;
    }
  };

  struct WaitingToAppear : AtRest {
    void begin() override {
      Leg first = Leg::Find(Thing().nodePositions, 0);
      Show("green_waitingToAppear", first, first.start);
    }
  };

  struct Appearing : AtRest {
    void begin() override { restart(); }
    void restart() override {
      Leg first = Leg::Find(Thing().nodePositions, 0);
      Show("green_appear", first, first.start);
    }
    void end(StateType next) override {
      AtRest::end(next);
      Thing().KillMainCharacterIfOverlapping();
    }
  };

  struct Moving : Turning {
    void begin() override {
      isTurning = false;
      Thing().animator->PlayFrom("green_idle");
      Thing().attackZone.Arm();
      restart();
      Follow();
    }
    void restart() override {
      Leg leg = Thing().CurrentLeg();
      bool facesIt = Thing().IsMirrored() == (leg.start.x >= leg.end.x);
      if (!Thing().stateSwitcher.LastSwitchedToSlotStart())
        Thing().Face(leg);
      else if (!facesIt && !isTurning)
        StartTurning("green_turn");
    }
    void update(float) override {
      constexpr float rush = 5;  // times faster
      Dragonfly& dragonfly = Thing();
      if (isTurning && !dragonfly.animator->IsPlaying("green_turn")) FinishTurn("green_idle");
      if (dragonfly.moveBehaviour == MoveBehaviours::AccelerateForward)
        dragonfly.stateSwitcher.SetSlotSwitchTimeScale(dragonfly.IsSheAhead() ? rush : 0);
      else if (dragonfly.attackZone.IsEntered())
        return SwitchTo<Diving>();
      Follow();
    }
    void end(StateType) override {
      FinishTurn("green_idle");
      Thing().stateSwitcher.SetSlotSwitchTimeScale(0);
    }

   private:
    void Follow() {
      Vector2 place = Thing().CurrentLeg().At(Thing().stateSwitcher.CurrentStateTimeNormalized());
      Thing().object().SetPosition(Vector3(place, 0));
    }
  };

  /// It takes aim, then swoops down at where she was, and hangs there.
  struct Diving : Turning {
    void begin() override {
      isTurning = isDiving = false;
      startPosition = Thing().object().Position();
      Thing().animator->PlayFrom("green_dropAttackCharge");
    }
    void update(float) override {
      constexpr float chargeTime = 1.2f;
      if (!isDiving && Passed() > chargeTime) Dive();
      if (!isDiving) return;
      if (isTurning && !Thing().animator->IsPlaying("green_dropAttackChargeTurn")) FinishTurn("green_dropAttack");
      constexpr float pace = 0.83f;
      float time = Lerp(2, 1, InverseLerp(2, 4.25f, glm::length(dive))) * (GameTime::time - diveTime) * pace;
      Vector2 share(Thing().dropAttackX.At(time), Thing().dropAttackY.At(time));
      Thing().object().SetPosition(startPosition + Vector3(share * dive, 0));
    }
    void end(StateType) override { FinishTurn("green_dropAttack"); }

   private:
    void Dive() {
      isDiving = true;
      diveTime = GameTime::time;
      Thing().animator->PlayFrom("green_dropAttack");
      const Heroine* heroine = Heroine::Instance();
      Vector3 target = heroine ? heroine->object().Position() + Vector3(0, 0.5f, 0) : startPosition;
      dive = {Clamp(target.x - startPosition.x, -2.5f, 2.5f), Clamp(target.y - startPosition.y, -4.5f, -1.5f)};
      if (Thing().IsMirrored() != (target.x < startPosition.x)) StartTurning("green_dropAttackChargeTurn");
    }

    Vector3 startPosition;
    Vector2 dive;
    bool isDiving = false;
    float diveTime = 0;
  };

  struct Disappearing : AtRest {
    void begin() override {
      Leg last = Thing().LastLeg();
      Show("green_disappear", last, last.end);
    }
    void update(float) override {
      if (Thing().animator->IsPlaying()) return;
      if (Thing().moveBehaviour == MoveBehaviours::DropAttack)
        SwitchTo<Disappeared>();
      else
        SwitchTo<Dead>();  // it flies its path only once
    }
  };

  struct Disappeared : Absent<BaseState> {};  // until its timetable begins anew
  struct Dead : Absent<BaseState> {};         // until she does

  struct Dying : DyingEnemy<BaseState, Dead> {
    void begin() override {
      DyingEnemy::begin();
      Thing().animator->PlayFrom("green_die");
    }
  };
};

void Dragonfly::Describe(Fields& fields) {
  BounceableEnemy::Describe(fields);
  MEMBERS(fields, moveBehaviour, nodePositions, stateSlots, loopToSlotIndex, globalTimeOffset, keepSync, dropAttackX,
          dropAttackY);
}

void Dragonfly::OnCreate() {
  BounceableEnemy::OnCreate();
  animator = object().Get<SpriteAnimator>("sprite");
  // A diver takes its zone along.
  if (moveBehaviour == MoveBehaviours::DropAttack)
    attackZone.FindBelow(*this);
  else
    attackZone.FindBeside(*this, "attackTrigger");
}

void Dragonfly::OnFirstRun() {
  BounceableEnemy::OnFirstRun();
  if (nodePositions.size() < 2) {
    Logging::LogError(object().name + " needs two nodePositions to fly between");
    nodePositions.resize(2, nodePositions.empty() ? Flat(object().Position()) : nodePositions[0]);
  }
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), globalTimeOffset, loopToSlotIndex, true, true);
}

void Dragonfly::OnLateStep() {
  stateSwitcher.Update();
  if (TakeTrigger()) ComeBack();
  states->Update();
  BounceableEnemy::OnLateStep();
}

void Dragonfly::Mirror(bool mirrored) {
  animator->ShownOn().flipX = mirrored;
  if (moveBehaviour != MoveBehaviours::DropAttack || !attackZone) return;
  Object& zone = attackZone->object();
  Vector3 place = zone.LocalPosition();
  zone.SetLocalPosition({mirrored ? -std::abs(place.x) : std::abs(place.x), place.y, place.z});
}

Leg Dragonfly::LastLeg() const { return Leg::Find(nodePositions, static_cast<int>(nodePositions.size()) - 2); }

bool Dragonfly::IsSheAhead() const {
  const Heroine* heroine = Heroine::Instance();
  if (!heroine || heroine->IsDyingOrAppearing() || !attackZone || !attackZone->IsOverlappingMainCharacter(0))
    return false;
  return IsMirrored() == (heroine->object().Position().x < object().Position().x);
}

// Life and death

bool Dragonfly::IsDying() const { return states && states->Is<States::Dying>(); }

void Dragonfly::Die() { states->SwitchTo<States::Dying>(); }

void Dragonfly::ComeBack() {
  stateSwitcher.Rejoin(keepSync);
  ResetCollisionBoundsAfterMoving();
  if (!keepSync) return;  // it begins by appearing, which leaves her time to get away
  KillMainCharacterIfOverlapping();
  if (!states->Is<States::Appearing>()) FxSprite::ShowSmoke(object().Position());
}

void Dragonfly::Respawn() {
  if (!states || needDestroyIfChallengeModifiers) return;
  attackZone.Arm();
  bool isInStep = keepSync && !states->Is<States::Dead>() && !states->Is<States::Dying>() &&
                  !states->Is<States::Diving>() && !stateSwitcher.IsOutOfStep();
  if (!appearOnTriggered && isInStep) return;
  if (states->IsSeen()) FxSprite::ShowSmoke(object().Position());
  if (!appearOnTriggered) return ComeBack();
  keepSync ? states->SwitchTo<States::Dead>() : states->SwitchTo<States::WaitingToAppear>();
}
