#include "objects/sky/RainyCloudBody.h"

#include <array>

#include "collision/Collision.h"
#include "effects/FxSprite.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/Pooling.h"
#include "objects/FallingLiquidStream.h"
#include "objects/sky/RainyCloudThunder.h"
#include "pickups/TriggerPickup.h"

struct RainyCloudBody::States : StatesOf<States, RainyCloudBody>, ISwitchable {
  explicit States(RainyCloudBody& cloud) : StatesOf(cloud) { Start<Invisible>(); }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Appear: return SwitchTo<Appear>();
      case StateNames::Idle: return SwitchTo<Idle>();
      case StateNames::Pouring: return SwitchTo<Pouring>();
      case StateNames::Thunder: return SwitchTo<Thunder>();
      case StateNames::Disappear: return SwitchTo<Disappear>();
    }
  }
  bool CanSwitchState(int, bool) override { return true; }

  struct Dry : BaseState {
   protected:
    void Begin(const char* clip) const {
      Thing().animator->PlayFrom(clip);
      Thing().rain->emitting = false;
    }
  };
  struct Invisible : Dry {
    void begin() override { Begin("cloudBodyInvisible"); }
    void end(StateType) override { Thing().animator->PlayFrom("cloudBody"); }  // it may begin in the midst of a pour
  };
  struct Appear : Dry {
    void begin() override { Begin("cloudBodyAppear"); }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) SwitchTo<Idle>();
    }
  };
  struct Disappear : Dry {
    void begin() override { Begin("cloudBodyDisappear"); }
  };

  struct Idle : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("cloudBody");
      Thing().rain->emitting = true;
    }
  };

  struct Pouring : BaseState {
    void begin() override {
      using enum Pooling::Prefab;
      Pooling* pools = Pooling::Instance();
      Vector3 place = Thing().spawnPoint->Position();
      stream =
          pools ? pools->Spawn<FallingLiquidStream>(Thing().usesWater ? FallingWaterStream : FallingLavaStream, place)
                : nullptr;
    }
    void update(float) override {
      if (stream) stream->object().SetPosition(Thing().spawnPoint->Position());  // it goes where the cloud goes
    }
    void end(StateType) override {
      if (stream) stream->SwitchToNotPouring();
    }

   private:
    Ref<FallingLiquidStream> stream;
  };

  /// Its belly glows: soon it strikes.
  struct Thunder : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("cloudBodyThunder");
      Thing().thunder->Announce();
    }
    void update(float) override {
      constexpr float time = 0.6f;
      if (Passed() > time) SwitchTo<ThunderFadeOut>();
    }
  };
  struct ThunderFadeOut : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("cloudBodyThunderFadeOut");
      Thing().thunder->Show();
    }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) SwitchTo<Idle>();
    }
    void end(StateType) override { Thing().thunder->FadeOut(); }
  };
};

void RainyCloudBody::Describe(Fields& fields) {
  MEMBERS(fields, usesWater, rainCollidesAgainst, stateSlots, loopToStateSlot, timeOffset);
}

void RainyCloudBody::OnCreate() {
  mainSprite = object().Get<Sprite>("mainSprite");
  animator = object().Get<SpriteAnimator>("mainSprite/sprite");
  rain = object().GetBelow<engine::ParticleSystem>();
  thunder = object().Get<RainyCloudThunder>("thunderSprite");
  spawnPoint = object().Child("spawnPoint");
  if (const Object* holder = object().Child("appearTrigger")) appearZone.FindBelow(*holder);
  if (const Object* holder = object().Child("disappearTrigger")) disappearZone.FindBelow(*holder);
  states.Make(*this);
  if (!appearZone) stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, loopToStateSlot, true, true);
}

bool RainyCloudBody::HasFullyAppeared() const {
  return !states->Is<States::Appear>() && !states->Is<States::Disappear>() && !states->Is<States::Invisible>();
}

void RainyCloudBody::OnStep() {
  StopDrops();
  if (appearZone) HeedZones();
  if (!isSentAway && (hasAppeared || !appearZone)) stateSwitcher.Update();
  states->Update();
}

void RainyCloudBody::HeedZones() {
  if (hasAppeared && disappearZone.Take()) {
    states->SwitchTo<States::Disappear>();
    isSentAway = true;
  }
  if (appearZone.Take()) {
    float startNow = timeOffset - GameTime::time;
    if (hasAppeared)
      stateSwitcher.Reset(0);
    else
      stateSwitcher.Initialize(*states, MakeSlots(stateSlots), startNow, loopToStateSlot, true, true);
    hasAppeared = true;
    isSentAway = false;
    disappearZone.Arm();
  } else if (isSentAway && appearZone.IsTaken() && !appearZone->IsOverlappingMainCharacter(0)) {
    appearZone.Arm();
  }
}

// Rain

/// Each drop ends in a splash on what it meets.
void RainyCloudBody::StopDrops() {
  static std::array<engine::Particle, 30> drops;
  auto end = drops.begin() + rain->Read(drops);
  if (end == drops.begin()) return;
  engine::Matrix toWorld = rain->SpaceToWorld();
  auto left = std::remove_if(drops.begin(), end, [&](const engine::Particle& drop) {
    return IsStopped(Vector3(toWorld * engine::Vector4(drop.position, 1)));
  });
  rain->Write({drops.begin(), left});
}

bool RainyCloudBody::IsStopped(Vector3 drop) const {
  constexpr float reach = 0.1f;
  const Box box({drop.x, drop.y, 0}, {0.1f, 0.2f, 10});
  const Heroine* heroine = Heroine::Instance();
  Box her = heroine ? heroine->MakeBounds() : Box();
  float height = her.Max().y;
  if (!heroine || !her.Overlaps(box)) {
    auto ground = Collision::FindGround(box, rainCollidesAgainst, reach);
    if (!ground) return false;
    height = box.Min().y - *ground;
  }
  if (!mainSprite->Bounds().Contains({drop.x, drop.y, 0}))
    FxSprite::Spawn({drop.x, height, 0}, FxSprite::Clips::RainyCloudRainDropSplash, Random::Value() > 0.5f, -1);
  return true;
}
