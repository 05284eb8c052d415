#pragma once
#include "collision/GenericSprite.h"
#include "collision/SurfaceSeat.h"
#include "engine/sprites/ClippedSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TiledSprite.h"
#include "pickups/AwaitedZone.h"

/// A ram in a wall: it rests short, its lamp flashes, it shoots across the gap, holds, and pulls back. Without a
/// rotation it points down from a ceiling. Its teeth hurt; its back can be stood on.
class SpikyPillar : public Component, public INotifiedOnPlaceChunk {
 public:
  /// It strikes by the clock; once each time she enters its zone; or, once she has been there, again and again at its
  /// own pace.
  enum class Behaviours { Continuous, Triggered, TriggeredContinuous };
  enum class Phases { Idling, Warning, Expanding, Hitting, Contracting };

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;
  void ChallengeRoomActivate();  // strikes once, after its warning

  Phases Phase() const { return phase; }
  float FindProximityVolume() const;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  // Place and reach
  Side PointingSide() const { return WallSide().Inverted(); }
  Side WallSide() const { return Side::FromAngle(object().Angle()); }
  bool IsPointingDown() const;
  void PushIntoWall();
  void InitExpandDistance();
  void MakeTeethHurt();

  // The cycle. Its times are stretched for the player's rank.
  std::array<float, 5> PhaseLengths() const;
  float MoveTime(float fixedTime, float velocity) const;
  float Passed() const;  // in this phase
  void Enter(Phases next);
  bool IsOver(float share);  // whether a pillar with a zone goes on to the next phase
  bool IsCalled(float restTime);
  void ShowLength(float share);
  void SetLength(float t, float from, float to);
  void ShowWarningDust() const;
  void Strike();

  Behaviours behaviour = Behaviours::Triggered;
  bool startContracted = true;                    // otherwise a triggered one waits fully extended
  float timeOffset = 0;                           // of the continuous ones
  float idleTime = 3, warnTime = 0, hitTime = 1;  // seconds
  float restDistance = 0.5f, warnDistance = 0.5f;
  float expandVelocity = 1, contractVelocity = 1;
  float expandTime2 = -1, contractTime2 = -1;  // seconds; above 0 they count in place of the velocities
  float timeScaleDownWithDifficultyRankFactor = 1;
  bool pushIntoWall = true;
  Curve warnPositionCurve, expandPositionCurve, contractPositionCurve;  // share of the time to share of the distance

  Ref<GenericSprite> body, cap;
  Ref<engine::TiledSprite> bodyPicture;
  Ref<engine::ClippedSprite> capPicture;
  Ref<engine::Sprite> shadow;  // where it will strike the floor
  Ref<SpriteAnimator> wallLamp;
  AwaitedZone zone;
  SurfaceSeat wall;
  float expandDistance = 0;
  float timeScale = 1;

  Phases phase = Phases::Idling;
  float phaseStart = 0;
  bool hasStruck = false;  // in this phase
  bool hasEverTriggered = false, hasBeenChallengeRoomActivated = false;
};
