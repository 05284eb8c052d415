#pragma once
#include "engine/interface/Toggle.h"
#include "services/Leaderboards.h"
#include "ui/menu/UIMenuPage.h"
#include "ui/pages/UIScreenTitle.h"

namespace VexaUI {

/// A place, with the player's best score there and its rank. Pressed, it shows the whole leaderboard.
class UILeaderboardInfoCard : public Component {
 public:
  void Init(CleanLevelLoader::StageNames stage, bool isStory);
  void ShowEntry(const Achievements::LeaderboardEntry* entry);

  void Describe(Fields& fields) override;

 private:
  void OnCardPressed();

  Ref<UIScreenTitle> title;
  Ref<Object> playerImage;  // she is there now
  Ref<engine::Text> positionLabel, scoreLabel;
  CleanLevelLoader::StageNames stage{};
  bool isStory = true;
};

/// The menu page with her scores in the story, or on the endless floors.
class UIPageLeaderboardsInfo : public UIMenuPage {
 public:
  void Init() override;

  void Describe(Fields& fields) override;

 private:
  void OnGameModeToggle(bool isEndless);

  Ref<engine::Toggle> gameModeSwitch;  // on: the endless floors
  Ref<UILabel> modeLabel;
  std::vector<Ref<UILeaderboardInfoCard>> cards;  // each is shown when its board has answered
  Ref<Object> errorPanel;                         // says that one did not
  int requests = 0;                               // answers to earlier ones are ignored
};

}  // namespace VexaUI
