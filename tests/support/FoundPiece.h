#pragma once
#include "ui/results/UIPopupSlateCollected.h"

/// For those who play by script: a piece that she has found is looked at for a moment.
inline void CloseFoundPiece() {
  if (auto open = VexaUI::UIScreen::Opened(); !open.empty() && open.back()->TakesAnswers())
    if (auto* piece = dynamic_cast<VexaUI::UIPopupSlateCollected*>(open.back())) piece->CloseScreen();
}
