#pragma once
#include "ui/play/UITutorialPrompt.h"
#include "ui/results/UIPopupSlateCollected.h"

/// For those who play by script: they look for a moment at a piece that she has found, or at what is explained to them.
inline void CloseOpenPage() {
  auto open = VexaUI::UIScreen::Opened();
  if (open.empty() || !open.back()->TakesAnswers()) return;
  if (auto* piece = dynamic_cast<VexaUI::UIPopupSlateCollected*>(open.back())) piece->CloseScreen();
  if (auto* prompt = dynamic_cast<VexaUI::UITutorialPrompt*>(open.back())) prompt->Hide();
}
