#include "services/SaveGameManager.h"

#include "audio/AudioManager.h"
#include "engine/files/Document.h"
#include "engine/localisation/Localisation.h"
#include "engine/time/Time.h"
#include "kit/Logging.h"
#include "services/sdk/DravonCloudSave.h"
#include "stage/CleanLevelLoader.h"

namespace GameServices {

using engine::Date, engine::Document;

std::string SaveGameWrapper::ToText() const { return Document::Write(*this); }

void SaveGameWrapper::Store(Document& document) {
  MEMBERS(document, Achievements, Data, GameSettings, LastUpdated);
  if (!document.HasRecord("Data")) LastUpdated = Date();  // a spoilt one, whatever its date
}

namespace SaveGameManager {

namespace {

using namespace DravonCloudSave;
using Status = CloudSaveStatus;

constexpr const char* SlotId = "1";
// Seconds
constexpr float patience = 30;        // after which an answer counts as lost
constexpr float lastPatience = 1;     // the same while the player waits for the game to end
constexpr float pauseAfterError = 2;  // before it is asked again; longer with each error, up to the patience

/// A player's progress as this device keeps it.
struct Progress {
  SaveGameWrapper Save;
  std::vector<Date> Sent;  // the save that the service is known to have, then others that it may come back with

  bool HasNews() const { return Save.LastUpdated != (Sent.empty() ? Date() : Sent.front()); }
  /// The service has this save. It may still answer with an earlier one of this device, which is no news.
  void Confirm(Date sent) {
    constexpr size_t most = 50;
    std::erase(Sent, sent);
    Sent.insert(Sent.begin(), sent);
    if (Sent.size() > most) Sent.resize(most);
  }
  void Store(Document& document) { MEMBERS(document, Save, Sent); }
} progress;

std::string player;         // who is signed in
bool isRead = false;        // the service has told what it has of her; nothing is written there until then
int failures = 0;           // to tell it
bool hasBegunAnew = false;  // before that: her save there gives way, and a copy stays
std::string elsewhere;      // her save of another device, while she has not chosen: until then the slot is left alone
/// What she has chosen, until the service has heard of it: it may name the same save again.
struct Choice {
  std::string other;
  CloudSaveResolution resolution = CloudSaveResolution::KeepLocal;
} choice;
bool saveRequested = false;
bool isNextDue = false;  // a `Save` waits for the answer to the last one
Status lastError = Status::Ok;

/// Goes on with a save that may arrive in the midst of play: a run on endless floors stays where it began.
void GoOnWith(SaveGameWrapper save) {
  if (CleanLevelLoader::IsGeneratedLevel())
    save.Data.levelGenerationData.activeBiomeStageName = progress.Save.Data.levelGenerationData.activeBiomeStageName;
  SetCurrentSave(std::move(save));
  AudioManager::SetMusicVolume(progress.Save.GameSettings.MusicVolume);
  AudioManager::SetSfxVolume(progress.Save.GameSettings.SfxVolume);
}

/// The request that is under way. Answers to earlier ones are ignored.
struct Request {
  int number = 0;
  bool isOpen = false;
  double since = 0;
  std::function<bool(float seconds)> wait;  // and take the answer; false when there is none
} request;
engine::Owner always;

bool IsUnderWay() { return request.isOpen && engine::Time::SinceStart() - request.since < patience; }

/// Sends a request. If even that fails, the answer is an error.
template <class Ask, class OnAnswer>
void Send(Ask ask, OnAnswer onAnswer) {
  auto result = [&]() -> decltype(ask()) {
    try {
      return ask();
    } catch (const std::exception& error) {
      Logging::LogError(std::string("The games service failed: ") + error.what());
      typename std::decay_t<decltype(ask().WaitFor(0))>::value_type none;
      none.status = Status::ErrorUnknown;
      return engine::AnswerLater(none);
    }
  }();
  auto take = [onAnswer, number = request.number + 1](const auto& answer) {
    if (number == request.number && std::exchange(request.isOpen, false)) onAnswer(answer);
  };
  request = {request.number + 1, true, engine::Time::SinceStart(), [=](float seconds) {
               auto answer = result.WaitFor(seconds);
               if (answer) take(*answer);
               return answer.has_value();
             }};
  result.Then({&always, take});
}

std::optional<int> errorToTell;

/// Logs an error that comes again and again only once.
void Complain(std::string_view what, Status status) {
  if (std::exchange(lastError, status) == status) return;
  errorToTell = static_cast<int>(status);
  Logging::LogError(std::string(what) + engine::NameOf(status) + " (" + std::to_string(static_cast<int>(status)) + ")");
}

/// Keeps a save that the game no longer uses, for a player who misses something. The same save is kept only once.
void PutAside(std::string_view text) {
  if (text.empty()) return;
  auto save = Document::Read<SaveGameWrapper>(text);
  std::string name = (save && save->HasBegun() ? save->LastUpdated : Date::Now()).ToText();
  std::replace(name.begin(), name.end(), ':', '.');
  engine::Path file = engine::Files::DataFolder() / "replaced saves" / (name + ".json");
  engine::Files::Write(file, text) ? Logging::LogWarning("A save was put aside: " + file.string())
                                   : Logging::LogError("could not write " + file.string());
}

engine::Path FileOfPlayer() {
  return engine::Files::DataFolder() / "progress" / (engine::Files::NameFor(player) + ".json");
}
void KeepHere() {
  if (!engine::Files::Write(FileOfPlayer(), Document::Write(progress)))
    Logging::LogError("could not write " + FileOfPlayer().string());
}

std::string TextOf(const std::optional<SlotInfo>& slot) {
  if (!slot || !slot->data) return "";
  return std::string(slot->data->begin(), slot->data->end());
}

void Take(const std::string& stored) {
  if (progress.HasNews()) PutAside(progress.Save.ToText());  // a new game, begun while the service was silent
  LoadGameData(stored);
  progress.Confirm(progress.Save.LastUpdated);
  KeepHere();
}

/// She plays on with the save here until the title has asked her.
void KeepConflict(const std::string& remote) {
  if (elsewhere.empty())
    Logging::LogWarning("The player has gone on with two devices. Both saves are kept until she chooses.");
  elsewhere = remote;
}

/// The service has answered with the save that it has.
void Compare(const std::string& stored) {
  isRead = true;
  lastError = Status::Ok;
  if (std::exchange(hasBegunAnew, false)) return PutAside(stored), Save();
  auto there = Document::Read<SaveGameWrapper>(stored);
  if (!there || (!there->HasBegun() && progress.Save.HasBegun())) {
    if (!stored.empty()) Logging::LogError("Save data is invalid, creating new save."), PutAside(stored);
    if (progress.Save.HasBegun()) Save();
    return;
  }
  if (Document::SaysMore(stored, there->ToText())) PutAside(stored);  // a newer version of the game wrote it
  const auto& sent = progress.Sent;
  if (std::find(sent.begin(), sent.end(), there->LastUpdated) != sent.end()) {
    progress.Confirm(there->LastUpdated);
    if (progress.HasNews()) Save();
  } else if (progress.HasNews() && (!sent.empty() || !progress.Save.Data.stageDatas.empty())) {
    KeepConflict(stored);
  } else {
    Take(stored);
  }
}

void Settle(CloudSaveResolution resolution) {
  Send([=] { return DravonCloudSave::ResolveConflict(SlotId, resolution); },
       [](const ResolveConflictResult& answer) {
         if (answer.status == Status::Ok) return choice = {}, Save();
         Complain("Resolve conflict error: ", answer.status);
         saveRequested = true;  // and tried again with it
       });
}

/// The service has a save of this device, and another one.
void HandleConflict(const std::optional<ConflictResolution>& sides) {
  isRead = true;
  std::string local = sides ? TextOf(sides->local) : "", remote = sides ? TextOf(sides->remote) : "";
  if (std::exchange(hasBegunAnew, false))
    return PutAside(local), PutAside(remote), Settle(CloudSaveResolution::KeepLocal);
  auto hasBegun = [](const std::string& text) {
    auto save = Document::Read<SaveGameWrapper>(text);
    return save && save->HasBegun();
  };
  bool hasRemote = hasBegun(remote);
  if (hasRemote && remote == choice.other) return Settle(choice.resolution);
  if (progress.Sent.empty() && hasBegun(local)) Take(local);
  if (progress.Sent.empty() && hasRemote) {
    Take(remote);
    Settle(CloudSaveResolution::KeepRemote);
  } else if (hasRemote) {
    KeepConflict(remote);
  } else {
    PutAside(remote);
    Settle(CloudSaveResolution::KeepLocal);
  }
}

void Fail(std::string_view what, Status status) {
  ++failures;
  Complain(what, status);
}

void ReadSlot(const std::string& id) {
  Send([=] { return DravonCloudSave::ReadSlot(id); },
       [](const ReadSlotResult& answer) {
         if (answer.status == Status::Ok)
           Compare(TextOf(answer.slotInfo));
         else if (answer.status == Status::SlotConflict)
           HandleConflict(answer.conflictResolution);
         else
           Fail("Read slot error: ", answer.status);
       });
}

void AskForSave() {
  Send(GetSlotIds, [](const GetSlotIdsResult& answer) {
    if (answer.status != Status::Ok) return Fail("Saving error: ", answer.status);
    std::vector<std::string> ids = answer.slotIds.value_or(std::vector<std::string>());
    bool hasOurs = std::find(ids.begin(), ids.end(), SlotId) != ids.end();
    std::string first = hasOurs ? SlotId : ids.empty() ? "" : ids.front();
    first.empty() ? Compare("") : ReadSlot(first);
  });
}

void OnSaved(const SaveSlotResult& answer, Date saved) {
  if (answer.status == Status::Ok) {
    lastError = Status::Ok;
    progress.Confirm(saved);
    KeepHere();
    if (isNextDue) Save();
    return;
  }
  saveRequested = true;  // with the next one, or in the next scene
  answer.status == Status::SlotConflict ? HandleConflict(answer.conflictResolution)
                                        : Complain("Saving error: ", answer.status);
}

}  // namespace

std::optional<int> TakeErrorToTell() { return std::exchange(errorToTell, {}); }

SaveGameWrapper& CurrentSave() { return progress.Save; }

void SetCurrentSave(SaveGameWrapper save) {
  progress.Save = std::move(save);
  const std::string& language = progress.Save.GameSettings.Language;
  if (!language.empty()) engine::Localisation::SetByCode(language);
}

void NewGame() { SetCurrentSave({}); }

void LoadGameData(std::string_view text) {
  auto save = Document::Read<SaveGameWrapper>(text);
  if (!save) {
    Logging::LogError("Save data is invalid, creating new save.");
    PutAside(text);
  }
  GoOnWith(save.value_or(SaveGameWrapper()));
}

void GetSlots(const std::string& playerId) {
  player = playerId;
  if (auto kept = Document::Read<Progress>(engine::Files::ReadText(FileOfPlayer()).value_or(""));
      kept && kept->Save.HasBegun()) {
    if (progress.Save.HasBegun()) PutAside(progress.Save.ToText());  // while nobody was signed in
    progress.Sent = kept->Sent;
    GoOnWith(kept->Save);
  }
  AskForSave();
}

bool IsReady() { return isRead || (failures > 0 && progress.Save.HasBegun()); }

bool WaitForAnswers(float seconds) {
  while (request.isOpen) {
    auto wait = request.wait;  // the answer may lead to the next question
    if (!wait(seconds)) return false;
  }
  return true;
}

void AskAgainIfNeeded() {
  float pause = std::min(pauseAfterError * static_cast<float>(std::max(failures, 1)), patience);
  bool isDue = engine::Time::SinceStart() - request.since > pause;
  if (!player.empty() && !isRead && !IsUnderWay() && isDue) AskForSave();
}

void SignOut() {
  if (saveRequested && !player.empty()) KeepHere();
  request.isOpen = isRead = hasBegunAnew = saveRequested = false;
  failures = 0;
  player.clear();
  elsewhere.clear();
  choice = {};
  errorToTell.reset();
  progress = {};
}

void Save() {
  progress.Save.LastUpdated = Date::Now();
  saveRequested = false;
  if (player.empty()) return Logging::Log("Cancelling save, user is not authenticated.");
  bool isOpen = isRead && elsewhere.empty();
  saveRequested = isNextDue = isOpen && IsUnderWay();
  bool isSent = isOpen && !saveRequested;
  if (isSent) progress.Sent.push_back(progress.Save.LastUpdated);
  KeepHere();
  if (!isSent) return;
  std::string text = progress.Save.ToText();
  Send([&] { return DravonCloudSave::SaveSlot(SlotId, {engine::Bytes(text.begin(), text.end())}); },
       [date = progress.Save.LastUpdated](const SaveSlotResult& answer) { OnSaved(answer, date); });
}

void RequestSave() { saveRequested = true; }
void SaveIfRequested() {
  if (saveRequested) Save();
}

void PutAsideCurrentSave() {
  if (!player.empty()) WaitForAnswers(lastPatience);  // she may have played on another device only
  if (Document::Write(progress.Save.Data) != Document::Write(SaveGame::SaveData())) PutAside(progress.Save.ToText());
  PutAside(elsewhere);
}

void DeleteSaveGame() {
  if (isRead) WaitForAnswers(lastPatience);  // or what is being written would come back
  SetCurrentSave({});
  elsewhere.clear();
  saveRequested = false;
  if (player.empty()) return;
  progress.Save.LastUpdated = Date::Now();
  KeepHere();
  hasBegunAnew = !isRead;
  if (hasBegunAnew) return;  // nobody knows yet what would be deleted there
  Send([] { return DravonCloudSave::DeleteSlot(SlotId); },
       [](const DeleteSlotResult& answer) {
         if (answer.status == Status::Ok) return Logging::Log("Game save deleted");
         if (answer.status == Status::SlotConflict) return Settle(CloudSaveResolution::KeepLocal);
         Complain("Delete save game error: ", answer.status);
         saveRequested = true;  // the new one takes its place
       });
}

void Finish() {
  bool answers = WaitForAnswers(lastPatience);
  SaveIfRequested();
  if (answers) WaitForAnswers(lastPatience);
}

std::optional<SaveGameWrapper> ConflictToResolve() { return Document::Read<SaveGameWrapper>(elsewhere); }

void ResolveConflict(CloudSaveResolution resolution) {
  std::string other = std::exchange(elsewhere, "");
  if (other.empty()) return;
  bool isHere = resolution == CloudSaveResolution::KeepLocal;
  PutAside(isHere ? other : progress.Save.ToText());
  if (!isHere) Take(other);
  choice = {other, resolution};
  Settle(resolution);
}

void UpdateAchievement(const std::string& id, int value) {
  progress.Save.Achievements[id] = value;
  RequestSave();
}

void ResetAchievementsCache() {
  progress.Save.Achievements.clear();
  progress.Save.GameSettings.LastAchievementUnlockedId.clear();
  Save();
}

}  // namespace SaveGameManager
}  // namespace GameServices
