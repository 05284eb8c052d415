#pragma once
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortal.h"
#include "kit/GameTime.h"
#include "services/SaveGame.h"
#include "ui/pages/TakenScreen.h"
#include "ui/play/Hint.h"

/// A hint for new players: when she stands still in the hall, a hand shows how to drag her to the first portal.
class TutorialPrompt_Hub_Movement : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, TIME_TO_WAIT); }

 protected:
  void OnFirstRun() override {
    SetEnabled(!SaveGame::IsStageStateCompleted(CleanLevelLoader::StageNames::S1_1) &&
               SaveGame::LastLevelPortalTriggeredName() != LevelPortal::levelPortalName1_1);
  }
  void OnStep() override {
    std::string_view wanted = Wanted();
    if (wanted == shown) return;
    if (!shown.empty()) VexaUI::Hint::Hide(shown);
    if (!wanted.empty()) VexaUI::Hint::Show(wanted);
    shown = wanted;
  }

 private:
  std::string_view Wanted() const {
    const MainCharacterMove* heroine = MainCharacterMove::Instance();
    const LevelPortal* portal = LevelPortal::FindInstanceWithName(LevelPortal::levelPortalName1_1);
    if (!heroine || !portal || heroine->IsFloorLocked() || heroine->IsWalkingForTime() ||
        VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Borders))
      return {};
    float since = heroine->IsntMovingStartTime();
    if (since == -1 || GameTime::time - since <= TIME_TO_WAIT) return {};
    return heroine->object().Position().x < portal->object().Position().x ? "hintMovement" : "hintBack";
  }

  float TIME_TO_WAIT = 2;  // seconds
  std::string_view shown;  // its template
};
