#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "heroine/Heroine.h"
#include "heroine/HeroineTypes.h"
#include "kit/Spawnable.h"

class BaseControls;
class BasePickup;
class BouncyFlower;
class DragonflyFlyOff;
class SaveTotem;
class SpriteTrail;
class TeleportDropLight;
class TriggerPickup;
namespace VexaUI {
enum class UIEndOfRunExitType;
}
namespace engine {
class ParticleSystem;
}

/// The whole heroine. The player drags the ground under her; her parts turn that into a walk, and her states say what
/// she does. Other code reaches her through `Instance` and never keeps a reference.
///
/// Her frame: controls, ground drag, box physics, states, liquid effects.
class MainCharacterMove : public Heroine {
 public:
  class EndOfGeneratedLevelRunSequence;

  static MainCharacterMove* Instance() { return static_cast<MainCharacterMove*>(Heroine::Instance()); }

  MainCharacterMove();
  ~MainCharacterMove() override;

  void Describe(Fields& fields) override;

  // What she is doing
  bool IsAppearing() const;
  bool HasStartedWakingUp() const { return hasStartedWakingUp; }
  float LastWokeUpTime() const;
  bool IsSickOrFainting() const;
  bool IsEnteringPortal() const;
  bool IsExitingPortal() const;
  bool IsTeleportingToPosition() const;
  bool IsOnTheFloorReceivingPowerup() const;
  bool IsLookingRight() const;
  bool HasBouncyBootsPowerup() const { return powerup == Powerups::BouncyBoots; }
  bool HasFloatyBootsPowerup() const { return powerup == Powerups::FloatyBoots; }
  float FloorAccumulatedDisplacement() const;
  float FloorLastDisplacement() const;
  float FloorLastHorizontalNonZeroDisplacementFiltered() const;
  float IsntMovingStartTime() const;  // game time at which she came to a stop; -1 while she moves
  bool IsReplayingGame() const;
  BaseControls& Controls() const { return *controls; }
  bool IsWalkingForTime() const override;

  // Requests
  void FaceSide(bool faceRight, bool doAnimation);
  void ClearHorizontalVelocity();
  void ReceivePowerup(Powerups newPowerup);
  void LosePowerup(bool doAnimation);
  void BounceOffBouncyFlower(BouncyFlower& flower, bool highBounce);  // called by the flower
  void Squashed(TileCollision::TileFxNames squashedBy);
  /// A rescue: the next time she is hurt a bubble carries her there instead.
  void GoInsideBubbleWhenHurt(Vector2 moveToPosition, bool faceRight);
  void CancelGoInsideBubbleWhenHurt();
  void SetClipBelow(std::optional<float> y);  // hides what is below that height

  // Scripted moments (MainCharacterScripts.cpp)
  void SwitchToStandingOnPlatform(Sprite& platform, bool alwaysMoveToCenterEvenIfAlreadyStandingOnPlatform);
  void SwitchToEnteringPortal(Vector3 portalPosition);
  void SwitchToExitingPortal(bool isPortalComplete, Vector3 spawnPosition, bool faceRight, bool delay);
  void DisappearIntoLevelPortal();
  void SwitchToDisappearSmoke();
  void SwitchToAppearingSmoke(bool lookRight);
  void TeleportFalling(Vector2 moveToPosition, bool faceRight);
  void TeleportToPositionAnimatedSequence(Vector3 position, bool faceRight);
  void GoInsideBubble(Vector2 position, bool faceRight);
  void SwitchToOnTheFloorReceivingPowerup(float waitTime, Powerups newPowerup);
  void SwitchToOnTheFloorStandingYawning();
  void SwitchToLandingOnBeach();
  void SwitchToWakingUpAfterBeachSequence();
  void SwitchToSick();
  void SwitchToFainting();
  void ClimbOnDragonfly();
  void ClimbOffDragonfly();
  void FlyingFlyUpContinuously(bool flyUp);
  void DisableRunningDustAbove(float height);

  // Lives (MainCharacterRespawn.cpp)
  void RespawnTo(Vector3 position, RespawnTypes resetType, bool disablePortalAppearEffect);
  Vector3 RespawnPosition() const;
  void MoveToSpawnPosition(Vector3 position, bool faceRight);
  void SaveRespawnPosition(SaveTotem& saveTotem);
  void TeleportToPosition(Vector2 offset);
  void TeleportDustFxSpritesToPosition(Vector2 offset);
  void HitBottomlessPit();
  void RespawnOrStartEndOfGeneratedLevelRunSequence();
  void OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType);

  // Contacts, reported by her physics (MainCharacterContacts.cpp)
  void OnTileCollision(const BoxAgainstTileCollisionInfo& info);
  void OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info);
  void OnEnteredFxTile(const TileCollision::TileColliderInfo& info, Side tileSide, Point iTile,
                       engine::TileMap& tileMap);
  void OnLeftFxTile(Side tileSide, TileCollision::TileFxNames name);
  void OnPlacedInZone(TriggerPickup& zone);  // she did not walk in, but will leave it
  void ShowCloudEnterDust(Sprite& sprite, Side spriteSide);

  // Services
  void Pickup(BasePickup& pickup, Side pickupSide, bool pickedUpInstantaneously);
  void DrawShadow() override;
  void StoreDustFxSprite(PoolMessageReceiver* dustFxSprite);

  Vector3 startSpawnPosition;  // where she begins anew before she has used a checkpoint
  bool attractPickups = false;
  bool useDeathPickups = true;
  bool isFloorShadowEnabled = true;
  int skullCount = 0;
  bool isInfiniteStairsEnabled = false;  // above the height without running dust

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;
  void OnQuit() override;

 private:
  engine::Sprite& Picture() const { return spriteAnimator->ShownOn(); }
  engine::ClipRef Clip(const char* name) const { return spriteAnimator->Find(name); }
  Vector3 AboveHer() const { return object().Position() + Vector3(0, 1.5f, 0); }
  void SetSparkling(bool sparkling);
  bool EndsReplay();
  void PlacePicture();
  void UpdateLastPositionStandingOn();
  void TakeControlAfterPortal();
  bool IsOutsideLevel() const;
  void CatchOutsideLevel();
  static void RefreshSurroundings();
  void TakeCameraAlong(bool isNewLife) const;

  friend Heroine;              // and her parts
  friend struct HeroineProbe;  // of the tests

  struct Curves {  // authored; those of velocities are in velocity units
    void Describe(Fields& fields);
    Curve floorVelocityDampCurve, jumpAnimationCurve, knockingBackCurve, bouncingOffEnemyVelocity,
        bouncingOffUpwardsPushingLiquidStreamVelocity, burstingOffUpwardsPushingLiquidStreamVelocity,
        landingOnUpwardsPushingLiquidStreamLipDipVelocity, bouncingHighOffBouncyFlowerVelocity,
        bouncingLowOffBouncyFlowerVelocity, floatyBootsBouncingVelocity, flyingFlappingVelocity,
        flyingFlappingVelocityScale, flyingFlappingTimeLengthScale, teleportingFloatPosition,
        floatToPortalCenterWhenEnteringPortal, landingOnBeachAnimationCurve, landingOnBeachAlphaAnimationCurve,
        landingOnBeachShadowAlphaAnimationCurve, wakingUpZoomOut, wakingUpZoomPositionOut, faintingFallingCamera,
        faintingFalling;
  } curves;
  int deathPickupsLongVersionCount = 0;

  Ref<SpriteAnimator> spriteAnimator, bootSpriteAnimator;
  Ref<engine::ParticleSystem> sparkles;
  Ref<SpriteTrail> spriteTrail;
  std::unique_ptr<BaseControls> controls;
  std::unique_ptr<EndOfGeneratedLevelRunSequence> endOfGeneratedLevelRunSequence;  // only in such levels

  Powerups powerup = Powerups::Nothing;
  bool respawnIsLookingRight = true;
  Behaviours respawnBehaviour = Behaviours::Normal;
  Ref<SaveTotem> respawnSaveTotem;
  float outsideLevelTime = 0;
  Vector3 lastPositionStandingOn;
  bool lastPositionStandingOnIsSaveTotem = false;
  bool goInsideBubbleWhenHurt = false;
  Vector2 bubbleTarget;
  bool bubbleTargetFaceRight = false;
  bool lockFloorAndCameraUntilLanded = false;
  struct {
    float yOffset = -4.1f, ySpeed = 3.5f;
  } bouncyFlowerFallingCameraSettings;  // of the last flower that threw her high

  float pictureHeight = 0, sunkOntoSlope = 0;  // of her picture above her body, and of her feet
  bool isClippedBelow = false;
  bool hasStartedWakingUp = false;
  float disableRunningDustAbove = std::numeric_limits<float>::infinity();
  Ref<DragonflyFlyOff> dragonflyFlyOff;
  std::vector<Ref<PoolMessageReceiver>> dustFxSprites;  // moved with her when she is teleported
};
