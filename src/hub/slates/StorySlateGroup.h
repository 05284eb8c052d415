#pragma once
#include "engine/graphics/Camera.h"
#include "hub/slates/StorySlate.h"
#include "hub/slates/StorySlateTouch.h"

class StorySlateScreen;

/// Shows the slates over everything else: what she has found so far, or how pieces fall into place. Play stands still
/// meanwhile. The slates lie far away from every stage, before a camera of their own.
class StorySlateGroup : public Component {
 public:
  using Ids = std::vector<RedcoinCollectedSlateIds>;

  /// Made when it is first asked for in a scene.
  static StorySlateGroup* Instance();

  void ViewSlatePieces(const Ids& collectedSlateIds, int iSlate);
  /// Those to unlock fall into their places one after the other, slate by slate.
  void UnlockMultipleStorySlatePieces(const Ids& collectedSlateIds, Ids slateIds);
  void ShowNeighbour(int step);  // 1 the next slate, -1 the one before
  void Close();

  // Once it is open; they run once
  void SetOnStartedDisappearingMethod(const Callback<void()>& method) { onStartedDisappearing = method; }
  void SetOnDisappearedMethod(const Callback<void()>& method) { onDisappeared = method; }

  void Describe(Fields& fields) override { MEMBERS(fields, slates, camera); }

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void Open(Ids collected, Ids toUnlock, int iSlate);
  Routine Show(Ids collected, Ids toUnlock);
  Routine Unlock(StorySlate& slate, RedcoinCollectedSlateIds id, Ids collected);
  Routine MakeWhole(StorySlate& slate);
  Routine Disappear();
  Routine Cover(bool showsSlates);
  static Routine Wait(float guiSeconds);

  StorySlateScreen& Screen() const;
  int FindSlateIndexFromSlatePieceId(RedcoinCollectedSlateIds id) const;
  StorySlateTouch::Limits LimitsOf(int iSlate) const;
  void UpdateSideArrows();
  void ShowHints(bool hasSwiped) const;

  Ref<Object> slates;  // moved as a whole
  Ref<engine::Camera> camera;
  std::vector<StorySlate*> storySlates;
  std::optional<StorySlateTouch> touch;
  int iStorySlate = 0;
  bool isViewing = false;    // the player may move them
  bool isUnlocking = false;  // a finger that is held makes it go faster
  engine::RoutineHandle sequence;
  Callback<void()> onStartedDisappearing, onDisappeared;
};
