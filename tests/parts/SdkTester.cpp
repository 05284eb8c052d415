#include "TextByName.h"
#include "engine/interface/Control.h"
#include "engine/time/Date.h"
#include "kit/Logging.h"
#include "services/sdk/DravonCloudSave.h"
#include "services/sdk/DravonPlayerIdentity.h"
#include "services/sdk/DravonSdk.h"
#include "services/sdk/DvLog.h"

using namespace DravonCloudSave;
using Dravon::RequestStatus;
using engine::Bytes, engine::NameOf;

/// A button for each thing that the games service can do: `./play service`.
class SdkTester : public Component {
 public:
  Ref<Object> leaderboardsPanel;

  void Describe(Fields& fields) override {
    MEMBERS(fields, leaderboardsPanel);
    fields.Operation("ShowLeaderboard", &SdkTester::ShowLeaderboard);
  }
  void ShowLeaderboard() { leaderboardsPanel->SetActive(true); }

 protected:
  void OnFirstRun() override {
    DvLog::Log("SdkTester start found this.gameObject=" + object().name);
    const std::pair<const char*, void (SdkTester::*)()> buttons[] = {
        {"showDravonUi", &SdkTester::CallShowDravonUi},
        {"hideDravonUi", &SdkTester::CallHideDravonUi},
        {"setLocale", &SdkTester::CallSetLocale},
        {"saveSlot", &SdkTester::CallSaveSlot},
        {"readSlot", &SdkTester::CallReadSlot},
        {"deleteSlot", &SdkTester::CallDeleteSlot},
        {"resolveConflict", &SdkTester::CallResolveConflict},
        {"getSlotIds", &SdkTester::CallGetSlotIds},
        {"saveReadLoop", &SdkTester::SaveReadLoopTest},
        {"getCurrentPlayer", &SdkTester::CallGetCurrentPlayer},
        {"getPlayerIdentities", &SdkTester::CallGetPlayerIdentities},
    };
    for (auto [name, call] : buttons)
      if (Object* button = engine::Scenes::Find(name)) button->Get<engine::Button>()->onClick.Add({this, call});
  }

 private:
  static constexpr const char* TEST_SLOT_ID = "highscores";

  static void ShowDebugText(const std::string& text) {
    constexpr size_t TEST_SHOW_PAYLOAD_LEN = 200;
    ShowText("debugText", text.size() <= TEST_SHOW_PAYLOAD_LEN
                              ? text
                              : text.substr(0, TEST_SHOW_PAYLOAD_LEN) + " ...(" + std::to_string(text.size()) + ")");
  }
  static std::string ByteArrayToString(const std::optional<Bytes>& bytes) {
    return bytes ? std::string(bytes->begin(), bytes->end()) : "null";
  }

  /// Waits for an answer as the game does at its start. A service that stays silent that long counts as unreachable.
  template <class Answer>
  static Answer Wait(const engine::Result<Answer>& result) {
    constexpr float patience = 5;  // seconds
    Answer none;
    none.status = static_cast<decltype(none.status)>(Dravon::StatusCode::ErrorNetwork);
    return result.WaitFor(patience).value_or(none);
  }

  void CallShowDravonUi() {
    ShowText("event", "CallShowDravonUi calling DravonSdk.ShowDravonAccessButton");
    Dravon::DravonSdk::ShowDravonAccessButton();
  }
  void CallHideDravonUi() {
    ShowDebugText("calling DravonSdk.HideDravonAccessButton");
    Dravon::DravonSdk::HideDravonAccessButton();
  }
  void CallSetLocale() {
    ShowDebugText("calling DravonSdk.SetLocale");
    Dravon::DravonSdk::SetLocale({"en", "US", {}});
  }

  void CallSaveSlot() {
    constexpr int TEST_RANDOM_PAYLOAD_LEN = 50000;
    ShowDebugText("calling DravonSdk.SaveSlot");
    std::string text = "Hello world! Now " + engine::Date::Now().ToText() + " - ";
    for (int i = 0; i < TEST_RANDOM_PAYLOAD_LEN; ++i)
      text += "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789"[Random::Range(0, 36)];
    auto status = Wait(SaveSlot(TEST_SLOT_ID, {Bytes(text.begin(), text.end())})).status;
    ShowDebugText("SaveSlot status: " + NameOf(status));
    if (status == CloudSaveStatus::SlotConflict) CallResolveConflict();
  }
  void CallReadSlot() {
    ShowDebugText("calling DravonSdk.ReadSlot");
    ReadSlotResult answer = Wait(ReadSlot(TEST_SLOT_ID));
    ShowDebugText("ReadSlot status: " + NameOf(answer.status) +
                  " data: " + ByteArrayToString(answer.slotInfo ? answer.slotInfo->data : std::nullopt));
  }
  void CallDeleteSlot() {
    ShowDebugText("calling DravonSdk.DeleteSlot");
    ShowDebugText("DeleteSlot status: " + NameOf(Wait(DeleteSlot(TEST_SLOT_ID)).status));
  }
  void CallResolveConflict() {
    ShowDebugText("calling DravonSdk.ResolveConflict");
    auto answer = Wait(ResolveConflict(TEST_SLOT_ID, CloudSaveResolution::KeepLocal));
    ShowDebugText("ResolveConflict status: " + NameOf(answer.status));
  }
  void CallGetSlotIds() {
    ShowDebugText("calling DravonSdk.GetSlotIds");
    GetSlotIdsResult answer = Wait(GetSlotIds());
    std::string text = "GetSlotIds status: " + NameOf(answer.status);
    if (answer.status == CloudSaveStatus::Ok) {
      text += "[";
      for (const std::string& id : answer.slotIds.value_or(std::vector<std::string>())) text += id + ", ";
      text += "]";
    }
    ShowDebugText(text);
  }

  void SaveReadLoopTest() {
    constexpr int rounds = 20;
    ShowDebugText("start SaveReadLoopTest");
    int64_t score = 10;
    std::optional<int32_t> read;
    bool passed = true;
    for (int i = 0; i < rounds && passed; ++i) {
      ShowDebugText("SaveReadLoopTest Loop " + std::to_string(i));
      score = score * 2 + i;
      SaveScore(score);
      read = ReadScore();
      passed = read == score;
    }
    ShowDebugText(std::string("SaveReadLoopTest result :") + (passed ? "passed" : "fail") +
                  "\n Saved : " + std::to_string(score) + "\n Read  : " + (read ? std::to_string(*read) : "null"));
  }
  static std::string Hexadecimal(const Bytes& bytes) {
    std::string text;
    char pair[4];
    for (uint8_t byte : bytes) text += (std::snprintf(pair, sizeof pair, "%02X ", byte), pair);
    return text;
  }
  static void SaveScore(int64_t score) {
    DvLog::Log("calling DravonSdk.SaveSlot(highscores, " + std::to_string(score) + ")");
    Bytes bytes;
    for (int i = 0; i < 8; ++i) bytes.push_back(static_cast<uint8_t>(score >> 8 * i));
    DvLog::Log("   bytes: " + Hexadecimal(bytes));
    DvLog::Log("SaveSlot status: " + NameOf(Wait(SaveSlot(TEST_SLOT_ID, {bytes})).status));
  }
  static std::optional<int32_t> ReadScore() {
    DvLog::Log("calling DravonSdk.ReadSlot(highscores)");
    ReadSlotResult answer = Wait(ReadSlot(TEST_SLOT_ID));
    DvLog::Log("ReadSlot status: " + NameOf(answer.status));
    if (!answer.slotInfo || !answer.slotInfo->data || answer.slotInfo->data->size() < sizeof(int32_t)) {
      DvLog::Log("ReadSlot data bytes: null");
      return {};
    }
    const Bytes& bytes = *answer.slotInfo->data;
    uint32_t score = 0;
    for (int i = 0; i < 4; ++i) score |= static_cast<uint32_t>(bytes[static_cast<size_t>(i)]) << 8 * i;
    DvLog::Log("ReadSlot data bytes: " + Hexadecimal(bytes));
    DvLog::Log("ReadSlot data int  : " + std::to_string(static_cast<int32_t>(score)));
    return static_cast<int32_t>(score);
  }

  void CallGetCurrentPlayer() {
    DvLog::Log("calling GetCurrentPlayer");
    auto player = Dravon::DravonPlayerIdentity::GetCurrentPlayer();
    std::string text = "Current player: ";
    text += player ? "playerId=" + player->playerId + ", handle=" + player->handle.value_or("") : "null";
    ShowDebugText(text);
    DvLog::Log(text);
  }
  void CallGetPlayerIdentities() {
    const std::vector<std::string> ids = {"K3QX7M0VZJ5T2W9RBD4HN8YC1F", "P6LA2S9EGU4X0KV7TJ3QM5ZW8B",
                                          "D1YH8R5CNF0B6TZ3XM9JQ2GL7W", "notfound"};
    auto answer = Wait(Dravon::DravonPlayerIdentity::GetPlayerIdentities(ids));
    if (answer.status != RequestStatus::Ok)
      return ShowDebugText("GetPlayerIdentities() returned status=" + NameOf(answer.status) +
                           (answer.description ? ", description=" + *answer.description : ""));
    if (!answer.identities) return ShowDebugText("Unexpected! result.identities is null when status is Ok");
    std::string text = "GetPlayerIdentities() returned [ ";
    for (const std::string& id : ids) {
      auto found = answer.identities->find(id);
      text += id + ": ";
      if (found == answer.identities->end())
        text += "error=missing";
      else if (found->second.status != Dravon::PlayerIdentityStatus::Ok)
        text += "error=" + NameOf(found->second.status);
      else if (auto& player = found->second.playerIdentity)
        text += "playerId=" + player->playerId + ", handle=" + player->handle.value_or("");
      else
        text += "UNEXPECTED null playerIdentity";
      text += "\n";
    }
    ShowDebugText(text + " ]");
  }
};

static const bool isKnown = (Register<SdkTester>(), true);
