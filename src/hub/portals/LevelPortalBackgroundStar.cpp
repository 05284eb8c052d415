#include "hub/portals/LevelPortalBackgroundStar.h"

#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

namespace {

std::vector<Ref<LevelPortalBackgroundStar>> showingInstances;
const ForgetScene forget([](SceneMemory::Moment) { showingInstances.clear(); });

Box View(float margin) {
  const engine::Camera* camera = engine::Camera::Main();
  return camera ? ExtensionMethods::Expanded(MiscMethods::CalculateCameraBounds(1, 1, *camera), margin) : Box();
}

}  // namespace

struct LevelPortalBackgroundStar::States : StatesOf<States, LevelPortalBackgroundStar> {
  explicit States(LevelPortalBackgroundStar& star) : StatesOf(star) { Start<Disappeared>(); }

  struct Disappeared : BaseState {
    void begin() override { Thing().wantAlpha = 0; }
  };

  /// Each in its own time, so that the sky fills bit by bit.
  struct Appearing : BaseState {
    void begin() override {
      Box view = View(3);
      Thing().wantAlpha = 0;
      Thing().ShowAlpha();
      Thing().object().SetPosition(
          {Random::Range(view.Min().x, view.Max().x), Random::Range(view.Min().y, view.Max().y), 0});
      delay = Random::Range(0.0f, 1.5f);
      duration = Random::Range(0.1f, 1.35f);
    }
    void update(float) override {
      Thing().wantAlpha = Clamp01((Passed() - delay) / duration);
      if (Thing().wantAlpha == 1) SwitchTo<Idling>();
    }
    float delay = 0, duration = 1;
  };

  struct Idling : BaseState {};

  struct Disappearing : BaseState {
    void begin() override { duration = Random::Range(0.05f, 0.2f); }
    void update(float) override {
      Thing().wantAlpha = 1 - Clamp01(Passed() / duration);
      if (Thing().wantAlpha > 0) return;
      SwitchTo<Disappeared>();
      Thing().DespawnOrDestroy();
    }
    float duration = 1;
  };
};

void LevelPortalBackgroundStar::OnCreate() {
  constexpr float tens = 10;
  sprite = object().GetBelow<engine::Sprite>();
  baseAlpha = Random::Range(alphaMin, alphaMax);
  alphaWaveFrequency = Random::Range(0.1f, 1.5f);
  alphaWaveOffset = Random::Range(0.0f, 30.0f);
  velocity = Random::Range(velocityMin, velocityMax) * tens;
  states.Make(*this);
}

void LevelPortalBackgroundStar::OnLateStep() {
  Vector3 place = object().Position() + Vector3(0, velocity * GameTime::deltaTime, 0);
  MiscMethods::WrapAroundBounds(place, View(2));
  object().SetPosition({Flat(place), 0});
  states->Update();
  ShowAlpha();
}

float LevelPortalBackgroundStar::Twinkle() const {
  return 0.75f + 0.25f * std::cos((GameTime::time + alphaWaveOffset) / alphaWaveFrequency);
}

void LevelPortalBackgroundStar::Show() {
  using enum Pooling::Prefab;
  constexpr Pooling::Prefab kinds[] = {LevelPortalBackgroundStarMiddleground0, LevelPortalBackgroundStarMiddleground1,
                                       LevelPortalBackgroundStarBackground0};
  constexpr float unitsForOne = 6;  // of the view's area
  Vector3 size = View(0).Size();
  for (int left = static_cast<int>(size.x * size.y / unitsForOne); left > 0; --left) {
    Spawnable* spawned = Pooling::Instance() ? Pooling::Instance()->Spawn(kinds[Random::Range(0, 3)], {}) : nullptr;
    if (!spawned) return;
    spawned->isOnBetweenChunk = true;
    auto* star = spawned->Get<LevelPortalBackgroundStar>();
    star->states->SwitchTo<States::Appearing>();
    showingInstances.emplace_back(star);
  }
}

void LevelPortalBackgroundStar::Hide() {
  for (auto& star : std::exchange(showingInstances, {}))
    if (star) star->states->SwitchTo<States::Disappearing>();
}

void LevelPortalBackgroundStar::ApplyCameraDisplacement(Vector3 displacement) {
  for (auto& star : showingInstances)
    if (star) star->object().SetPosition(star->object().Position() + displacement);
}
