// What the heroine's physics reports, and what others ask about the space around her.
#include "challenges/ChallengeFloorChallenges.h"
#include "heroine/MainCharacterMove.h"

#include "collision/FloorShadows.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "heroine/HeroineStates.h"
#include "heroine/PushingLiquidFx.h"
#include "kit/Instances.h"
#include "objects/sky/RainyCloudBody.h"
#include "pickups/BasePickup.h"
#include "services/AchievementsManager.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "stage/SaveTotem.h"

void MainCharacterMove::OnTileCollision(const BoxAgainstTileCollisionInfo& info) { states->OnTileCollision(info); }

void MainCharacterMove::OnEnteredFxTile(const TileCollision::TileColliderInfo& info, Side tileSide, Point iTile,
                                        engine::TileMap& tileMap) {
  if (TileCollision::IsLiquidTileFx(info.tileFxName)) pushingLiquidFx->OnEnteredLiquidTile(tileSide, info.tileFxName);
  states->Current().OnEnteredFxTile(info, iTile, tileMap);
}

void MainCharacterMove::OnLeftFxTile(Side tileSide, TileCollision::TileFxNames name) {
  if (TileCollision::IsLiquidTileFx(name)) pushingLiquidFx->OnLeftLiquidTile(tileSide, name);
}

void MainCharacterMove::OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) {
  static const Tag pickup = "pickup", cloud = "cloud", pushingWater = "pushingWater";
  Tag tag = info.sprite.object().tag;
  if (tag == pickup) {
    if (BasePickup* found = info.sprite.object().Get<BasePickup>()) Pickup(*found, info.spriteSide, false);
  } else if (tag == cloud) {
    ShowCloudEnterDust(info.sprite, info.spriteSide);
  } else {
    if (tag == pushingWater) {
      if (!states->IsInsidePushingLiquidStream()) states->OnEnteredPushingLiquidStream(info.sprite, info.spriteSide);
      if (!pushingLiquidFx->InsidePushingLiquidStreamSprite())
        pushingLiquidFx->OnEnteredPushingLiquidStream(info.sprite, info.spriteSide);
      if (!info.sprite.Info().IsSideHurtsTouch(info.spriteSide)) return;
    }
    states->OnSpriteCollision(info);
  }
}

void MainCharacterMove::OnPlacedInZone(TriggerPickup& zone) { characterPhysics->AddOverlapping(zone); }

// At a corner of the cloud, the dust winds round it.
void MainCharacterMove::ShowCloudEnterDust(Sprite& sprite, Side side) {
  Object* cloud = sprite.object().Parent();
  const auto* body = cloud ? cloud->Get<RainyCloudBody>() : nullptr;
  if (!body || !body->HasFullyAppeared()) return;
  Vector3 low = sprite.Bounds().Min(), high = sprite.Bounds().Max(), place = object().Position();
  bool isRight = place.x >= high.x, isAbove = place.y >= high.y;
  bool isPastCorner = side.IsVertical() ? place.y < low.y || isAbove : place.x < low.x || isRight;
  if (side.IsVertical()) isRight = side == Side::Right;
  if (side.IsHorizontal()) isAbove = side == Side::Top;
  Vector3 corner(isRight ? high.x : low.x, isAbove ? high.y : low.y, 0);
  if (isPastCorner) {
    float rotation = isRight ? (isAbove ? -90.0f : 180.0f) : (isAbove ? 0.0f : 90.0f);
    FxSprite::Spawn(corner, FxSprite::Clips::MainCharacterDustEnterCloudCorner, {.rotation = rotation});
  } else {
    (side.IsVertical() ? place.x : place.y) = side.IsVertical() ? corner.x : corner.y;
    FxSprite::Spawn(place, FxSprite::Clips::MainCharacterDustEnterCloud,
                    {.movingRight = !side.IsPositive(), .rotation = side.IsHorizontal() ? 90.0f : 0.0f});
  }
}

void Heroine::OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) {
  characterPhysics->OnSpriteRequestBoundsUpdate(sprite, newBounds);
}

void MainCharacterMove::Pickup(BasePickup& pickup, Side pickupSide, bool pickedUpInstantaneously) {
  if (IsDyingOrAppearing() || !pickup.CanBePickedUp()) return;
  if (pickup.score > 0 && !ChallengeFloorChallenges::JustStartedPearlAvoidanceWithAttractMagnetChallenge())
    CurrentGameData::SetPearls(CurrentGameData::Pearls() + pickup.score);
  bool isSkull = pickup.pickupType == BasePickup::PickupTypes::Skull;
  pickup.Pickedup(pickupSide, pickedUpInstantaneously);
  if (!isSkull) return;
  ++skullCount;
  Achievements::AchievementsManager::JesterPickedUp();
}

Box Heroine::MakeBounds() const { return CharacterPhysics::MakeBounds(object().Position(), IsFlyingBehaviour()); }

void MainCharacterMove::DrawShadow() {
  constexpr int strips = 10;
  States::BaseState& state = states->Current();
  if (!isFloorShadowEnabled || !state.CanDrawShadow()) return;
  Box box = MakeBounds();
  auto isBehindHer = [&](const SaveTotem& totem) { return totem.GetSprite().Bounds().Overlaps(box); };
  const SaveTotem* checkpoint = instancesOf<SaveTotem>.FindFirst(isBehindHer);
  Collision::DrawShadows(box, state.ShadowExtendDistance(), true, TileMaps::TileMapsInMainCharacterActionArea(),
                         Sprite::receiveShadowSprites, checkpoint ? &checkpoint->GetSprite() : nullptr, box.Min().y,
                         strips);
}

void MainCharacterMove::StoreDustFxSprite(PoolMessageReceiver* dustFxSprite) {
  if (!dustFxSprite) return;
  std::erase_if(dustFxSprites, [](const auto& dust) { return !dust || !dust->object().IsActive(); });
  dustFxSprites.push_back(dustFxSprite);
}
