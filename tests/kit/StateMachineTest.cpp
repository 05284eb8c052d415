#include "kit/StateMachine.h"

#include "support/Logged.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

std::vector<std::string> steps;

struct States : StateFamily<States> {
  States() { Start<Idle>(); }

  struct Idle : BaseState {
    void begin() override { steps.push_back("begin idle"); }
    void restart() override { steps.push_back("restart idle"); }
    void reason() override {
      if (leave) Machine().SwitchTo<Waiting>(3);
    }
    void update(float) override { steps.push_back("update idle"); }
    void end(StateType next) override {
      steps.push_back(next == typeid(Waiting) ? "end idle for waiting" : "end idle");
    }
    bool leave = false;
  };
  struct DeepIdle : Idle {};
  struct Waiting : BaseState {
    void begin() override { steps.push_back("begin waiting"); }
    void Initialize(int seconds) { steps.push_back("wait " + std::to_string(seconds)); }
    void update(float) override { steps.push_back("update waiting"); }
  };
  struct Passing : BaseState {  // leaves again before its arguments arrive
    void begin() override { Machine().SwitchTo<Idle>(); }
    void Initialize(int) { steps.push_back("never"); }
  };
};

}  // namespace

TEST(StateMachine, ASwitchInReasonGivesTheNewStateThisUpdate) {
  steps.clear();
  States states;
  states.stateMachine.Find<States::Idle>()->leave = true;
  states.Update();
  EXPECT_THAT(steps, ElementsAre("begin idle", "end idle for waiting", "begin waiting", "wait 3", "update waiting"));
}

TEST(StateMachine, OnlyAStateOfTheExactTypeIsCurrentAndRestarted) {
  States states;
  steps.clear();
  engine::Owner listener;
  states.stateMachine.onStateChanged.Add({&listener, [] { steps.push_back("changed"); }});
  states.SwitchTo<States::Idle>();
  EXPECT_THAT(steps, ElementsAre("restart idle"));
  EXPECT_EQ(states.stateMachine.previousState(), nullptr);
  states.SwitchTo<States::DeepIdle>();
  EXPECT_EQ(steps.back(), "changed");
  EXPECT_FALSE(states.Is<States::Idle>());
  auto* idle = states.stateMachine.Find<States::Idle>();
  states.SwitchTo<States::Idle>();
  EXPECT_EQ(states.stateMachine.currentState(), idle);
}

TEST(StateMachine, ArgumentsComeOnceAndOnlyToACurrentState) {
  Logged logged;
  States states;
  states.SwitchTo<States::Waiting>();
  steps.clear();
  states.Update();
  EXPECT_THAT(steps, ElementsAre()) << "no update before the arguments";
  states.SwitchTo<States::Waiting>(1);
  states.SwitchTo<States::Waiting>(2);
  EXPECT_THAT(steps, ElementsAre("wait 1"));
  EXPECT_THAT(logged.Lines(), ElementsAre("not initialized", "already initialized"));
  steps.clear();
  states.SwitchTo<States::Passing>(1);
  EXPECT_TRUE(states.Is<States::Idle>());
  EXPECT_THAT(steps, ElementsAre("begin idle"));
}
