#pragma once
#include "collision/Pushable.h"
#include "heroine/MainCharacterMove.h"

class BuriedPickupSensor;
class PushingLiquidStream;
class TriggerPickup;

/// Moves the heroine's box: gravity, air drag and the dragged ground become one step sideways and one up or down.
/// Whatever she touches on the way is reported to her.
class Heroine::CharacterPhysics : public Collision::Pushable {
 public:
  using TileColliderInfo = TileCollision::TileColliderInfo;
  static constexpr float Gravity = 9.2f;

  explicit CharacterPhysics(MainCharacterMove& heroine) : heroine(heroine) {}

  // Her box. She is taller when riding the dragonfly.
  static Vector3 GetBoundsOffset(bool isFlying) { return {0, isFlying ? 0.2f : 0, 0}; }
  static Box MakeBounds(Vector3 position, bool isFlying);
  static Box MakeBoundsBack(Vector3 position, bool facingRight);  // a narrow one just behind her
  static Box EnlargeExtraBounds(Box box, bool makeWider);

  void Update();
  /// Returns how far she really went. Things that hurt but are not solid end the move as a contact if
  /// `stopAtNonsolidHurtsTouchObstacles` is set; otherwise she passes through them.
  float Move(float displacement, bool movingVertically, bool stopAtNonsolidHurtsTouchObstacles,
             bool ignoreSolidBlockEmptySprites = false);
  bool FindObstacle(Side searchDirection, float searchDistance, const SpriteList& sprites,
                    Collision::Obstacle& obstacle,
                    Collision::SearchPriority priority = Collision::SearchPriority::PreferHurtsTouchOverStunBottom,
                    bool stopAtNonsolidHurtsTouchObstacles = false, bool ignoreSolidBlockEmptySprites = false) const;

  // In velocity units: 1 is 7 units a second
  void SetVelocity(Vector3 newVelocity) { velocity = newVelocity; }
  static Vector3 EnforceMinimumVelocity(Vector3 velocity);  // none sideways when she barely moves
  static Vector3 EnforceMaximumVelocity(Vector3 velocity);
  void SetVerticalVelocity(float y) { velocity = {velocity.x, y, 0}; }
  float LastRealHorizontalDisplacement() const { return lastRealHorizontalDisplacement; }
  /// Ends her fall, and returns how deep it was, even if she was moved to the next floor meanwhile.
  float EndFall() { return std::exchange(distanceFallen, 0); }
  float GapUnderFeet() const;
  TileCollision::TileFxNames InFxTile() const { return inFxTile; }
  void Clear(bool clearVelocity = true);
  void ClearAfterRespawn(bool clearVelocity);
  void AddOverlapping(TriggerPickup& zone);

  bool collisionEnabled = true;  // off, she moves through everything and nothing is reported
  bool horizontalDragEnabled = true;
  bool enforceMinimumVelocityEnabled = true;

  // As a body that level objects push
  bool IsDying() const override;  // or appearing
  bool UpdatePushingSpriteBounds() const override { return true; }
  bool IsStandingOnSprite() const override { return StandingOnSprite() != nullptr; }
  Sprite* StandingOnSprite() const override { return heroine.StandingOnSprite(); }
  bool IsInvulnerable() const override;
  Sprite* LastSpriteStoodOn() const override;
  float LastTimeStoodOnSprite() const override;
  bool IsFalling() const override { return heroine.IsFallingOrDyingFalling(); }
  bool ConsiderPartiallySolidSpritesToBeSolid() const override { return false; }
  Vector3 Velocity() const override { return velocity; }
  float BumpAgainstCeilingStunVelocity() const override { return 0.25f; }
  void Push(float displacement, bool movingVertically, Sprite& pushingSprite) override;
  bool IsSquashed(Side side, bool canPushingSpriteSquashMainCharacter, TileCollision::TileFxNames& squashedBy) override;
  void OnSquash(TileCollision::TileFxNames squashedBy) override { heroine.Squashed(squashedBy); }
  void StartHurting(float knockBackAmount, LiquidType liquidType) override;
  void Stun() override {}
  bool CanBounceOff(const SpriteColliderInfo& info) const override;
  void BounceOff(Sprite& sprite, const Box& spriteNewBounds) override;
  void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds);

 private:
  // The step
  void Accelerate();
  bool IsOnInfiniteStairs() const;
  void MoveSideways(float displacement);
  bool StopsAtHurtsTouch() const;
  void MoveBy(float displacement, bool movingVertically);

  // A sweep and what it meets
  float Sweep(float displacement, bool movingVertically, bool stopAtNonsolidHurtsTouchObstacles,
              bool ignoreSolidBlockEmptySprites);
  bool PassTile(const Collision::Obstacle& obstacle, Side face, bool stopsAtHurtsTouch);
  bool PassSprite(Sprite& sprite, Side face, bool stopsAtHurtsTouch);
  void EnterFxTile(const Collision::Obstacle& obstacle, Side face);
  TileCollision::TileFxNames LiquidAroundHer(bool checkingIfStillOverlapping) const;
  void CheckLeftFxTile(Side moveDirection);
  void CheckLeftSprites(Side moveDirection);
  void PushByLiquid(Sprite& pushingSprite, Side side);
  void PullBuriedPickups();

  // Slopes (HeroineSlopes.cpp)
  Vector3 Foot(Side side) const;
  float FindRise(float footX, Point tile, const engine::TileMap& tileMap) const;
  float WalkOrMove(float displacement, bool stopAtNonsolidHurtsTouchObstacles, bool ignoreSolidBlockEmptySprites);
  float MoveHorizontallyConsideringSlopeTiles(float displacement, engine::TileMap& tileMap,
                                              bool ignoreSolidBlockEmptySprites);
  bool LiftFrontFoot(Side direction, float footX, Point tile, engine::TileMap& tileMap,
                     bool ignoreSolidBlockEmptySprites);
  void LowerBackFoot(Side direction, float footX, Point tile, const engine::TileMap& tileMap,
                     bool ignoreSolidBlockEmptySprites);
  void FallOverPeak(Side direction, Point tile, const engine::TileMap& tileMap);

  MainCharacterMove& heroine;
  Vector3 velocity;
  float lastRealHorizontalDisplacement = 0, distanceFallen = 0;
  float lastPushDustSpawnTime = -1;
  TileCollision::TileFxNames inFxTile = TileCollision::TileFxNames::None;

  // Passed in the present move
  SpriteList ignoreSprites;
  std::vector<TileCollision::Tile> ignoreTiles;
  // Around her now
  SpriteList overlappingClouds;
  std::vector<Ref<TriggerPickup>> overlappingTriggerPickups;
  std::vector<Ref<BuriedPickupSensor>> overlappingBuriedPickupSensors;
};
