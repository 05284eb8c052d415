#pragma once
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/scene/Callback.h"
#include "kit/Logging.h"

/// How a stateful class is written: it owns one `States`, a family of small state structs.
///
///   class Bubble ... { struct States;  Hidden<States> states; };   // made by `states.Make(*this)`
///
///   struct Bubble::States : StatesOf<Bubble::States, Bubble> {
///     explicit States(Bubble& bubble) : StatesOf(bubble) { Start<Floating>(); }
///
///     struct Floating : BaseState {
///       void begin() override { Thing().Show("idle"); }   // the bubble
///       void update(float deltaTime) override { if (...) SwitchTo<Popped>(2.0f); }
///     };
///     struct Popped : BaseState {                  // takes an argument: see below
///       void Initialize(float seconds) { remaining = seconds; }
///       void update(float deltaTime) override { ... }
///       float remaining;
///     };
///   };
///
/// - There is one object for each state, made on first entry and used again: `begin` resets its fields.
/// - `SwitchTo<Popped>(...)` has run `end` of the old and `begin` of the new state when it returns; the
///   code that asked goes on running in the old state. Asking for the current state calls `restart` only.
/// - A state with an `Initialize` takes arguments: they are handed over once per entry, and only if the
///   state is still current after its `begin`; until then `update` is not called.
///   To allow new arguments while it is current, clear them: `void restart() override { ForgetArguments(); }`.
/// - Inside a state, `Thing()` is the bubble and `Machine()` is the family, for what its states share.
/// - `Passed()` is how long the state has been current, in seconds of the game clock.
/// - `Is<Popped>()` asks for exactly that type, not for types derived from it.
/// - To tell the current state that something has happened, give the family a `BaseState` of its own with a virtual
///   function for it, and call `states->Current().OnBounce()`.
/// - A switch that other classes may ask for is a named function: `void SwitchToPopped() { SwitchTo<Popped>(2.0f); }`.

using StateType = std::type_index;

/// The game clock, read in the source file so that classes with states need not include GameTime.h.
struct StateClock {
  static float Time();
  static float Delta();
};

template <class T>
class SKStateMachine;

/// One state of a machine that works for a T.
template <class T>
class SKState {
 public:
  virtual ~SKState() = default;

  virtual void begin() {}
  virtual void restart() {}  // asked for while current
  virtual void reason() {}   // before every update; a switch here takes effect at once
  virtual void update(float deltaTime) {}
  virtual void end(StateType switchingTo) {}

  /// True once for each entry; afterwards logs "already initialized". For functions that replace `Initialize`.
  bool TakeArguments() {
    if (isInitialized) Logging::LogError("already initialized");
    return !std::exchange(isInitialized, true);
  }

 protected:
  T& Machine() const { return machine->context; }
  auto& Thing() const { return Machine().mainObject; }  // whose states these are
  template <class S, class... Arguments>
  void SwitchTo(const Arguments&... arguments) const {
    Machine().template SwitchTo<S>(arguments...);
  }
  void ForgetArguments() { isInitialized = false; }
  float Passed() const { return StateClock::Time() - startTime; }

  float startTime = 0;  // of its entry; a state may count from another moment

 private:
  friend SKStateMachine<T>;
  SKStateMachine<T>* machine = nullptr;
  bool takesArguments = false, isInitialized = false;
};

/// Keeps one object of each state type and steps the current one.
template <class T>
class SKStateMachine {
 public:
  using State = SKState<T>;

  explicit SKStateMachine(T& context) : context(context) {}
  SKStateMachine(const SKStateMachine&) = delete;

  template <class S>
  void Start() {
    current = &getOrCreate<S>();
    Begin();
  }

  template <class S>
  void changeState() {
    if (!current) return Start<S>();
    if (typeid(*current) == typeid(S)) return current->restart();
    current->end(typeid(S));
    previous = current;
    current = &getOrCreate<S>();
    Begin();
    onStateChanged();
  }

  /// Back to the state before the last switch.
  void popState() {
    current->end(typeid(*previous));
    current = previous;
    Begin();
  }

  void update(float deltaTime) {
    current->reason();
    if (current->takesArguments && !current->isInitialized) return Logging::LogError("not initialized");
    current->update(deltaTime);
  }

  State* currentState() const { return current; }
  State* previousState() const { return previous; }

  template <class S>
  bool Is() const {
    return current && typeid(*current) == typeid(S);
  }

  /// The object of that state type; none before its first entry.
  template <class S>
  S* Find() const {
    for (auto& state : states)
      if (typeid(*state) == typeid(S)) return static_cast<S*>(state.get());
    return nullptr;
  }

  /// All states made so far, in the order in which they were made.
  const std::vector<std::unique_ptr<State>>& allStateObjects() const { return states; }

  /// Makes a state ahead of its first entry.
  template <class S>
  S& getOrCreate() {
    if (S* state = Find<S>()) return *state;
    auto state = std::make_unique<S>();
    state->machine = this;
    state->takesArguments = requires { &S::Initialize; };
    S& made = *state;
    states.push_back(std::move(state));
    return made;
  }

  T& context;
  engine::Event<> onStateChanged;  // by `changeState`, once the new state has begun

 private:
  void Begin() {
    current->isInitialized = false;
    current->startTime = StateClock::Time();
    current->begin();
  }

  std::vector<std::unique_ptr<State>> states;
  State *current = nullptr, *previous = nullptr;
};

/// Base of a family of states without a main object.
template <class Self>
class StateFamily {
 public:
  using BaseState = SKState<Self>;

  StateFamily() : stateMachine(static_cast<Self&>(*this)) {}

  /// Steps the current state on the game clock.
  void Update() { stateMachine.update(StateClock::Delta()); }

  template <class S, class... Arguments>
  void SwitchTo(const Arguments&... arguments) {
    S* state = Enter<S>();
    if constexpr (sizeof...(Arguments) > 0)
      if (state && state->TakeArguments()) state->Initialize(arguments...);
  }

  /// Switches, then gives the state if it is still current.
  template <class S>
  S* Enter() {
    stateMachine.template changeState<S>();
    return As<S>();
  }

  template <class S>
  bool Is() const {
    return stateMachine.template Is<S>();
  }

  /// The current state, as the family's own `BaseState`, to tell it what happens: `states->Current().OnBounce()`.
  auto& Current() const { return static_cast<typename Self::BaseState&>(*stateMachine.currentState()); }

  /// The current state if it is an S, else none.
  template <class S>
  S* As() const {
    return Is<S>() ? static_cast<S*>(stateMachine.currentState()) : nullptr;
  }

  SKStateMachine<Self> stateMachine;

 protected:
  /// The first state, begun in the family's constructor.
  template <class S, class... Arguments>
  void Start(const Arguments&... arguments) {
    SwitchTo<S>(arguments...);
  }
};

/// A member whose class is only known in the source file. Its owner needs no constructor or destructor for that.
template <class T>
class Hidden {
 public:
  template <class... Arguments>
  void Make(Arguments&&... arguments) {
    part = {new T(std::forward<Arguments>(arguments)...), [](T* old) { delete old; }};
  }
  explicit operator bool() const { return part != nullptr; }
  T* operator->() const { return part.get(); }
  T& operator*() const { return *part; }

 private:
  std::unique_ptr<T, void (*)(T*)> part{nullptr, nullptr};
};

/// Base of the `States` of an X.
template <class Self, class X>
class StatesOf : public StateFamily<Self> {
 public:
  explicit StatesOf(X& mainObject) : mainObject(mainObject) {}
  X& mainObject;
};
