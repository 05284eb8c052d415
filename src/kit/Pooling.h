#pragma once
#include "kit/SceneMemory.h"
#include "kit/Spawnable.h"

/// The unused instances of one template, handed out again last in, first out.
class FastPool {
 public:
  FastPool(const Object& prefab, int preloadCount);
  Spawnable* Spawn(Vector3 position, Quaternion rotation = engine::unturned);
  void Despawn(Spawnable& spawnable);
  const Object& Prefab() const { return *prefab; }

 private:
  Ref<Object> prefab;
  std::vector<Ref<Spawnable>> despawnedInstances;
};

/// The scene's pools, one for each kind of object that comes and goes often. Typed functions to spawn one stand
/// with its class, for example `FxSprite::Spawn`.
class Pooling : public Component, public OnlyOne<Pooling> {
 public:
  /// In the order of the pools; "Dummy" ones have none.
  enum class Prefab {
    None = -1,
    FxSprite,
    DiamondPhysics,
    DiamondStatic,
    Dummy1,
    FireShot,
    FallingLavaStream,
    PearlPhysics,
    PearlStatic,
    PearlRedPhysics,
    PearlRedStatic,
    PearlBluePhysics,
    PearlBlueStatic,
    CrystalPhysics,
    CrystalStatic,
    Manekineko,
    TreasureChestBigStatic,
    TreasureChestBigPhysics,
    LiquidStreamBubbles,
    Dummy5,
    FallingWaterStream,
    FallingCorruptWaterStream,
    LavaDrop,
    FireBlockFire,
    BeeShot,
    Dummy3,
    Dummy4,
    SmallText,
    SmallGem0Physics,
    SmallGem0Static,
    SmallGem1Physics,
    SmallGem1Static,
    SmallGem2Physics,
    SmallGem2Static,
    SmallGem3Physics,
    SmallGem3Static,
    SmallGem4Physics,
    SmallGem4Static,
    RoundShot,
    WaterDrip,
    RedcoinPhysics,
    RedcoinStatic,
    Dummy6,
    TeleportDropLight,
    OysterChestBubblesBurst,
    WaterfallLogFalling,
    Dummy7,
    Dummy8,
    ProgressBarMoonPoint,
    PickupSnakeTrailDot,
    PickupSecretParticles,
    BouncyRock,
    BeetleDungBall,
    BeetleDungBallFollowPath,
    TopExitSequenceStar0,
    TopExitSequenceStar1,
    TopExitSequenceStar2,
    DiscShotNoPhysics,
    DiscShotTrail,
    DiscShotPhysics,
    DragonflyFlyOff,
    TreasureChestBigPhysicsChallengeFloorPrize0,
    TreasureChestBigPhysicsChallengeFloorPrize1,
    TreasureChestBigPhysicsChallengeFloorPrize2,
    TreasureChestBigPhysicsChallengeFloorPrize3,
    TreasureChestBigPhysicsChallengeFloorPrize4,
    SkullPhysics,
    SkullStatic,
    SpikeBlock,
    TreasureChestBigPhysicsChallengeFloorPrize5,
    BouncyBubble,
    LevelPortalBackgroundStarMiddleground0,
    LevelPortalBackgroundStarMiddleground1,
    LevelPortalBackgroundStarBackground0,
    LevelPortalBackgroundStarBackground1,
    LightSquare32Centered,
    SquashBlock2x2Pooled,
    SquashBlock2x4Pooled,
    SquashBlock2x8Pooled,
    SquashBlock4x2Pooled,
    SquashBlock4x4Pooled,
    SquashBlock4x6Pooled,
    SquashBlock4x8Pooled,
    SquashBlock8x2Pooled,
    SquashBlock8x4Pooled,
    SquashBlock8x8Pooled,
    SquashBlock6x4Pooled,
    SquashBlock6x6Pooled,
    SquashBlock6x6SlipperyPooled,
    MainCharacterIcon
  };
  static constexpr int prefabCount = static_cast<int>(Prefab::MainCharacterIcon) + 1;  // the last one

  void Describe(Fields& fields) override { MEMBERS(fields, preloadInstanceCounts); }

  /// None for a kind without a pool.
  Spawnable* Spawn(Prefab prefab, Vector3 position, Quaternion rotation = engine::unturned);
  /// The same, but returns the object's T.
  template <class T>
  T* Spawn(Prefab prefab, Vector3 position, Quaternion rotation = engine::unturned) {
    Spawnable* spawned = Spawn(prefab, position, rotation);
    return spawned ? spawned->Get<T>() : nullptr;
  }
  const Object* Template(Prefab prefab) const;

 protected:
  void OnCreate() override;

 private:
  std::array<std::unique_ptr<FastPool>, prefabCount> fastPools;
  std::vector<int> preloadInstanceCounts;  // by kind; missing ones are 0
};
