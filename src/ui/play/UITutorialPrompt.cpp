#include "ui/play/UITutorialPrompt.h"

#include "audio/AudioPlayer.h"
#include "engine/interface/LayoutGroup.h"
#include "services/GameSettings.h"
#include "ui/Terms.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

UITutorialPrompt* UITutorialPrompt::Instance() { return UIScreenRoot::Only<UITutorialPrompt>("tutorialPrompt"); }

void UITutorialPrompt::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, textLabel, page);
  fields.Operation("Hide", &UITutorialPrompt::Hide);
}

void UITutorialPrompt::Show(const std::string& message, bool useAsTerm, const Callback<void()>& onHide) {
  textLabel->Show(message, useAsTerm);
  onMessageHidden = onHide;
  isHiding = false;
  AudioPlayer::uiTutorialOpen.Play();
  OpenScreen();
  FitTo(*page, *textLabel->object().Parent());
}

void UITutorialPrompt::Hide() {
  if (!TakesAnswers()) return;
  isHiding = true;
  CloseScreen();
}

/// The callback comes when the prompt has gone, and may then show the next one.
void UITutorialPrompt::OnStep() {
  constexpr float above = 10;  // units, from where it sinks into its place
  UIScreen::OnStep();
  if (IsOpen()) page->anchoredPosition.y = above * (1 - object().Require<engine::CanvasGroup>().alpha);
  if (!isHiding || object().IsActive()) return;
  isHiding = false;
  std::exchange(onMessageHidden, {})();
}

}  // namespace VexaUI

bool& TutorialPrompt::HasSeen() const {
  auto& settings = GameServices::GameSettings::Instance();
  return tutorial == Tutorials::Hub_TrophyRoom  ? settings.HasSeenTrophyTutorial
         : tutorial == Tutorials::Hub_PearlPile ? settings.HasSeenPearlPileTutorial
                                                : settings.HasSeenEmChallengeRoomTutorial;
}

void TutorialPrompt::ShowTutorial() {
  const char* term = tutorial == Tutorials::Hub_TrophyRoom  ? Terms::explainTrophies
                     : tutorial == Tutorials::Hub_PearlPile ? Terms::explainPearlPile
                                                            : Terms::explainChallengeRoom;
  auto* prompt = HasSeen() ? nullptr : VexaUI::UITutorialPrompt::Instance();
  if (prompt) prompt->Show(term, true, {this, &TutorialPrompt::OnPromptClosed});
}

void TutorialPrompt::OnPromptClosed() {
  HasSeen() = true;
  GameServices::GameSettings::Save();
}
