#pragma once
#include "engine/interface/Dropdown.h"
#include "engine/interface/ScrollList.h"
#include "services/Leaderboards.h"
#include "ui/boards/UILeaderboardCard.h"

namespace VexaUI {

/// The leaderboard of a stage: of all time, this week or today, with the player's row in the middle. It waits for the
/// ranks, and says when there are none.
class UILeaderboardList : public Component {
 public:
  enum class LeaderboardType { AllTime, Weekly, Daily };
  static constexpr int noNewScore = -1;

  /// After a new score it shows the period in which that is the player's best.
  void Init(const std::string& leaderboardId, int score = noNewScore);

  bool IsReady() const { return result.Success; }
  bool IsSuccessfulPosition() const { return isSuccessfulPosition; }
  /// None while the player's row is out of view.
  UILeaderboardCard* PlayerCard() const;

  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;

 private:
  void OnLeaderboardResult(const Achievements::LeaderboardResult& newResult);
  void SetLeaderboardType(int value);
  void ShowRows();
  void ShowOnly(const Object& panel) const;
  void ShowInstead(const std::string& term) const;  // of the rows
  const Achievements::Leaderboard& Page(LeaderboardType type) const;

  Ref<engine::ScrollList> list;
  Ref<Object> listPanel, bufferingPanel;
  Ref<UILabel> errorPanel;  // in place of the ranks, why there are none
  Ref<engine::Dropdown> typeDropdown;

  Achievements::LeaderboardResult result;
  int requests = 0;  // answers to earlier ones are ignored
  int newScore = noNewScore;
  LeaderboardType type = LeaderboardType::AllTime;
  bool isSuccessfulPosition = false;
  int playerCardIndex = -1;
};

}  // namespace VexaUI
