#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/files/Files.h"
#include "engine/tasks/Promise.h"

/// The player's slots at the games service, which keep saves beyond the device. Callable from any thread; answers need
/// no help from the main one, so it may wait for them. Wait with a limit (`WaitFor`): the service may never answer.
namespace DravonCloudSave {

/// Codes that have no name here may arrive, too. From 1000 on they are errors.
enum class CloudSaveStatus : int32_t {
  Ok = 0,
  SlotConflict = 1,
  ErrorUnknown = 1000,
  ErrorUnknownSlotId,
  ErrorSlotLimitExceeded,
  ErrorNetwork,
  ErrorPlatformNotInitialized,
  ErrorUserProfileNotSelected,
  ErrorInterruptedByProfileSwitch,
  ErrorSizeLimitExceeded,
  ErrorIO,
  ErrorInternal,
  ErrorValidation
};

enum class CloudSaveResolution : int32_t { KeepLocal, KeepRemote };

/// The contents of a slot. No data is not the same as empty data.
struct SlotInfo {
  std::optional<engine::Bytes> data;
  const std::optional<engine::Bytes>& GetDataBytes() const { return data; }
};

struct ConflictResolution {
  SlotInfo local, remote;  // on the device, at the service
};

// `conflictResolution` comes with `SlotConflict` alone.
struct ReadSlotResult {
  CloudSaveStatus status = CloudSaveStatus::Ok;
  std::optional<SlotInfo> slotInfo;  // none, or one without data: the slot is empty
  std::optional<ConflictResolution> conflictResolution;
};
struct SaveSlotResult {
  CloudSaveStatus status = CloudSaveStatus::Ok;
  std::optional<ConflictResolution> conflictResolution;
};
struct DeleteSlotResult {
  CloudSaveStatus status = CloudSaveStatus::Ok;
  std::optional<ConflictResolution> conflictResolution;
};
struct ResolveConflictResult {
  CloudSaveStatus status = CloudSaveStatus::Ok;
};
struct GetSlotIdsResult {
  CloudSaveStatus status = CloudSaveStatus::Ok;
  std::optional<std::vector<std::string>> slotIds;
};

engine::Result<GetSlotIdsResult> GetSlotIds();
engine::Result<ReadSlotResult> ReadSlot(const std::string& slotId);
engine::Result<SaveSlotResult> SaveSlot(const std::string& slotId, const SlotInfo& slotInfo);
engine::Result<DeleteSlotResult> DeleteSlot(const std::string& slotId);
engine::Result<ResolveConflictResult> ResolveConflict(const std::string& slotId, CloudSaveResolution resolution);

}  // namespace DravonCloudSave
