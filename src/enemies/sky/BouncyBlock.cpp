#include "enemies/sky/BouncyBlock.h"

#include "audio/AudioPlayer.h"
#include "collision/Collision.h"
#include "collision/SpriteStates.h"
#include "enemies/sky/BouncyBlockSlot.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

struct BouncyBlock::States : StatesOf<States, BouncyBlock> {
  explicit States(BouncyBlock& block) : StatesOf(block) {
    if (block.triggerBehaviour == TriggerBehaviours::AppearOnTrigger)
      Start<WaitingToAppear>();
    else if (block.triggerBehaviour == TriggerBehaviours::TriggeredExternally)
      Start<Slotted>(block.startBouncyBlockSlot);
    else
      StartMoving();
  }

  struct BaseState : SKState<States> {
    virtual void OnBounce() {}
  };

  void StartMoving() { mainObject.tileTrack ? SwitchTo<Rolling>() : SwitchTo<Flying>(); }

  // Moving

  struct Flying : BaseState {
    void begin() override {
      place = Flat(Thing().object().Position());
      Thing().gear->PlayFrom("flying_gear_idling");
      Thing().propeller->PlayFrom("flying_propeller_idling");
      Rest();
    }
    void OnBounce() override {
      constexpr float farAside = 0.8f, strength = 1.3f;
      const Heroine* heroine = Heroine::Instance();
      if (!heroine) return;
      Box her = heroine->MakeBounds();
      Vector2 direction = Normalized(place - Vector2(her.center.x, her.Min().y));
      float aside = Thing().bounceDirectionCurve.At(InverseLerp(0, farAside, std::abs(direction.x)));
      push = Vector2(direction.x * aside, -direction.y) * strength;
      pushTime = GameTime::time;
      Thing().Play("bouncing");
    }
    void update(float deltaTime) override {
      constexpr float speed = 1.8f, reach = 1.5f;
      BouncyBlock& block = Thing();
      if (pushTime < 0) {
        Advance({});
      } else {
        float passed = GameTime::time - pushTime;
        Vector2 offset = push * block.pushAnimationCurve.At(passed) * speed * deltaTime;
        offset.y = std::min(offset.y, block.startPosition.y + block.highestRise - place.y);
        Advance(offset);
        if (passed >= block.pushAnimationCurve.Length()) Rest();
      }
      if (auto* slot = BouncyBlockSlot::IsThereAnyCloserThan(place, reach, block.startBouncyBlockSlot))
        SwitchTo<Slotting>(slot);
    }

   private:
    void Rest() {
      pushTime = -1;
      Thing().body->PlayFrom("flying_body_idling");
    }
    void Advance(Vector2 offset) {
      BouncyBlock& block = Thing();
      block.object().SetPosition({place, 0});
      bool isFreeAside = Move(offset.x, offset.x > 0 ? Side::Right : Side::Left);
      bool isFree = Move(offset.y, offset.y > 0 ? Side::Top : Side::Bottom) && isFreeAside;
      place = Flat(block.object().Position());
      if (isFree)
        block.object().SetPosition({place.x, place.y + block.bobbing.Height(), 0});
      else
        BumpOff(!isFreeAside);
    }
    bool Move(float distance, Side side) const {
      constexpr float nothing = 1e-5f, size = 2;
      if (std::abs(distance) < nothing) return true;
      Object& block = Thing().object();
      return Collision::Move(block, {block.Position(), {size, size, Sprite::boundsDepth}}, side, std::abs(distance),
                             Thing().bodyCollideAgainst, true);
    }
    void BumpOff(bool isAside) {
      constexpr float spentTime = 0.18f;
      pushTime = GameTime::time - spentTime;
      (isAside ? push.x : push.y) *= -1;
      push = Normalized(push);
    }

    Vector2 place, push;  // without bobbing; direction and strength
    float pushTime = -1;  // -1: it rests
  };

  struct Rolling : BaseState {
    void begin() override {
      BouncyBlock& block = Thing();
      block.body->PlayFrom("rolling_body_idling");
      block.gear->PlayFrom("rolling_gear_idling");
      block.propeller->object().SetActive(false);
      share = velocity = turned = 0;
      pushTime.reset();
      block.ReturnToStart();
    }
    void end(StateType) override { Thing().propeller->object().SetActive(true); }
    void OnBounce() override {
      pushTime = GameTime::time;
      turned = 0;
      Thing().Play("bouncing");
    }
    void update(float deltaTime) override {
      constexpr float reach = 1;
      BouncyBlock& block = Thing();
      if (share >= 1) return;
      float advance = Advance(deltaTime);
      block.object().SetPosition(block.PositionOnTrack(share));
      TurnGear(advance);
      if (share < 1) return;
      if (block.tileTrack->IsLooping())
        share -= 1;
      else if (auto* slot = BouncyBlockSlot::IsThereAnyCloserThan(Flat(block.object().Position()), reach))
        SwitchTo<Slotting>(slot);
    }

   private:
    float Advance(float deltaTime) {
      constexpr float keptPerSecond = 0.0015f, ahead = 0.1f, downhill = 200, pushed = 1.5f, fastest = 6, speed = 2;
      const BouncyBlock& block = Thing();
      float length = block.tileTrack->Length();
      velocity = MiscMethods::Damp(velocity, 0, keptPerSecond, deltaTime);
      float drop = block.PositionOnTrack(share).y - block.PositionOnTrack(share + ahead / length).y;
      if (block.accelerateDownhill && block.hasBeenBouncedOn && drop > 0)
        velocity += drop * (velocity < 0 ? -1.0f : 1.0f) * deltaTime * downhill;
      float push = pushTime ? block.pushAnimationCurve.At(GameTime::time - *pushTime) * pushed : 0;
      float advance = std::min(fastest, velocity + push) * speed * deltaTime / length;
      share = std::min(1.0f, share + advance);
      return advance;
    }
    /// Turns the gear with the distance rolled, once the clip of a bounce is over.
    void TurnGear(float advance) {
      constexpr float framesPerRound = 350;
      constexpr int firstFrame = 8, frames = 4;
      SpriteAnimator& gear = *Thing().gear;
      if (!pushTime || gear.IsPlaying()) return;
      turned += advance * framesPerRound;
      gear.ShowFrame(firstFrame + MiscMethods::Repeat(static_cast<int>(turned), frames));
    }

    float share = 0, velocity = 0, turned = 0;
    std::optional<float> pushTime;
  };

  // Sockets

  /// The body lies in a socket, before its picture.
  struct InSocket : BaseState {
    void begin() override { Thing().isIgnored = true; }
    void end(StateType) override {
      Thing().isIgnored = false;
      Thing().body->ShownOn().order = Thing().startOrder;
      if (slot) slot->RestoreRenderOrder();
    }

   protected:
    void Sink() const {
      constexpr int slottedOrder = -8;
      Thing().ShowParts(false);
      Thing().body->ShownOn().order = slot ? slot->PushRenderOrder() : slottedOrder;
    }
    void PlaceInSocket() const {
      if (slot) Thing().object().SetPosition({Flat(slot->object().Position()), 0});
    }

    Ref<BouncyBlockSlot> slot;
  };

  struct Slotting : InSocket {
    void Initialize(BouncyBlockSlot* socket) {
      BouncyBlock& block = Thing();
      slot = socket;
      slot->isSlotted = true;
      start = block.object().Position();
      isThere = false;
      BouncyBlock* next = block.nextTriggerBouncyBlock;
      if (next && next->CanBeTriggeredExternally()) next->TriggerExternally();
      block.onStartedSlottingMethod(block);
    }
    void update(float) override {
      constexpr float movingTime = 0.1f, disablePickupForTime = 0.4f;
      BouncyBlock& block = Thing();
      if (!isThere) {
        float share = Clamp01(Passed() / movingTime);
        block.object().SetPosition(glm::mix(start, Vector3(Flat(slot->object().Position()), 0), share));
        if (share < 1) return;
        isThere = true;
        block.Play("slotting");
        Sink();
      }
      if (block.body->IsPlaying()) return;
      if (!block.HasSpawnedPrize())
        block.SpawnPrize(block.object().Position(), Vector3(0, 1.25f, 0), disablePickupForTime);
      SwitchTo<Slotted>(slot);
    }
    void end(StateType next) override {
      InSocket::end(next);
      Thing().ShowParts(true);
      Thing().onFinishedSlottingMethod(Thing());
    }

   private:
    Vector3 start;
    bool isThere = false;
  };

  struct Slotted : InSocket {
    void restart() override {
      if (slot) slot->RestoreRenderOrder();
      ForgetArguments();
    }
    void Initialize(const Ref<BouncyBlockSlot>& socket) {
      slot = socket;
      Thing().Play("slotted");
      PlaceInSocket();
      Sink();
    }
  };

  // Coming

  struct Coming : BaseState {
    void update(float) override {
      if (!Thing().body->IsPlaying()) Machine().StartMoving();
    }
    void end(StateType) override { Thing().ShowParts(true); }

   protected:
    void Come(const char* clip) const {
      Thing().Play(clip);
      Thing().ShowParts(false);
    }
  };

  struct Unslotting : Coming {
    void begin() override {
      Come("unslotting");
      Thing().ResetCollisionBoundsAfterMoving();
    }
  };

  struct Appearing : Coming {
    void begin() override {
      Come("appearing");
      Thing().ReturnToStart();
    }
    void restart() override { Come("appearing"); }
  };

  struct WaitingToAppear : Absent<BaseState> {
    void begin() override {
      Absent::begin();
      Thing().ShowParts(false);
      Thing().ReturnToStart();
    }
    void end(StateType next) override {
      Absent::end(next);
      Thing().ShowParts(true);
    }
  };
};

void BouncyBlock::Describe(Fields& fields) {
  RidingEnemy::Describe(fields);
  MEMBERS(fields, reappearOnMainCharacterSpawn, bodyCollideAgainst, pushAnimationCurve, bounceDirectionCurve,
          accelerateDownhill, highestRise, startBouncyBlockSlot, nextTriggerBouncyBlock);
}

void BouncyBlock::OnCreate() {
  BaseEnemy::OnCreate();
  body = object().Get<SpriteAnimator>("sprite");
  gear = object().Get<SpriteAnimator>("gear");
  propeller = object().Get<SpriteAnimator>("propeller");
  startOrder = body->ShownOn().order;
  CreateMover();
}

void BouncyBlock::CreateStates() { states.Make(*this); }

void BouncyBlock::OnLateStep() {
  if (!states) return;
  BeginOnTrigger();
  states->Update();
  BaseEnemy::OnLateStep();
}

void BouncyBlock::Play(const std::string& clip) {
  std::string kind = tileTrack ? "rolling_" : "flying_";
  if (clip != "bouncing") return body->PlayFrom(kind + clip);
  body->PlayFrom(kind + "body_bouncing");
  gear->PlayFrom(kind + "gear_bouncing");
}

void BouncyBlock::ShowParts(bool shown) {
  gear->object().SetActive(shown);
  propeller->object().SetActive(shown);
}

void BouncyBlock::ReturnToStart() {
  object().SetPosition(tileTrack ? PositionOnTrack(0) : startPosition);
  ResetCollisionBoundsAfterMoving();
}

void BouncyBlock::OnMainCharacterBouncedOff() {
  if (!CheckActive()) return;
  BaseEnemy::OnMainCharacterBouncedOff();
  AudioPlayer::bouncyBlockBounce.Play();
  hasBeenBouncedOn = true;
  states->Current().OnBounce();
}

// Being started

bool BouncyBlock::IsWaiting() const { return states && states->Is<States::Slotted>() && !hasBegun; }

void BouncyBlock::Begin() {
  hasBegun = true;
  if (triggerBehaviour == TriggerBehaviours::TriggeredExternally)
    states->SwitchTo<States::Unslotting>();
  else
    states->SwitchTo<States::Appearing>();
}

/// One that has appeared once does so in each of her lives.
void BouncyBlock::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel() || !reappearOnMainCharacterSpawn || !states) return;
  hasBeenBouncedOn = false;
  if (triggerBehaviour == TriggerBehaviours::TriggeredExternally) {
    hasBegun = false;
    states->SwitchTo<States::Slotted>(startBouncyBlockSlot);
  } else if (triggerBehaviour == TriggerBehaviours::IgnoreTrigger || hasBegun) {
    states->SwitchTo<States::Appearing>();
  } else {
    states->SwitchTo<States::WaitingToAppear>();
  }
}

// For rooms

bool BouncyBlock::IsSlottingOrSlotted() const {
  return states && (states->Is<States::Slotting>() || states->Is<States::Slotted>());
}

void BouncyBlock::Keep(Callback<void(BouncyBlock&)>& kept, const Callback<void(BouncyBlock&)>& method) {
  if (kept) return Logging::LogError(object().name + ": method already set");
  kept = method;
}
