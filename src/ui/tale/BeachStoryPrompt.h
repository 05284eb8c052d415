#pragma once
#include "engine/interface/Element.h"
#include "engine/text/Text.h"
#include "kit/Platform.h"

/// Lines that come and go with her steps along the beach.
class BeachStoryPrompt : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  float Share() const;  // of her walk

  bool disableOnStart = false, disableAfterFinish = false, flipValues = false, useOnlyAlphaCurve = false;
  float minPlayerPosX = 0, maxPlayerPosX = 0;
  std::vector<Ref<engine::Element>> textLabelTransforms;
  std::vector<Curve> textLabelPositionCurves, textLabelAlphaCurves;  // one per line, over that share
  float bottomTextAnchor = 0, topTextAnchor = 1;                     // shares of the panel's height

  std::vector<bool> hasPlayedSoundForLine;
};
