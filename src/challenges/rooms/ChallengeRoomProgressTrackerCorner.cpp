#include "challenges/rooms/ChallengeRoomProgressTrackerCorner.h"

#include "kit/GameTime.h"

struct ChallengeRoomProgressTrackerCorner::States : StatesOf<States, ChallengeRoomProgressTrackerCorner> {
  explicit States(ChallengeRoomProgressTrackerCorner& corner) : StatesOf(corner) { Start<Locked>(); }

  struct Locked : BaseState {
    void begin() override { Thing().SetHighlightAlpha(0); }
  };

  struct Locking : BaseState {
    void begin() override { startAlpha = Thing().CurrentHighlightAlpha(); }
    void update(float) override {
      const engine::Curve& curve = Thing().highlightLockingAnimationCurve;
      Thing().SetHighlightAlpha(Lerp(startAlpha, 0, curve.At(Passed())) * Thing().nonHighlightAlpha);
      if (Passed() >= curve.Length()) SwitchTo<Locked>();
    }
    float startAlpha = 0;
  };

  struct Unlocking : BaseState {
    void Initialize(bool selected) { switchToSelected = selected; }
    void update(float) override {
      const auto& corner = Thing();
      float in = corner.HighlightUnlockingInAnimationLength(), passed = Passed();
      if (passed < in)
        return Thing().SetHighlightAlpha(corner.highlightAlpha * corner.highlightUnlockingInAnimationCurve.At(passed));
      float left = corner.highlightUnlockingOutAnimationCurve.At(passed - in);
      Thing().SetHighlightAlpha(Lerp(corner.nonHighlightAlpha, corner.highlightAlpha, left));
      if (passed - in >= corner.HighlightUnlockingOutAnimationLength())
        switchToSelected ? SwitchTo<Selected>() : SwitchTo<Unlocked>();
    }
    bool switchToSelected = true;
  };

  struct Unlocked : BaseState {
    void begin() override { Thing().SetHighlightAlpha(Thing().nonHighlightAlpha); }
  };

  struct Selected : BaseState {
    void update(float) override {
      Thing().SetHighlightAlpha(Thing().highlightSelectedAnimationCurve.At(Passed()) * Thing().nonHighlightAlpha);
    }
  };

  /// Shines with the stretch of path that is being drawn.
  struct Highlighting : BaseState {
    void begin() override { startAlpha = Thing().CurrentHighlightAlpha(); }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
      begin();
    }
    void Initialize(float newTime, float newAlpha) { time = newTime, endAlpha = newAlpha; }
    void update(float) override {
      float share = time > 0 ? std::min(1.0f, Passed() / time) : 1;
      Thing().SetHighlightAlpha(Lerp(startAlpha, endAlpha, Thing().highlightHighlightingCurve.At(share)));
      if (share >= 1) SwitchTo<Highlit>();
    }

   private:
    float startAlpha = 0, time = 0, endAlpha = 0;
  };

  /// As bright as the tracker wants.
  struct Highlit : BaseState {};

  struct Complete : BaseState {
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
    }
    void Initialize(bool doAnimation, bool useCompleteAlpha) {
      scale = useCompleteAlpha ? Thing().completeAlpha : Thing().nonHighlightAlpha;
      completingTime = doAnimation ? Thing().highlightCompletingAnimationCurve.Length() : 0;
      update(0);
    }
    void update(float) override {
      const auto& corner = Thing();
      float passed = Passed();
      Thing().SetHighlightAlpha(scale * (passed < completingTime
                                             ? corner.highlightCompletingAnimationCurve.At(passed)
                                             : corner.highlightCompleteAnimationCurve.At(passed - completingTime)));
    }

   private:
    float scale = 1, completingTime = 0;
  };

  struct Flickering : BaseState {
    void restart() override { ForgetArguments(); }
    void Initialize(float newAlpha) { alpha = newAlpha; }
    void update(float) override {
      constexpr float time = 0.35f;
      constexpr int framesForEachFlash = 3;
      float left = std::cos(std::min(1.0f, Passed() / time) * engine::pi / 2);
      Thing().SetHighlightAlpha(GameTime::frameCount % framesForEachFlash == 0 ? left * alpha : 0);
      if (Passed() >= time) SwitchTo<Locked>();
    }

   private:
    float alpha = 1;
  };
};

void ChallengeRoomProgressTrackerCorner::Describe(Fields& fields) {
  MEMBERS(fields, highlightLockingAnimationCurve, highlightUnlockingInAnimationCurve,
          highlightUnlockingOutAnimationCurve, highlightSelectedAnimationCurve, highlightCompletingAnimationCurve,
          highlightCompleteAnimationCurve, highlightHighlightingCurve, highlightAlpha, nonHighlightAlpha,
          completeAlpha);
}

void ChallengeRoomProgressTrackerCorner::OnCreate() {
  highlightSprite = object().Get<engine::Sprite>("highlightSprite");
  states.Make(*this);
}

void ChallengeRoomProgressTrackerCorner::OnStep() { states->Update(); }

void ChallengeRoomProgressTrackerCorner::Unlock(bool doAnimation, bool switchToSelected) {
  if (doAnimation) return states->SwitchTo<States::Unlocking>(switchToSelected);
  switchToSelected ? states->SwitchTo<States::Selected>() : states->SwitchTo<States::Unlocked>();
}
void ChallengeRoomProgressTrackerCorner::Lock(bool doAnimation) {
  doAnimation ? states->SwitchTo<States::Locking>() : states->SwitchTo<States::Locked>();
}
void ChallengeRoomProgressTrackerCorner::SwitchToHighlighting(float time, float alpha) {
  states->SwitchTo<States::Highlighting>(time, alpha);
}
void ChallengeRoomProgressTrackerCorner::Complete(bool doAnimation, bool useCompleteAlpha) {
  states->SwitchTo<States::Complete>(doAnimation, useCompleteAlpha);
}
void ChallengeRoomProgressTrackerCorner::Flicker(bool doAnimation, float alpha) {
  doAnimation ? states->SwitchTo<States::Flickering>(alpha) : states->SwitchTo<States::Locked>();
}

bool ChallengeRoomProgressTrackerCorner::IsSelected() const { return states->Is<States::Selected>(); }
bool ChallengeRoomProgressTrackerCorner::IsFlickering() const { return states->Is<States::Flickering>(); }
