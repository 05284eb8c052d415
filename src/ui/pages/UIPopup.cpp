#include "ui/pages/UIPopup.h"

#include "services/SaveGameManager.h"
#include "ui/Terms.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

UIPopupInfo* UIPopupInfo::Instance() { return UIScreenRoot::Only<UIPopupInfo>("popupInfo"); }
UIPopupChoice* UIPopupChoice::Instance() { return UIScreenRoot::Only<UIPopupChoice>("popupChoice"); }

void UIPopupInfo::TellOfSaving() {
  using namespace GameServices;
  auto error = SaveGameManager::TakeErrorToTell();
  auto* popup = error ? Instance() : nullptr;
  if (popup)
    popup->OpenScreen("Error", "Please try again!\n\nError: " + std::to_string(*error), false,
                      {popup, SaveGameManager::SaveIfRequested});
}

void UIPopup::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, titleLabel, bodyLabel, page);
  fields.Operation("OnConfirmButtonPressed", &UIPopup::OnConfirmButtonPressed);
  fields.Operation("OnCancelButtonPressed", &UIPopup::OnCancelButtonPressed);
}

void UIPopup::OpenScreen(const std::string& titleText, const std::string& bodyText, bool useAsTerms,
                         const OnAnswer& onConfirm, const OnAnswer& onCancel) {
  titleLabel->Show(titleText, useAsTerms);
  bodyLabel->Show(bodyText, useAsTerms);
  onConfirmButtonPressed = onConfirm;
  onCancelButtonPressed = onCancel;
  UIScreen::OpenScreen();
  FitTo(*page, *bodyLabel->object().Parent());
}

void UIPopup::Answer(const OnAnswer& call) {
  if (!TakesAnswers()) return;
  OnAnswer running = call;  // it may open this popup again
  CloseScreen();
  running();
}

void UIPopupChoice::Describe(Fields& fields) {
  UIPopup::Describe(fields);
  MEMBERS(fields, choice1ButtonLabel, choice2ButtonLabel);
}

void UIPopupChoice::OpenScreen(const std::string& titleText, const std::string& bodyText,
                               const std::string& choice1Text, const std::string& choice2Text, bool useAsTerms,
                               bool allowGearClose, const OnAnswer& onChoice1, const OnAnswer& onChoice2) {
  closesByStone = allowGearClose;
  choice1ButtonLabel->Show(choice1Text, useAsTerms);
  choice2ButtonLabel->Show(choice2Text, useAsTerms);
  UIPopup::OpenScreen(titleText, bodyText, useAsTerms, onChoice1, onChoice2);
}

void UIPopupDemoEnd::OpenScreen(bool isTimeOut) {
  UIPopupChoice* question = UIPopupChoice::Instance();
  if (!question) return;
  auto beginAnew = [] { UIScreenRoot::Leave({UIScreenRoot::Instance(), [] { UIUtils::ResetGameProgress(true); }}); };
  question->OpenScreen(isTimeOut ? "demo/awake" : "demo/end", "demo/thanks", Terms::startOver, "demo/goOn", true, false,
                       {question, beginAnew});
}

void UIEndlessModeInfoPrompt::OpenScreen() {
  if (auto* popup = UIPopupInfo::Instance()) popup->OpenScreen(Terms::endless, "demo/endless", true);
}

}  // namespace VexaUI
