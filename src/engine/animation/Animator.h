#pragma once
#include "engine/animation/Controller.h"

namespace engine {

/// Plays a controller: each of its layers is always in one state, which writes fields and calls operations. That
/// happens after all steps and tweens of a frame, and before its late steps. While off it stands still.
class Animator : public Component {
 public:
  std::shared_ptr<const Controller> controller;
  std::string clock;  // of `Time::AddClock`; empty: scaled time

  void Describe(Fields& fields) override;

  /// Enters a state at once, from its start. The name is "open" or, with its layer, "Base Layer.open".
  void Play(std::string_view state, int layer = 0);
  void SetTrigger(std::string_view name) { Set(name, true); }  // until a transition uses it
  void ResetTrigger(std::string_view name) { Set(name, false); }
  void Set(std::string_view name, float value);
  void Set(std::string_view name, int value) { Set(name, static_cast<float>(value)); }
  void Set(std::string_view name, bool value) { Set(name, value ? 1.0f : 0.0f); }
  float Get(std::string_view name) const;

  std::string StateName(int layer = 0) const;  // "Base Layer.open"; in a transition the one it leads to
  float StateTime(int layer = 0) const;        // rounds since its start; 1 at the end of one that does not loop
  bool InTransition(int layer = 0) const;
  float TransitionTime(int layer = 0) const;  // 0 to 1
  /// How much a layer covers those below it, 0 to 1. Below one half it makes no calls.
  float LayerWeight(int layer) const;
  void SetLayerWeight(int layer, float weight);

  Event<Animator&, std::string_view, int> onStateEntered, onStateLeft;  // state, layer

  static void AdvanceAll();

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  /// One layer at work.
  struct Playing {
    bool IsInTransition() const { return transition < transitionLength; }

    const Controller::Layer* layer;
    const Controller::State* state;
    double time = 0;       // seconds in the state, at its speed
    bool isFresh = true;   // its first moment is shown for a whole frame
    uint32_t entries = 0;  // into states
    float transition = 0, transitionLength = 0;
    float weight = 1, lastWeight = 1;
    std::vector<std::optional<Sample>> shown{}, from{};  // by target; `from`: when the transition began
  };
  /// A target, as found below this object.
  struct Place {
    Ref<Object> object;
    Ref<Component> component;
    Sample beneath;                       // what lies beneath higher layers
    std::shared_ptr<const void> written;  // what can't be mixed is written once: code may change it after that
  };

  bool Prepare();
  Playing* Find(int layer);
  const Playing* Find(int layer) const { return const_cast<Animator*>(this)->Find(layer); }

  void Advance(float seconds);
  bool Follow(Playing& playing, const std::vector<Controller::Transition>& transitions);
  void Enter(Playing& playing, const Controller::State& state, float transitionLength);
  void RunCalls(const Playing& playing, double after, double until);
  void Run(const Controller::Call& call);

  Place FindPlace(const Target& target) const;
  Sample Read(size_t target) const;
  void Write(size_t target, const Sample& sample);
  void WriteAll();

  std::vector<Playing> layers;
  std::vector<Place> places;  // by target
  Controller::Numbers parameters;
};

}  // namespace engine
