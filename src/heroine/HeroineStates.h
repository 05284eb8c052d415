#pragma once
#include "heroine/CharacterPhysics.h"
#include "heroine/GroundDrag.h"
#include "kit/StateMachine.h"

/// What is under her feet: a sprite, or a tile of a map.
struct FloorUnderFeet {
  Sprite* sprite = nullptr;
  engine::TileMap* tileMap = nullptr;
  Point iTile = Point::none;

  const TileCollision::TileColliderInfo& TileInfo() const;  // `Default` on a sprite
  bool IsBouncyFlower() const;
  bool HurtsTouch() const;
};

/// What the heroine does, as a family of states, and what all of them share. The states themselves are in states/.
///
/// Contacts reach the current state. By default a state stops her at walls, bounces her off anything bouncy and lets
/// her be hurt. She has no health: being hurt is death.
struct Heroine::States : StatesOf<Heroine::States, MainCharacterMove> {
  enum class Families { None, OnTheFloor, Falling, Swimming, BouncingOffBouncyFlower, FallingIntoHurtingLiquid };
  enum class DustAnimations { Jump, Land, KnockingBack, BumpHead, BumpSide };
  enum class Trails { BehindLongFalls, On, Off };  // of after-images

  struct BaseState : SKState<States> {
    virtual Families Family() const { return Families::None; }
    virtual bool FallsByGravity() const { return true; }
    virtual bool LandsOnSlopes() const { return true; }        // when a slope lifts her
    virtual bool CanBounceOffSpikes() const { return false; }  // with the bouncy boots
    virtual bool CanBeStopped() const { return true; }         // by what hurts, kills or bounces her
    virtual Trails Trail() const { return Trails::BehindLongFalls; }
    virtual float ShadowExtendDistance() const { return 0; }
    virtual bool CanDrawShadow() const { return true; }
    virtual void OnTileCollision(const BoxAgainstTileCollisionInfo& info);
    virtual void OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info);
    virtual void OnEnteredPushingLiquidStream(Sprite& streamSprite, Side enteredSide);
    virtual void OnLeftPushingLiquidStream(Sprite& streamSprite, Side leftSide) {}
    virtual void OnEnteredFxTile(const TileCollision::TileColliderInfo& info, Point iTile, engine::TileMap& tileMap) {}

   protected:
    MainCharacterMove& She() const { return Thing(); }
    CharacterPhysics& Physics() const { return *She().characterPhysics; }
    MainCharacterMove::Floor& Ground() const { return *She().floor; }
    SpriteAnimator& Animator() const { return *She().spriteAnimator; }
    void Play(const char* clip) const { Animator().PlayFrom(clip); }
    bool IsPlaying(const char* clip) const { return Animator().IsPlaying(clip); }
    void Mirror() const { She().FaceSide(!She().IsLookingRight(), false); }  // she looks the other way
    bool IsCurrent() const { return Machine().stateMachine.currentState() == this; }
    void StopSideways();
  };
  /// In the air she also rebounds off ceilings.
  struct AirborneState : BaseState {
    void OnTileCollision(const BoxAgainstTileCollisionInfo& info) override;
    void OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) override;

   protected:
    virtual void OnBumpedIntoCeiling() {}
    void GoOnFalling() const;  // plays the fall without its start
  };

  // states/FloorStates.h
  struct OnTheFloor;
  struct OnTheFloorAppearing;
  struct OnTheFloorWalking;
  struct OnTheFloorStandingStill;
  struct OnTheFloorTurning;
  struct OnTheFloorDying;
  // states/FallingStates.h
  struct FallingBase;
  struct Falling;
  struct FallingTurning;
  // states/JumpingStates.h
  struct JumpingBase;
  struct Jumping;
  struct JumpingTurning;
  // states/StunStates.h
  struct OnTheFloorStunned;
  struct FallingStunned;
  struct KnockingBack;
  // states/DyingStates.h
  struct DyingFalling;
  struct FallingIntoBottomlessPit;
  struct BaseFallingIntoHurtingLiquid;
  struct Drowning;
  struct FallingIntoLava;
  class DeathPickups;
  // states/BounceStates.h
  struct Hop;
  struct BouncingOffEnemy;
  struct FloatyBootsBouncing;
  struct OnBouncyFlower;
  struct BaseBouncingOffBouncyFlower;
  struct BouncingOffBouncyFlower;
  struct BouncingOffBouncyFlowerTurning;
  // states/StreamStates.h
  struct Swimming;
  struct InsidePushingLiquidStream;
  struct OnUpwardsPushingLiquidStreamLip;
  struct LeapOffStream;
  struct BurstingOffUpwardsPushingLiquidStream;
  struct BouncingOffUpwardsPushingLiquidStream;
  // states/PortalStates.h
  struct EnteringPortal;
  struct ExitingPortal;
  struct AppearingIntoLevelPortalAppearing;
  struct DisappearingIntoLevelPortalDisappearing;
  struct DisappearSmoke;
  struct AppearingSmoke;
  struct Teleporting;
  struct TeleportFalling;
  // states/StoryStates.h
  struct StoryState;
  struct LandingOnBeach;
  struct WakingUpWiggling;
  struct WakingUp;
  struct WakingUpAfterBeachSequence;
  struct Sick;
  struct Fainting;
  // states/ScriptedFloorStates.h
  struct OnTheFloorStandingYawning;
  struct OnTheFloorReceivingPowerup;
  struct OnTheFloorClimbingOnDragonfly;
  struct Resucitating;

  struct InsideBubble;  // states/InsideBubble.h
  struct Flying;        // states/Flying.h

  explicit States(MainCharacterMove& heroine);
  ~States();
  void Update();
  /// For a new life or a teleport. The first call starts the machine.
  void Reset(RespawnTypes respawnType, bool disablePortalAppearEffect);

  bool IsIn(Families family) const { return stateMachine.currentState() && Current().Family() == family; }
  // The family she was in before the last switch. A state that begins can tell from it where she comes from.
  bool WasIn(Families family) const;
  template <class S>
  bool Was() const {
    return stateMachine.previousState() && typeid(*stateMachine.previousState()) == typeid(S);
  }
  bool IsDying() const;
  bool IsDyingOrAppearing() const;
  bool IsInsidePushingLiquidStream() const;  // or on its lip
  Sprite* InsidePushingLiquidStreamSprite() const;
  Sprite* StandingOnSprite() const;

  // Ways into a state on the floor. They look for the floor, and return the state if she is then in it. Callers that
  // already know the floor use `SwitchTo<S>(floor, dontShowDust)`.
  /// From another state on the floor.
  template <class S>
  S* SwitchOnFloor() {
    if (S* state = Enter<S>()) state->InitializeAlreadyOnTheFloor();
    return As<S>();
  }
  /// From wherever she is, down to the floor below her; without one she falls.
  template <class S>
  S* ResetToFloor();
  /// Picks whichever of the two applies.
  template <class S>
  S* SwitchToFloor() {
    return IsIn(Families::OnTheFloor) ? SwitchOnFloor<S>() : ResetToFloor<S>();
  }
  /// Only from the floor; in the air she falls.
  template <class S>
  S* SwitchOnFloorOrFall() {
    if (IsIn(Families::OnTheFloor)) return SwitchOnFloor<S>();
    SwitchToFalling();
    return nullptr;
  }

  // Other requests
  void SwitchToFalling();
  void SwitchToFallingAndDoNotLandWhile(float time, float x0, float x1);
  bool JumpFromMidAirIfNeeded();  // true when she did
  void Stun();
  void ResetToFloorResucitating(bool leaveFloorLocked);  // lying there, until she is told to get up
  void ResucitatingStartAnimation();
  void ResetDetectedTurnAround() { draggedBackFrom.reset(); }
  void RestartHasTurnedAround() {
    if (draggedBackFrom) draggedBackFrom = Position().x;
  }
  void OnActivatedSaveTotem();
  void SpawnDragonflyFlyOff(bool autoDespawn);
  TeleportDropLight* SpawnTeleportDropLight() const;  // from above the view

  // Floors, walls and ceilings near her
  bool GetFloorUnderFeet(FloorUnderFeet& floor) const;  // at any depth
  bool IsTouchingFloor(float extraDistanceBottom, FloorUnderFeet& floor) const;
  bool IsBackTouchingFloor(float extraDistanceBottom) const;
  bool IsTouchingCeiling(float extraDistanceTop) const;
  bool IsTouchingWall(Side side) const;
  /// True when she was dragged far enough backwards to turn around. Call it every frame: it keeps track of the
  /// distance.
  bool HasTurnedAround();
  void ShowDustSprite(DustAnimations dust, bool justPlaySound = false, bool ignoreFallingVelocity = false);

  // Contacts, hurt and death (HurtAndDeath.cpp)
  void OnTileCollision(const BoxAgainstTileCollisionInfo& info);
  void OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info);
  void OnEnteredPushingLiquidStream(Sprite& streamSprite, Side enteredSide);
  void OnLeftPushingLiquidStream(Sprite& streamSprite, Side leftSide);
  bool CanBeHurt() const;
  Vector3 FindKnockDirection(float knockBackAmount) const;  // the sign gives the direction
  void StartHurting(TileCollision::TileFxNames killedByTileFxName, int killedByLiquidType);
  void DieOrGoInsideBubble(TileCollision::TileFxNames killedByTileFxName, int killedByLiquidType,
                           bool isInBottomlessPit = false);
  void StartInvulnerable(bool forever, bool flashColor);
  void EndInvulnerable();
  bool BounceOffTop(Sprite& sprite);  // true when she did
  bool CanBounceOff(const SpriteColliderInfo& info) const;
  void BounceOffEnemy(Sprite& sprite, const Box& newBounds, bool isUsingBouncyBoots);
  void ReboundOffCeiling();
  void ReturnCameraFromFlowerFlight();
  bool JustPressedFloatyBootsBounce() const;
  bool PressedJumpButton() const { return false; }
  bool ReleasedJumpButton() const { return false; }
  bool JustPressedWingFlap() const;
  /// True when a tap in the floaty boots has just sent her up.
  bool HopsInTheAir();
  void RechargeFloatyBoots();
  /// Called in each frame of a dying state. Her pearls begin to scatter `startTime` seconds into it, and when they are
  /// done she comes back. If she loses none, she comes back after `waitTime` seconds.
  void WaitForNewLife(float passed, float startTime, float waitTime, bool canBeLong = false);

  // Streams of liquid (StreamPriority.cpp)
  void SwitchToInsidePushingLiquidStream(Sprite& streamSprite, Side enteredSide);
  /// True when she moved to another stream that takes priority over the one she is in or has just left.
  bool SwitchToHigherPriorityPushingLiquidStream(PushingLiquidStream* inside, bool justLeft);
  bool CanBurstOffPushingLiquidStream(const PushingLiquidStream& stream) const;

  Vector3 Position() const { return mainObject.object().Position(); }
  Box Bounds() const { return mainObject.MakeBounds(); }

  Vector3 walkVelocity, walkVelocityFiltered;
  float velocityHorizontalIsZeroStartTime = -1, velocityIsZeroStartTime = -1;
  float startedFallingTime = -1;
  float lastTimeStoodOnFloor = 0;
  float lastTimeStoodOnSprite = -100;
  Ref<Sprite> lastSpriteStoodOn;
  bool isRunning = false;
  bool isInvulnerable = false;
  bool looksFarDown = false;  // the view is lent to a flight off a flower
  float nextYawnTime = -100;
  float lastWokeUpTime = -1;
  enum class ReasonForFlappingSound { GoingUp, GoingDown, NotFlapping };
  ReasonForFlappingSound reasonForFlappingSound = ReasonForFlappingSound::NotFlapping;

 private:
  bool IsTouchingFloor(const Box& box, float extraDistanceBottom, FloorUnderFeet& floor) const;
  bool FindSolid(const Box& box, Side side, float reach, const SpriteList& sprites, Collision::Obstacle& found) const;
  void ForgetDragonfly();
  void UpdateWalkVelocity();
  void UpdateSpriteTrail();
  void UpdateClothFlapSound();
  void UpdateClothFlapSound(ReasonForFlappingSound reason, float threshold, float loudest);
  void UpdateInvulnerability();
  void ResetMotion();
  void StartNewLife(bool disablePortalAppearEffect);
  void RememberFloor();
  void Die(TileCollision::TileFxNames killedByTileFxName, int killedByLiquidType, bool isInBottomlessPit);
  void StartDeathPickups(bool isLongVersionDisabled);
  bool IsDeathPickupsFinished() const;
  void SwitchToDying(TileCollision::TileFxNames killedByTileFxName);
  PushingLiquidStream* FindHigherPriorityPushingLiquidStream(PushingLiquidStream* inside, bool justLeft) const;
  void FloatOnLip(Sprite& streamSprite);

  std::unique_ptr<DeathPickups> deathPickups;
  Color baseSpriteColor;
  float startedInvulnerabilityTime = -1;  // -1: for ever
  int invulnerableFrameCount = -1;
  bool invulnerableFlashColor = false;
  std::optional<float> draggedBackFrom;  // x, where she began to go against her facing
  int deathCountSinceSaveTotemActivated = 0;
};
