#include "effects/FxSprite.h"

#include "engine/device/Device.h"
#include "engine/maths/Random.h"
#include "heroine/Heroine.h"
#include "kit/CachedSpriteAnimationClips.h"
#include "kit/Logging.h"
#include "kit/Pooling.h"
#include "kit/SceneMemory.h"

namespace {

using Clips = FxSprite::Clips;

constexpr struct {
  std::string_view sheet, clip;
} effects[] = {
#define EFFECT(name, sheet, clip) {sheet, clip},
#include "effects/FxClips.inc"
#undef EFFECT
};

std::array<engine::ClipRef, std::size(effects)> cachedClips;
bool isInitialised = false, isLevelAboutToUnload = false;
const ForgetScene forget([](SceneMemory::Moment moment) {
  if (moment == SceneMemory::Moment::LevelAboutToUnload) isLevelAboutToUnload = isInitialised;
});

bool CheckLevel() {
  if (isLevelAboutToUnload) Logging::LogWarning("level is about to unload so don't do anything");
  return !isLevelAboutToUnload;
}

}  // namespace

void FxSprite::Initialise() {
  isLevelAboutToUnload = false;
  if (std::exchange(isInitialised, true)) return;
  bool tellsAuthors = engine::Device::Platform() == engine::Device::Kind::Editor;
  for (size_t i = 0; i < cachedClips.size(); ++i) {
    if (auto [sheet, clip] = effects[i]; !sheet.empty())
      cachedClips[i] =
          CachedSpriteAnimationClips::GetAnimationClip(std::string(sheet) + "SpriteAnimation", std::string(clip));
    if (!cachedClips[i] && tellsAuthors)
      Logging::LogWarning("couldn't find animation for fx sprite: " + engine::NameOf(static_cast<Clips>(i)) + " " +
                          std::to_string(i));
  }
}

void FxSprite::Preload() {
  Heroine* heroine = Heroine::Instance();
  Vector3 away(-10000);
  if (heroine) away = heroine->object().Position() + Vector3(0, 30, 0);
  for (size_t i = 0; i < cachedClips.size(); ++i)
    if (cachedClips[i]) Spawn(away, static_cast<Clips>(i), true, -10);
}

FxSprite* FxSprite::Spawn(Vector3 position, Clips clip, const Look& look) {
  Pooling* pooling = Pooling::Instance();
  auto* spawned =
      pooling ? pooling->Spawn<FxSprite>(Pooling::Prefab::FxSprite, position, engine::Turned(look.rotation)) : nullptr;
  if (!spawned) return nullptr;
  float half = look.randomizeSpeed * 0.5f;
  float speed = half == 0 ? 1 : std::max(0.0f, 1 + Random::Range(-half, half));
  spawned->PlayClip(clip, look.movingRight, look.layer, look.order, look.fpsMultiplier * speed);
  return spawned;
}

void FxSprite::PlayClip(Clips clip, bool movingRight, engine::SortingLayer layer, int order, float fpsMultiplier) {
  if (!CheckActive() || !CheckLevel()) return;
  engine::Sprite& sprite = spriteAnimator->ShownOn();
  sprite.sortingLayer = layer;
  sprite.order = order;
  sprite.flipX = !movingRight;
  sprite.color = Color::white;
  const engine::ClipRef& found = cachedClips[static_cast<size_t>(clip)];
  sprite.visible = found != nullptr;
  if (found) return spriteAnimator->PlayFrom(found, 0, found->rate * fpsMultiplier);
  spriteAnimator->Stop();
  Logging::LogError("tried to show clip which wasn't loaded: " + engine::NameOf(clip) + " in scene " +
                    engine::Scenes::ActiveName());
}

void FxSprite::OnCreate() {
  if (CheckLevel()) spriteAnimator = object().GetBelow<SpriteAnimator>();
  if (auto* spawnable = object().Get<Spawnable>()) spawnable->endsByItself = true;
}

void FxSprite::OnStep() {
  if (!isLevelAboutToUnload && !spriteAnimator->IsPlaying()) DespawnOrDestroy();
}

FxSprite::Clips FxSprite::GetSplash(LiquidTypes liquidType, Side side, bool& flipX) {
  Clips top = Clips::RisingWaterStreamTopSplash, small = Clips::FallingWaterStreamSmallSideSplash0;
  flipX = false;
  switch (liquidType) {
    case LiquidTypes::Water: break;
    case LiquidTypes::WaterWide: small = Clips::RisingWaterStreamSmallSideSplash0; break;
    case LiquidTypes::Lava:
      top = Clips::RisingLavaStreamTopSplash;
      small = Clips::RisingLavaStreamSmallSideSplash0;
      break;
    case LiquidTypes::CorruptWater:
      top = Clips::RisingCorruptWaterStreamTopSplash;
      small = Clips::RisingCorruptWaterStreamSmallSideSplash0;
      break;
    default: Logging::LogError("unexpected liquid type"); return top;
  }
  if (side.IsHorizontal()) return top;
  if (side == Side::Invalid) {
    Logging::LogError("unexpected side");
    return top;
  }
  flipX = side == Side::Left;
  return static_cast<Clips>(static_cast<int>(small) + Random::Range(0, 6));
}
