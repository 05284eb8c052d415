#pragma once
#include "collision/Sprite.h"
#include "collision/TileTrackPath.h"
#include "collision/TiletrackCap.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

/// A ball with an eye that rolls along rails and carries her. It sleeps until she steps on it, gathers speed downhill,
/// labours up steep rails, turns back at buffers, slips into cups, and flies off open ends, down to the next rail. Its
/// parts: the colliding sprite "body", and "eye".
class Rotoball : public Component, public ITileTrackEdited, public INotifiedOnPlaceChunk {
 public:
  struct BodyStates;
  struct EyeStates;
  enum class StartAdvancingTriggers { Automatic, OnMainCharacterStepOn };
  enum class StopAdvancingTriggers { Never, OnMainCharacterStepOff };  // it then coasts, and goes to sleep
  enum class ResumeAdvancingTriggers { Never, OnMainCharacterStepOn };

  void Describe(Fields& fields) override;
  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

  void TriggeredByCutscene() { triggeredByCutscene = true; }  // until it begins anew, as if she stood on it
  void BeginAnew();
  void Save(Component& saveTotem);  // from now on it begins where its checkpoint for that totem says

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  using CapTypes = TiletrackCap::CapTypes;

  /// A point on a rail, and the direction to go on from there.
  struct Attachment {
    TrackTile tile;
    float distance = 0;  // from where the tile's rail begins
  };
  struct CheckPoint {
    Ref<Object> saveTotem;
    int tileTrackLayer = TileCollision::visibleTrackLayerIndex;
    Point startTileIndex;
    float startTileDistance = 0;
    bool startTileForward = true;
    bool attachOnActivation = false;  // it goes there at once

    void Describe(Fields& fields) {
      MEMBERS(fields, saveTotem, tileTrackLayer, startTileIndex, startTileDistance, startTileForward,
              attachOnActivation);
    }
  };

  // On rails
  bool AttachToTileTrack(const Attachment& at);
  CapTypes CapAt(float share) const;
  Vector3 Evaluate(float share) const { return path.EvaluatePositionAtTileTrack(*track, share); }
  void Reset();
  void ResetToOnRespawn();

  // Rolling, every frame
  void MeasureVelocity();
  void NoticeClimb();
  bool Roll();  // false when it goes to sleep
  bool HasComeToRest();
  void ShowRotation();
  void PlayRollingSound();

  bool IsStandingOnUs() const { return triggeredByCutscene || collider->IsMainCharacterStanding(); }
  bool IsRolling() const;
  bool IsPushingUp() const;
  float MinVelocity() const { return IsStandingOnUs() ? minVelocityStandingOn : minVelocityNotStandingOn; }
  int FrameCount() const { return static_cast<int>(body->Current()->frames.size()); }
  float FindVolume() const;  // how near it is

  StartAdvancingTriggers startAdvancingTrigger = StartAdvancingTriggers::OnMainCharacterStepOn;
  StopAdvancingTriggers stopAdvancingTrigger = StopAdvancingTriggers::OnMainCharacterStepOff;
  ResumeAdvancingTriggers resumeAdvancingTrigger = ResumeAdvancingTriggers::OnMainCharacterStepOn;
  bool resetOnMainCharacterRespawn = true;
  float maximumVelocity = 1;                                            // factor
  float minVelocityStandingOn = 3.5f, minVelocityNotStandingOn = 3.5f;  // units a second
  bool accelerateDownhill = true;
  Curve fallingGravity;     // factor, over seconds of falling
  Curve slotPositionCurve;  // eases it into a cup, from 1 to 0
  float waitingStandMainCharacterExtraTime = 0;
  std::vector<CheckPoint> checkPoints;
  TileTrackPath path;  // of the rail that it is on, from the end behind it

  Attachment authoredStart, respawnsAt;
  float startSkipEndDistance = 0;
  TileTrackPlacement placement;
  bool isMirrored = false;
  std::unique_ptr<TileTrack> track;  // none while it falls
  CapTypes startCapType = CapTypes::None, endCapType = CapTypes::None;

  float positionNormalized = 0, positionNormalizedLastUnclamped = 0;  // shares of the track
  float velocity = 0;                                                 // along the track, units a second
  float displacingVelocity = 0;                                       // as seen on screen
  Vector2 lastPosition;
  float rotation = 0;  // in turns, of 95 pictures each
  int lastFramePlayedSound = 0;
  float lowVelocityStartTime = -1, startedPushingUpTime = -1, nextSmokeTime = 0;
  bool isPushingUpHard = false, triggeredByCutscene = false;

  Ref<Sprite> collider;
  Ref<SpriteAnimator> body, eye;
  Hidden<BodyStates> bodyStates;
  Hidden<EyeStates> eyeStates;
};
