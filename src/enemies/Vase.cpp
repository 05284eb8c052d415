#include "enemies/Vase.h"

#include "collision/SpriteStates.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "services/AchievementsManager.h"

struct Vase::States : StatesOf<States, Vase> {
  explicit States(Vase& vase) : StatesOf(vase) {
    vase.triggerBehaviour == TriggerBehaviours::IgnoreTrigger ? Start<Idle>() : Start<Disappeared>();
  }

  struct Idle : BaseState {
    void begin() override {
      Vase& vase = Thing();
      vase.flightStart = vase.keepSync ? 0 : GameTime::time;
      vase.lastShare = 0;
      if (vase.moveBehaviour == MoveBehaviours::Standing) return vase.animator->PlayFrom("idle");
      const engine::ClipRef fly = vase.animator->Find("fly");  // no two of them in step
      if (!fly) return;
      float length = static_cast<float>(fly->frames.size()) / fly->rate;
      vase.animator->PlayFrom(fly, Random::Range(0.0f, length), fly->rate + Random::Range(-1.0f, 1.0f));
    }
    void update(float) override { Thing().FollowTrack(); }
  };

  struct Dying : Passable<BaseState> {
    void begin() override {
      Vase& vase = Thing();
      Passable::begin();
      const Heroine* heroine = Heroine::Instance();
      vase.BreakToPieces(*vase.animator, heroine && !heroine->IsDying());
      if (vase.nextAppearVase && !std::exchange(vase.hasAppearedNextVase, true)) vase.nextAppearVase->Respawn();
      Achievements::AchievementsManager::PotSmashed();
    }
    void update(float) override {
      constexpr float hideTime = 0.65f;
      if (Passed() >= hideTime) SwitchTo<Disappeared>();
    }
  };

  struct Disappeared : Absent<BaseState> {};
};

void Vase::Describe(Fields& fields) {
  RidingEnemy::Describe(fields);
  MEMBERS(fields, moveBehaviour, reappearOnMainCharacterRespawn, nextAppearVase);
  MEMBERS(fields, tileTrackPathTimeOffset, tileTrackMoveVelocity, keepSync);
}

void Vase::OnCreate() {
  BaseEnemy::OnCreate();
  animator = object().Get<SpriteAnimator>("sprite");
  CreateMover("trigger");
}

void Vase::CreateStates() { states.Make(*this); }

void Vase::OnLateStep() {
  if (!states) return;
  BeginOnTrigger();
  states->Update();
  if (moveBehaviour == MoveBehaviours::Standing) Settle();
  BaseEnemy::OnLateStep();
}

void Vase::Settle() {
  constexpr float above = 0.35f;  // the edge of what it rides on
  Side up = Side::FromAngle(object().Angle());
  if (!std::exchange(isSettled, true)) {
    auto ground = seat.Find(Bounds(), up.Inverted(), object().Position(), solidSpritesExceptEnemyAndShot);
    if (ground && !ground->sprite) object().SetPosition(object().Position() + up.Inverted().ToVector(ground->distance));
    ResetCollisionBoundsAfterMoving();
  }
  if (seat.IsRiding()) object().SetPosition(seat.Place() + Vector3(0, above, 0));
}

// Flight

void Vase::FollowTrack() {
  constexpr float pace = 1.4f;
  if (!tileTrack || moveBehaviour != MoveBehaviours::Flying) return;
  float distance = tileTrackMoveVelocity * (tileTrackPathTimeOffset + GameTime::time - flightStart);
  float share = engine::Repeat(distance / tileTrack->Length() * pace, 1);
  Vector3 place = CalculatePosition(share);
  if (share < std::exchange(lastShare, share) && !ClosesTrack()) {  // it jumps back to its start
    FxSprite::Spawn(object().Position(), FxSprite::Clips::PickupDisappear, true, 3);
    FxSprite::Spawn(place, FxSprite::Clips::PickupAppear, true, 3);
  }
  object().SetPosition(place);
}

// Life

void Vase::OnMainCharacterBouncedOff() {
  if (!CheckActive()) return;
  BaseEnemy::OnMainCharacterBouncedOff();
  states->SwitchTo<States::Dying>();
}

bool Vase::IsBroken() const { return !states->Is<States::Idle>(); }

void Vase::Respawn() {
  if (!states) return;
  states->SwitchTo<States::Idle>();
  FollowTrack();
  ResetCollisionBoundsAfterMoving();
  ShowSmoke();
}

void Vase::Hide() {
  if (IsBroken()) return;
  states->SwitchTo<States::Disappeared>();
  ShowSmoke();
}

void Vase::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel() || !states) return;
  bool ignoresTrigger = triggerBehaviour == TriggerBehaviours::IgnoreTrigger;
  if (!ignoresTrigger) Hide();
  if (!reappearOnMainCharacterRespawn && triggerBehaviour != TriggerBehaviours::TriggeredExternally) return;
  if (ignoresTrigger && !IsBroken()) return;
  hasAppearedNextVase = false;
  if (!ArmTrigger()) Respawn();
}
