#include "enemies/water/FallingLavaFace.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "camera/ActionArea.h"
#include "collision/Collision.h"
#include "collision/PhysicsSprite.h"
#include "effects/LiquidStreamBubbles.h"
#include "kit/GameTime.h"
#include "pickups/BasePickup.h"

struct FallingLavaFace::States : StatesOf<States, FallingLavaFace>, ISwitchable {
  explicit States(FallingLavaFace& face) : StatesOf(face) { Start<Closed>(); }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Open: return SwitchTo<Opening>();
      case StateNames::Close:
        if (!Is<Closed>()) SwitchTo<Closing>();  // else it has slept since it opened
        return;
    }
    Logging::LogError("unexpected state");
  }
  bool CanSwitchState(int, bool) override { return true; }

  void Pour() {
    if (stream)
      Logging::LogError(mainObject.object().name + " fallingLiquidStream should be null " +
                        std::to_string(GameTime::frameCount));
    StopPouring();
    stream = mainObject.SpawnFallingLiquidStream();
  }
  void StopPouring() {
    if (FallingLiquidStream* pour = std::exchange(stream, nullptr)) pour->SwitchToNotPouring();
  }

  Ref<FallingLiquidStream> stream;

  struct Closed : BaseState {
    void begin() override {
      Thing().Play("Closed");
      Thing().glow.Show(0);
    }
  };

  struct Opening : BaseState {
    void begin() override {
      Thing().Play("Opening");
      Thing().glow.Show(0);
      hasPlayedSound = false;
    }
    void update(float) override {
      constexpr float soundTime = 0.35f;
      if (!Thing().mainSpriteBack->IsPlaying()) return SwitchTo<Opened>();
      Thing().glow.Show(Thing().mainSpriteBack->Share());
      if (Passed() > soundTime && !std::exchange(hasPlayedSound, true))
        AudioManager::PlayFallingStreamMouthOpenAudioClip(Thing().FindProximityVolume());
    }
    void end(StateType) override { Thing().glow.Show(1); }
    bool hasPlayedSound = false;
  };

  struct Opened : BaseState {
    void begin() override {
      FallingLavaFace& face = Thing();
      face.Play("Opened");
      Machine().Pour();
      lastSpawnedTime = -1;
      spawnedCount = 0;
      shouldSkipSpawning = face.spawnSkippedCount++ < face.spawnSkip;
      if (!shouldSkipSpawning) face.spawnSkippedCount = 0;
    }
    void update(float) override {
      FallingLavaFace& face = Thing();
      bool isTime = Passed() > face.spawnTimeStart && GameTime::time - lastSpawnedTime > face.spawnInterval;
      if (!isTime || shouldSkipSpawning || face.spawnPrefab == Pooling::Prefab::None ||
          spawnedCount >= face.spawnCount - face.spawnedPickedUpCount)
        return;
      face.SpawnPickup(Machine().stream);
      lastSpawnedTime = GameTime::time;
      ++spawnedCount;
    }
    float lastSpawnedTime = -1;
    int spawnedCount = 0;
    bool shouldSkipSpawning = false;
  };

  struct Closing : BaseState {
    void begin() override {
      Thing().Play("Closing");
      hasPlayedSound = false;
    }
    void update(float) override {
      constexpr float lastDropTime = 0.2f, soundTime = 0.25f;
      SpriteAnimator& back = *Thing().mainSpriteBack;
      Thing().glow.Show(1 - back.Share());
      if (back.Seconds() > lastDropTime) Machine().StopPouring();
      if (!back.IsPlaying()) return SwitchTo<Closed>();
      if (Passed() >= soundTime && !std::exchange(hasPlayedSound, true))
        AudioManager::PlayFallingStreamMouthCloseAudioClip(Thing().FindProximityVolume());
    }
    void end(StateType) override {
      Thing().glow.Show(0);
      Machine().StopPouring();
    }
    bool hasPlayedSound = false;
  };
};

void FallingLavaFace::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, stateSlots, timeOffset, liquidType);
  MEMBERS(fields, spawnPrefab, spawnCount, spawnTimeStart, spawnInterval, spawnedPickupLifetime, spawnedFallSpeed,
          spawnSkip, spawnedNotifyWhenMovedOption, spawnedCollideAgainstOption);
  MEMBERS(fields, liquidStreamNotifyWhenMovedOption, liquidStreamCollideAgainst, liquidStreamSetSolid,
          liquidStreamFallSpeed, liquidStreamMaxFallDistance);
  fields.Operation("OnElementEnteredActiveArea", &FallingLavaFace::OnElementEnteredActiveArea);
  fields.Operation("OnElementLeftActiveArea", &FallingLavaFace::OnElementLeftActiveArea);
}

void FallingLavaFace::OnCreate() {
  GenericSprite::OnCreate();
  mainSpriteBack = object().Get<SpriteAnimator>("faceSpriteBack");
  mainSpriteFront = object().Get<SpriteAnimator>("faceSpriteFront");
  mouth = object().Child("mouth");
  glow.Find(*this);
  if (liquidType == LiquidTypes::Water) glow.SwitchOff();
  if (liquidType == LiquidTypes::None || liquidType == LiquidTypes::WaterWide)
    Logging::LogError("unexpected liquid type");
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, true, true);
}

void FallingLavaFace::OnFirstRun() {
  GenericSprite::OnFirstRun();
  StayAwakeWithPour();
}

void FallingLavaFace::OnLateStep() {
  states->Update();
  stateSwitcher.Update();
  GenericSprite::OnLateStep();
}

void FallingLavaFace::Play(const std::string& clip) {
  std::string name = (liquidType == LiquidTypes::Lava           ? "lavaFace"
                      : liquidType == LiquidTypes::CorruptWater ? "corruptWaterFace"
                                                                : "waterFace") +
                     clip;
  mainSpriteBack->PlayFrom(name + "Back");
  mainSpriteFront->PlayFrom(name + "Front");
}

float FallingLavaFace::FindProximityVolume() const { return ProximityVolume(object().Position(), -0.8f, 2); }

// The pour

FallingLiquidStream* FallingLavaFace::SpawnFallingLiquidStream() const {
  using enum Pooling::Prefab;
  Pooling::Prefab kind = liquidType == LiquidTypes::Lava           ? FallingLavaStream
                         : liquidType == LiquidTypes::CorruptWater ? FallingCorruptWaterStream
                                                                   : FallingWaterStream;
  Pooling* pools = Pooling::Instance();
  auto* stream = pools ? pools->Spawn<FallingLiquidStream>(kind, mouth->Position()) : nullptr;
  if (!stream) return nullptr;
  if (liquidStreamCollideAgainst != PickupRelease::CollideAgainstOptions::DontSet)
    stream->tuning.collideAgainst = static_cast<Collision::CollideAgainst>(liquidStreamCollideAgainst);
  if (liquidStreamNotifyWhenMovedOption != PickupRelease::NotifyWhenMovedOptions::DontSet)
    stream->SetBodySpriteNotifyWhenMovedOption(static_cast<NotifyWhenMovedOptions>(liquidStreamNotifyWhenMovedOption));
  if (liquidStreamSetSolid) stream->SetBodySpritesSolidSides(info.solidSides, info.solidTop, info.solidBottom);
  stream->tuning.fallSpeed = liquidStreamFallSpeed;
  stream->tuning.maxFallDistance = liquidStreamMaxFallDistance;
  return stream;
}

void FallingLavaFace::SpawnPickup(FallingLiquidStream* stream) {
  constexpr float disablePickupForTime = 0.3f, sinkSpeed = 0.59f;
  Spawnable* spawned = PickupRelease::Spawn(spawnPrefab, mouth->Position(),
                                            {.velocity = {0, -1, 0},
                                             .disablePickupForTime = disablePickupForTime,
                                             .lifeTime = spawnedPickupLifetime,
                                             .collideAgainst = spawnedCollideAgainstOption,
                                             .notifyWhenMoved = spawnedNotifyWhenMovedOption});
  if (!spawned) return;
  if (auto* body = spawned->Get<PhysicsSprite>())
    body->StartConstantVelocity(
        {0, -sinkSpeed * spawnedFallSpeed, 0},
        LiquidStreamBubbles::Spawn(spawned->object().Position(), stream ? stream->BodySprite() : nullptr));
  if (auto* pickup = spawned->Get<BasePickup>())
    pickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side) { ++spawnedPickedUpCount; }});
}

// Far from the camera

void FallingLavaFace::StayAwakeWithPour() {
  auto* element = object().Get<ActionAreaElement>();
  auto ground =
      Collision::FindGround({object().Position(), {0.8f, 0.1f, boundsDepth}}, Collision::CollideAgainst::Tiles);
  if (element && ground) element->ReachDownTo(object().Position().y - *ground);
}

bool FallingLavaFace::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order0) StayAwakeWithPour();
  return true;
}

/// Closes it, unless it is always open.
void FallingLavaFace::OnElementLeftActiveArea() {
  if (FallingLiquidStream* pour = std::exchange(states->stream, nullptr)) pour->DespawnOrDestroy();
  if (stateSlots.size() > 1 || (stateSlots.size() == 1 && stateSlots[0].stateName == StateNames::Close))
    states->SwitchTo<States::Closed>();
}

void FallingLavaFace::OnElementEnteredActiveArea() {
  if (states->Is<States::Opened>()) states->Pour();
}
