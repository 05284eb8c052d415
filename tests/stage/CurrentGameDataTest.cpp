#include "stage/CurrentGameData.h"

#include <gtest/gtest.h>

#include "kit/GameTime.h"
#include "support/Logged.h"

TEST(CurrentGameData, CountsTheTimeBetweenStartsAndStops) {
  Logged log;
  CurrentGameData::Clear();
  const CurrentGameData::BaseGameData& data = CurrentGameData::GameData();
  EXPECT_EQ(data.PassedTime(), -100);
  auto at = [](float time, void (*act)()) {
    GameTime::time = time;
    act();
  };
  at(0, CurrentGameData::StartCountingTime);
  at(10, CurrentGameData::StopCountingTime);
  at(12, CurrentGameData::StopCountingTime);
  EXPECT_EQ(data.PassedTime(), 10) << "stopping twice adds nothing";
  at(15, CurrentGameData::StartCountingTime);
  EXPECT_EQ(data.CalculatePassedTime(18), 13);
  at(20, CurrentGameData::StopCountingTime);
  EXPECT_EQ(data.PassedTime(), 15);
  EXPECT_EQ(data.CalculatePassedTime(25), 15);
}

TEST(CurrentGameData, MedalTimesOutliveANewRun) {
  CurrentGameData::ResetCompletedTrackingTimeSectionsBaselineTimeDuration();
  CurrentGameData::AddCompletedTrackingTimeSectionsBaselineTimeDuration({30, 20, 10});
  CurrentGameData::AddCompletedTrackingTimeSectionsBaselineTimeDuration({3, 2, 1});
  CurrentGameData::AddRedcoinCollectedSlateId(RedcoinCollectedSlateIds::Stage1_2);
  CurrentGameData::Clear();
  EXPECT_EQ(CurrentGameData::GameData().completedTrackingTimeSectionsBaselineTimeDuration.silver, 22);
  EXPECT_TRUE(CurrentGameData::GameData().collectedSlateIds.empty());
}
