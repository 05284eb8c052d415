#pragma once
#include "ui/UILabel.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// A text with one answer or two. It closes before it calls back, so the callback may ask the next question.
class UIPopup : public UIScreen {
 public:
  using OnAnswer = Callback<void()>;

  /// Texts are terms, or shown as they are.
  void OpenScreen(const std::string& titleText, const std::string& bodyText, bool useAsTerms,
                  const OnAnswer& onConfirm = {}, const OnAnswer& onCancel = {});

  void Describe(Fields& fields) override;

 private:
  void OnConfirmButtonPressed() { Answer(onConfirmButtonPressed); }
  void OnCancelButtonPressed() { Answer(onCancelButtonPressed); }
  void Answer(const OnAnswer& call);

  Ref<UILabel> titleLabel, bodyLabel;
  Ref<engine::Element> page;  // grows with its text
  OnAnswer onConfirmButtonPressed, onCancelButtonPressed;
};

/// A popup that tells something, and has one button.
class UIPopupInfo : public UIPopup {
 public:
  static UIPopupInfo* Instance();
  /// Tells the player if progress could not be saved. Her answer tries again.
  static void TellOfSaving();
};

/// A popup that asks something. The second answer is the one that loses nothing.
class UIPopupChoice : public UIPopup {
 public:
  static UIPopupChoice* Instance();

  void OpenScreen(const std::string& titleText, const std::string& bodyText, const std::string& choice1Text,
                  const std::string& choice2Text, bool useAsTerms, bool allowGearClose, const OnAnswer& onChoice1,
                  const OnAnswer& onChoice2 = {});

  void Describe(Fields& fields) override;

 private:
  Ref<UILabel> choice1ButtonLabel, choice2ButtonLabel;
};

/// The question whether to start over or go on, asked at an exhibition at the end, or when a visitor has gone away.
namespace UIPopupDemoEnd {
void OpenScreen(bool isTimeOut);
}

/// The notice of an exhibition before the endless floors.
namespace UIEndlessModeInfoPrompt {
void OpenScreen();
}

}  // namespace VexaUI
