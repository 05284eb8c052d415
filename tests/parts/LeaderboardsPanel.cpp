#include <charconv>

#include "TextByName.h"
#include "engine/interface/InputField.h"
#include "services/sdk/DvLog.h"
#include "services/sdk/ServiceLeaderboards.h"
#include "services/sdk/ServiceStats.h"

using namespace Dravon;
using engine::InputField, engine::NameOf;

/// The games service's leaderboards and statistics, to try by hand: `./play service`.
class LeaderboardsPanel : public Component {
 public:
  std::string submitStatName, submitStatValue, leaderboardName, leaderboardValue, cursorValue;  // as written

  void Describe(Fields& fields) override {
    fields.Operation("onSubmitStatNameChanged", &LeaderboardsPanel::onSubmitStatNameChanged)
        .Operation("onSubmitStatValueChanged", &LeaderboardsPanel::onSubmitStatValueChanged)
        .Operation("onLeaderboardNameChanged", &LeaderboardsPanel::onLeaderboardNameChanged)
        .Operation("onLeaderboardValueChanged", &LeaderboardsPanel::onLeaderboardValueChanged)
        .Operation("onCursorChanged", &LeaderboardsPanel::onCursorChanged)
        .Operation("onSubmitStat", &LeaderboardsPanel::onSubmitStat)
        .Operation("onSubmitStatNow", &LeaderboardsPanel::onSubmitStatNow)
        .Operation("onGetAggregatedStat", &LeaderboardsPanel::onGetAggregatedStat)
        .Operation("getTopEntries", &LeaderboardsPanel::getTopEntries)
        .Operation("getPlayerSurroundingEntries", &LeaderboardsPanel::getPlayerSurroundingEntries)
        .Operation("getMoreEntriesBeforeSubmit", &LeaderboardsPanel::getMoreEntriesBeforeSubmit)
        .Operation("getMoreEntriesAfterSubmit", &LeaderboardsPanel::getMoreEntriesAfterSubmit)
        .Operation("getCurrentPlayerEntry", &LeaderboardsPanel::getCurrentPlayerEntry)
        .Operation("getInfo", &LeaderboardsPanel::getInfo)
        .Operation("exit", &LeaderboardsPanel::exit);
  }

  void onSubmitStatNameChanged(std::string text) { submitStatName = text; }
  void onSubmitStatValueChanged(std::string text) { submitStatValue = text; }
  void onLeaderboardNameChanged(std::string text) { leaderboardName = text; }
  void onLeaderboardValueChanged(std::string text) { leaderboardValue = text; }
  void onCursorChanged(std::string text) { cursorValue = text; }

  void onSubmitStat() {
    Stats::SubmitStat(StatItem());
    ShowResult("Stat fired and forgotten!");
  }
  void onSubmitStatNow() { Stats::SubmitStatNow(StatItem()).Then({this, &LeaderboardsPanel::ShowSubmitted}); }
  void onGetAggregatedStat() {
    Stats::GetAggregatedStat(submitStatName).Then({this, &LeaderboardsPanel::ShowAggregated});
  }

  void getTopEntries() {
    if (auto count = convertValue()) Show(Leaderboards::GetTopEntries(leaderboardName, *count));
  }
  void getPlayerSurroundingEntries() {
    if (auto count = convertValue()) Show(Leaderboards::GetEntriesAroundCurrentPlayer(leaderboardName, *count));
  }
  void getMoreEntriesBeforeSubmit() { getMoreEntries(FetchDirection::Before); }
  void getMoreEntriesAfterSubmit() { getMoreEntries(FetchDirection::After); }
  void getCurrentPlayerEntry() {
    Leaderboards::GetCurrentPlayerEntry(leaderboardName).Then({this, [this](const LeaderboardEntryResult& result) {
                                                                 if (result.entry)
                                                                   return ShowEntries({{*result.entry}});
                                                                 ShowError(result.status);
                                                               }});
  }
  void getInfo() { Leaderboards::GetLeaderboardInfo(leaderboardName).Then({this, &LeaderboardsPanel::ShowInfo}); }
  void exit() { object().SetActive(false); }

 protected:
  void OnFirstRun() override {
    for (auto [field, text] : {std::pair("submitStatNameInputField", "SAMPLE_STAT"),
                               {"submitStatValueInputField", "10"},
                               {"GetEntriesName", "SAMPLE_LEADERBOARD"},
                               {"GetEntriesCount", "10"}})
      Write(field, text);
  }

 private:
  static void Write(std::string_view field, std::string text) {
    if (Object* found = engine::Scenes::Find(field)) found->Get<InputField>()->Set(std::move(text));
  }

  template <class Number>
  static std::optional<Number> ToNumber(const std::string& text) {
    Number number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
  }
  std::optional<int32_t> convertValue() const {
    auto count = ToNumber<int32_t>(leaderboardValue);
    if (!count) DvLog::Log("Invalid leaderboard count value " + leaderboardValue);
    return count;
  }
  Stats::StatItem StatItem() const { return {submitStatName, ToNumber<int64_t>(submitStatValue).value_or(0)}; }

  void getMoreEntries(FetchDirection direction) {
    if (auto count = convertValue())
      Show(Leaderboards::GetMoreEntries(leaderboardName, *count, cursorValue, direction));
  }
  void Show(const engine::Result<LeaderboardEntriesResult>& answer) {
    answer.Then({this, [this](const LeaderboardEntriesResult& result) {
                   if (!result.page) return ShowError(result.status);
                   ShowEntries(result.page->leaderboardEntries, result.page->startCursor, result.page->endCursor);
                 }});
  }

  void Clear() {
    for (const Ref<Object>& row : std::exchange(resultRows, {})) row->Destroy();
    ShowText("textResult", "");
  }
  void ShowResult(const std::string& text) {
    Clear();
    ShowText("textResult", text);
  }
  template <class Status>
  void ShowError(Status status) {
    ShowResult("Error result, status: " + NameOf(status));
  }

  template <class Stat>
  static std::string Shown(const Stat& stat) {
    return "(" + stat.name + ", " + std::to_string(stat.value) + ")";
  }
  void ShowSubmitted(Stats::SubmitStatResult result) {
    if (result.status != Stats::StatsStatus::Ok) return ShowError(result.status);
    std::string text =
        "SubmitStatNow status: " + NameOf(result.status) + "(" + std::to_string(static_cast<int>(result.status)) + ")";
    if (result.submittedStat) text += "\nsubmittedStat = " + Shown(*result.submittedStat);
    if (result.aggregatedStat) text += "\naggregatedStat = " + Shown(*result.aggregatedStat);
    ShowResult(text);
  }
  void ShowAggregated(Stats::AggregatedStatResult result) {
    if (result.status != Stats::StatsStatus::Ok) return ShowError(result.status);
    ShowResult("GetAggregatedStat status: " + NameOf(result.status) +
               (result.aggregatedStat ? "\n" + Shown(*result.aggregatedStat) : ""));
  }
  void ShowInfo(LeaderboardInfoResult result) {
    if (!result.leaderboardInfo) return ShowError(result.status);
    ShowResult("Status: " + NameOf(result.status) + ", Count: " + std::to_string(result.leaderboardInfo->count) +
               ", Name: " + result.leaderboardInfo->name);
  }

  /// The first and the last row have a button that takes over the cursor, to go on from there.
  void ShowEntries(const std::vector<LeaderboardEntry>& entries, const std::string& startCursor = "",
                   const std::string& endCursor = "") {
    Clear();
    Object* content = engine::Scenes::Find("LeaderboardsPanelContent");
    for (const LeaderboardEntry& entry : entries) {
      Object* row = Instantiate(content->Child("ResultRowTemplate"), {}, engine::unturned, content);
      row->SetActive(true);
      ShowText("Name", entry.playerIdentity.handle.value_or(entry.playerIdentity.playerId), row);
      ShowText("Rank", std::to_string(entry.rank), row);
      ShowText("Pos", std::to_string(entry.position), row);
      ShowText("Score", std::to_string(entry.score), row);
      bool isFirst = resultRows.empty(), isLast = &entry == &entries.back();
      const std::string& cursor = isFirst ? startCursor : endCursor;
      Object* button = row->Child("CursorButton");
      button->SetActive((isFirst || isLast) && !cursor.empty());
      ShowText("CursorButton", cursor, row);
      button->Get<engine::Button>()->onClick.Add({this, [cursor] { Write("GetEntriesCursor", cursor); }});
      resultRows.push_back(row);
    }
  }

  std::vector<Ref<Object>> resultRows;
};

static const bool isKnown = (Register<LeaderboardsPanel>(), true);
