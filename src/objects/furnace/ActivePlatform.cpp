#include "objects/furnace/ActivePlatform.h"

#include "audio/AudioPlayer.h"
#include "collision/SpriteStates.h"
#include "heroine/MainCharacterMove.h"

struct ActivePlatform::States : StatesOf<States, ActivePlatform> {
  explicit States(ActivePlatform& platform) : StatesOf(platform) { Start<Appearing>(); }

  struct Appearing : BaseState {
    void begin() override {
      Thing().activeLevel = 0;
      Thing().Play("appear", false);
    }
    void update(float) override {
      if (!Thing().spriteAnimator->IsPlaying()) SwitchTo<WaitingForMainCharacterToStep>();
    }
  };

  struct WaitingForMainCharacterToStep : BaseState {
    void begin() override { Thing().Play("inactive"); }
    void update(float) override {
      if (Thing().IsMainCharacterStanding()) SwitchTo<Activating>(true);
    }
  };

  struct Activating : BaseState {
    void begin() override {
      Thing().Play("activate");
      if (Thing().IsInsideVisibleArea()) AudioPlayer::activePlatformStepOn.Play();
    }
    void restart() override {
      ForgetArguments();
      begin();
    }
    void Initialize(bool byHer) {
      pressedByMainCharacter = byHer;
      if (byHer && Thing().activeLevel < Thing().LastLevel()) Thing().onActiveMethod(Thing());
    }
    void update(float) override {
      if (Thing().spriteAnimator->IsPlaying()) return;
      pressedByMainCharacter ? SwitchTo<Active>() : SwitchTo<WaitingForMainCharacterToStep>();
    }
    void end(StateType next) override {
      if (next != typeid(Active)) RaiseLevel(Thing());
    }

   private:
    bool pressedByMainCharacter = false;
  };

  /// Lasts as long as she stays.
  struct Active : BaseState {
    void begin() override {
      Thing().Play("active");
      if (Thing().activeLevel == Thing().LastLevel()) Thing().onActiveMethod(Thing());
    }
    void update(float) override {
      const auto* heroine = MainCharacterMove::Instance();
      bool isTakenAway = heroine && heroine->IsTeleportingToPosition();
      if (!Thing().IsMainCharacterStanding() && !isTakenAway) SwitchTo<Disappearing>();
    }
    void end(StateType) override { RaiseLevel(Thing()); }
  };

  struct Disappearing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      Thing().Play("disappear", false);
      if (Thing().IsInsideVisibleArea()) AudioPlayer::activePlatformDisappear.Play();
    }
    void update(float) override {
      if (!Thing().spriteAnimator->IsPlaying()) SwitchTo<Disappeared>();
    }
  };

  struct Disappeared : Absent<BaseState> {};

  static void RaiseLevel(ActivePlatform& platform) {
    platform.activeLevel = std::min(platform.activeLevel + 1, platform.LastLevel());
  }
};

void ActivePlatform::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, layout);
}

void ActivePlatform::OnCreate() {
  GenericSprite::OnCreate();
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  startPosition = object().Position();
  states.Make(*this);
}

void ActivePlatform::OnLateStep() {
  bool staysDown = buoyancy.IsLoaded() && (states->Is<States::Active>() || activeLevel == LastLevel());
  buoyancy.Load(IsMainCharacterStanding() || staysDown);
  object().SetPosition(startPosition + Vector3(0, buoyancy.Height(), 0));
  states->Update();
  GenericSprite::OnLateStep();
}

void ActivePlatform::SetOnActiveMethod(Callback<void(ActivePlatform&)> method) {
  if (onActiveMethod) return Logging::LogError("method already set");
  onActiveMethod = std::move(method);
}

void ActivePlatform::Activate(bool pressedByMainCharacter) {
  states->SwitchTo<States::Activating>(pressedByMainCharacter);
}

void ActivePlatform::BeginAnew() {
  if (states && !states->Is<States::Appearing>()) states->SwitchTo<States::Appearing>();
}

bool ActivePlatform::IsDisappeared() const { return states->Is<States::Disappeared>(); }
bool ActivePlatform::IsDisappearing() const { return states->Is<States::Disappearing>(); }

/// Clips end with the number of lamps, and mostly with the level: "active32".
void ActivePlatform::Play(const char* clip, bool withLevel) const {
  std::string name = clip + std::to_string(LastLevel() + 1);
  spriteAnimator->PlayFrom(withLevel ? name + std::to_string(activeLevel + 1) : name);
}
