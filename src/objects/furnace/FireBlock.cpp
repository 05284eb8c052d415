#include "objects/furnace/FireBlock.h"

#include <numbers>

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "kit/GameTime.h"
#include "objects/furnace/FireBlockFire.h"
#include "pickups/TriggerPickup.h"

struct FireBlock::States : StatesOf<States, FireBlock>, ISwitchable {
  explicit States(FireBlock& block) : StatesOf(block) { Start<Idling>(); }

  void SwitchState(int iState) override {
    switch (auto state = static_cast<StateNames>(iState)) {
      case StateNames::Idle: return SwitchTo<Idling>();
      case StateNames::Close: return SwitchTo<Closing>();
      case StateNames::ShootTwoway: return SwitchTo<Firing>(2, mainObject.NextStartFireAngle());
      default: return SwitchTo<Opening>(static_cast<int>(state), mainObject.NextStartFireAngle());
    }
  }
  bool CanSwitchState(int, bool) override { return true; }
  bool IsBurning() const { return Is<Opening>() || Is<Firing>() || Is<FiringRoundShots>(); }

  /// The flame's sound swells quickly and dies away.
  float FireLoopVolume() const {
    constexpr float swellsFor = 0.25f, fadesFor = 0.5f;
    if (Is<Firing>()) return Clamp01((GameTime::time - firingSince) / swellsFor);
    return 1 - Clamp01((GameTime::time - firingUntil) / fadesFor);
  }
  float firingSince = -100, firingUntil = -100;

  struct Idling : BaseState {
    void begin() override {
      Thing().mainSpriteAnimator->PlayFrom("mouthIdle");
      Thing().glow.Show(0);
    }
  };

  /// Fire in several directions at once, the first at a given angle.
  struct Burning : BaseState {
    void restart() override { ForgetArguments(); }
    void Initialize(int newCount, float newStartAngle) {
      count = newCount;
      startAngle = newStartAngle;
    }

   protected:
    int count = 0;
    float startAngle = 0;
  };

  struct Opening : Burning {
    void begin() override {
      hasSounded = Thing().shotType == ShotTypes::Round;
      Thing().mainSpriteAnimator->PlayFrom("mouthOpen");
    }
    void update(float) override {
      constexpr float soundTime = 0.15f;
      FireBlock& block = Thing();
      block.glow.Show(block.mainSpriteAnimator->Share());
      if (Passed() > soundTime && !std::exchange(hasSounded, true))
        AudioManager::PlayFireBlockMouthOpenAudioClip(block.FindProximityVolume());
      if (block.mainSpriteAnimator->IsPlaying("mouthOpen")) return;
      block.shotType == ShotTypes::Fire ? SwitchTo<Firing>(count, startAngle)
                                        : SwitchTo<FiringRoundShots>(count, startAngle);
    }

   private:
    bool hasSounded = false;
  };

  struct Volleys : Burning {
    void begin() override {
      Thing().mainSpriteAnimator->PlayFrom("mouthFire");
      Thing().glow.Show(1);
      nextTime = 0;
    }
    void update(float) override {
      if (GameTime::time < nextTime) return;
      nextTime = GameTime::time + Interval();
      for (int i = 0; i < count; ++i) Shoot(i);
    }
    virtual float Interval() const = 0;
    virtual void Shoot(int i) = 0;

   protected:
    Vector3 Mouth() const { return Thing().object().Position() - Vector3(0, 0.2f, 0); }

   private:
    float nextTime = 0;
  };

  struct Firing : Volleys {
    void begin() override {
      Volleys::begin();
      Machine().firingSince = GameTime::time;
      order = 2;
    }
    float Interval() const override { return 0.05f + 0.23f * Clamp01(1 - Thing().fireDensity); }
    void Shoot(int i) override {
      constexpr int firstOrder = 2, orders = 30;
      constexpr float wobble = 0.07f, wobbleSpeed = 13;
      FireBlock& block = Thing();
      if (i == 0) order = firstOrder + (order - firstOrder + 1) % orders;
      Vector2 direction = block.FireDirection(startAngle, i, count, wobble * std::sin(wobbleSpeed * GameTime::time));
      FireBlockFire::Spawn(Mouth(), direction, block.fireRange, order, block.notifyWhenMovedOption);
    }
    void end(StateType) override { Machine().firingUntil = GameTime::time; }

   private:
    int order = 0;
  };

  struct FiringRoundShots : Volleys {
    float Interval() const override {
      return Thing().fireDensity > 0 ? 1 / Thing().fireDensity : std::numeric_limits<float>::max();
    }
    void Shoot(int i) override {
      FireBlock& block = Thing();
      RoundShot::Spawn(Mouth(), {.direction = block.FireDirection(startAngle, i, count, 0),
                                 .speed = block.roundFireSpeed,
                                 .useConstantVelocity = block.roundFireUseConstantSpeed,
                                 .range = block.fireRange,
                                 .notifyWhenMovedOption = block.notifyWhenMovedOption,
                                 .collideAgainst = block.roundCollideAgainst});
    }
  };

  struct Closing : BaseState {
    void begin() override {
      hasSounded = false;
      Thing().mainSpriteAnimator->PlayFrom("mouthClose");
    }
    void update(float) override {
      constexpr float soundTime = 0.1f;
      FireBlock& block = Thing();
      block.glow.Show(1 - block.mainSpriteAnimator->Share());
      if (!block.mainSpriteAnimator->IsPlaying("mouthClose")) return SwitchTo<Idling>();
      if (Passed() >= soundTime && !std::exchange(hasSounded, true))
        AudioManager::PlayFireBlockMouthCloseAudioClip(block.FindProximityVolume());
    }

   private:
    bool hasSounded = false;
  };
};

void FireBlock::Describe(Fields& fields) {
  TileTrackRider::Describe(fields);
  MEMBERS(fields, stateSlots, triggerBehaviour, shotType, startFireAngle, startFireAngleOffsets, fireAngle, fireRange,
          fireDensity, roundFireSpeed, roundFireUseConstantSpeed, roundCollideAgainst, notifyWhenMovedOption);
}

void FireBlock::OnCreate() {
  mainSpriteAnimator = object().Get<SpriteAnimator>("spriteMouth");
  bodySprite = &object().Require<Sprite>();
  glow.Find(*this);
  zone.FindBelow(*this);
  CreateRider();
  states.Make(*this);
  if (triggerBehaviour == TriggerBehaviours::Ignore) {
    zone.SwitchOff();
    return stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, true, true);
  }
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), static_cast<int>(stateSlots.size()) - 1, 0, true);
  stateSwitcher.Pause();
}

void FireBlock::OnPlaceChunk(const ChunkPlacement& chunk) {
  TileTrackRider::OnPlaceChunk(chunk);
  isMirrored = chunk.flip;
}

void FireBlock::OnStep() {
  if (triggerBehaviour != TriggerBehaviours::Ignore && zone) NoticeMainCharacter();
  states->Update();
  stateSwitcher.Update();
  if (tileTrack) Ride();
}

// The heroine

void FireBlock::NoticeMainCharacter() {
  bool whileInside = triggerBehaviour == TriggerBehaviours::ShootWhileOverlapping;
  if (isSheInZone == zone->IsOverlappingMainCharacter(0)) return;
  isSheInZone = !isSheInZone;
  if (!isSheInZone) {
    if (whileInside) Rest();
  } else if (whileInside || stateSwitcher.IsPaused()) {
    stateSwitcher.Reset(0);
  }
}

/// Rests until it is called again. If it is open, it shuts.
void FireBlock::Rest() {
  if (states->IsBurning() && stateSlots.size() > 1) stateSwitcher.Reset(1);
  stateSwitcher.Pause();
}

void FireBlock::BeginAnew() {
  if (triggerBehaviour == TriggerBehaviours::Ignore || !states) return;
  Rest();
  zone.Arm();
  isSheInZone = false;
}

// Fire

float FireBlock::NextStartFireAngle() {
  if (startFireAngleOffsets.empty()) return startFireAngle;
  iStartFireAngleOffset = (iStartFireAngleOffset + 1) % startFireAngleOffsets.size();
  return startFireAngle + startFireAngleOffsets[iStartFireAngleOffset];
}

Vector2 FireBlock::FireDirection(float startAngle, int i, int count, float wobble) const {
  float turns =
      fireAngle.At(stateSwitcher.CurrentStateTimeNormalized()) + static_cast<float>(i) / static_cast<float>(count);
  float angle = glm::radians(startAngle + turns * 360) + wobble;
  return {std::cos(angle) * (isMirrored ? -1.0f : 1.0f), std::sin(angle)};
}

// Sounds, and the ride

float FireBlock::FindProximityVolume() const { return ProximityVolume(object().Position(), -0.8f, 2); }

float FireBlock::FindFireLoopVolume() const {
  float volume = states ? states->FireLoopVolume() : 0;
  return volume > 0 ? volume * FindProximityVolume() : -1;
}

float FireBlock::FindMovingOnTiletrackLoopVolume() const {
  float velocity = tileTrack ? std::abs(TrackVelocity(GameTime::time)) : 0;
  return velocity > 0 ? velocity * FindProximityVolume() : -1;
}

/// In lengths of the track a second.
float FireBlock::TrackVelocity(float time) const {
  float passed = GameTime::deltaTime;
  return passed > 0 ? (pathTraversalCurve.At(time) - pathTraversalCurve.At(time - passed)) / passed : 0;
}

/// Moves it along its track. Sharp turns bump.
void FireBlock::Ride() {
  constexpr float least = 30, loudest = 100, quietVolume = 0.5f, pause = 0.1f;
  static float lastBumpTime = -1;  // of all stoves: their sound would cut itself off
  object().SetPosition(TrackPosition(GameTime::time));
  float now = TrackVelocity(GameTime::time), before = TrackVelocity(GameTime::time - GameTime::deltaTime);
  if ((now >= 0) == (before >= 0) || !bodySprite->IsInsideVisibleArea()) return;
  float bump = std::abs(now - before) / GameTime::deltaTime;
  if (bump <= least || std::abs(GameTime::time - lastBumpTime) <= pause) return;
  lastBumpTime = GameTime::time;
  AudioPlayer::fireBlockBump.Play(Lerp(quietVolume, 1, Clamp01(InverseLerp(least, loudest, bump))));
}
