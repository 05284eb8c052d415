#pragma once
#include "engine/graphics/Renderer.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Side.h"
#include "kit/Spawnable.h"
#include "objects/LiquidTypes.h"

/// A dust puff, splash or spark: plays one clip at a spot, then returns to its pool.
class FxSprite : public PoolMessageReceiver {
 public:
  enum class Clips {
    MainCharacterLand,
    MainCharacterJump,
    MainCharacterLandMoving,
    MainCharacterJumpMoving,
    MainCharacterKnockingBack,
    MainCharacterBumpHead,
    CrumblingPlatformParticles0,
    FallingLavaStreamFoamSplashOnce,
    Dummy0,
    PickupAppearSmall,
    PickupPullupDust,
    SpikyPillarDust,
    RisingWaterStreamTopSplash,
    RisingWaterStreamSideSplash,
    RisingWaterStreamSmallSideSplash0,
    RisingWaterStreamSmallSideSplash1,
    RisingWaterStreamSmallSideSplash2,
    RisingWaterStreamSmallSideSplash3,
    RisingWaterStreamSmallSideSplash4,
    RisingWaterStreamSmallSideSplash5,
    FallingWaterStreamFoamSplashOnce,
    RisingLavaStreamSmallSideSplash0,
    RisingLavaStreamSmallSideSplash1,
    RisingLavaStreamSmallSideSplash2,
    RisingLavaStreamSmallSideSplash3,
    RisingLavaStreamSmallSideSplash4,
    RisingLavaStreamSmallSideSplash5,
    RainyCloudRainDropSplash,
    MainCharacterDisappearSmokeFast,
    MainCharacterDustEnterCloud,
    MainCharacterDustEnterCloudCorner,
    SpikyTurnyStunnedRecoverDust,
    MainCharacterBallBreak,
    MainCharacterBounceOffEnemySparks,
    Dummy2,
    LizardSmokeDying,
    Dummy3,
    FallingWaterStreamSmallSideSplash0,
    FallingWaterStreamSmallSideSplash1,
    FallingWaterStreamSmallSideSplash2,
    FallingWaterStreamSmallSideSplash3,
    FallingWaterStreamSmallSideSplash4,
    FallingWaterStreamSmallSideSplash5,
    FallingLavaStreamSmallSideSplash0,
    FallingLavaStreamSmallSideSplash1,
    FallingLavaStreamSmallSideSplash2,
    FallingLavaStreamSmallSideSplash3,
    FallingLavaStreamSmallSideSplash4,
    FallingLavaStreamSmallSideSplash5,
    MainCharacterDisappear,
    SwitchPlatformDust1,
    FacePlatformShootHitDust,
    PickupDisappear,
    RotoballSmokeTrail0,
    RotoballSmokeTrail1,
    RotoballSparks0,
    Dummy1,
    ClayheadSpawnDust0,
    ClayheadSpawnDust1,
    World1_2MossSplash,
    RisingLavaStreamTopSplash,
    RisingLavaStreamSideSplash,
    RisingCorruptWaterStreamTopSplash,
    RisingCorruptWaterStreamSideSplash,
    RisingCorruptWaterStreamSmallSideSplash0,
    RisingCorruptWaterStreamSmallSideSplash1,
    RisingCorruptWaterStreamSmallSideSplash2,
    RisingCorruptWaterStreamSmallSideSplash3,
    RisingCorruptWaterStreamSmallSideSplash4,
    RisingCorruptWaterStreamSmallSideSplash5,
    FallingCorruptWaterStreamSmallSideSplash0,
    FallingCorruptWaterStreamSmallSideSplash1,
    FallingCorruptWaterStreamSmallSideSplash2,
    FallingCorruptWaterStreamSmallSideSplash3,
    FallingCorruptWaterStreamSmallSideSplash4,
    FallingCorruptWaterStreamSmallSideSplash5,
    FallingCorruptWaterStreamFoamSplashOnce,
    MainCharacterLandBig,
    MainCharacterLandBiggest,
    PickupAppear,
    PickupAppear2,
    PickupAppear3,
    PickupUndergroundSpark1,
    PickupUndergroundSpark2,
    PickupUndergroundSpark3,
    PickupUndergroundSpark4,
    SpikeRowPuff0,
    SpikeRowPuff1,
    SpikeRowPuff2,
    SpikeRowPuff3,
    SpikeRowSmallPuff0,
    SpikeRowSmallPuff1,
    MainCharacterDisappearSmoke,
    Dummy4,
    StorySlatePiecePuff0,
    StorySlatePiecePuff1,
    StorySlatePiecePuff2,
    StorySlatePiecePuff3,
    MainCharacterRunDust,
    BouncyRockBounceDust,
    BeetleDungBallBounceDust,
    World1_4MossSplash,
    LevelPortal_CeilingDust1,
    LevelPortal1_0_ButtonDust,
    Elevator_SlideDust,
    Elevator_LandingDust,
    Elevator_ButtonDust,
    RainSplash0,
    RainSplash1,
    RainSplash2,
    TempleRisingDust0,
    TempleRisingDust1,
    CrumblingPlatformParticles1,
    BuriedPickupSensorCollisionDust,
    PropellerPlatformSmokeTrail,
    WallSlamSmoke0,
    WallSlamSmoke1,
    MainCharacterBumpSide,
    BouncyFireballAppearingSplash,
    BouncyFireballDisappearingSplash,
    RotoballSparks1,
    RotoballSparks2,
    MainCharacterInsideBubbleBurst,
    LevelPortal1_2_ButtonDust,
    LevelPortal1_3_ButtonDust,
    MainCharacterPortalOpen,
    MainCharacterPortalGradientOpen,
    MainCharacterPortalClose,
    MainCharacterPortalGradientClose,
    WaterfallWaterParticles1,
    WaterfallWaterParticles2,
    ChallengeFloorEntranceSlotStop,
    MainCharacterBounceOffEnemyWithBouncyBootsSparks0,
    MainCharacterBounceOffEnemyWithBouncyBootsSparks1,
    GreyFloorButton_Dust,
    MainCharacterPortalOpenPink,
    MainCharacterPortalGradientOpenPink
  };
  static constexpr int clipCount = 137;

  struct Look {
    bool movingRight = true;  // else mirrored
    int order = 2;
    float randomizeSpeed = 0;
    float fpsMultiplier = 1;
    float rotation = 0;  // degrees
    engine::SortingLayer layer = engine::SortingLayer::Foreground;
  };
  /// None where the scene has no pools.
  static FxSprite* Spawn(Vector3 position, Clips clip, const Look& look);
  static FxSprite* Spawn(Vector3 position, Clips clip, bool movingRight = true, int order = 2) {
    return Spawn(position, clip, Look{movingRight, order});
  }

  void PlayClip(Clips clip, bool movingRight, engine::SortingLayer layer, int order, float fpsMultiplier);

  static void Initialise();
  static void Preload();
  static void OnLevelAboutToUnload();
  /// What a liquid throws up where something enters or leaves it.
  static Clips GetSplash(LiquidTypes liquidType, Side side, bool& flipX);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Ref<SpriteAnimator> spriteAnimator;
};
