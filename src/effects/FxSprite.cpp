#include "effects/FxSprite.h"

#include "engine/maths/Random.h"
#include "heroine/MainCharacterMove.h"
#include "kit/CachedSpriteAnimationClips.h"
#include "kit/Logging.h"
#include "kit/Pooling.h"

namespace {

using Clips = FxSprite::Clips;

/// Clips of one sheet: a value, or a row of values, and the clip's name, which then ends with a rising number.
struct Binding {
  std::string_view sheet;
  Clips first;
  std::string_view clip;
  int count = 1;
  int firstNumber = 0;
};

constexpr Binding bindings[] = {
    {"mainCharacter", Clips::MainCharacterLand, "dustLand"},
    {"mainCharacter", Clips::MainCharacterJump, "dustJump"},
    {"mainCharacter", Clips::MainCharacterLandMoving, "dustLandMoving"},
    {"mainCharacter", Clips::MainCharacterJumpMoving, "dustJumpMoving"},
    {"mainCharacter", Clips::MainCharacterKnockingBack, "dustHit"},
    {"mainCharacter", Clips::MainCharacterBumpHead, "dustBumpHead"},
    {"mainCharacter", Clips::MainCharacterDisappearSmokeFast, "disappearSmokeFast"},
    {"mainCharacter", Clips::MainCharacterDustEnterCloud, "dustEnterCloud"},
    {"mainCharacter", Clips::MainCharacterDustEnterCloudCorner, "dustEnterCloudCorner"},
    {"mainCharacter", Clips::MainCharacterBallBreak, "ballBreak"},
    {"mainCharacter", Clips::MainCharacterBounceOffEnemySparks, "bounceOffEnemySparks"},
    {"mainCharacter", Clips::MainCharacterLandBig, "dustLandBig"},
    {"mainCharacter", Clips::MainCharacterLandBiggest, "dustLandBiggest"},
    {"mainCharacter", Clips::MainCharacterDisappearSmoke, "disappearSmoke"},
    {"mainCharacter", Clips::MainCharacterRunDust, "dustRun"},
    {"mainCharacter", Clips::MainCharacterBumpSide, "dustBumpSide"},
    {"mainCharacter", Clips::MainCharacterInsideBubbleBurst, "insideBubbleBurst"},
    {"mainCharacter", Clips::MainCharacterPortalOpen, "port_portIn"},
    {"mainCharacter", Clips::MainCharacterPortalGradientOpen, "portGradient_portIn"},
    {"mainCharacter", Clips::MainCharacterPortalClose, "port_portOut"},
    {"mainCharacter", Clips::MainCharacterPortalGradientClose, "portGradient_portOut"},
    {"mainCharacter", Clips::MainCharacterBounceOffEnemyWithBouncyBootsSparks0, "bounceOffEnemyWithBouncyBootsSparks",
     2},
    {"mainCharacter", Clips::MainCharacterPortalOpenPink, "port_portInPink"},
    {"mainCharacter", Clips::MainCharacterPortalGradientOpenPink, "portGradient_portInPink"},
    {"crumblingPlatform", Clips::CrumblingPlatformParticles0, "particles"},
    {"crumblingPlatform", Clips::CrumblingPlatformParticles1, "particles1"},
    {"fallingLavaStream", Clips::FallingLavaStreamFoamSplashOnce, "streamFoamSplashOnce"},
    {"fallingLavaStream", Clips::FallingLavaStreamSmallSideSplash0, "smallSideSplash", 6},
    {"pickup", Clips::PickupAppearSmall, "appearSmall"},
    {"pickup", Clips::PickupPullupDust, "pullupDust"},
    {"pickup", Clips::MainCharacterDisappear, "disappear"},
    {"pickup", Clips::PickupDisappear, "disappearSmall"},
    {"pickup", Clips::PickupAppear, "appear"},
    {"pickup", Clips::PickupAppear2, "appear", 2, 2},
    {"pickup", Clips::PickupUndergroundSpark1, "undergroundSpark", 4, 1},
    {"spikyPillar", Clips::SpikyPillarDust, "dust"},
    {"risingWaterStream", Clips::RisingWaterStreamTopSplash, "topSplash"},
    {"risingWaterStream", Clips::RisingWaterStreamSideSplash, "sideSplash"},
    {"risingWaterStream", Clips::RisingWaterStreamSmallSideSplash0, "smallSideSplash", 6},
    {"fallingWaterStream", Clips::FallingWaterStreamFoamSplashOnce, "streamFoamSplashOnce"},
    {"fallingWaterStream", Clips::FallingWaterStreamSmallSideSplash0, "smallSideSplash", 6},
    {"risingLavaStream", Clips::RisingLavaStreamSmallSideSplash0, "smallSideSplash", 6},
    {"risingLavaStream", Clips::RisingLavaStreamTopSplash, "topSplash"},
    {"risingLavaStream", Clips::RisingLavaStreamSideSplash, "sideSplash"},
    {"rainyCloud", Clips::RainyCloudRainDropSplash, "rainDropSplash"},
    {"spikyTurny", Clips::SpikyTurnyStunnedRecoverDust, "stunnedRecoverDust"},
    {"lizard", Clips::LizardSmokeDying, "smokeDying"},
    {"switchPlatform", Clips::SwitchPlatformDust1, "dust1"},
    {"facePlatformShoot", Clips::FacePlatformShootHitDust, "hitDust"},
    {"rotoball", Clips::RotoballSmokeTrail0, "smokeTrail", 2},
    {"rotoball", Clips::RotoballSparks0, "sparks0"},
    {"rotoball", Clips::RotoballSparks1, "sparks", 2, 1},
    {"clayhead", Clips::ClayheadSpawnDust0, "spawnDust", 2},
    {"mossSplash", Clips::World1_2MossSplash, "right"},
    {"risingCorruptStream", Clips::RisingCorruptWaterStreamTopSplash, "topSplash"},
    {"risingCorruptStream", Clips::RisingCorruptWaterStreamSideSplash, "sideSplash"},
    {"risingCorruptStream", Clips::RisingCorruptWaterStreamSmallSideSplash0, "smallSideSplash", 6},
    {"fallingCorruptWaterStream", Clips::FallingCorruptWaterStreamSmallSideSplash0, "smallSideSplash", 6},
    {"fallingCorruptWaterStream", Clips::FallingCorruptWaterStreamFoamSplashOnce, "streamFoamSplashOnce"},
    {"spikeRow", Clips::SpikeRowPuff0, "puff", 4},
    {"spikeRow", Clips::SpikeRowSmallPuff0, "smallpuff", 2},
    {"storySlates", Clips::StorySlatePiecePuff0, "storySlatePuff", 4},
    {"bouncyRock", Clips::BouncyRockBounceDust, "dustBounce"},
    {"beetle", Clips::BeetleDungBallBounceDust, "dungBall_dustBounce"},
    {"mossSplash1-4", Clips::World1_4MossSplash, "right"},
    {"levelPortal", Clips::LevelPortal_CeilingDust1, "ceilingDust1"},
    {"levelPortal", Clips::LevelPortal1_0_ButtonDust, "button_dust2"},
    {"elevator", Clips::Elevator_SlideDust, "slideDust"},
    {"elevator", Clips::Elevator_LandingDust, "landingDust"},
    {"elevatorButton", Clips::Elevator_ButtonDust, "dust"},
    {"rainSplashSpawner", Clips::RainSplash0, "rainSplash", 3},
    {"templeEntrance", Clips::TempleRisingDust0, "risingDust", 2},
    {"buriedPickupSensor", Clips::BuriedPickupSensorCollisionDust, "collisionDust"},
    {"propellerPlatform", Clips::PropellerPlatformSmokeTrail, "smokeTrail"},
    {"wallSlamSmoke", Clips::WallSlamSmoke0, "wallSlamSmoke", 2},
    {"bouncyFireball", Clips::BouncyFireballAppearingSplash, "appearingSplash"},
    {"bouncyFireball", Clips::BouncyFireballDisappearingSplash, "disappearingSplash"},
    {"floorButton1_2", Clips::LevelPortal1_2_ButtonDust, "button_dust"},
    {"floorButton1_3", Clips::LevelPortal1_3_ButtonDust, "button_dust"},
    {"waterfallDecoration", Clips::WaterfallWaterParticles1, "waterParticles_", 2, 1},
    {"challengeFloorSlots", Clips::ChallengeFloorEntranceSlotStop, "slot_stopVFX"},
    {"floorButton1_7", Clips::GreyFloorButton_Dust, "button_dust"},
};

std::array<engine::ClipRef, FxSprite::clipCount> cachedClips;
bool isInitialised = false, isLevelAboutToUnload = false;

bool CheckLevel() {
  if (isLevelAboutToUnload) Logging::LogWarning("level is about to unload so don't do anything");
  return !isLevelAboutToUnload;
}

}  // namespace

void FxSprite::Initialise() {
  isLevelAboutToUnload = false;
  if (std::exchange(isInitialised, true)) return;
  for (const Binding& binding : bindings)
    for (int i = 0; i < binding.count; ++i) {
      std::string clip(binding.clip);
      if (binding.count > 1) clip += std::to_string(binding.firstNumber + i);
      cachedClips[static_cast<size_t>(binding.first) + static_cast<size_t>(i)] =
          CachedSpriteAnimationClips::GetAnimationClip(std::string(binding.sheet) + "SpriteAnimation", clip);
    }
}

void FxSprite::Preload() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  Vector3 away(-10000);
  if (heroine) away = heroine->object().Position() + Vector3(0, 30, 0);
  for (size_t i = 0; i < cachedClips.size(); ++i)
    if (cachedClips[i]) Spawn(away, static_cast<Clips>(i), true, -10);
}

void FxSprite::OnLevelAboutToUnload() { isLevelAboutToUnload = isInitialised; }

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
