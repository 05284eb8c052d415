#pragma once
#include "engine/interface/Image.h"
#include "kit/RedcoinCollectedSlateIds.h"
#include "services/SaveData.h"
#include "ui/results/UIScoreLabel.h"

namespace VexaUI {

/// The place of a piece of a slate: a dashed line, until the piece drops into it.
class UISlate : public Component {
 public:
  void PlayIdle(bool isFilled);
  void PlayFill();

  void Describe(Fields& fields) override { MEMBERS(fields, piece); }

 private:
  Ref<engine::Image> piece;
};

/// The page that shows how many pieces of slates a stage holds, and which of them she has found. Those of this run drop
/// into their places when the page is first seen.
class UIPageStorySlates : public Component {
 public:
  void Init(std::span<const RedcoinCollectedSlateIds> ofStage,
            const std::optional<SaveGame::StageCollectedSlateIdData>& saved,
            const std::vector<RedcoinCollectedSlateIds>& ofRun);
  void OnShown();

  void Describe(Fields& fields) override { MEMBERS(fields, slates, purpose, slateNumberDisplay); }

 protected:
  void OnDisabled() override { CancelCalls(); }  // the next run has begun

 private:
  std::vector<Ref<UISlate>> slates;
  Ref<UIScoreLabel> slateNumberDisplay;
  Ref<Object> purpose;  // what the pieces are for
  size_t alreadyCollected = 0, newlyCollected = 0;
};

}  // namespace VexaUI
