#include "enemies/Clayhead.h"

#include "audio/AudioManager.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"
#include "services/AchievementsManager.h"

struct Clayhead::States : StatesOf<States, Clayhead> {
  explicit States(Clayhead& head) : StatesOf(head) { Start<Idle>(); }

  struct Idle : BaseState {
    void begin() override {
      const engine::ClipRef& current = Thing().animator->Current();
      if (!current || current->name != "spawnSecret") Thing().animator->PlayFrom("idle");
    }
  };

  struct Burst : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().BreakToPieces(*Thing().animator, true);
    }
    void update(float) override {
      if (Thing().reappearOption != ReappearOptions::OnTimer || Passed() < Thing().reappearOnTimerTime) return;
      Thing().ShowDust();
      SwitchTo<Idle>();
    }
  };

  struct Away : Absent<BaseState> {};
};

void Clayhead::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  MEMBERS(fields, reappearOption, reappearOnTimerTime);
}

void Clayhead::OnCreate() {
  BaseEnemy::OnCreate();
  animator = object().Get<SpriteAnimator>("sprite");
  states.Make(*this);
}

void Clayhead::OnLateStep() {
  states->Update();
  BaseEnemy::OnLateStep();
}

bool Clayhead::IsIdle() const { return states->Is<States::Idle>(); }

void Clayhead::Appear(bool isSecret) {
  isSecret ? animator->PlayFrom("spawnSecret") : ShowDust();
  if (IsInsideVisibleArea()) AudioManager::PlayClayheadAppearAudioClip();
  states->SwitchTo<States::Idle>();
}

void Clayhead::Disappear() {
  if (!states->Is<States::Burst>()) ShowDust();
  states->SwitchTo<States::Away>();
}

void Clayhead::ShowDust() const {
  using enum FxSprite::Clips;
  FxSprite::Spawn(object().Position(), Random::Value() > 0.5f ? ClayheadSpawnDust0 : ClayheadSpawnDust1,
                  {.movingRight = Random::Value() > 0.5f, .order = baseSprite->order + 1, .randomizeSpeed = 0.8f});
}

void Clayhead::SetOnMainCharacterBouncedOffMethod(Callback<void(Clayhead&)> method) {
  if (onMainCharacterBouncedOffMethod) return Logging::LogError(object().name + ": bounced method already set");
  onMainCharacterBouncedOffMethod = std::move(method);
}

void Clayhead::OnMainCharacterBouncedOff() {
  if (!CheckActive()) return;
  BaseEnemy::OnMainCharacterBouncedOff();
  Achievements::AchievementsManager::BounceOffClayHead();
  states->SwitchTo<States::Burst>();
  onMainCharacterBouncedOffMethod(*this);
}

void Clayhead::OnMainCharacterSpawn() {
  if (!IsUsedInGeneratedLevel() && reappearOption == ReappearOptions::OnMainCharacterRespawn)
    states->SwitchTo<States::Idle>();
}
