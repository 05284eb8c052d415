#include "objects/PushingLiquidStream.h"

#include "camera_fx/FxSprite.h"
#include "camera_fx/Lighting.h"
#include "camera_fx/LiquidStreamBubbles.h"
#include "engine/graphics/Graphics.h"
#include "engine/sprites/Sprite.h"
#include "frame/Logging.h"

using engine::Box, engine::Vector3;

std::vector<engine::Ref<PushingLiquidStream>> PushingLiquidStream::instances;

namespace {

bool IsWater(LiquidTypes type) { return type == LiquidTypes::Water || type == LiquidTypes::WaterWide; }

bool IsSameLiquid(LiquidTypes type, TileCollision::TileFxNames tile) {
  return IsWater(type) && (tile == TileCollision::TileFxNames::Water || tile == TileCollision::TileFxNames::Waterfall);
}

}  // namespace

void PushingLiquidStream::OnCreate() {
  bodySprite = object().Get<Sprite>("body");
  instances.push_back(this);
  overlaySprite = object().Get<engine::Sprite>("overlaySprite");
  if (!overlaySprite) return;
  overlayStartAlpha = overlaySprite->color.a;
  if (IsWater(liquidType) || !Lighting::IsOn()) overlaySprite->object().SetActive(false);
}

void PushingLiquidStream::OnDestroyed() {
  std::erase_if(instances, [this](const auto& entry) { return entry == this; });
}

void PushingLiquidStream::ShadeColumn(engine::Renderer& column, const Box& place) {
  static const int topId = engine::Graphics::ValueId("_GradientTopY"),
                   bottomId = engine::Graphics::ValueId("_GradientBottomY");
  engine::ShaderValues values;
  values.Set(topId, place.Max().y);
  values.Set(bottomId, place.Min().y);
  column.Apply(values);
}

void PushingLiquidStream::PlaceOverlay(Vector3 middle, float height) {
  if (!overlaySprite) return;
  overlaySprite->object().SetPosition(middle);
  Vector3 scale = overlaySprite->object().LocalScale();
  overlaySprite->object().SetLocalScale({scale.x, height + 1.4f, scale.z});
  overlaySprite->color.a = overlayStartAlpha * engine::InverseLerp(0.5f, 1, height);
}

void PushingLiquidStream::OnSpriteEntered(Side side, const Box& bounds, TileCollision::TileFxNames inTileFxName) {
  if (!IsSameLiquid(liquidType, inTileFxName)) SpawnSpriteEnteredSplashFxSprite(side, bounds);
}

void PushingLiquidStream::OnSpriteLeft(Side side, const Box& bounds, TileCollision::TileFxNames inTileFxName) {
  OnSpriteEntered(side, bounds, inTileFxName);
}

void PushingLiquidStream::SpawnSpriteEnteredSplashFxSprite(Side side, const Box& bounds) {
  using enum FxSprite::Clips;
  FxSprite::Clips top = RisingWaterStreamTopSplash, flank = RisingWaterStreamSideSplash;
  if (liquidType == LiquidTypes::Lava)
    top = RisingLavaStreamTopSplash, flank = RisingLavaStreamSideSplash;
  else if (liquidType == LiquidTypes::CorruptWater)
    top = RisingCorruptWaterStreamTopSplash, flank = RisingCorruptWaterStreamSideSplash;
  else if (!IsWater(liquidType))
    return Logging::LogError("unexpected liquid type");

  constexpr float inset = 0.05f, above = 0.2f;
  Vector3 min = bodySprite->Bounds().Min(), max = bodySprite->Bounds().Max();
  float x = engine::Clamp(bounds.center.x, min.x + inset, max.x - inset);
  float y = engine::Clamp(bounds.center.y, min.y + inset, max.y - inset);
  if (side == Side::Top) FxSprite::Spawn({x, max.y + above, 0}, top);
  if (side == Side::Bottom) FxSprite::Spawn({x, min.y - above, 0}, top);
  if (side == Side::Left) FxSprite::Spawn({min.x, y, 0}, flank);
  if (side == Side::Right) FxSprite::Spawn({max.x, y, 0}, flank, false);
}

LiquidStreamBubbles* PushingLiquidStream::SpawnInsideLiquidBubbles() {
  return LiquidStreamBubbles::Spawn(object().Position(), bodySprite);
}

float PushingLiquidStream::FindWaterLoopVolume() {
  float loudest = -1;
  for (const auto& stream : instances)
    if (stream)
      if (float volume = stream->FindProximityVolume(); volume > 0) loudest = std::max(loudest, volume);
  return loudest;
}
