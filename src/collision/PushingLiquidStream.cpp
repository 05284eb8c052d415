#include "collision/PushingLiquidStream.h"

#include "effects/LiquidStreamBubbles.h"
#include "engine/graphics/Graphics.h"
#include "engine/maths/Random.h"
#include "kit/CachedSpriteAnimationClips.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "kit/Logging.h"

namespace {

bool IsWater(LiquidTypes type) { return type == LiquidTypes::Water || type == LiquidTypes::WaterWide; }

bool IsSameLiquid(LiquidTypes type, TileCollision::TileFxNames tile) {
  return IsWater(type) && (tile == TileCollision::TileFxNames::Water || tile == TileCollision::TileFxNames::Waterfall);
}

}  // namespace

void PushingLiquidStream::OnCreate() {
  bodySprite = object().Get<Sprite>("body");
  column = object().Get<engine::TiledSprite>("body/sprite");
  columnCollider = object().Get<engine::BoxCollider>("body/sprite");
  columnAnimator = object().Get<SpriteAnimator>("body/sprite");
  nextTimeShowSplash = GameTime::time + Random::Range(0.3f, 1.0f);
  glow.Find(*this);
  if (IsWater(liquidType)) glow.SwitchOff();
}

// Looks

engine::ClipRef PushingLiquidStream::FindClip(const std::array<const char*, 4>& sheets, std::string clip) const {
  std::string sheet = sheets[static_cast<size_t>(liquidType)];
  return CachedSpriteAnimationClips::GetAnimationClip(sheet + "SpriteAnimation", clip);
}

FxSprite::Clips PushingLiquidStream::ClipOfItsLiquid(const ClipForEachLiquid& clips) const {
  if (liquidType == LiquidTypes::Lava) return clips.lava;
  return liquidType == LiquidTypes::CorruptWater ? clips.corruptWater : clips.water;
}

void PushingLiquidStream::SetHeight(float height) {
  column->SetSize({column->Size().x, std::max(1.0f, height / engine::unitsPerPixel)});
}

void PushingLiquidStream::UpdateLight(std::optional<Vector2> intensities) {
  using engine::Graphics::ValueId;
  static const int topId = ValueId("_GradientTopY"), bottomId = ValueId("_GradientBottomY"),
                   topIntensityId = ValueId("_GradientTopIntensity"),
                   bottomIntensityId = ValueId("_GradientBottomIntensity");
  if (liquidType == LiquidTypes::Lava && !intensities) intensities = Vector2(0, 0.4f);  // it glows up to its source
  Box place = columnCollider->WorldBox();
  engine::ShaderValues values;
  values.Set(topId, place.Max().y);
  values.Set(bottomId, place.Min().y);
  if (intensities) {
    values.Set(topIntensityId, intensities->x);
    values.Set(bottomIntensityId, intensities->y);
  }
  column->Apply(values);

  if (!glow.Picture()) return;
  Object& light = glow.Picture()->object();
  light.SetPosition(place.center);
  light.SetLocalScale({light.LocalScale().x, Height() + 1.4f, light.LocalScale().z});
  glow.Show(InverseLerp(0.5f, 1, Height()));
}

void PushingLiquidStream::UpdateSideSplashes(const SideSplashes& splashes) {
  constexpr float lowest = 0.5f;
  Box box = columnCollider->WorldBox();
  if (nextTimeShowSplash >= GameTime::time || Height() <= lowest) return;
  float pause = std::min(2.0f, 2 / Height());  // high columns splash more often
  nextTimeShowSplash = GameTime::time + Random::Range(0.2f * pause, 1.5f * pause);
  lastShowSplash = (lastShowSplash + Random::Range(1, 6)) % 6;
  bool isLeft = Random::Value() > 0.5f;
  float bottom = box.Min().y, top = box.Max().y;
  float y = Random::Range(std::min(bottom + splashes.aboveBottom, top), std::max(top - splashes.belowTop, bottom));
  int clip = static_cast<int>(ClipOfItsLiquid(splashes.first)) + lastShowSplash;
  FxSprite::Spawn({isLeft ? box.Min().x : box.Max().x, y, 0}, static_cast<FxSprite::Clips>(clip), !isLeft,
                  splashes.order);
}

// Bodies

void PushingLiquidStream::OnSpriteEntered(Side side, const Box& bounds, TileCollision::TileFxNames inTileFxName) {
  if (!IsSameLiquid(liquidType, inTileFxName)) SpawnSpriteEnteredSplashFxSprite(side, bounds);
}

void PushingLiquidStream::OnSpriteLeft(Side side, const Box& bounds, TileCollision::TileFxNames inTileFxName) {
  OnSpriteEntered(side, bounds, inTileFxName);
}

void PushingLiquidStream::SpawnSpriteEnteredSplashFxSprite(Side side, const Box& bounds) {
  using enum FxSprite::Clips;
  if (liquidType == LiquidTypes::None) return Logging::LogError("unexpected liquid type");
  FxSprite::Clips top =
      ClipOfItsLiquid({RisingWaterStreamTopSplash, RisingLavaStreamTopSplash, RisingCorruptWaterStreamTopSplash});
  FxSprite::Clips flank =
      ClipOfItsLiquid({RisingWaterStreamSideSplash, RisingLavaStreamSideSplash, RisingCorruptWaterStreamSideSplash});

  constexpr float inset = 0.05f, above = 0.2f;
  Vector3 min = bodySprite->Bounds().Min(), max = bodySprite->Bounds().Max();
  float x = Clamp(bounds.center.x, min.x + inset, max.x - inset);
  float y = Clamp(bounds.center.y, min.y + inset, max.y - inset);
  if (side == Side::Top) FxSprite::Spawn({x, max.y + above, 0}, top);
  if (side == Side::Bottom) FxSprite::Spawn({x, min.y - above, 0}, top);
  if (side == Side::Left) FxSprite::Spawn({min.x, y, 0}, flank);
  if (side == Side::Right) FxSprite::Spawn({max.x, y, 0}, flank, false);
}

LiquidStreamBubbles* PushingLiquidStream::SpawnInsideLiquidBubbles() {
  return LiquidStreamBubbles::Spawn(object().Position(), bodySprite);
}

std::vector<PushingLiquidStream*> PushingLiquidStream::Overlapping(const Box& bounds) {
  std::vector<PushingLiquidStream*> found;
  instancesOf<PushingLiquidStream>.ForEach([&](PushingLiquidStream& stream) {
    if (stream.IsActiveAndEnabled() && stream.bodySprite->Bounds().Overlaps(bounds)) found.push_back(&stream);
  });
  return found;
}
