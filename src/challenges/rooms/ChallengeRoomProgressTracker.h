#pragma once
#include "challenges/rooms/ChallengeRoomProgressTrackerCorner.h"
#include "engine/graphics/LineRenderer.h"
#include "engine/sprites/Sprite.h"
#include "kit/StateMachine.h"

/// A sign on a room's wall that shows how far she has come: a thread of light grows from corner to corner, and with the
/// last one the block in its middle wakes up.
class ChallengeRoomProgressTracker : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

  void UnlockNextCorner();
  /// Puts it out, to begin anew. Without animation, here and below, it shows the final look at once.
  void Restart(bool doAnimation, bool useCompleteHighlightAlpha);
  // As the save has it: nothing is done yet, or the whole room was done before
  void SwitchToIncomplete(bool doAnimation, bool useCompleteHighlightAlpha);
  void SwitchToComplete(bool doAnimation, bool useCompleteHighlightAlpha);
  bool IsUnlockingCornerOrCompleting() const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  struct Corner {
    float startDistance = 0, endDistance = 1;  // the thread that leads to it, as shares of its length
    Ref<ChallengeRoomProgressTrackerCorner> corner;
    void Describe(Fields& fields) { MEMBERS(fields, startDistance, endDistance, corner); }
  };

  bool IsVisible() const;
  bool IsLast(size_t i) const { return i + 1 == corners.size(); }
  void SetPathLength(float share);
  void SetPathAlpha(float alpha);
  void SetBlockAlpha(float alpha) { blockHighlightSprite->color.a = alpha; }
  void GlowBlock();

  // Authored
  Curve moveBetweenPositionsCurve, moveBetweenPositionsAlphaCurve;  // while a stretch is drawn, over its share of time
  Curve completingPathAlphaCurve, completePathAlphaCurve;           // over seconds
  float highlightAlpha = 1, completeHighlightAlpha = 1;
  float pathNonHighlightAlpha = 0.5f, blockNonHighlightAlpha = 0.5f;
  std::vector<Corner> corners;

  Ref<engine::LineRenderer> pathMesh;
  Ref<engine::Sprite> blockHighlightSprite;
  size_t unlockedCorners = 0;
  bool isShowingBlock = false;  // the room was done before
  float startedShowingBlockTime = -1;
  Hidden<States> states;
};
