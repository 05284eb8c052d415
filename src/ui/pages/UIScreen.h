#pragma once
#include "engine/interface/Canvas.h"
#include "kit/Platform.h"

namespace engine {
class Image;
}

namespace VexaUI {

/// A page over the whole screen. Play stands still while one is open, and no finger reaches her.
///
/// A new one is a template that begins with `_prefabs/_ui/screen`, and a class that fills in its values in `OnOpen`.
class UIScreen : public Component {
 public:
  enum class UIScreenTransitionType {
    Vertical,
    VerticalFade,
    Horizontal,
    HorizontalFade,
    Fade,
    Animator,  // by its triggers "Open" and "Close"
    Dissolve,  // light eats it: a `UIOverlayFx` below it
    Scale
  };

  void Describe(Fields& fields) override;

  void OpenScreen();
  void OpenScreenInstant();
  void CloseScreen();
  void CloseScreenInstant();
  void PlayCloseAudio();

  bool IsOpen() const { return isOpen; }  // from when it begins to appear until it begins to leave
  /// Only once it has been there for a moment: the second tap of a double tap was meant for the page below.
  bool TakesAnswers() const { return isOpen && place == 0 && age >= transitionTime; }

  static bool IsAnyOpen();  // that stops play
  /// The open pages that stop play, the last one opened last.
  static std::vector<UIScreen*> Opened();
  /// Whether the stone in the corner closes it. If not, the player must answer.
  bool closesByStone = true;
  bool leadsBack = false;  // the stone shows an arrow, also when no other page lies below

 protected:
  void OnCreate() override;
  virtual void OnOpen() {}
  virtual void OnClose() {}
  void OnStep() override;

  /// Makes a page as high as its content.
  static void FitTo(engine::Element& page, const Object& content);

 private:
  void SetOpen(bool open, bool atOnce);
  void Show() const;
  void RaiseDust() const;  // of its child "dust", when it lands
  bool Uses(std::initializer_list<UIScreenTransitionType> types) const;

  UIScreenTransitionType transitionType = UIScreenTransitionType::Vertical;
  float transitionTime = 0.5f;  // seconds
  bool stopsPlay = true;

  Ref<engine::Image> night;  // darkens what lies behind, and stands still while the page moves
  float nightAlpha = 0;
  bool isOpen = false;
  float place = 1;  // -1 not yet there, 0 there, 1 gone: it turns back from wherever it is
  float age = 0;    // seconds since it was opened
};

}  // namespace VexaUI
