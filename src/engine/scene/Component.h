#pragma once
#include <functional>

#include "engine/scene/Callback.h"
#include "engine/scene/Routine.h"

namespace engine {

class Fields;
class Object;
struct ComponentClass;

/// A part of an object. It steps itself and leaves drawing, sound and collision to the modules that own them.
/// Each class is registered with its place in the step order (`Register` in ComponentClass.h).
class Component : public Owner {
 public:
  Object& object() const { return *holder; }

  bool IsEnabled() const { return enabled; }
  void SetEnabled(bool enabled);
  bool IsActiveAndEnabled() const;
  void Remove();

  /// Lists the authored fields and the operations that content calls by name. Runs once a class.
  virtual void Describe(Fields&) {}

  // Routines end with the component, or when its object goes off; on an inactive object none starts.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutine(const RoutineHandle& routine);
  void StopRoutines();

  // Scaled time. Delayed calls still come while the object is inactive, but not once it is destroyed.
  void CallAfter(float seconds, std::function<void()> call);
  void CancelCalls();

  const ComponentClass& Class() const { return *kind; }

 protected:
  virtual void OnCreate() {}    // once, when it is first active; the object stands at its final place
  virtual void OnEnabled() {}   // directly after that, and each time it comes on again
  virtual void OnFirstRun() {}  // once, before its first step
  virtual void OnStep() {}      // every frame, in the order of the classes
  virtual void OnLateStep() {}  // after all of that and all animation
  virtual void OnDisabled() {}
  virtual void OnMoved() {}      // its object, or one above it, hangs below another one now
  virtual void OnDestroyed() {}  // at the end of the frame; references resolve once more
  virtual void OnQuit() {}

 private:
  friend class Object;
  friend class Copying;
  friend class Living;
  friend class Passes;
  friend class Routines;
  template <class T>
  friend struct Probe;

  enum class Stage : uint8_t { New, Creating, Created };

  static constexpr uint32_t never = ~0u;

  Object* holder = nullptr;
  const ComponentClass* kind = nullptr;
  uint32_t stepsAfter = never;  // the pass in which it joined; `never` while it is off
  Stage stage = Stage::New;
  bool enabled = true;
  bool on = false;  // what OnEnabled and OnDisabled told it last
  bool hasRunFirst = false;
  bool isListed = false;  // in the lists of the passes, perhaps only until these are next cleaned
  bool hasRoutines = false;
};

}  // namespace engine
