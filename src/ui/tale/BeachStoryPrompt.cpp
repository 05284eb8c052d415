#include "ui/tale/BeachStoryPrompt.h"

#include "audio/AudioPlayer.h"
#include "heroine/Heroine.h"

void BeachStoryPrompt::Describe(Fields& fields) {
  MEMBERS(fields, disableOnStart, disableAfterFinish, flipValues, useOnlyAlphaCurve);
  MEMBERS(fields, minPlayerPosX, maxPlayerPosX, textLabelTransforms, textLabelPositionCurves, textLabelAlphaCurves);
  MEMBERS(fields, bottomTextAnchor, topTextAnchor);
}

void BeachStoryPrompt::OnFirstRun() {
  hasPlayedSoundForLine.assign(textLabelTransforms.size(), false);
  if (!disableOnStart) return;
  for (const auto& line : textLabelTransforms) line->object().Require<engine::Text>().color.a = 0;
  object().SetActive(false);
}

float BeachStoryPrompt::Share() const {
  if (minPlayerPosX == maxPlayerPosX || !Heroine::Instance()) return 0;
  float share = InverseLerp(minPlayerPosX, maxPlayerPosX, Heroine::Instance()->object().Position().x);
  return flipValues ? 1 - share : share;
}

void BeachStoryPrompt::OnStep() {
  constexpr float readable = 0.75f;
  float share = Share();
  for (size_t i = 0; i < textLabelTransforms.size(); ++i) {
    engine::Element& line = *textLabelTransforms[i];
    if (!useOnlyAlphaCurve) {
      line.anchorMin.y = line.anchorMax.y = Lerp(bottomTextAnchor, topTextAnchor, textLabelPositionCurves[i].At(share));
      line.anchoredPosition = {};
    }
    float alpha = line.object().Require<engine::Text>().color.a = textLabelAlphaCurves[i].At(share);
    if (alpha < readable || hasPlayedSoundForLine[i]) continue;
    hasPlayedSoundForLine[i] = true;
    AudioPlayer::uiTextLineAppear.Play();
  }
  if (share >= 1 && disableAfterFinish) object().SetActive(false);
}
