#include "challenges/rooms/ChallengeRoomProgressTracker.h"

#include "audio/AudioManager.h"
#include "engine/graphics/Graphics.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

struct ChallengeRoomProgressTracker::States : StatesOf<States, ChallengeRoomProgressTracker> {
  explicit States(ChallengeRoomProgressTracker& tracker) : StatesOf(tracker) { Start<Idling>(); }

  struct Idling : BaseState {
    void update(float) override {
      if (Thing().isShowingBlock) Thing().GlowBlock();
    }
  };

  /// Draws the thread to the next corner, lights that, and lets all of it fade a little.
  struct UnlockingCorner : BaseState {
    void restart() override {  // the room was faster than the thread
      if (!unlockTime) Unlock();
      ForgetArguments();
      startTime = GameTime::time;
    }
    void Initialize(size_t newIndex) {
      constexpr float secondsPerLength = 5.5f, longest = 2;
      i = newIndex;
      unlockTime.reset();
      const Corner& next = Thing().corners[i];
      time = std::min(longest, (next.endDistance - next.startDistance) * secondsPerLength);
      endAlpha = Thing().IsLast(i) ? Thing().completeHighlightAlpha : Thing().highlightAlpha;
      for (size_t j = 0; j < i; ++j) Thing().corners[j].corner->SwitchToHighlighting(time, endAlpha);
      if (Thing().IsLast(i) && Thing().IsVisible()) AudioManager::PlayProgressTrackerCompleteAudioClip();
    }
    void update(float) override { unlockTime ? FadeWithCorner() : Draw(); }
    void end(StateType) override {
      Thing().SetPathLength(Thing().corners[i].endDistance);
      Thing().startedShowingBlockTime = GameTime::time;
    }

   private:
    void Draw() {
      const Corner& next = Thing().corners[i];
      float share = time > 0 ? std::min(1.0f, Passed() / time) : 1;
      Thing().SetPathLength(Lerp(next.startDistance, next.endDistance, Thing().moveBetweenPositionsCurve.At(share)));
      ShowAlpha(Lerp(Thing().pathNonHighlightAlpha, endAlpha, Thing().moveBetweenPositionsAlphaCurve.At(share)));
      if (share < 1) return;
      Thing().IsLast(i) ? SwitchTo<Completing>(true, true) : Unlock();
    }
    void Unlock() {
      Thing().corners[i].corner->Unlock(true, true);
      unlockTime = GameTime::time;
    }
    void FadeWithCorner() {
      const ChallengeRoomProgressTrackerCorner& corner = *Thing().corners[i].corner;
      float passed = GameTime::time - *unlockTime, in = corner.HighlightUnlockingInAnimationLength();
      if (passed < in) return;
      bool isOver = passed > in + corner.HighlightUnlockingOutAnimationLength();
      ShowAlpha(isOver ? Thing().pathNonHighlightAlpha : corner.CurrentHighlightAlpha());
      for (size_t j = 0; j < i; ++j)
        Thing().corners[j].corner->SetHighlightAlpha(isOver ? corner.NonHighlightAlpha()
                                                            : corner.CurrentHighlightAlpha());
      if (isOver) SwitchTo<Idling>();
    }
    void ShowAlpha(float alpha) {
      Thing().SetPathAlpha(alpha);
      if (Thing().isShowingBlock) Thing().SetBlockAlpha(alpha);
    }

    size_t i = 0;
    float time = 0, endAlpha = 1;
    std::optional<float> unlockTime;
  };

  /// All of it flickers and goes out.
  struct Restarting : BaseState {
    void begin() override {
      Thing().SetPathLength(1);
      FollowCorners();
    }
    void restart() override {
      ForgetArguments();
      begin();
    }
    void Initialize(bool doAnimation, bool useCompleteHighlightAlpha) {
      float alpha = useCompleteHighlightAlpha ? Thing().completeHighlightAlpha : Thing().highlightAlpha;
      for (const Corner& corner : Thing().corners) corner.corner->Flicker(doAnimation, alpha);
      if (!doAnimation) return SwitchTo<Idling>();
      if (Thing().IsVisible()) AudioManager::PlayProgressTrackerStartAudioClip();
    }
    void update(float) override {
      FollowCorners();
      if (!Thing().corners.front().corner->IsFlickering()) SwitchTo<Idling>();
    }
    void end(StateType) override {
      Thing().SetPathLength(0);
      Thing().SetBlockAlpha(0);
      Thing().startedShowingBlockTime = GameTime::time;
    }

   private:
    void FollowCorners() {
      float alpha = Thing().corners.front().corner->CurrentHighlightAlpha();
      Thing().SetPathAlpha(alpha);
      Thing().SetBlockAlpha(alpha);
    }
  };

  /// All of it shines, the block, too.
  struct Complete : BaseState {
    void begin() override { Thing().SetPathLength(1); }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
    }
    void Initialize(bool newUsesCompleteAlpha) { usesCompleteAlpha = newUsesCompleteAlpha; }
    void update(float) override { Show(Thing().completePathAlphaCurve); }

   protected:
    void Show(const Curve& curve) const {
      ChallengeRoomProgressTracker& it = Thing();
      float alpha = curve.At(Passed());
      it.SetPathAlpha(alpha * (usesCompleteAlpha ? it.completeHighlightAlpha : it.pathNonHighlightAlpha));
      it.SetBlockAlpha(alpha * (usesCompleteAlpha ? it.completeHighlightAlpha : it.blockNonHighlightAlpha));
    }
    bool usesCompleteAlpha = false;
  };

  struct Completing : Complete {
    void Initialize(bool doAnimation, bool newUsesCompleteAlpha) {
      usesCompleteAlpha = newUsesCompleteAlpha;
      for (const Corner& corner : Thing().corners) corner.corner->Complete(doAnimation, usesCompleteAlpha);
      if (!doAnimation) SwitchTo<Complete>(usesCompleteAlpha);
    }
    void update(float) override {
      Show(Thing().completingPathAlphaCurve);
      if (Passed() >= Thing().completingPathAlphaCurve.Length()) SwitchTo<Complete>(usesCompleteAlpha);
    }
  };
};

void ChallengeRoomProgressTracker::Describe(Fields& fields) {
  MEMBERS(fields, moveBetweenPositionsCurve, moveBetweenPositionsAlphaCurve, completingPathAlphaCurve,
          completePathAlphaCurve, highlightAlpha, completeHighlightAlpha, pathNonHighlightAlpha, blockNonHighlightAlpha,
          corners);
}

void ChallengeRoomProgressTracker::OnCreate() {
  pathMesh = object().Get<engine::LineRenderer>("pathMesh");
  for (auto* line : object().AllBelow<engine::LineRenderer>())  // authored from its place
    for (Vector3& point : line->points) point = object().ToWorld(point);
  blockHighlightSprite = object().Get<engine::Sprite>("highlightSprite");
  SetPathLength(0);
  SetBlockAlpha(0);
  states.Make(*this);
}

void ChallengeRoomProgressTracker::OnStep() { states->Update(); }

void ChallengeRoomProgressTracker::UnlockNextCorner() {
  unlockedCorners = std::min(unlockedCorners + 1, corners.size());
  states->SwitchTo<States::UnlockingCorner>(unlockedCorners - 1);
}

void ChallengeRoomProgressTracker::Restart(bool doAnimation, bool useCompleteHighlightAlpha) {
  unlockedCorners = 0;
  states->SwitchTo<States::Restarting>(doAnimation, useCompleteHighlightAlpha);
}

void ChallengeRoomProgressTracker::SwitchToIncomplete(bool doAnimation, bool useCompleteHighlightAlpha) {
  isShowingBlock = false;
  Restart(doAnimation, useCompleteHighlightAlpha);
}

void ChallengeRoomProgressTracker::SwitchToComplete(bool doAnimation, bool useCompleteHighlightAlpha) {
  isShowingBlock = true;
  unlockedCorners = corners.size();
  states->SwitchTo<States::Completing>(doAnimation, useCompleteHighlightAlpha);
}

bool ChallengeRoomProgressTracker::IsUnlockingCornerOrCompleting() const {
  return states->Is<States::UnlockingCorner>() || states->Is<States::Completing>();
}

// Its light

bool ChallengeRoomProgressTracker::IsVisible() const {
  const engine::Camera* camera = engine::Camera::Main();
  return camera && MiscMethods::IsVisible({object().Position(), {5, 5, 1}}, *camera);
}

void ChallengeRoomProgressTracker::SetPathLength(float share) {
  static const int drawUpTo = engine::Graphics::ValueId("_DrawUpToDistance");
  pathMesh->Apply(drawUpTo, share);
}

void ChallengeRoomProgressTracker::SetPathAlpha(float alpha) {
  static const int diffuse = engine::Graphics::ValueId("_Diffuse");
  pathMesh->Apply(diffuse, Color(1, 1, 1, alpha));
}

/// It pulses with the last corner lit; before the first one it comes in softly.
void ChallengeRoomProgressTracker::GlowBlock() {
  for (const Corner& corner : corners)
    if (corner.corner->IsSelected()) return SetBlockAlpha(corner.corner->CurrentHighlightAlpha());
  float passed = GameTime::time - startedShowingBlockTime;
  float share = passed <= 1 ? 0.5f + 0.5f * std::sin(passed) : 1;
  SetBlockAlpha(completePathAlphaCurve.At(passed) * share * blockNonHighlightAlpha);
}
