#pragma once
#include "ui/play/UITutorialPrompt.h"
#include "ui/results/UIPopupSlateCollected.h"

/// Closes a page that shows a found piece or explains something, for players that follow a script.
inline void CloseOpenPage() {
  auto open = VexaUI::UIScreen::Opened();
  if (open.empty() || !open.back()->TakesAnswers()) return;
  if (auto* piece = dynamic_cast<VexaUI::UIPopupSlateCollected*>(open.back())) piece->CloseScreen();
  if (auto* prompt = dynamic_cast<VexaUI::UITutorialPrompt*>(open.back())) prompt->Hide();
}
