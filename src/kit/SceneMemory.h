#pragma once
#include <vector>

#include "kit/Platform.h"

/// What the game remembers of a scene in static variables. It forgets by itself, so nobody has to clear it.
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

/// For what a scene has one of. `Instance()` is none before it was created and as soon as the scene is left.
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
