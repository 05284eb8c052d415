#include "effects/SpriteEffects.h"

#include "collision/Collision.h"
#include "engine/graphics/Graphics.h"
#include "engine/maths/Random.h"
#include "engine/sprites/ClippedSprite.h"
#include "engine/time/Time.h"
#include "kit/GameTime.h"

using Random::Range;

float& ShimmeringScript::Timer() const {
  static std::vector<float> timers;  // they go on over changes of level
  auto index = static_cast<size_t>(std::max(id, 0));
  if (index >= timers.size()) timers.resize(index + 1);
  return timers[index];
}

void ShimmeringScript::OnFirstRun() {
  if (Timer() == 0) Timer() = offset;
  Show();
}

void ShimmeringScript::OnStep() {
  Timer() += engine::Time::Delta();
  Show();
}

void ShimmeringScript::Show() const {
  auto& colour = object().Require<ActuallyChangeColor>();
  colour.color.a = amplitude > 0 ? std::abs(std::sin(Timer() / amplitude)) : 0;
  colour.ForceUpdate();
}

void SpriteAlphaCurve::Describe(Fields& fields) { MEMBERS(fields, alpha, alphaMultiplier, timeOffsetRandomize); }

void SpriteAlphaCurve::OnCreate() { startTime = engine::Time::Now() + Range(0.0f, timeOffsetRandomize); }

void SpriteAlphaCurve::OnStep() {
  object().Require<engine::Sprite>().color.a = alpha.At(engine::Time::Now() - startTime) * alphaMultiplier;
}

void TextMeshAlphaCurve::OnCreate() {
  startTime = engine::Time::Now();
  GameTime::Start();
}

void TextMeshAlphaCurve::OnStep() {
  object().Require<engine::TextMesh>().color.a = alpha.At(engine::Time::Now() - startTime);
}

void FadeInOut::OnStep() {
  float time = GameTime::time;
  if (engine::Sprite* sprite = object().GetBelow<engine::Sprite>())
    sprite->color.a = 0.5f + 0.3f * std::sin(3 * time) + 0.3f * std::sin(9 * time);
}

void FadeSprite::StartFading(FadeTypes type, float time) {
  object().SetActive(true);
  fadeType = type;
  fadeTime = time;
  fadeStartTime = GameTime::time;
}

void FadeSprite::OnStep() {
  if (fadeType == FadeTypes::None) return;
  float passed = GameTime::time - fadeStartTime, share = passed < fadeTime ? passed / fadeTime : 1;
  object().Require<engine::Sprite>().color.a = alpha.At(fadeType == FadeTypes::In ? share : 1 - share);
  if (share < 1) return;
  if (fadeType == FadeTypes::Out) object().SetActive(false);
  fadeType = FadeTypes::None;
}

void OffsetAnimation::OnFirstRun() {
  auto& animator = object().Require<SpriteAnimator>();
  animator.PlayFrom(animator.defaultClip, offset);
}

void SpriteDissolveMaterialHandler::OnStep() {
  static const int highlightId = engine::Graphics::ValueId("_Highlight"),
                   appearFactor = engine::Graphics::ValueId("_AppearFactor");
  highlight = Clamp01(highlight);
  dissolve = Clamp01(dissolve);
  const auto& material = object().Require<engine::Renderer>().material;
  if (!material) return;
  material->values.Set(highlightId, highlight);
  material->values.Set(appearFactor, dissolve);
}

void OutOfStepAnimation::OnCreate() {
  auto& animator = object().Require<SpriteAnimator>();
  const engine::ClipRef& clip = animator.defaultClip;
  if (clip) animator.PlayFrom(clip, Range(0.0f, clip->Length()), clip->rate + Range(-rateVariation, rateVariation));
}

void ShowAnimData::Mark(engine::Marks& marks) const {
  auto* animator = object().Get<SpriteAnimator>();
  if (!animator || !animator->defaultClip) return;
  const engine::Clip& clip = *animator->defaultClip;
  char text[50];
  std::snprintf(text, sizeof text, "%zu frames, %.2f s", clip.frames.size(), clip.Length());
  marks.Outline(animator->ShownOn().Bounds());
  marks.Note(text);
}

void PixelAligned::OnCreate() { object().SetPosition(Collision::AlignedToPixel(object().Position())); }
void GridAligned::OnCreate() { object().SetPosition(Collision::AlignedToGrid(object().Position(), gridSize)); }

void TileSprite::OnCreate() {
  OutOfStepAnimation::OnCreate();
  object().SetPosition(Collision::AlignedToPixel(object().Position()));
  auto& sprite = object().Require<engine::ClippedSprite>();
  const engine::SpriteDefinition* picture = sprite.Definition();
  if (!picture) return;
  Vector2 tile = 8.0f / picture->pixels.size;
  sprite.region = {iTile * tile, tile};
}
