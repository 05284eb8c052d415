#include "scenery/BackgroundSprites.h"

#include "engine/device/Screen.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

using engine::unitsPerPixel;
using Random::Range;

void BackgroundIllustration::Describe(Fields& fields) { MEMBERS(fields, alphaCurve, positionCurve, bob, showWidth); }

void BackgroundIllustration::OnFirstRun() {
  sprite = &object().Require<engine::Sprite>();
  shadow = object().Get<engine::Sprite>("shadow");
  startPosition = object().Position();
  int height = engine::Screen::Height();
  if (height < 960 || height == 1440) startPosition.y -= 3;  // these screens show less of the sky
  sprite->visible = false;
  if (!shadow) return;
  startPositionShadow = shadow->object().Position();
  shadow->visible = false;
}

void BackgroundIllustration::OnLateStep() {
  const Heroine* heroine = Heroine::Instance();
  float x = heroine ? heroine->object().Position().x : 0;
  bool isNear = heroine && std::abs(x - startPosition.x) <= showWidth * 0.5f;
  sprite->visible = isNear;
  if (shadow) shadow->visible = isNear;
  if (isNear) Show(x, (x - startPosition.x) / showWidth + 0.5f);
}

void BackgroundIllustration::Show(float heroineX, float share) {
  bool isLow = bob && std::fmod(GameTime::time, 2.0f) < 1;
  object().SetPosition(
      {heroineX - positionCurve.At(share) * 1.2f, startPosition.y - (isLow ? unitsPerPixel : 0), startPosition.z});
  sprite->color.a = alphaCurve.At(share);
  if (!shadow) return;
  shadow->color.a = sprite->color.a;
  Vector3 place = shadow->object().Position();
  shadow->object().SetPosition({place.x, startPositionShadow.y, place.z});
}

void BackgroundIsland::Describe(Fields& fields) {
  MEMBERS(fields, waveAmplitude, waveAmplitudeRandomize);
  MEMBERS(fields, waveFrequency, waveFrequencyRandomize);
}

void BackgroundIsland::OnFirstRun() {
  startPosition = object().Position();
  waveTimeOffset = Range(0.0f, 15.0f);
  waveAmplitude += Range(-0.5f, 0.5f) * waveAmplitudeRandomize;
  waveFrequency += Range(-0.5f, 0.5f) * waveFrequencyRandomize;
}

void BackgroundIsland::OnStep() {
  float wave = std::sin(GameTime::time * waveFrequency + waveTimeOffset);
  object().SetPosition(startPosition + Vector3(0, wave * waveAmplitude * unitsPerPixel, 0));
}

void Background1_6::OnFirstRun() {
  auto& sprite = object().Require<engine::Sprite>();
  engine::Camera* camera = engine::Camera::Main();
  Vector3 size = sprite.Bounds().Size();
  if (!camera || size.x <= 0 || size.y <= 0) return;
  Vector3 view = ExtensionMethods::Expanded(MiscMethods::CalculateCameraBounds(1, 1, *camera), 0.1f).Size();
  sprite.scale = {sprite.scale.x * view.x / size.x, sprite.scale.y * view.y / size.y, 1};
}
