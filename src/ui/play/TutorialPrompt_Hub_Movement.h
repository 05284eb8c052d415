#pragma once
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortal.h"
#include "kit/GameTime.h"
#include "services/SaveGame.h"
#include "ui/pages/TakenScreen.h"
#include "ui/play/Hint.h"

/// For who has never played: when she stands still before the first portal, a hand shows how she is moved.
class TutorialPrompt_Hub_Movement : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, TIME_TO_WAIT); }

 protected:
  void OnFirstRun() override {
    SetEnabled(!SaveGame::IsStageStateCompleted(CleanLevelLoader::StageNames::S1_1) &&
               SaveGame::LastLevelPortalTriggeredName() != LevelPortal::levelPortalName1_1);
  }
  void OnStep() override {
    const MainCharacterMove* heroine = MainCharacterMove::Instance();
    float since = heroine ? heroine->IsntMovingStartTime() : -1;
    const LevelPortal* portal = LevelPortal::FindInstanceWithName(LevelPortal::levelPortalName1_1);
    bool isBefore = heroine && portal && heroine->object().Position().x < portal->object().Position().x;
    bool isFree = isBefore && !heroine->IsFloorLocked() && !heroine->IsWalkingForTime() &&
                  !VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Borders);
    bool isWaiting = isFree && since != -1 && GameTime::time - since > TIME_TO_WAIT;
    if (std::exchange(isShown, isWaiting) == isWaiting) return;
    isWaiting ? VexaUI::Hint::Show("hintMovement") : VexaUI::Hint::Hide("hintMovement");
  }

 private:
  float TIME_TO_WAIT = 2;  // seconds
  bool isShown = false;
};
