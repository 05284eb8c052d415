#pragma once
#include "hub/slates/StorySlateSideArrow.h"
#include "ui/pages/UIScreen.h"

/// What lies over the slates while they are shown: two arrows, and the stone in the corner, which closes it.
class StorySlateScreen : public VexaUI::UIScreen {
 public:
  void Describe(Fields& fields) override;

  void ShowSideArrows(bool previous, bool next);
  void HideSideArrows() { ShowSideArrows(false, false); }
  /// Whether a finger holds one of its stones, and not a slate.
  bool IsAnyPressed() const;

 protected:
  void OnClose() override;

 private:
  void OnPreviousPressed();
  void OnNextPressed();

  Ref<StorySlateSideArrow> previousArrow, nextArrow;
};
