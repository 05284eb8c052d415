#pragma once
#include <memory>

#include "services/sdk/DravonCloudSave.h"
#include "services/sdk/DravonMessaging.h"
#include "services/sdk/DravonPlayerIdentity.h"
#include "services/sdk/DravonSdk.h"
#include "services/sdk/ServiceLeaderboards.h"
#include "services/sdk/ServiceStats.h"

namespace Dravon {

/// The interface of the implementations behind DravonSdk.h and its neighbours, which describe what each operation does.
/// Called from any thread. Each result is completed once, from whatever thread has the answer.
class SdkApi {
 public:
  struct CrashReporterConfig {
    struct AbInfo {
      std::string testId, cellId;
    };
    std::string projectId;                      // the key under which crashes are reported
    std::string guid;                           // attached to every report
    std::optional<std::vector<AbInfo>> abList;  // the experiments that the player takes part in
  };

  class Leaderboards {
   public:
    virtual ~Leaderboards() = default;
    virtual engine::Result<LeaderboardEntriesResult> GetTopEntries(const std::string& leaderboardName, int count) = 0;
    virtual engine::Result<LeaderboardEntriesResult> GetMoreEntries(const std::string& leaderboardName, int maxEntries,
                                                                    const std::string& cursor,
                                                                    FetchDirection direction) = 0;
    virtual engine::Result<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(const std::string& leaderboardName,
                                                                                   int maxEntries) = 0;
    virtual engine::Result<LeaderboardEntryResult> GetCurrentPlayerEntry(const std::string& leaderboardName) = 0;
    virtual engine::Result<LeaderboardInfoResult> GetLeaderboardInfo(const std::string& leaderboardName) = 0;
  };

  class Stats {
   public:
    using Service = Dravon::Stats;
    virtual ~Stats() = default;
    virtual engine::Result<Service::SubmitStatResult> SubmitStatNow(const Service::StatItem& statItem) = 0;
    virtual void SubmitStat(const Service::StatItem& statItem) = 0;
    virtual engine::Result<Service::AggregatedStatResult> GetAggregatedStat(const std::string& statName) = 0;
  };

  virtual ~SdkApi() = default;

  virtual void ShowDravonMenu(int location) = 0;
  virtual void HideDravonMenu() = 0;
  virtual void ShowDravonAccessButton() = 0;
  virtual void HideDravonAccessButton() = 0;
  virtual void SetLocale(const DravonSdk::Locale& locale) = 0;

  virtual void SetupCrashReporter() = 0;
  virtual CrashReporterConfig GetCrashReporterConfig() = 0;
  virtual void LogHandledException(const std::exception& exception) = 0;
  virtual void LeaveBreadcrumb(const std::string& message) = 0;
  virtual void UpdateCrashReporterConfig() = 0;  // another player: other experiments, another guid

  virtual void OnPushToken(const std::string& pushDeviceToken) = 0;
  virtual void OnMessagingEvent(DravonMessaging::MessagingEventType eventType, const std::string& jsonString) = 0;
  virtual void OnDeeplinkReceived(const std::string& deepLinkURL, bool processedByGame) = 0;
  virtual void SendCLEvent(const std::string& clTypeName, const std::string& eventDataJson) = 0;

  virtual std::shared_ptr<Leaderboards> GetLeaderboards() = 0;
  virtual std::shared_ptr<Stats> GetStats() = 0;

  virtual engine::Result<DravonCloudSave::GetSlotIdsResult> GetSlotIds() = 0;
  virtual engine::Result<DravonCloudSave::SaveSlotResult> SaveSlot(const std::string& slotId,
                                                                   const DravonCloudSave::SlotInfo& slotInfo) = 0;
  virtual engine::Result<DravonCloudSave::ReadSlotResult> ReadSlot(const std::string& slotId) = 0;
  virtual engine::Result<DravonCloudSave::DeleteSlotResult> DeleteSlot(const std::string& slotId) = 0;
  virtual engine::Result<DravonCloudSave::ResolveConflictResult> ResolveConflict(
      const std::string& slotId, DravonCloudSave::CloudSaveResolution resolution) = 0;

  virtual std::optional<PlayerIdentity> GetCurrentPlayer() = 0;
  virtual engine::Result<GetPlayerIdentitiesResult> GetPlayerIdentities(const std::vector<std::string>& playerIds) = 0;
};

}  // namespace Dravon
