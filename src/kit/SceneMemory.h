#pragma once
#include <vector>

#include "kit/Platform.h"

/// Base of static variables that remember something about a scene. They clear themselves when it is left.
class SceneMemory {
 public:
  enum class Moment {
    FloorRebuilt,        // a generated floor gives way to the next
    LevelAboutToUnload,  // its objects are still there
    LevelUnloaded
  };

  static void Forget(Moment moment) {
    for (SceneMemory* memory : all) memory->OnMoment(moment);
  }

 protected:
  SceneMemory() { all.push_back(this); }
  virtual void OnMoment(Moment moment) = 0;

 private:
  static inline constinit std::vector<SceneMemory*> all;
};

/// The same in a few words, for a source file that keeps lists of its own:
///   const ForgetScene forget([](SceneMemory::Moment moment) { ... });
class ForgetScene : SceneMemory {
 public:
  explicit ForgetScene(void (*call)(Moment)) : call(call) {}

 private:
  void OnMoment(Moment moment) override { call(moment); }
  void (*call)(Moment);
};

/// Base of a class of which a scene has only one instance. `Instance()` is null before that is created, and once the
/// scene is left.
///
///   class CameraFollow : public Component, public OnlyOne<CameraFollow> { ... };
///   void CameraFollow::OnCreate() { SetInstance(this); ... }
template <class T>
class OnlyOne {
 public:
  static T* Instance() { return memory.instance; }

 protected:
  static void SetInstance(T* instance) { memory.instance = instance; }

 private:
  struct Memory : SceneMemory {
    void OnMoment(Moment moment) override {
      if (moment == Moment::LevelUnloaded) instance = nullptr;
    }
    Ref<T> instance;
  };
  static inline Memory memory;
};
