#pragma once
#include "engine/java/JavaObject.h"
#include "services/sdk/SdkApi.h"

/// Converts the Java answers of the games service into the game's records.
namespace Dravon::DravonJavaConverter {

using engine::JavaObject, engine::JavaValues;

/// How an answer comes back: the Java interface that the service calls, its method, and what is made of the arguments.
/// `convert` throws when they can't be read, or are null.
template <class Result>
struct Answer {
  const char* interfaceName;
  const char* method;
  Result (*convert)(const JavaValues& arguments);
};

extern const Answer<DravonCloudSave::GetSlotIdsResult> getSlotIds;
extern const Answer<DravonCloudSave::ReadSlotResult> readSlot;
extern const Answer<DravonCloudSave::SaveSlotResult> saveSlot;
extern const Answer<DravonCloudSave::DeleteSlotResult> deleteSlot;
extern const Answer<DravonCloudSave::ResolveConflictResult> resolveConflict;
extern const Answer<GetPlayerIdentitiesResult> getPlayerIdentities;
extern const Answer<LeaderboardEntriesResult> leaderboardEntries;
extern const Answer<LeaderboardEntryResult> leaderboardEntry;
extern const Answer<LeaderboardInfoResult> leaderboardInfo;
extern const Answer<Stats::SubmitStatResult> submitStat;
extern const Answer<Stats::AggregatedStatResult> aggregatedStat;

SdkApi::CrashReporterConfig ToCrashReporterConfig(const JavaObject& config);

}  // namespace Dravon::DravonJavaConverter
