#pragma once
#include "services/sdk/DravonCloudSave.h"

/// The cloud saves of one profile of DesktopService.h, in a folder of their own.
class DesktopSlots {
 public:
  struct Answer {
    DravonCloudSave::CloudSaveStatus status = DravonCloudSave::CloudSaveStatus::Ok;
    std::optional<engine::Bytes> data, remoteData;
  };

  explicit DesktopSlots(engine::Path folder) : folder(std::move(folder)) {}

  std::optional<std::vector<std::string>> Ids() const;  // in the order of the alphabet; none when they can't be read
  Answer Read(const std::string& slot) const;
  Answer Save(const std::string& slot, const std::optional<engine::Bytes>& data) const;  // nothing: empties it
  Answer Delete(const std::string& slot) const { return Save(slot, {}); }
  Answer Resolve(const std::string& slot, DravonCloudSave::CloudSaveResolution resolution) const;

 private:
  engine::Path File(const std::string& slot, const char* ending) const { return folder / (slot + ending); }

  engine::Path folder;
};
