#include "enemies/water/SeahorseSmall.h"

#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"

// Turning

void SeahorseTurn::Begin(SpriteAnimator& animator) {
  isTurning = false;
  noticedTime = -1;
  animator.PlayFrom("floating" + size);
}

void SeahorseTurn::Update(SpriteAnimator& animator, bool toTheRight, float noticeSpread) {
  constexpr float slowness = 0.6f;
  if (isTurning && !animator.IsPlaying()) {
    animator.ShownOn().flipX = !animator.ShownOn().flipX;
    return Begin(animator);
  }
  if (IsRight(animator, toTheRight))
    noticedTime = -1;
  else if (noticedTime < 0)
    noticedTime = GameTime::time + Random::Range(-noticeSpread, noticeSpread);
  if (isTurning || noticedTime < 0 || GameTime::time - noticedTime <= slowness) return;
  isTurning = true;
  animator.PlayFrom("turning" + size);
}

// The swarm

struct SeahorseSmall::States : StatesOf<States, SeahorseSmall> {
  explicit States(SeahorseSmall& seahorse) : StatesOf(seahorse) { Start<Floating>(); }

  struct Hiding : BaseState {
    void begin() override {
      Thing().animator->object().SetActive(false);
      Thing().animator->ShownOn().order = Thing().baseSortingOrder - 1;
    }
    void end(StateType) override {
      Thing().animator->object().SetActive(true);
      Thing().object().SetLocalPosition({});
    }
  };

  /// Circles the large one, now before and now behind it.
  struct Floating : BaseState {
    void begin() override {
      turn.Begin(*Thing().animator);
      angle = Random::Value() * 20;
      timeOffset = Random::Value() * 20;
      yTimeOffset = Random::Value() * 20;
      speed = 1 + Random::Range(-0.3f, 0.6f);
    }
    void update(float deltaTime) override {
      constexpr float least = 0.003f, noticeSpread = 0.2f;
      if (deltaTime == 0) return;
      SeahorseSmall& small = Thing();
      const float time = GameTime::time, distance = small.followDistance;
      angle += speed * (std::abs(std::sin(time + timeOffset) * deltaTime) + least);
      float height = 0.2f * std::cos(angle) + 0.5f * std::sin(0.3f * time + yTimeOffset) - 0.5f;
      small.object().SetPosition(small.followPosition + Vector3(std::sin(angle), height, 0) * distance);
      bool isBefore = std::cos(angle) <= 0 && distance >= 1;
      small.animator->ShownOn().order = small.baseSortingOrder + (isBefore ? 1 : -1);
      turn.Update(*small.animator, small.ShouldLookRight(), noticeSpread);
    }

   private:
    SeahorseTurn turn{"_small"};
    float angle = 0, speed = 1, timeOffset = 0, yTimeOffset = 0;
  };

  struct Dying : BaseState {
    void begin() override {
      constexpr float latest = 0.2f;
      startAnimationTime = GameTime::time + Random::Range(0.0f, latest);
    }
    void update(float) override {
      if (startAnimationTime < 0 || GameTime::time < startAnimationTime) return;
      Thing().animator->PlayFrom("dying_small");
      startAnimationTime = -1;
    }
    float startAnimationTime = -1;
  };
};

void SeahorseSmall::OnCreate() {
  animator = object().Get<SpriteAnimator>("sprite");
  baseSortingOrder = animator->ShownOn().order;
  followPosition = Parent().Position();
  states.Make(*this);
}

void SeahorseSmall::OnLateStep() {
  constexpr float eagerness = 3.5f;
  followPosition = Lerp(followPosition, Parent().Position(), eagerness * GameTime::deltaTime);
  followDistance = std::min(1.0f, followDistance + GameTime::deltaTime);
  states->Update();
}

bool SeahorseSmall::ShouldLookRight() const {
  const Heroine* heroine = Heroine::Instance();
  return heroine && (heroine->object().Position().x >= object().Position().x) != isRunningAway;
}

void SeahorseSmall::Hide() { states->SwitchTo<States::Hiding>(); }
void SeahorseSmall::Die() { states->SwitchTo<States::Dying>(); }
void SeahorseSmall::Float() {
  states->SwitchTo<States::Floating>();
  followDistance = 0;
}

void SeahorseSmall::OnParentJustTeleported() {
  Hide();
  object().SetLocalPosition({});
  followPosition = Parent().Position();
  Float();
  engine::Sprite& picture = animator->ShownOn();
  if (!SeahorseTurn::IsRight(*animator, ShouldLookRight())) picture.flipX = !picture.flipX;
}
