#include "challenges/hazards/BouncyBubble.h"

#include "engine/maths/Random.h"
#include "kit/GameTime.h"

struct BouncyBubble::States : StatesOf<States, BouncyBubble> {
  explicit States(BouncyBubble& bubble) : StatesOf(bubble) { Start<Appearing>(); }

  struct BaseState : SKState<States> {
    virtual void OnTeleported(Vector2 offset) {}
  };

  struct Appearing : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("appear");
      Thing().body->isIgnored = true;
    }
    void restart() override { begin(); }  // it was put away before it had grown
    void update(float) override {
      if (!Thing().animator->IsPlaying()) SwitchTo<Idling>();
    }
    void end(StateType) override { Thing().body->isIgnored = false; }
  };

  struct Idling : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("idle");
      start = Thing().object().Position();
    }
    void update(float deltaTime) override {
      Vector3 position(start.x, Thing().object().Position().y + Thing().velocity * deltaTime, 0);
      if (Thing().WrapAroundView(position)) {
        start = SwarmManner().findPlace();
        startTime = GameTime::time;
        return Thing().MoveTo(start);
      }
      position.x += std::sin(Passed() * Thing().waveFrequency) * Thing().waveAmplitude;
      Thing().object().SetPosition(position);
    }
    void OnTeleported(Vector2 offset) override { start += Vector3(offset, 0); }
    Vector3 start;
  };

  struct Bursting : BaseState {
    void begin() override {
      Thing().animator->PlayFrom("burst");
      if (Thing().body->IsInsideVisibleArea()) AudioPlayer::PlayRandom(AudioPlayer::bouncyBubbleBurst);
      Thing().body->isIgnored = true;
    }
    void restart() override { ForgetArguments(); }  // hidden while it bursts
    void Initialize(bool newComesAgain) { comesAgain = newComesAgain; }
    void update(float) override {
      if (Thing().animator->IsPlaying()) return;
      if (!comesAgain) return Thing().DespawnOrDestroy();
      Thing().MoveTo(SwarmManner().findPlace());
      SwitchTo<Appearing>();
    }
    bool comesAgain = false;
  };
};

HazardSwarm::Manner BouncyBubble::SwarmManner() {
  return {Pooling::Prefab::BouncyBubble, [] { return FindPlaceAroundView(8); }, 0.3f, 6};
}

void BouncyBubble::OnCreate() {
  RisingHazard::OnCreate();
  velocity = Random::Range(0.6f, 3.0f);
  waveFrequency = std::max(0.8f, 0.6f * velocity);
  waveAmplitude = std::max(1.0f, 0.5f * velocity);
  states.Make(*this);
}

void BouncyBubble::OnFirstRun() {
  body->SetOnMainCharacterBouncedOffMethod({this, [this](Sprite&) {
                                              if (CheckActive()) states->SwitchTo<States::Bursting>(true);
                                            }});
}

void BouncyBubble::Initialize() {
  RisingHazard::Initialize();
  states->SwitchTo<States::Appearing>();
}

void BouncyBubble::Disappear() { states->SwitchTo<States::Bursting>(false); }

void BouncyBubble::OnTeleported(Vector2 offset) {
  RisingHazard::OnTeleported(offset);
  states->Current().OnTeleported(offset);
}

void BouncyBubble::OnLateStep() { states->Update(); }
