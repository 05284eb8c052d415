#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/PointerListener.h"
#include "engine/sprites/SpriteRef.h"
#include "engine/tween/Tween.h"
#include "ui/results/UIScoreLabel.h"

namespace VexaUI {

/// A medal: a moon that waxes with what she has brought home. A crescent is bronze, more than half of it silver, a full
/// one gold.
class UIMedal : public Component, public engine::PointerListener {
 public:
  static constexpr int gold = 3;
  static constexpr float colorTime = 1.3f, backTime = 1.9333f;  // seconds

  Event<UIMedal*> onMedalClicked;
  Event<int> onMedalFilled;  // with the colour that it has reached

  void SetIcon(std::string_view sprite);
  void SetScore(int scoreToDisplay, bool isBest, bool isTime);
  void ShowScore(bool doShow, bool isInstant);

  /// Shows a colour at once: 0 for none, 1 bronze, 2 silver, 3 gold.
  void SetMedalColor(int medalColor);
  // These return how long they take.
  float PlayFill(int medalColor);
  float PlayBack();  // when it has won nothing new
  void PlayGrow();
  void PlayShrink(bool force);  // only after it has grown, unless forced
  void PlayShine();
  void Punch();

  void Describe(Fields& fields) override { MEMBERS(fields, medalImage, icon, score, scoreLabel, bestIcon); }
  bool OnClick(const engine::PointerEvent&) override { return onMedalClicked(this), true; }

 private:
  void Show();

  Ref<engine::Image> medalImage, icon;
  Ref<engine::CanvasGroup> score;  // holds the next two
  Ref<UIScoreLabel> scoreLabel;
  Ref<engine::Image> bestIcon;  // on the tag that says it was never better
  float light = 0;              // a colour, with fractions
  int color = 0;
  bool hasGrown = false;  // in its present colour
  engine::Sequence course;
};

/// The targets of a medal, with a tick at each one that is reached.
class UIMedalsTargets : public Component {
 public:
  void SetTargets(const std::array<int, 3>& scores, int unlockedMedalColor, bool isTime, bool animateCheckmark);
  void Show(bool doShow);

  void Describe(Fields& fields) override { MEMBERS(fields, scoreLabels, checkmarkIcons); }

 private:
  std::vector<Ref<UIScoreLabel>> scoreLabels;  // for bronze, silver and gold
  std::vector<Ref<engine::Image>> checkmarkIcons;
};

/// A bar in the colour of a medal that fills on the way to it.
class UIMedalCharge : public Component {
 public:
  void Show(bool doShow);
  void Fill(float fillAmount);
  void FillTo(float fillAmount, float secondsToFill);
  void FillToAndBack(float fillAmount, float secondsToFill);
  void SetMedalColor(int medalColorIndex);

  void Describe(Fields& fields) override { MEMBERS(fields, fillImage, medalColorFillSprites); }

 private:
  engine::Tween Run(float fillAmount, float seconds);

  Ref<engine::Image> fillImage;
  std::vector<engine::SpriteRef> medalColorFillSprites;  // by colour
};

}  // namespace VexaUI
