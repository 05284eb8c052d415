#include "engine/time/Time.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// The context that the state machine below acts on.
struct SomeClass {
  std::string someString = "doood";
  int someInt = 234;
};

struct PatrollingState : SKState<SomeClass> {
  void begin() override { Logging::Log("started patrolling"); }
  void end(StateType) override { Logging::Log("done patrolling"); }
};

struct ChasingState : SKState<SomeClass> {
  void begin() override { Logging::Log("started chasing"); }
  void end(StateType) override { Logging::Log("done chasing"); }
};

/// A state machine with a button for each of its states: `./play states --log`.
class UITester : public Component {
 public:
  void Describe(Fields& fields) override {
    fields.Operation("Patrol", &UITester::SwitchTo<PatrollingState>);
    fields.Operation("Chase", &UITester::SwitchTo<ChasingState>);
  }

 protected:
  void OnFirstRun() override { machine.Start<PatrollingState>(); }
  void OnStep() override { machine.update(engine::Time::Delta()); }

 private:
  template <class State>
  void SwitchTo() {
    machine.changeState<State>();
  }

  SomeClass context;
  SKStateMachine<SomeClass> machine{context};
};

/// A message that something is not finished yet. It vanishes before it is in the way.
class WIPMessage : public Component {
 protected:
  void OnStep() override {
    constexpr float time = 30;  // seconds
    if (engine::Time::SinceSceneActive() > time) object().SetActive(false);
  }
};

static const bool isKnown = (Register<UITester>(), Register<WIPMessage>(), true);
