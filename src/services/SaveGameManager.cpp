#include "services/SaveGameManager.h"

#include "engine/files/Document.h"
#include "engine/localisation/Localisation.h"
#include "engine/time/Time.h"
#include "kit/Logging.h"
#include "services/sdk/DravonCloudSave.h"

namespace GameServices {

std::string SaveGameWrapper::ToText() const { return engine::Document::Write(*this); }

void SaveGameWrapper::Store(engine::Document& document) {
  MEMBERS(document, Achievements, Data, GameSettings, LastUpdated);
}

namespace SaveGameManager {

namespace {

using namespace DravonCloudSave;
using Status = CloudSaveStatus;

constexpr const char* SlotId = "1";
constexpr float patience = 5;        // seconds that the player waits for an answer
constexpr float writePatience = 30;  // seconds after which a save counts as lost

SaveGameWrapper current;
bool isHers = false;  // of the player who is signed in: only then it is written
bool saveRequested = false;
Status lastError = Status::Ok;

// The request that is under way. Answers to earlier ones come too late.
struct Request {
  int number = 0;
  bool isOpen = false;
  float since = 0;
  std::function<void()> wait;
} request;
engine::Owner always;

void HandleConflict(const std::optional<ConflictResolution>& conflict);

std::string ToText(Status status) {
  return engine::NameOf(status) + " (" + std::to_string(static_cast<int>(status)) + ")";
}

/// What fails again and again is told once.
void Complain(std::string_view what, Status status) {
  if (std::exchange(lastError, status) != status) Logging::LogError(std::string(what) + ToText(status));
}

template <class Answer>
void Send(const engine::Result<Answer>& result, void (*onAnswer)(const Answer&)) {
  request = {request.number + 1, true, engine::Time::SinceStart(), [result] { result.WaitFor(patience); }};
  result.Then({&always, [onAnswer, number = request.number](const Answer& answer) {
                 if (number == request.number && std::exchange(request.isOpen, false)) onAnswer(answer);
               }});
}

template <class Answer>
Answer Wait(const engine::Result<Answer>& result) {
  Answer none;
  none.status = Status::ErrorUnknown;
  return result.WaitFor(patience).value_or(none);
}

/// False when none is open.
bool WaitForRequest() {
  bool isOpen = std::exchange(request.isOpen, false);
  if (isOpen) request.wait();
  return isOpen;
}

bool IsUnderWay() { return request.isOpen && engine::Time::SinceStart() - request.since < writePatience; }

/// For a player who misses something that the game no longer uses.
void PutAside(std::string_view text) {
  if (text.empty()) return;
  std::string name = engine::Date::Now().ToText();
  std::replace(name.begin(), name.end(), ':', '.');
  engine::Path file = engine::Files::DataFolder() / "replaced saves" / (name + ".json");
  engine::Files::Write(file, text) ? Logging::LogWarning("A save was put aside: " + file.string())
                                   : Logging::LogError("could not write " + file.string());
}

std::string TextOf(const std::optional<SlotInfo>& slot) {
  if (!slot || !slot->data) return "";
  return std::string(slot->data->begin(), slot->data->end());
}

/// What was stored for the player who has signed in. What she did before is put aside, or is her beginning.
void Take(const std::string& stored) {
  isHers = true;
  saveRequested = current.LastUpdated != engine::Date();
  if (stored.empty()) return;
  if (std::exchange(saveRequested, false)) PutAside(current.ToText());
  LoadGameData(stored);
}

void OnSaved(const SaveSlotResult& answer) {
  if (answer.status == Status::Ok) {
    lastError = Status::Ok;
    return SaveIfRequested();
  }
  saveRequested = true;  // with the next one, or in the next scene
  answer.status == Status::SlotConflict ? HandleConflict(answer.conflictResolution)
                                        : Complain("Saving error: ", answer.status);
}

void OnResolved(const ResolveConflictResult& answer) {
  if (answer.status != Status::Ok) return Complain("Resolve conflict error: ", answer.status);
  SaveIfRequested();
}

/// She has played on two devices. The later save is taken, the other one put aside.
void HandleConflict(const std::optional<ConflictResolution>& conflict) {
  std::string local = conflict ? TextOf(conflict->local) : "", remote = conflict ? TextOf(conflict->remote) : "";
  auto resolution = CloudSaveResolution::KeepLocal;
  if (isHers) {  // she is playing: no save is later than hers
    PutAside(remote);
  } else {
    UNBUILT();  // the player chooses
    auto here = engine::Document::Read<SaveGameWrapper>(local), there = engine::Document::Read<SaveGameWrapper>(remote);
    bool isRemote = there && (!here || there->LastUpdated > here->LastUpdated);
    if (isRemote) resolution = CloudSaveResolution::KeepRemote;
    PutAside(isRemote ? local : remote);
    Take(isRemote ? remote : local);
  }
  Send(DravonCloudSave::ResolveConflict(SlotId, resolution), OnResolved);
}

void Fail(std::string_view what, Status status) {
  Complain(what, status);
  Logging::LogWarning("The player's progress could not be read. What she does now is not kept.");
  UNBUILT();  // a popup offers to try again
}

void ReadSlot(const std::string& id) {
  ReadSlotResult answer = Wait(DravonCloudSave::ReadSlot(id));
  if (answer.status == Status::Ok)
    Take(TextOf(answer.slotInfo));
  else if (answer.status == Status::SlotConflict)
    HandleConflict(answer.conflictResolution);
  else
    Fail("Read slot error: ", answer.status);
}

}  // namespace

SaveGameWrapper& CurrentSave() { return current; }

void SetCurrentSave(SaveGameWrapper save) {
  current = std::move(save);
  if (!current.GameSettings.Language.empty()) engine::Localisation::SetByCode(current.GameSettings.Language);
}

void NewGame() { SetCurrentSave({}); }

void LoadGameData(std::string_view text) {
  auto save = engine::Document::Read<SaveGameWrapper>(text);
  if (!save) {
    Logging::LogError("Save data is invalid, creating new save.");
    PutAside(text);
  }
  SetCurrentSave(save.value_or(SaveGameWrapper()));
}

void GetSlots() {
  GetSlotIdsResult answer = Wait(DravonCloudSave::GetSlotIds());
  if (answer.status != Status::Ok) return Fail("Saving error: ", answer.status);
  bool hasSlot = answer.slotIds && !answer.slotIds->empty() && !answer.slotIds->front().empty();
  hasSlot ? ReadSlot(answer.slotIds->front()) : Take("");
}

void SignOut() {
  if (isHers && saveRequested) PutAside(current.ToText());
  request.isOpen = isHers = saveRequested = false;
  current = {};
}

void Save() {
  current.LastUpdated = engine::Date::Now();
  saveRequested = isHers && IsUnderWay();
  if (saveRequested) return;
  if (!isHers) return Logging::Log("Cancelling save, user is not authenticated.");
  std::string text = current.ToText();
  Send(DravonCloudSave::SaveSlot(SlotId, {engine::Bytes(text.begin(), text.end())}), OnSaved);
}

void RequestSave() { saveRequested = true; }
void SaveIfRequested() {
  if (saveRequested) Save();
}

void DeleteSaveGame() {
  SetCurrentSave({});
  saveRequested = false;
  if (!isHers) return;
  WaitForRequest();  // or what is being written would come back
  DeleteSlotResult answer = Wait(DravonCloudSave::DeleteSlot(SlotId));
  if (answer.status == Status::Ok) return Logging::Log("Game save deleted");
  saveRequested = true;  // the new one takes its place
  answer.status == Status::SlotConflict ? HandleConflict(answer.conflictResolution)
                                        : Complain("Delete save game error: ", answer.status);
}

void Finish() {
  saveRequested |= WaitForRequest();  // whose answer nobody hears any more
  SaveIfRequested();
  WaitForRequest();
}

void UpdateAchievement(const std::string& id, int value) { current.Achievements[id] = value; }

void ResetAchievementsCache() {
  current.Achievements.clear();
  current.GameSettings.LastAchievementUnlockedId.clear();
  Save();
}

}  // namespace SaveGameManager
}  // namespace GameServices
