#include "objects/water/Bubble.h"

#include "audio/AudioPlayer.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"

struct Bubble::States : StatesOf<States, Bubble> {
  explicit States(Bubble& bubble) : StatesOf(bubble) { Start<Appearing>(); }

  /// Nothing touches it until it is whole.
  struct Untouchable : BaseState {
    void begin() override { Thing().body->isIgnored = true; }
    void end(StateType) override { Thing().body->isIgnored = false; }
  };

  struct Appearing : Untouchable {
    void begin() override {
      Untouchable::begin();
      Thing().mainSprite->PlayFrom("appear");
    }
    void update(float) override {
      if (!Thing().mainSprite->IsPlaying()) SwitchTo<Idling>();
    }
  };

  struct Idling : BaseState {
    void begin() override { Thing().mainSprite->PlayFrom("idle"); }
  };

  struct Bursting : Untouchable {
    void begin() override {
      Untouchable::begin();
      Thing().mainSprite->PlayFrom("burst");
      AudioPlayer::PlayRandom(AudioPlayer::bouncyBubbleBurst);
    }
    void update(float) override {
      if (!Thing().mainSprite->IsPlaying()) SwitchTo<Appearing>();
    }
  };
};

void Bubble::OnCreate() {
  body = object().Get<GenericSprite>("bubble");
  mainSprite = body->object().Get<SpriteAnimator>("sprite");
  floatTimeOffset = Random::Range(0.0f, 2.0f);
  states.Make(*this);
}

void Bubble::OnFirstRun() {
  mainSpriteStartPosition = mainSprite->object().Position();
  body->SetOnMainCharacterBouncedOffMethod({this, [this](Sprite&) { OnMainCharacterBouncedOffMainSprite(); }});
}

void Bubble::OnLateStep() {
  constexpr float floating = 0.05f;
  float up = std::sin(GameTime::time + floatTimeOffset) * floating;
  mainSprite->object().SetPosition(mainSpriteStartPosition + Vector3(0, up, 0));
  states->Update();
}

void Bubble::OnMainCharacterBouncedOffMainSprite() {
  if (!ActiveOnly::Check(object())) return;
  if (!states->Is<States::Idling>()) return Logging::LogError("shouldn't be asked to burst if we're not in idle state");
  states->SwitchTo<States::Bursting>();
}
