#include <gmock/gmock.h>

#include <atomic>
#include <thread>

#include "engine/scene/Frames.h"
#include "engine/tasks/Promise.h"
#include "engine/time/Time.h"
#include "support/Logged.h"

using namespace engine;

namespace {

struct TasksTest : testing::Test, Owner {
  TasksTest() { Time::StepByHand(); }
  void Frame() { Frames::Run(1 / 60.0f); }

  std::vector<int> heard;
};

}  // namespace

TEST_F(TasksTest, AnswersComeInTheNextFrameInTheOrderOfTheQuestions) {
  std::atomic<bool> beside = false;
  for (int i = 0; i < 20; ++i) {
    Promise<int> promise;
    Tasks::OnWorker([=, &beside] {
      beside = !Tasks::IsMain();
      promise.Complete(i);
    });
    promise.GetResult().Then({this, [this](int answer) { heard.push_back(answer); }});
  }
  EXPECT_TRUE(heard.empty());
  Frame();
  ASSERT_EQ(heard.size(), 20u);
  EXPECT_TRUE(std::is_sorted(heard.begin(), heard.end()));
  EXPECT_TRUE(beside);
}

TEST_F(TasksTest, WaitingNeedsNeitherTheMainThreadNorAFreeWorker) {
  constexpr int depth = 30;  // each blocks a worker until the next one has answered
  std::function<int(int)> ask = [&](int left) {
    Promise<int> promise;
    Tasks::OnWorker([&, promise, left] { promise.Complete(left ? ask(left - 1) + 1 : 0); });
    return promise.GetResult().Wait();
  };
  EXPECT_EQ(ask(depth), depth);
  EXPECT_FALSE(Promise<int>().GetResult().WaitFor(0.01f)) << "nobody ever answers";
}

TEST_F(TasksTest, CallsSurviveErrorsAndSkipOwnersThatAreGone) {
  Logged log;
  Promise<int> promise;
  {
    Owner gone;
    promise.GetResult().Then({&gone, [this](int) { heard.push_back(-1); }});
  }
  promise.GetResult().Then({this, [this](int answer) {
                              heard.push_back(answer);
                              Tasks::OnMain([this] { heard.push_back(100); });
                            }});
  Tasks::OnMain([] { throw std::runtime_error("broken"); });
  promise.Complete(1);
  promise.Complete(2);
  Frame();
  EXPECT_THAT(heard, testing::ElementsAre(1)) << "what is asked for meanwhile comes a frame later";
  Frame();
  EXPECT_THAT(heard, testing::ElementsAre(1, 100));
  EXPECT_EQ(log.Lines().size(), 2u);
}

TEST(Tasks, ManyThreadsAskAndAnswerAtOnce) {
  std::atomic<int> sum = 0, answers = 0;
  std::vector<std::thread> askers;
  for (int i = 0; i < 4; ++i)
    askers.emplace_back([&] {
      for (int j = 0; j < 200; ++j) {
        Promise<std::string> promise;
        promise.GetResult().ThenOnWorker([&](std::string text) { sum += std::stoi(text), ++answers; });
        Tasks::OnWorker([=] { promise.Complete(std::to_string(j)); });
        if (j % 10 == 0) sum -= std::stoi(promise.GetResult().Wait()) - j;
        Tasks::OnMain([&] { ++answers; });
      }
    });
  for (std::thread& asker : askers) asker.join();
  while (answers < 1600) Frames::Run(0);
  EXPECT_EQ(sum, 4 * 199 * 200 / 2);
}
