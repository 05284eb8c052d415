#include "challenges/hazards/RisingHazard.h"

#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

namespace {
constexpr float margin = 5;  // around the view
Box View() { return MiscMethods::CalculateCameraBounds(1, 1, *engine::Camera::Main()); }
}  // namespace

void RisingHazard::OnCreate() {
  body = object().GetBelow<GenericSprite>();
  animator = object().GetBelow<SpriteAnimator>();
}

void RisingHazard::Initialize() {
  surroundings = View();
  surroundings.Expand({2 * margin, 2 * margin, 0});
}

bool RisingHazard::WrapAroundView(Vector3& position) {
  surroundings.center = engine::Camera::Main()->object().Position();
  return MiscMethods::WrapAroundBounds(position, surroundings);
}

void RisingHazard::MoveTo(Vector3 position) {
  object().SetPosition(position);
  body->ResetCollisionBoundsAfterMoving();
}

Vector3 RisingHazard::FindPlaceAroundView(float chances) {
  using Random::Range;
  Box view = View();
  Vector3 low = view.Min(), high = view.Max();
  float chance = Range(0.0f, chances);
  if (chance >= 2) return {Range(low.x - margin, high.x + margin), Range(low.y - margin, low.y - 1), 0};
  float away = Range(1.0f, margin);
  return {chance < 1 ? high.x + away : low.x - away, Range(low.y - margin, high.y + margin), 0};
}

void HazardSwarm::Show() {
  if (isAppearing) Logging::LogError("already appearing");
  isAppearing = true;
  nextTime = 0;
}

void HazardSwarm::Update() {
  constexpr float shortestPause = 0.1f;
  if (!isAppearing || GameTime::time < nextTime) return;
  auto* hazard = Pooling::Instance()->Spawn<RisingHazard>(manner.prefab, manner.findPlace());
  if (!hazard) return;
  hazard->Initialize();
  shown.push_back(hazard);
  nextTime = GameTime::time + Random::Range(shortestPause, manner.longestPause);
  Vector3 view = View().Size();
  if (static_cast<float>(shown.size()) >= view.x * view.y / manner.areaForEach) isAppearing = false;
}

void HazardSwarm::Hide() {
  if (manner.farewell && !shown.empty()) manner.farewell->Play();
  for (const auto& hazard : shown) hazard->Disappear();
  Forget();
}

void HazardSwarm::OnTeleported(Vector2 offset) const {
  for (const auto& hazard : shown) hazard->OnTeleported(offset);
}

void HazardSwarm::Forget() {
  isAppearing = false;
  shown.clear();
}
