#pragma once
#include "engine/interface/Canvas.h"
#include "kit/Platform.h"

namespace VexaUI {

/// A page over the whole screen. Play stands still while one is open, and no finger reaches her.
///
/// A new one is a template with a class of its own, which fills in its values in `OnOpen`. It is made when it is first
/// asked for: `UIScreenRoot::Only<UIMyPage>("myPage")`.
class UIScreen : public Component {
 public:
  enum class UIScreenTransitionType {
    Vertical,
    VerticalFade,
    Horizontal,
    HorizontalFade,
    Fade,
    Animator,  // by its triggers "Open" and "Close"
    Dissolve,
    Scale
  };

  void Describe(Fields& fields) override { MEMBERS(fields, transitionType, transitionTime, stopsPlay); }

  void OpenScreen();
  void OpenScreenInstant();
  void CloseScreen();
  void CloseScreenInstant();
  void PlayCloseAudio();

  bool IsOpen() const { return isOpen; }  // from the beginning of its way in to that of its way out
  /// Not before it is there: the second tap of two was meant for what lay below.
  bool TakesAnswers() const { return isOpen && place == 0; }
  static bool IsAnyOpen();  // that stops play

 protected:
  virtual void OnOpen() {}
  virtual void OnClose() {}
  void OnStep() override;

 private:
  void Go(bool open, bool atOnce);
  void Show() const;
  bool Does(std::initializer_list<UIScreenTransitionType> types) const;

  UIScreenTransitionType transitionType = UIScreenTransitionType::Vertical;
  float transitionTime = 0.5f;  // seconds
  bool stopsPlay = true;

  bool isOpen = false;
  float place = 1;  // -1 not yet there, 0 there, 1 gone: it turns back from wherever it is
};

}  // namespace VexaUI
