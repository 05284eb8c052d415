#include "ui/boards/UILeaderboardList.h"

#include "engine/localisation/Localisation.h"
#include "services/PlayerIdentities.h"

namespace VexaUI {

using Achievements::Leaderboard, Achievements::LeaderboardEntry;
using enum UILeaderboardList::LeaderboardType;

void UILeaderboardList::Describe(Fields& fields) {
  MEMBERS(fields, list, listPanel, errorPanel, bufferingPanel, typeDropdown);
}

void UILeaderboardList::OnFirstRun() { typeDropdown->onChanged.Add({this, &UILeaderboardList::SetLeaderboardType}); }

void UILeaderboardList::Init(const std::string& leaderboardId, int score) {
  newScore = score;
  result = {};
  isSuccessfulPosition = false;
  std::vector<std::string> periods;
  for (const char* term : {"board/allTime", "board/week", "board/today"})
    periods.push_back(UILabel::Sized(engine::Localisation::Text(term)));
  typeDropdown->SetOptions(periods);
  ShowOnly(*bufferingPanel);
  int request = ++requests;
  Achievements::LeaderboardsSystem::GetUpdatedLeaderboard(
      leaderboardId, score, {this, [this, request](const Achievements::LeaderboardResult& answer) {
                               if (request == requests) OnLeaderboardResult(answer);
                             }});
}

const Leaderboard& UILeaderboardList::Page(LeaderboardType type) const {
  return type == Weekly ? result.Weekly : type == Daily ? result.Daily : result.AllTime;
}

/// Whether the score just won has brought the player further up.
static bool IsImproved(const Leaderboard& page, int newScore) {
  const LeaderboardEntry* now = page.PlayerEntry();
  return now && now->Value == newScore && page.PreviousLeaderboardEntry &&
         page.PreviousLeaderboardEntry->Value < newScore;
}

void UILeaderboardList::OnLeaderboardResult(const Achievements::LeaderboardResult& newResult) {
  result = newResult;
  if (!result.Success) return ShowInstead("board/noAnswer");
  type = AllTime;
  for (LeaderboardType period : {Daily, Weekly, AllTime})
    if (IsImproved(Page(period), newScore)) type = period, isSuccessfulPosition = true;
  typeDropdown->Set(static_cast<int>(type), false);
  ShowRows();
}

void UILeaderboardList::SetLeaderboardType(int value) {
  auto chosen = static_cast<LeaderboardType>(value);
  if (chosen == type) return;
  type = chosen;
  ShowRows();
}

void UILeaderboardList::ShowOnly(const Object& panel) const {
  for (Object* one : {listPanel.Find(), &errorPanel->object(), bufferingPanel.Find()}) one->SetActive(one == &panel);
  typeDropdown->interactable = result.Success;
}

void UILeaderboardList::ShowInstead(const std::string& term) const {
  errorPanel->Show(term, true);
  ShowOnly(errorPanel->object());
}

/// A row between the best of all and those around the player says that some are left out.
void UILeaderboardList::ShowRows() {
  using enum UILeaderboardCard::LeaderboardCardType;
  constexpr int rowsAbove = 3;
  const Leaderboard& page = Page(type);
  playerCardIndex = page.PlayerEntryIndex;
  if (page.Entries.empty()) return ShowInstead("board/nobody");
  ShowOnly(*listPanel);
  std::vector<UILeaderboardCardData> rows;
  std::vector<std::string> players;
  for (const LeaderboardEntry& entry : page.Entries) {
    int index = static_cast<int>(rows.size());
    if (!rows.empty() && entry.Position > rows.back().position + 1) {
      rows.push_back({0, 0, "", "", Break});
      if (playerCardIndex >= index) ++playerCardIndex;
    }
    bool isPlayer = &entry == page.PlayerEntry();
    rows.push_back({entry.Position, entry.Value, entry.PlayerId, entry.Emoji,
                    isPlayer             ? Player
                    : players.size() % 2 ? Odd
                                         : Even});
    players.push_back(entry.PlayerId);
  }
  GameServices::DravonPlayerIdentities::AddPlayerIdEntries(players);
  list->Start<UILeaderboardCard>(std::move(rows), std::max(0, playerCardIndex - rowsAbove));
}

UILeaderboardCard* UILeaderboardList::PlayerCard() const {
  Object* row = list->RowAt(playerCardIndex);
  return row ? row->Get<UILeaderboardCard>() : nullptr;
}

}  // namespace VexaUI
