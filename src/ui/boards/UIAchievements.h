#pragma once
#include "engine/interface/ScrollList.h"
#include "engine/interface/Toggle.h"
#include "ui/boards/UIAchievementCard.h"
#include "ui/pages/UIScreenTitle.h"
#include "ui/pages/UITallScreen.h"

namespace VexaUI {

/// All trophies of the story, or of the endless floors.
class UIAchievements : public UITallScreen {
 public:
  static UIAchievements* Instance();

  void Describe(Fields& fields) override;

 protected:
  void OnOpen() override;

 private:
  void SetAchievementsListType(bool isDungeonsAchievements);

  Ref<engine::ScrollList> list;
  Ref<engine::Toggle> typeToggle;  // on: of the endless floors
  Ref<UILabel> modeLabel;
  Ref<engine::Text> modeProgressLabel;
};

/// One trophy in detail: what there is to do for it, and where.
class UIAchievementDetails : public UIScreen {
 public:
  static UIAchievementDetails* Instance();

  void OpenScreen(const Achievements::Achievement& achievement);

  void Describe(Fields& fields) override;

 private:
  Ref<UIAchievementCard> achievementCard;
  Ref<UILabel> descriptionLabel, modeLabel;
  Ref<UIScreenTitle> locationLabel;
};

}  // namespace VexaUI
