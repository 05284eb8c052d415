#include "scenery/WindGust.h"

#include "engine/maths/Random.h"
#include "kit/GameTime.h"

using Random::Range;

void WindGust::Describe(Fields& fields) {
  MEMBERS(fields, frequency, xPositionRandomize);
  MEMBERS(fields, displacement, displacementScale);
}

void WindGust::OnCreate() {
  spriteAnimator = &object().Require<SpriteAnimator>();
  startPosition = object().Position();
  Restart();
}

void WindGust::Restart() {
  spriteAnimator->Stop();
  spriteAnimator->ShownOn().visible = false;
  nextPlayTime = GameTime::time + 1 / (frequency * Range(0.8f, 1.4f));
  displacementScaleRandomize = Range(0.6f, 1.2f);
  isPlaying = false;
}

void WindGust::EnablePlaying() {
  isPlayingEnabled = true;
  Restart();
  nextPlayTime = GameTime::time + 1 / (frequency * Range(1.2f, 1.8f));
}

void WindGust::DisablePlaying() {
  isPlayingEnabled = false;
  spriteAnimator->ShownOn().visible = false;
}

void WindGust::OnStep() {
  if (!isPlayingEnabled) return;
  if (!isPlaying && GameTime::time >= nextPlayTime) Play();
  if (isPlaying) Move();
}

void WindGust::Play() {
  const engine::ClipRef& clip = spriteAnimator->defaultClip;
  if (!clip) return;
  spriteAnimator->PlayFrom(clip, 0, clip->rate * Range(0.8f, 1.2f));
  spriteAnimator->ShownOn().visible = true;
  triggerPosition = startPosition + Vector3(Range(-0.5f, 0.5f) * xPositionRandomize, 0, 0);
  nextPlayTime = GameTime::time;
  isPlaying = true;
}

void WindGust::Move() {
  size_t frames = spriteAnimator->defaultClip->frames.size();
  float duration = static_cast<float>(frames < 2 ? 24 : frames) / spriteAnimator->Rate();
  float progress = (GameTime::time - nextPlayTime) / duration;
  spriteAnimator->ShownOn().color.a = InverseLerp(0, 0.2f, progress) * (1 - InverseLerp(0.7f, 1, progress));
  float offset = displacement.At(progress) * displacementScale * displacementScaleRandomize;
  object().SetPosition(triggerPosition + Vector3(offset, 0, 0));
  if (progress >= 1) Restart();
}
