#include "scenery/WaveDecoration.h"

#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

using Random::Range;

void WaveDecoration::Describe(Fields& fields) {
  MEMBERS(fields, speed, movementOffset, fadeDuration, sprite);
  MEMBERS(fields, particleSpawnInterval, particleHeightRange);
}

void WaveDecoration::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (chunk.flip) movementOffset.x = -movementOffset.x;
}

void WaveDecoration::OnFirstRun() {
  if (!sprite) sprite = object().GetBelow<engine::TiledSprite>();
  from = sprite->object().Position();
  to = object().Position() + movementOffset;
  if (speed > 0) movementDuration = glm::length(movementOffset) / speed;
  if (2 * fadeDuration > movementDuration)
    Logging::LogError("Fade in and out duration can't be longer than the movement total duration.");
  startTime = GameTime::time;
}

void WaveDecoration::OnStep() {
  if (movementDuration <= 0) return;  // it stands still
  float time = engine::Repeat(GameTime::time - startTime, movementDuration);
  sprite->object().SetPosition(Lerp(from, to, time / movementDuration));
  sprite->color = Color::white.WithAlpha(Alpha(time));
  bool isWhole = time >= fadeDuration && time <= movementDuration - fadeDuration;
  if (isWhole && GameTime::time > lastParticleSpawn + particleSpawnInterval) ShedDrop();
}

float WaveDecoration::Alpha(float time) const {
  float toEnd = std::min(time, movementDuration - time);
  return toEnd < fadeDuration ? std::pow(toEnd / fadeDuration, 4.0f) : 1;
}

void WaveDecoration::ShedDrop() {
  using Clips = FxSprite::Clips;
  lastParticleSpawn = GameTime::time;
  float width = sprite->Size().x * engine::unitsPerPixel;
  Vector3 place(Range(-0.5f, 0.5f) * width, Range(-1.0f, 1.0f) * particleHeightRange, 0);
  FxSprite::Spawn(object().Position() + place,
                  Range(0.0f, 1.0f) > 0.5f ? Clips::WaterfallWaterParticles1 : Clips::WaterfallWaterParticles2, false,
                  -6);
}
