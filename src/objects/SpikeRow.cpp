#include "objects/SpikeRow.h"

#include "audio/AudioManager.h"
#include "camera/Bump.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"

using Random::Range;

struct SpikeRow::States : StatesOf<States, SpikeRow> {
  explicit States(SpikeRow& row) : StatesOf(row) { Start<Stopped>(); }

  void DropToHeight(float height, bool continueAdvancing, int sfxIndex) {
    SwitchTo<Dropping>(height, continueAdvancing, sfxIndex);
  }
  void Land(bool continueAdvancing) { continueAdvancing ? SwitchTo<Advancing>() : SwitchTo<Stopped>(); }

  struct Stopped : Passable<BaseState> {};

  struct Dropping : BaseState {
    void begin() override {
      nextSmokeTime = GameTime::time;
      Thing().SetHurting(false);
    }
    void restart() override { ForgetArguments(); }  // the next zone, on its way down

    void Initialize(float height, bool continues, int sfxIndex) {
      dropToHeight = height;
      continueAdvancing = continues;
      if (height >= Thing().object().Position().y) return Machine().Land(continueAdvancing);
      AudioManager::PlaySpikeRowImpactClip(sfxIndex);
    }

    void update(float deltaTime) override {
      constexpr float speedScale = 9.5f;
      Object& row = Thing().object();
      float velocity = Thing().dropFallingVelocity.At(Passed()) * 0.7f;
      row.SetPosition(row.Position() + Vector3(0, velocity * speedScale * deltaTime, 0));
      if (row.Position().y <= dropToHeight) return Hit(velocity);
      if (GameTime::time < nextSmokeTime) return;
      nextSmokeTime = GameTime::time + Range(0.01f, 0.07f);
      for (int left = Range(3, 6); left > 0; --left) Thing().ShowPuff(Thing().RandomEnd(0, Thing().Bounds().Size().y));
    }
    void end(StateType) override { Thing().HurtFrom(GameTime::time + 0.2f); }

   private:
    void Hit(float velocity) {
      constexpr int dustCount = 40;
      Vector3 place = Thing().object().Position();
      Thing().object().SetPosition({place.x, dropToHeight, place.z});
      Bump* camera = Bump::OfMainCamera();
      if (camera && Thing().IsInsideVisibleArea())
        camera->AddBump(0, Lerp(1, 1.8f, InverseLerp(1, 2.2f, std::abs(velocity * 0.8f))));
      Haptics::Vibrate(HapticsPattern::HeavyImpact);
      for (int i = 0; i < dustCount; ++i) {
        FxSprite::Spawn(Thing().RandomPlace(0, 1), FxSprite::Clips::FacePlatformShootHitDust,
                        {.movingRight = Random::Value() > 0.5f, .order = 8, .fpsMultiplier = Range(0.8f, 1.2f)});
        Thing().ShowDust(Thing().RandomPlace(0, 0.5f));
      }
      Machine().Land(continueAdvancing);
    }

    float dropToHeight = 0, nextSmokeTime = 0;
    bool continueAdvancing = false;
  };

  struct Advancing : BaseState {
    void begin() override {
      nextSmokeTime = nextDustTime = GameTime::time;
      AudioManager::PlaySpikeRowRollClip();
    }
    void update(float deltaTime) override {
      constexpr float speed = 0.3f;  // units a second
      Object& row = Thing().object();
      row.SetPosition(row.Position() - Vector3(0, speed * deltaTime, 0));
      if (GameTime::time >= nextSmokeTime) {
        nextSmokeTime = GameTime::time + Range(0.05f, 0.15f);
        for (int left = Range(1, 4); left > 0; --left) Thing().ShowPuff(Thing().RandomEnd(0, 1.5f));
      }
      if (GameTime::time >= nextDustTime) {
        nextDustTime = GameTime::time + Range(0.1f, 0.25f);
        for (int left = Range(1, 4); left > 0; --left) Thing().ShowDust(Thing().RandomPlace(0, 0.5f));
      }
    }
    void end(StateType) override { AudioManager::StopSpikeRowRollClip(); }

   private:
    float nextSmokeTime = 0, nextDustTime = 0;
  };
};

void SpikeRowTrigger::Describe(Fields& fields) { MEMBERS(fields, dropToHeight, sfxIndex, dropContinueAdvancing); }

void SpikeRow::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, dropFallingVelocity, triggerPickups);
}

void SpikeRow::OnCreate() {
  GenericSprite::OnCreate();
  startPosition = object().Position();
  states.Make(*this);
}

void SpikeRow::OnFirstRun() {
  for (TriggerPickup* zone : triggerPickups)
    if (zone) zone->SetOnPickedUpMethod({this, [this](BasePickup& entered, Side) { OnZoneEntered(entered); }});
}

void SpikeRow::OnZoneEntered(const BasePickup& zone) {
  auto* trigger = zone.object().Get<SpikeRowTrigger>();
  if (!trigger) return Logging::LogError("trigger should have SpikeRowTrigger component");
  states->DropToHeight(trigger->dropToHeight, trigger->dropContinueAdvancing, trigger->sfxIndex);
}

void SpikeRow::OnLateStep() {
  constexpr float rumble = 0.15f, rumbleGrowth = 5;
  states->Update();
  Bump* camera = Bump::OfMainCamera();
  if (camera && !states->Is<States::Stopped>() && camera->BumpPower().y < rumble)
    camera->AddBump(0, GameTime::deltaTime * rumbleGrowth);
  if (hurtingTime >= 0 && hurtingTime <= GameTime::time) SetHurting(true);
  GenericSprite::OnLateStep();
}

void SpikeRow::SetHurting(bool hurts) {
  info.SetHurtsTouch(hurts);
  hurtingTime = -1;
}

// Dust

void SpikeRow::ShowPuff(Vector3 place) const {
  auto clip = static_cast<FxSprite::Clips>(static_cast<int>(FxSprite::Clips::SpikeRowPuff0) + Range(0, 6));
  FxSprite::Spawn(place, clip, {.movingRight = Random::Value() > 0.5f, .order = 8, .fpsMultiplier = Range(0.5f, 1.5f)});
}

void SpikeRow::ShowDust(Vector3 place) const {
  FxSprite::Spawn(place, FxSprite::Clips::SwitchPlatformDust1,
                  {.movingRight = Random::Value() > 0.5f, .order = 3, .fpsMultiplier = Range(0.8f, 1.2f)});
}

Vector3 SpikeRow::RandomPlace(float lowest, float highest) const {
  Vector3 low = Bounds().Min();
  return {Range(low.x, Bounds().Max().x), low.y + Range(lowest, highest), 0};
}

Vector3 SpikeRow::RandomEnd(float lowest, float highest) const {
  Vector3 low = Bounds().Min();
  return {Random::Value() > 0.5f ? low.x : Bounds().Max().x, low.y + Range(lowest, highest), 0};
}

// Her new life

void SpikeRow::BeginAnew() {
  constexpr int puffCount = 40;
  float dropped = startPosition.y - object().Position().y, height = Bounds().Size().y;
  if (dropped != 0)
    for (float from : {0.0f, dropped})
      for (int i = 0; i < puffCount; ++i) ShowPuff(RandomPlace(from, from + height));
  object().SetPosition(startPosition);
  ResetCollisionBoundsAfterMoving();
  states.Make(*this);
  hurtingTime = -1;
  for (TriggerPickup* zone : triggerPickups)
    if (zone) zone->Arm();
  AudioManager::StopSpikeRowRollClip();
}
