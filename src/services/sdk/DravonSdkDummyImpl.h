#pragma once
#include "services/sdk/SdkApi.h"

namespace Dravon {

/// Stands in for the games service and keeps nothing: saving succeeds, and there is never anything to read.
class DravonSdkDummyImpl : public SdkApi {
 public:
  static inline std::optional<DravonSdk::DravonProfile> EditorCurrentProfile;  // for development runs to keep one

  void ShowDravonMenu(int location) override;
  void HideDravonMenu() override;
  void ShowDravonAccessButton() override;
  void HideDravonAccessButton() override;
  void SetLocale(const DravonSdk::Locale& locale) override;

  void SetupCrashReporter() override;
  CrashReporterConfig GetCrashReporterConfig() override;
  void LogHandledException(const std::exception& exception) override;
  void LeaveBreadcrumb(const std::string& message) override;
  void UpdateCrashReporterConfig() override;

  void OnPushToken(const std::string& pushDeviceToken) override;
  void OnMessagingEvent(DravonMessaging::MessagingEventType eventType, const std::string& jsonString) override;
  void OnDeeplinkReceived(const std::string& deepLinkURL, bool processedByGame) override;
  void SendCLEvent(const std::string& clTypeName, const std::string& eventDataJson) override;

  /// Both refuse every call.
  std::shared_ptr<Leaderboards> GetLeaderboards() override;
  std::shared_ptr<Stats> GetStats() override;
  // These succeed, for whoever holds the substitute itself.
  void SubmitStat(const Dravon::Stats::StatItem& statItem);
  engine::Result<Dravon::Stats::SubmitStatResult> SubmitStatNow(const Dravon::Stats::StatItem& statItem);
  engine::Result<Dravon::Stats::AggregatedStatResult> GetAggregatedStat(const std::string& statName);

  engine::Result<DravonCloudSave::GetSlotIdsResult> GetSlotIds() override;
  engine::Result<DravonCloudSave::SaveSlotResult> SaveSlot(const std::string& slotId,
                                                           const DravonCloudSave::SlotInfo& slotInfo) override;
  engine::Result<DravonCloudSave::ReadSlotResult> ReadSlot(const std::string& slotId) override;
  engine::Result<DravonCloudSave::DeleteSlotResult> DeleteSlot(const std::string& slotId) override;
  engine::Result<DravonCloudSave::ResolveConflictResult> ResolveConflict(
      const std::string& slotId, DravonCloudSave::CloudSaveResolution resolution) override;

  std::optional<PlayerIdentity> GetCurrentPlayer() override;
  engine::Result<GetPlayerIdentitiesResult> GetPlayerIdentities(const std::vector<std::string>& playerIds) override;
};

}  // namespace Dravon
