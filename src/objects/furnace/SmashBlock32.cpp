#include "objects/furnace/SmashBlock32.h"

#include "effects/FxSprite.h"
#include "kit/GameTime.h"

void SmashBlock32::Describe(Fields& fields) {
  MEMBERS(fields, displacementCurve, displacementScale, displacementCurveSpeed, displacementOffset);
}

void SmashBlock32::OnCreate() {
  startPosition = object().Position();
  bodySprite = object().Get<Sprite>("body");
  zone.FindBelow(*this);
}

void SmashBlock32::OnStep() {
  constexpr float cycle = 3.5f, steamTime = 0.18f;
  if (zone.Take()) {
    startTime = GameTime::time;
    lastTime = 0;
    hasReleasedSteam = false;
  }
  float time = zone.IsTaken() ? std::fmod(GameTime::time - startTime, cycle) : 0;
  if (time < std::exchange(lastTime, time)) hasReleasedSteam = false;
  if (time >= steamTime && !std::exchange(hasReleasedSteam, true)) ReleaseSteam();
  PlaceAt(time);
  zone.StayInPlace();
}

void SmashBlock32::PlaceAt(float time) {
  float offset = displacementCurve.At(time * displacementCurveSpeed) * displacementScale + displacementOffset;
  object().SetPosition(startPosition + Vector3(offset, 0, 0));
}

/// Two puffs, from the upper and the lower corner of its back.
void SmashBlock32::ReleaseSteam() const {
  using Random::Range;
  constexpr float far = 0.4f, near = 0.1f;
  bool strikesRight = displacementScale > 0;
  Vector3 low = bodySprite->Bounds().Min(), high = bodySprite->Bounds().Max();
  for (bool isUpper : {true, false}) {
    float x = strikesRight ? low.x + Range(0.0f, far) : high.x - Range(0.0f, far);
    float y = isUpper ? high.y + Range(-far, near) : low.y + Range(-near, far);
    FxSprite::Spawn({x, y, 0}, FxSprite::Clips::FacePlatformShootHitDust,
                    {.movingRight = isUpper != strikesRight,
                     .order = 5,
                     .fpsMultiplier = Range(0.8f, 1.2f),
                     .rotation = strikesRight ? 270.0f : 90.0f});
  }
}

void SmashBlock32::BeginAnew() { zone.Arm(); }
