#pragma once
#include "engine/graphics/Camera.h"
#include "hub/slates/MouseControls.h"
#include "hub/slates/StorySlate.h"
#include "hub/slates/StorySlateBackground.h"
#include "hub/slates/StorySlateSideArrow.h"

class StorySlateScreen;

/// Shows the slates over everything else: what she has found so far, or how pieces fall into place. Play stands still
/// meanwhile. The slates lie far away from every stage, before a camera of their own.
class StorySlateGroup : public Component {
 public:
  using Ids = std::vector<RedcoinCollectedSlateIds>;

  /// Made when it is first asked for in a scene.
  static StorySlateGroup* Instance();

  void ViewSlatePieces(const Ids& collectedSlateIds, int iSlate);
  void UnlockStorySlatePiece(const Ids& collectedSlateIds, RedcoinCollectedSlateIds slateId);
  /// Lets new pieces fall into their places, one after the other, slate by slate.
  void UnlockMultipleStorySlatePieces(const Ids& collectedSlateIds, Ids slateIds);
  void OnOkButtonActivated();

  // Once it is open; they run once
  void SetOnStartedDisappearingMethod(Callback<void()> method);
  void SetOnDisappearedMethod(Callback<void()> method);

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  // What goes on while it is open
  Routine AppearingSlates(Ids collected);
  Routine UnlockingSlatePieces(Ids collected, Ids slateIds);
  Routine UnlockingStorySlate();
  Routine ViewingSlate();
  Routine DisappearingSlates();

  void Open(int iSlate);
  Routine ShowBackground();
  Routine HoverIn(Ids collected);
  StorySlateScreen& Screen() const;

  StorySlate& Slate() const { return *storySlates[static_cast<size_t>(iStorySlate)]; }  // the present one
  int FindSlateIndexFromSlatePieceId(RedcoinCollectedSlateIds id) const;                // -1: no slate has it
  void DisappearAllStorySlates(bool doAnimation);
  void CenterSlate(int iSlate);
  // 1 leads to the next slate, -1 to the one before
  bool CanSwitchToStorySlate(int step) const;
  void SwitchToStorySlate(int step);
  StorySlateSideArrow* GetSideArrow(int step) const;
  void UpdateSideArrows();
  void PressSideArrows();
  void ShowHints() const;

  Ref<Object> slates;  // moved as a whole
  Ref<engine::Camera> camera;
  Ref<StorySlateBackground> background;
  std::vector<Ref<StorySlateSideArrow>> storySlateSideArrows;  // from left to right
  MouseControls::Curves curves;

  std::vector<StorySlate*> storySlates;
  std::optional<MouseControls> controls;
  int iStorySlate = 0;
  bool isViewing = false;  // the player may move them
  bool areSideArrowsDisplayed = false;
  int pressedArrow = 0;  // where it leads; 0: none
  engine::RoutineHandle sequence;
  Callback<void()> onStartedDisappearing, onDisappeared;
};
