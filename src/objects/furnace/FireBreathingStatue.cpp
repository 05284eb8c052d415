#include "objects/furnace/FireBreathingStatue.h"

#include "enemies/furnace/FireShots.h"
#include "engine/sprites/BoxCollider.h"

struct FireBreathingStatue::States : StatesOf<States, FireBreathingStatue>, ISwitchable {
  explicit States(FireBreathingStatue& statue) : StatesOf(statue) { Start<Idling>(); }

  void SwitchState(int iState) override {
    using enum StateNames;
    auto state = static_cast<StateNames>(iState);
    if (state == Idle) return SwitchTo<Idling>();
    bool isCharging = state < ShootLeft;
    bool isLeft = state != ChargeRight && state != ShootRight, isRight = state != ChargeLeft && state != ShootLeft;
    isCharging ? SwitchTo<Charging>(isLeft, isRight) : SwitchTo<Shooting>(isLeft, isRight);
  }
  bool CanSwitchState(int, bool) override { return true; }

  struct Idling : BaseState {
    void begin() override { Thing().mainSpriteAnimator->Play("idling"); }
  };

  /// Works with one head or both.
  struct Working : BaseState {
    void restart() override { ForgetArguments(); }

   protected:
    void Play(std::string clip, bool isLeft, bool isRight) {
      Thing().mainSpriteAnimator->PlayFrom(clip + (isLeft ? "Left" : "") + (isRight ? "Right" : ""));
    }
  };

  struct Charging : Working {
    void Initialize(bool isLeft, bool isRight) { Play("charging", isLeft, isRight); }
  };

  struct Shooting : Working {
    void Initialize(bool toLeft, bool toRight) {
      isLeft = toLeft, isRight = toRight;
      Play("shooting", isLeft, isRight);
      Shoot();
    }
    /// If it is told to shoot while still shooting, it spits once more in the old direction, too.
    void restart() override {
      Shoot();
      Working::restart();
    }
    void update(float) override {
      if (!Thing().mainSpriteAnimator->IsPlaying()) SwitchTo<Idling>();
    }

   private:
    void Shoot() const {
      if (isLeft) Thing().Shoot(true);
      if (isRight) Thing().Shoot(false);
    }
    bool isLeft = false, isRight = false;
  };
};

void FireBreathingStatue::Describe(Fields& fields) {
  MEMBERS(fields, stateSlots, timeOffset, shotNotifyWhenMovedOption);
}

void FireBreathingStatue::OnFirstRun() {
  mainSpriteAnimator = object().Get<SpriteAnimator>("sprite");
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, true, true);
}

/// Its heads change sides; those that shoot do as well.
void FireBreathingStatue::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (!chunk.flip) return;
  using enum StateNames;
  for (auto& slot : stateSlots)
    slot.stateName = slot.stateName == ChargeLeft    ? ChargeRight
                     : slot.stateName == ChargeRight ? ChargeLeft
                     : slot.stateName == ShootLeft   ? ShootRight
                     : slot.stateName == ShootRight  ? ShootLeft
                                                     : slot.stateName;
}

void FireBreathingStatue::OnLateStep() {
  states->Update();
  stateSwitcher.Update();
  if (!std::exchange(hasSatDown, true)) Sit();
  if (seat.IsRiding()) object().SetPosition(seat.Place());
}

void FireBreathingStatue::Sit() {
  Side down = Side::FromAngle(engine::Repeat(object().Angle(), 360)).Inverted();
  const Box body = mainSpriteAnimator->object().Require<engine::BoxCollider>().WorldBox();
  auto found = seat.Find(body, down, object().Position());
  if (found && !found->sprite) object().SetPosition(object().Position() + down.ToVector(found->distance));
}

/// Shoots from the mouth on that side, however it is turned.
void FireBreathingStatue::Shoot(bool isLeft) const {
  constexpr float speed = 1.4f;
  Vector3 a = object().Child("mouthL")->Position(), b = object().Child("mouthR")->Position();
  FireShot::Spawn((a.x < b.x) == isLeft ? a : b, isLeft ? -speed : speed, shotNotifyWhenMovedOption);
}
