#pragma once
#include "engine/scene/Object.h"

namespace engine {

/// Runs the life steps of components, from creation to destruction. Any code that changes a flag calls `Refresh` or
/// `Settle`, which bring the components into line.
///
/// Memory is only given back by `Bury`, at the end of a frame. Until then every pointer that this module
/// holds stays good, whatever the game's code does in its steps.
class Living {
 public:
  /// After the object's flag or parent changed.
  static void Refresh(Object& object);
  /// For the root of a scene that has just been read: creation runs over the whole scene in one order.
  static void Open(Object& root);
  static void MoveTo(Object& object, Object& parent);
  /// After the component's own flag changed.
  static void Settle(Component& component);

  static void Destroy(Object& object);
  static void DestroyNow(Object& object);
  static void Remove(Component& component);
  /// Last steps of what was destroyed in this frame, then its memory.
  static void Bury();

  /// Runs code of a component. An error thrown out of it is reported, and ends that call only; then this returns false.
  template <class Function>
  static bool Run(Component& component, Function function) {
    Component* before = std::exchange(running, &component);
    bool isDone = false;
    try {
      function();
      isDone = true;
    } catch (const std::exception& error) {
      ReportFailure(&component, error.what());
    }
    running = before;
    return isDone;
  }
  static bool Call(Component& component, void (Component::*step)()) {
    return Run(component, [&] { (component.*step)(); });
  }
  static void Quit(Component& component);
  /// The component whose step is running, if any.
  static Component* running;

 private:
  static void SettleChanged(size_t first);
  static void Collect(Object& object, bool isParentActive);
  static bool SwitchOff(Object& object);
  static Component* FindOn(const Object& object);
  static void EndLives(Object& object);
  static void EndLife(Component& component);
  static void LastStep(Component& component);
  static bool EndStragglers();
};

/// The components that step, in their order.
class Passes {
 public:
  static void Join(Component& component);
  static void Leave(Component& component);
  static void FirstRuns();  // the lowest that is due, until none is
  static void Steps();
  static void LateSteps();
  static void Clean();  // drops what has left

 private:
  template <class Step>
  static void Visit(struct PassList& list, Step step);
};

/// Started routines and delayed calls.
class Routines {
 public:
  static RoutineHandle Start(Component& owner, Routine routine);
  static void Stop(const RoutineHandle& handle);
  static void StopAll(Component& owner);
  static void Continue();
  static void ContinueAfterDrawing();

  static void CallAfter(Component& owner, float seconds, std::function<void()> call);
  static void CancelCalls(Component& owner);
  static void RunCalls();

 private:
  static void Advance(std::shared_ptr<StartedRoutine> started);
};

/// Copies objects with everything below them.
class Copying {
 public:
  /// The copy stands below `parent`, and stays off until it is refreshed.
  static Object* Copy(const Object& original, Object& parent);
};

}  // namespace engine
