// How the surroundings act on a body: moving solids, streams of liquid, and liquid tiles.
#include "collision/PushingLiquidStream.h"
#include "collision/SpritePhysics.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "effects/LiquidStreamBubbles.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

using TileCollision::TileFxNames;

void SpritePhysics::Push(float displacement, bool movingVertically, Sprite& pushingSprite) {
  if (displacement == 0) return Logging::LogError("displacement should be nonzero");
  if (isStateSquashed) return;
  Side direction = Side::FromDisplacement(displacement, movingVertically);
  if (Sprite::IsEnterFxTag(pushingSprite.object())) return EnterFxSprite(pushingSprite, direction);

  ignoreSprites = {&pushingSprite};
  if (movingVertically)
    Move(displacement, true);
  else
    MoveHorizontally(displacement);
  bool isStandingOnPusher = &pushingSprite == standingOnSprite;
  float& along = movingVertically ? velocity.y : velocity.x;
  if (!isStandingOnPusher && GameTime::deltaTime > 0) along += Clamp(displacement / GameTime::deltaTime * 0.1f, -1, 1);

  constexpr float quietTime = 0.2f;  // between two reports of one pusher
  bool isRepeated = lastWasPushedBySprite == &pushingSprite && GameTime::time - lastWasPushedTime < quietTime;
  lastWasPushedBySprite = &pushingSprite;
  lastWasPushedTime = GameTime::time;
  if (!isRepeated && onPushMethod) onPushMethod(isStandingOnPusher);
  if (isStateSquashed || glm::dot(autojump, autojump) < 1e-10f) return;
  if (direction == Side::Top)
    velocity = {autojump, 0};
  else if (!movingVertically && Sign(autojump.x) != Sign(displacement))
    velocity.x = autojump.x = -autojump.x;
}

bool SpritePhysics::IsSquashed(Side side, bool canPushingSpriteSquash, TileFxNames& squashedBy) {
  constexpr float reach = 0.0501f;
  if (!canBeSquashed || !canPushingSpriteSquash || !Collision::CollideAgainstSprites(collideAgainst)) return false;
  Collision::ObstacleSearch search = FloorSearch(reach);
  search.searchDirection = side;
  search.searchPriority = Collision::SearchPriority::PreferCanSquashMainCharacter;
  Collision::Obstacle wall;
  bool isSquashed = Collision::FindObstacle(MakeBounds(), search, wall) && wall.distance <= reach && wall.CanSquash();
  squashedBy = wall.tileColliderInfo.tileFxName;
  return isSquashed;
}

void SpritePhysics::OnSquash(TileFxNames) {
  if (!canBeSquashed) Logging::LogError("we should never be squashed");
  if (std::exchange(isStateSquashed, true)) return;
  if (onSquashMethod) onSquashMethod();
}

void SpritePhysics::StartHurting(float, LiquidType) { Logging::LogError("we should never get hurt"); }

void SpritePhysics::OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) {
  if (!Collision::CollideAgainstSprites(collideAgainst)) return;
  Collision::RespondToSpriteBoundsUpdate(sprite, newBounds, *this, MakeBounds());
  if (!SpriteCollision::Contains(&overlappingEnterFxSprites, &sprite)) return;
  PushingLiquidStream* stream = sprite.ParentPushingLiquidStream();
  if (stream && stream->PushForce() > 0 && newBounds.Overlaps(MakeBounds())) return FollowStream(sprite, newBounds);
  if (Side side = SpriteCollision::FindSpriteExitSide(MakeBounds(), newBounds); side != Side::Invalid)
    LeaveFxSprite(sprite, side);
}

// Keeps the body's place in a stream that moves.
void SpritePhysics::FollowStream(Sprite& sprite, const Box& newBounds) {
  Box old = sprite.Bounds(), body = MakeBounds();
  Vector3 oldSize = glm::max(old.Size(), Vector3(1e-6f));  // a stream may begin with no height
  Vector3 place = newBounds.Min() + (body.center - old.Min()) / oldSize * newBounds.Size();
  Vector3 reach = body.extents - Vector3(0.01f);
  Vector3 gap = glm::clamp(place, newBounds.Min() - reach, newBounds.Max() + reach) - body.center;
  for (bool movingVertically : {false, true}) {
    ignoreSprites = {&sprite};
    if (float distance = movingVertically ? gap.y : gap.x; distance != 0) Move(distance, movingVertically, &sprite);
  }
}

// Streams

void SpritePhysics::EnterFxSprite(Sprite& sprite, Side side) {
  if (SpriteCollision::Contains(&overlappingEnterFxSprites, &sprite)) return;
  overlappingEnterFxSprites.push_back(&sprite);
  PushingLiquidStream* stream = sprite.ParentPushingLiquidStream();
  if (!stream) return;
  stream->OnSpriteEntered(side, MakeBounds(), inTileFxName);
  if (!bubblesInsidePushingLiquidStream) bubblesInsidePushingLiquidStream = stream->SpawnInsideLiquidBubbles();
}

void SpritePhysics::LeaveFxSprite(Sprite& sprite, Side side) {
  std::erase_if(overlappingEnterFxSprites, [&](const auto& entry) { return entry == &sprite; });
  if (PushingLiquidStream* stream = sprite.ParentPushingLiquidStream())
    stream->OnSpriteLeft(side, MakeBounds(), inTileFxName);
  if (!bubblesInsidePushingLiquidStream || bubblesInsidePushingLiquidStream->InsideSprite() != &sprite) return;
  bubblesInsidePushingLiquidStream->SetEmission(false);
  bubblesInsidePushingLiquidStream = nullptr;
}

void SpritePhysics::LeaveFxSpritesBehind(Side side, const Sprite* staysInside) {
  Box body = MakeBounds();
  body.Expand(Vector3(0, 0.2f, 0));  // a body that bobs on the surface has not left
  for (size_t i = overlappingEnterFxSprites.size(); i-- > 0;)
    if (Sprite* sprite = overlappingEnterFxSprites[i];
        sprite && sprite != staysInside && !SpriteCollision::AreBoundsStillOverlapping(sprite->Bounds(), body))
      LeaveFxSprite(*sprite, side);
}

// Liquid tiles

void SpritePhysics::EnterFxTile(const TileColliderInfo& info, Side side, Point iTile, engine::TileMap& tileMap) {
  inTileFxName = info.tileFxName;
  Vector3 place = object->Position();
  float edge = ExtensionMethods::GetEdgeCoordinate(TileCollision::GetTileBounds(iTile, tileMap), side);
  place = ExtensionMethods::MakeFrom(Vector3(place.x, place.y, 0), edge, side);
  if (isTileFxSplashesEnabled) SpawnSplashFxSprite(inTileFxName, side, place);
  if (!bubblesInsideLiquidTile) bubblesInsideLiquidTile = LiquidStreamBubbles::Spawn(object->Position());
  if (onEnteredFxTileMethod) onEnteredFxTileMethod(info, side, iTile, tileMap);
}

void SpritePhysics::CheckFxTile(Side side) {
  if (inTileFxName == TileFxNames::None) return;
  TileFxNames now =
      TileCollision::GetOverlappingFxTile(MakeBounds(), TileMaps::TileMapsInMainCharacterActionArea(), true);
  if (now == inTileFxName || TileCollision::IsSameTileFxElement(now, inTileFxName)) return;
  TileFxNames left = std::exchange(inTileFxName, TileFxNames::None);
  if (isTileFxSplashesEnabled)
    SpawnSplashFxSprite(left, side, ExtensionMethods::GetEdgeCenter(MakeBounds(), side.Inverted()));
  if (bubblesInsideLiquidTile) bubblesInsideLiquidTile->SetEmission(false);
  bubblesInsideLiquidTile = nullptr;
  if (onLeftFxTileMethod) onLeftFxTileMethod(left, side);
}

void SpritePhysics::SpawnSplashFxSprite(TileFxNames name, Side side, Vector3 position) {
  using enum FxSprite::Clips;
  if (name == TileFxNames::None) return Logging::LogError("unexpected fx tile found");
  if (side == Side::Invalid) return;
  bool isLava = name == TileFxNames::Lava || name == TileFxNames::Lavafall;
  FxSprite::Clips clip = side.IsHorizontal() ? (isLava ? RisingLavaStreamTopSplash : RisingWaterStreamTopSplash)
                                             : (isLava ? RisingLavaStreamSideSplash : RisingWaterStreamSideSplash);
  FxSprite::Spawn(position, clip, side != Side::Right);
}
