/*
 * Keeps each slot as up to two files, the device's own save and one from another device. The
 * presence of the second is what makes a conflict; no other state is held. Save ends with Read and
 * Resolve begins with it, so they all see a conflict in the same way.
 */
#include "services/sdk/DesktopSlots.h"

#include <algorithm>

using namespace DravonCloudSave;
using engine::Bytes, engine::Path;
namespace Files = engine::Files;

namespace {

constexpr const char *saved = ".save", *remote = ".remote";

/// Whether the slot's name can be that of a file.
bool IsSlot(const std::string& slot) {
  // Refuses dots and slashes, so "../x" can't lead out of the folder. The letter is unsigned
  // because isalnum is undefined for negative values.
  return !slot.empty() && std::all_of(slot.begin(), slot.end(), [](unsigned char letter) {
    return std::isalnum(letter) || letter == '-' || letter == '_';
  });
}

bool Remove(const Path& file) {
  std::error_code error;
  // A file that doesn't exist sets no error, so emptying an empty slot succeeds.
  std::filesystem::remove(file, error);
  return !error;
}

/// False when there is a file that can't be read, so that it isn't taken for an empty slot.
bool Read(const Path& file, std::optional<Bytes>& data) {
  data = Files::Read(file);
  return data || !Files::Exists(file);
}

}  // namespace

std::optional<std::vector<std::string>> DesktopSlots::Ids() const {
  std::vector<std::string> ids;
  std::error_code error;
  for (std::filesystem::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
    if (entry->path().extension() == saved && IsSlot(entry->path().stem())) ids.push_back(entry->path().stem());
  // A missing folder just means that nothing has been saved yet, and gives an empty list.
  if (error && error != std::errc::no_such_file_or_directory) return {};
  std::sort(ids.begin(), ids.end());
  return ids;
}

DesktopSlots::Answer DesktopSlots::Read(const std::string& slot) const {
  if (!IsSlot(slot)) return {CloudSaveStatus::ErrorUnknownSlotId, {}, {}};
  Answer answer;
  // The leading colons choose the function above, which the method of the same name hides.
  if (!::Read(File(slot, saved), answer.data) || !::Read(File(slot, remote), answer.remoteData))
    return {CloudSaveStatus::ErrorIO, {}, {}};
  if (answer.remoteData) answer.status = CloudSaveStatus::SlotConflict;
  return answer;
}

DesktopSlots::Answer DesktopSlots::Save(const std::string& slot, const std::optional<Bytes>& data) const {
  if (!IsSlot(slot)) return {CloudSaveStatus::ErrorUnknownSlotId, {}, {}};
  Path file = File(slot, saved);
  if (!(data ? Files::Write(file, *data) : Remove(file))) return {CloudSaveStatus::ErrorIO, {}, {}};
  // The new data is written even during a conflict; reading back then reports the conflict with
  // both versions.
  return Read(slot);
}

DesktopSlots::Answer DesktopSlots::Resolve(const std::string& slot, CloudSaveResolution resolution) const {
  Answer conflict = Read(slot);
  if (conflict.status != CloudSaveStatus::SlotConflict) return {conflict.status, {}, {}};
  // Copies the other device's save before its file is removed. If the copy fails, that file is
  // still there and the conflict can be resolved again. Other resolutions leave the own save as it
  // is.
  if (resolution == CloudSaveResolution::KeepRemote && !Files::Write(File(slot, saved), *conflict.remoteData))
    return {CloudSaveStatus::ErrorIO, {}, {}};
  return {Remove(File(slot, remote)) ? CloudSaveStatus::Ok : CloudSaveStatus::ErrorIO, {}, {}};
}
