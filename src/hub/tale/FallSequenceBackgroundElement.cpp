#include "hub/tale/FallSequenceBackgroundElement.h"

#include "audio/AudioManager.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Random.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "kit/MiscMethods.h"

using engine::Random::Range;

void FallSequenceBackgroundElement::Describe(Fields& fields) {
  MEMBERS(fields, parallaxFactor, playAudio, appearLengthTimeScale, alphaScalePlayAudio, alphaScaleNoPlayAudio);
  MEMBERS(fields, appearWithAudioAlphaAnimationCurve, mayBeMirrored);
}

void FallSequenceBackgroundElement::Appear() {
  instancesOf<FallSequenceBackgroundElement>.ForEach(&FallSequenceBackgroundElement::AppearInternal);
}

void FallSequenceBackgroundElement::OnCreate() {
  sprite = &object().Require<engine::Sprite>();
  sprite->color = Color(1, 1, 1, 0);
  sprite->flipX = mayBeMirrored && engine::Random::Value() < 0.5f;
  startPosition = object().Position();
  timeOffset = Range(0.0f, 15.0f);
  timeScale = Range(0.2f, 1.2f);
  alphaScaleMin = Range(0.2f, 0.4f);
  alphaScaleMax = Range(0.6f, 0.8f);
}

void FallSequenceBackgroundElement::OnStep() {
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera) return;
  if (!hasAppeared && MiscMethods::IsVisible({object().Position(), Vector3(1)}, *camera)) StartToAppear();
  float alpha = 1;
  if (appearStartTime >= 0) {
    float passed = GameTime::time - appearStartTime;
    float share = appearLengthTime > 0 ? std::min(1.0f, passed / appearLengthTime) : 1;
    if (share >= 0 && triggerAudio && playAudio && !std::exchange(hasTriedPlayAudio, true)) TryPlayAudio();
    alpha = hasReallyPlayedAudio ? appearWithAudioAlphaAnimationCurve.At(share) : std::max(share, 0.0f);
    if (share >= 1) appearStartTime = -1;
  }
  if (!hasAppeared) return;
  float risen = camera->object().Position().y - cameraStartHeight;
  object().SetPosition(startPosition + Vector3(0, parallaxFactor * risen, 0));
  sprite->color = Color(1, 1, 1, alpha * FlickerAlpha());
}

/// Near stars appear sooner.
void FallSequenceBackgroundElement::StartToAppear() {
  bool isNear = parallaxFactor < 0;
  appearStartTime = GameTime::time + (isNear ? Range(0.1f, 1.6f) : Range(0.5f, 3.0f));
  appearLengthTime = Range(0.8f, isNear ? 1.5f : 3.5f) * appearLengthTimeScale;
  cameraStartHeight = engine::Camera::Main()->object().Position().y;
  hasAppeared = true;
}

void FallSequenceBackgroundElement::TryPlayAudio() {
  Box view = MiscMethods::CalculateCameraBounds(1, 1, *engine::Camera::Main());
  if (ExtensionMethods::ContainsNoZ(ExtensionMethods::Contract(view, 0.5f, 0.5f, 0.2f, 5), object().Position()))
    hasReallyPlayedAudio = AudioManager::PlayHubFallingSequenceStarClip();
}

float FallSequenceBackgroundElement::FlickerAlpha() const {
  float wave = 0.5f + 0.5f * std::sin(GameTime::time * timeScale + timeOffset);
  return Lerp(alphaScaleMin, alphaScaleMax, wave) *
         (hasReallyPlayedAudio ? alphaScalePlayAudio : alphaScaleNoPlayAudio);
}
