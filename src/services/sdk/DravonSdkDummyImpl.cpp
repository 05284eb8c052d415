#include "services/sdk/DravonSdkDummyImpl.h"

#include <stdexcept>

#include "engine/scene/Enum.h"
#include "services/sdk/DvLog.h"

namespace Dravon {

using namespace DravonCloudSave;
using DvLog::Log;

namespace {

[[noreturn]] void Refuse() {
  throw std::logic_error("the games service's substitute has no leaderboards and statistics");
}

struct DummyLeaderboards : SdkApi::Leaderboards {
  engine::Result<LeaderboardEntriesResult> GetTopEntries(const std::string&, int) override { Refuse(); }
  engine::Result<LeaderboardEntriesResult> GetMoreEntries(const std::string&, int, const std::string&,
                                                          FetchDirection) override {
    Refuse();
  }
  engine::Result<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(const std::string&, int) override { Refuse(); }
  engine::Result<LeaderboardEntryResult> GetCurrentPlayerEntry(const std::string&) override { Refuse(); }
  engine::Result<LeaderboardInfoResult> GetLeaderboardInfo(const std::string&) override { Refuse(); }
};

struct DummyDravonStats : SdkApi::Stats {
  engine::Result<Service::SubmitStatResult> SubmitStatNow(const Service::StatItem&) override { Refuse(); }
  void SubmitStat(const Service::StatItem&) override { Refuse(); }
  engine::Result<Service::AggregatedStatResult> GetAggregatedStat(const std::string&) override { Refuse(); }
};

}  // namespace

void DravonSdkDummyImpl::ShowDravonMenu(int) { Log("DravonSdkDummyImpl ShowDravonMenu."); }
void DravonSdkDummyImpl::HideDravonMenu() { Log("DravonSdkDummyImpl HideDravonMenu."); }
void DravonSdkDummyImpl::ShowDravonAccessButton() { Log("DravonSdkDummyImpl ShowDravonAccessButton."); }
void DravonSdkDummyImpl::HideDravonAccessButton() { Log("DravonSdkDummyImpl HideDravonAccessButton."); }
void DravonSdkDummyImpl::SetLocale(const DravonSdk::Locale&) { Log("DravonSdkDummyImpl SetLocale."); }

void DravonSdkDummyImpl::SetupCrashReporter() { Log("DravonSdkDummyImpl SetupCrashReporter."); }
SdkApi::CrashReporterConfig DravonSdkDummyImpl::GetCrashReporterConfig() {
  return {.projectId = "5d0c1ab7f3e94826b1c07d9e42fa6835", .guid = "guid1", .abList = {}};
}
void DravonSdkDummyImpl::LogHandledException(const std::exception&) { Log("DravonSdkDummyImpl LogHandledException"); }
void DravonSdkDummyImpl::LeaveBreadcrumb(const std::string&) { Log("DravonSdkDummyImpl LeaveBreadcrumb."); }
void DravonSdkDummyImpl::UpdateCrashReporterConfig() { Log("DravonSdkDummyImpl UpdateCrashReporterConfig."); }

void DravonSdkDummyImpl::OnPushToken(const std::string&) { Log("DravonSdkDummyImpl OnPushToken."); }
void DravonSdkDummyImpl::OnMessagingEvent(DravonMessaging::MessagingEventType eventType, const std::string&) {
  Log("OnMessagingEvent: " + engine::NameOf(eventType));
}
void DravonSdkDummyImpl::OnDeeplinkReceived(const std::string& deepLinkURL, bool) {
  Log("OnDeeplinkReceived: " + deepLinkURL);
}
void DravonSdkDummyImpl::SendCLEvent(const std::string& clTypeName, const std::string& eventDataJson) {
  Log("DravonSdkDummyImpl SendCLEvent: " + clTypeName + " " + eventDataJson);
}

std::shared_ptr<SdkApi::Leaderboards> DravonSdkDummyImpl::GetLeaderboards() {
  return std::make_shared<DummyLeaderboards>();
}
std::shared_ptr<SdkApi::Stats> DravonSdkDummyImpl::GetStats() { return std::make_shared<DummyDravonStats>(); }

void DravonSdkDummyImpl::SubmitStat(const Dravon::Stats::StatItem& statItem) {
  Log("SubmitStat statName " + statItem.name + " statValue " + std::to_string(statItem.value));
}
engine::Result<Dravon::Stats::SubmitStatResult> DravonSdkDummyImpl::SubmitStatNow(
    const Dravon::Stats::StatItem& statItem) {
  Log("SubmitStatNow statValue " + std::to_string(statItem.value) + " statName " + statItem.name);
  return engine::AnswerLater(Dravon::Stats::SubmitStatResult());
}
engine::Result<Dravon::Stats::AggregatedStatResult> DravonSdkDummyImpl::GetAggregatedStat(const std::string& statName) {
  Log("GetAggregatedStat statValue " + statName);
  return engine::AnswerLater(Dravon::Stats::AggregatedStatResult());
}

engine::Result<GetSlotIdsResult> DravonSdkDummyImpl::GetSlotIds() {
  Log("GetSlotIds: ");
  return engine::AnswerLater(GetSlotIdsResult());
}
engine::Result<SaveSlotResult> DravonSdkDummyImpl::SaveSlot(const std::string& slotId, const SlotInfo&) {
  Log("SaveSlot: " + slotId);
  return engine::AnswerLater(SaveSlotResult());
}
engine::Result<ReadSlotResult> DravonSdkDummyImpl::ReadSlot(const std::string& slotId) {
  Log("ReadSlot: " + slotId);
  return engine::AnswerLater(ReadSlotResult());
}
engine::Result<DeleteSlotResult> DravonSdkDummyImpl::DeleteSlot(const std::string& slotId) {
  Log("DeleteSlot: " + slotId);
  return engine::AnswerLater(DeleteSlotResult());
}
engine::Result<ResolveConflictResult> DravonSdkDummyImpl::ResolveConflict(const std::string& slotId,
                                                                          CloudSaveResolution) {
  Log("ResolveConflict: " + slotId);
  return engine::AnswerLater(ResolveConflictResult());
}

std::optional<PlayerIdentity> DravonSdkDummyImpl::GetCurrentPlayer() {
  Log("GetCurrentPlayer");
  return {};
}
engine::Result<GetPlayerIdentitiesResult> DravonSdkDummyImpl::GetPlayerIdentities(const std::vector<std::string>&) {
  Log("GetPlayerIdentities");
  return engine::AnswerLater(
      GetPlayerIdentitiesResult{.status = RequestStatus::ErrorUnknown, .description = {}, .identities = {}});
}

}  // namespace Dravon
