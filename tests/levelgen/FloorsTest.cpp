#include <gtest/gtest.h>

#include "EndlessRun.h"

TEST(Floors, AreTheSameForTheSameSeed) {
  std::string first, second;
  {
    EndlessRun run(7);
    first = run.Print();
    run.NextFloor();
    second = run.Print();
    EXPECT_NE(first, second);
  }
  EndlessRun run(7);
  EXPECT_EQ(run.Print(), first);
  run.Generator().Generate();  // her next life
  run.Finish();
  EXPECT_EQ(run.Print(), first);
  run.NextFloor();
  EXPECT_EQ(run.Print(), second);
}

TEST(Floors, NeverFail) {
  const char* wanted = std::getenv("FLOORS");
  int count = wanted ? std::atoi(wanted) : 30;
  constexpr int floorsEach = 10;
  for (int seed = 0; seed < count; seed += floorsEach) {
    SCOPED_TRACE(seed);
    EndlessRun run(seed);
    for (int floor = 1; floor < floorsEach; ++floor) run.NextFloor();
    EXPECT_EQ(run.Generator().FailedGenerationAttemptCount(), 0);
    EXPECT_EQ(run.Generator().GeneratedSectionInRunCount(), floorsEach);
  }
}
