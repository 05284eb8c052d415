#pragma once
#include "collision/ZoneBehaviour.h"
#include "engine/interface/Canvas.h"
#include "kit/Platform.h"

namespace VexaUI {

/// A line or a hand of a hint. It fades in some time after it is asked for, and drifts upwards as it comes and goes.
class HintPart : public Component {
 public:
  void Show();
  void Hide() { isWanted = false; }
  bool IsVisible() const { return isWanted || shown > 0; }

  void Describe(Fields& fields) override { MEMBERS(fields, waitTime, fadeTime, hideTime, drift, calls, drags); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  float waitTime = 0, fadeTime = 1, hideTime = 1;  // seconds
  float drift = 10;                                // units
  bool calls = false;                              // it is heard as it comes, and pulses
  bool drags = false;                              // a hand that drags her: mirrored, as her controls may be

  bool isWanted = false;
  float wait = 0, shown = 0, shownTime = 0, height = 0, side = 1;
  float way = -1;  // of its drift: -1 below its place, 1 above
};

/// A hint that shows how something is done, without stopping play: a template whose parts are `HintPart`s. It is made
/// when it is first shown. One that leads to the menu goes once that is open.
class Hint : public Component {
 public:
  static void Show(std::string_view name);
  static void Show(std::string_view name, Vector2 worldPlace);  // its middle stays there while the view moves
  static void Hide(std::string_view name);

  void SetVisible(bool isVisible);

  void Describe(Fields& fields) override { MEMBERS(fields, highlightsGear); }

 protected:
  void OnStep() override;
  void OnLateStep() override;

 private:
  static Hint* Find(std::string_view name);

  bool highlightsGear = false;
  std::optional<Vector2> worldPlace;
};

/// A zone that shows a hint while she is in it.
class HintZone : public ZoneBehaviour {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, hint); }

 protected:
  void OnEntered(Side) override { Hint::Show(hint); }
  void OnLeft(Side) override { Hint::Hide(hint); }
  Arming ArmedFor() const override { return Arming::EachVisit; }

 private:
  std::string hint;
};

}  // namespace VexaUI

// Hints that other classes show

namespace TutorialPrompt_Beach_WakeUp {  // to tap her awake
inline void Show() { VexaUI::Hint::Show("hintWakeUp"); }
inline void Hide() { VexaUI::Hint::Hide("hintWakeUp"); }
}  // namespace TutorialPrompt_Beach_WakeUp

namespace TutorialPrompt_Mermaid {  // to press a pillar down
inline void Show(Vector2 worldPos) { VexaUI::Hint::Show("hintPillar", worldPos); }
inline void Hide() { VexaUI::Hint::Hide("hintPillar"); }
}  // namespace TutorialPrompt_Mermaid

namespace TutorialPrompt_StorySlates {
inline void ShowSwipeTutorial(bool doShow) {
  doShow ? VexaUI::Hint::Show("hintSlateSwipe") : VexaUI::Hint::Hide("hintSlateSwipe");
}
inline void ShowPinchAndZoomTutorial(bool doShow) {
  doShow ? VexaUI::Hint::Show("hintSlateZoom") : VexaUI::Hint::Hide("hintSlateZoom");
}
}  // namespace TutorialPrompt_StorySlates
