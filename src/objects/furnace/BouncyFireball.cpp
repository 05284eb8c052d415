#include "objects/furnace/BouncyFireball.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"

struct BouncyFireball::States : StatesOf<States, BouncyFireball>, ISwitchable {
  explicit States(BouncyFireball& ball) : StatesOf(ball) {
    ball.appearOnTriggered ? Start<WaitingToAppear>() : Start<Disappeared>();
  }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Appearing: return SwitchTo<Appearing>();
      case StateNames::JumpingBetweenPoints: return SwitchTo<JumpingBetweenPoints>();
      case StateNames::Disappearing: return SwitchTo<Disappearing>();
    }
  }
  bool CanSwitchState(int, bool) override { return !Is<WaitingToAppear>(); }
  float Share() const { return mainObject.stateSwitcher.CurrentStateTimeNormalized(); }

  struct Gone : Absent<BaseState> {
    void begin() override {
      Absent::begin();
      Thing().glow.Show(0);
    }
  };
  struct WaitingToAppear : Gone {};
  struct Disappeared : Gone {};

  /// The melt bulges where it will leap from.
  struct Appearing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().JumpTo(Thing().Jump().start);
      Thing().SetHidden(!Thing().showAppearSplashes);
      Thing().mainSpriteAnimator->PlayFrom("appearing");
    }
    void update(float) override { Thing().glow.Show(Machine().Share()); }
    void end(StateType next) override {
      Passable::end(next);
      Thing().SetHidden(false);
      Thing().KillMainCharacterIfOverlapping();
    }
  };

  struct JumpingBetweenPoints : BaseState {
    void begin() override {
      BouncyFireball& ball = Thing();
      jump = ball.Jump();
      phase = Phases::Leaving;
      ball.JumpTo(Place());
      ball.KillMainCharacterIfOverlapping();
      SpriteAnimator& animator = *ball.mainSpriteAnimator;
      animator.PlayFrom("jumping", 0, animator.Find("jumping")->rate * Random::Range(0.8f, 1.2f));
      ball.glow.Show(1);
      if (ball.showAppearSplashes) Splash(FxSprite::Clips::BouncyFireballAppearingSplash, jump.start);
      HideBelow(jump.start.y);
      AudioManager::PlayBouncyFireballJumpAudioClip(ball.FindProximityVolume());
    }
    void restart() override { begin(); }
    void update(float) override {
      constexpr float clear = 0.7f;  // of the melt
      BouncyFireball& ball = Thing();
      Vector2 place = Place();
      ball.object().SetPosition({place, 0});
      ball.mainSpriteAnimator->ShownOn().object().SetLocalScale({1, Machine().Share() > 0.5f ? -1 : 1, 1});
      if (phase == Phases::Leaving && std::abs(place.y - jump.start.y) >= clear) {
        phase = Phases::Flying;
        HideBelow(std::min(jump.start.y, jump.end.y));
        ball.smokeTrail->emitting = true;
      } else if (phase == Phases::Flying && Machine().Share() > 0.5f && std::abs(place.y - jump.end.y) <= clear) {
        phase = Phases::Landing;
        HideBelow(jump.end.y);
        ball.smokeTrail->emitting = false;
      }
    }
    void end(StateType) override {
      AudioManager::PlayBouncyFireballLandAudioClip(Thing().FindProximityVolume());
      Thing().smokeTrail->emitting = false;
      Thing().mainSpriteAnimator->ShownOn().HideBelow({});
      Thing().mainSpriteAnimator->ShownOn().object().SetLocalScale({1, 1, 1});
    }

   private:
    enum class Phases { Leaving, Flying, Landing };

    Vector2 Place() const {
      const BouncyFireball& ball = Thing();
      float share = Machine().Share(), height = jump.HopHeight() + ball.extraJumpHeight;
      return jump.At(ball.jumpPositionXAnimationCurve.At(share), height * ball.jumpPositionYAnimationCurve.At(share));
    }
    void HideBelow(float height) const {
      constexpr float surface = 0.05f;
      Thing().mainSpriteAnimator->ShownOn().HideBelow(height + surface);
    }

    Leg jump;
    Phases phase = Phases::Leaving;
  };

  /// Only its glow is still seen.
  struct Disappearing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().mainSpriteAnimator->ShownOn().visible = false;
      Vector2 end = Thing().Jump().end;
      Thing().JumpTo(end);
      if (Thing().showDisappearSplashes) Splash(FxSprite::Clips::BouncyFireballDisappearingSplash, end);
    }
    void update(float) override {
      constexpr float fadeTime = 0.6f;
      Thing().glow.Show(std::max(0.0f, 1 - Passed() / fadeTime));
      if (Passed() >= fadeTime) SwitchTo<Disappeared>();
    }
    void end(StateType next) override {
      Passable::end(next);
      Thing().mainSpriteAnimator->ShownOn().visible = true;
    }
  };

  static void Splash(FxSprite::Clips clip, Vector2 place) {
    FxSprite::Spawn({place, 0}, clip, {.order = 5, .randomizeSpeed = 0.6f});
  }
};

void BouncyFireball::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, stateSlots, globalTimeOffset, nodePositions, nodeLocalPositions, nodePositionsExtraOffset,
          jumpPositionXAnimationCurve, jumpPositionYAnimationCurve, extraJumpHeight, appearOnTriggered,
          showAppearSplashes, showDisappearSplashes);
}

void BouncyFireball::OnFirstRun() {
  mainSpriteAnimator = object().Get<SpriteAnimator>("sprite");
  smokeTrail = object().Get<engine::ParticleSystem>("smokeTrail");
  smokeTrail->emitting = false;
  glow.Find(*this);
  zone.FindBeside(*this, "trigger");
  if (!appearOnTriggered) zone.SwitchOff();
  FindNodes();
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), globalTimeOffset, 0, true, true);
}

void BouncyFireball::FindNodes() {
  const Vector2 place = Flat(object().Position()), aside(isMirrored ? -1 : 1, 1);
  if (nodePositions.empty())
    for (Vector2 node : nodeLocalPositions) nodePositions.push_back(place + aside * node);
  if (nodePositions.empty()) {
    Logging::LogError(object().name + " has no points to leap between");
    nodePositions = {place};
  }
  for (Vector2& node : nodePositions) node += aside * nodePositionsExtraOffset;
}

void BouncyFireball::OnPlaceChunk(const ChunkPlacement& chunk) {
  isMirrored = chunk.flip;
  nodePositions.clear();
}

void BouncyFireball::OnLateStep() {
  stateSwitcher.Update();
  if (appearOnTriggered && zone.Take()) ResetStateSwitching();
  states->Update();
  GenericSprite::OnLateStep();
}

void BouncyFireball::OnMainCharacterSpawnInternal() {
  zone.Arm();
  if (states && appearOnTriggered) states->SwitchTo<States::WaitingToAppear>();
}

float BouncyFireball::CalculateJumpTime(Vector2 start, Vector2 end) {
  return Lerp(3, 5, InverseLerp(0.94f, 3, glm::distance(start, end))) * 0.5f;
}

Leg BouncyFireball::Jump() const {
  constexpr int slotsOfJump = 3;
  return Leg::Find(nodePositions, std::max(stateSwitcher.ActiveSlotIndex(), 0) / slotsOfJump);
}

/// Moves it without pushing anybody.
void BouncyFireball::JumpTo(Vector2 place) {
  object().SetPosition({place, 0});
  ResetCollisionBoundsAfterMoving();
}

float BouncyFireball::FindProximityVolume() const { return ProximityVolume(object().Position(), -0.3f, 2.45f); }
