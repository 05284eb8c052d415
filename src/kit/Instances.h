#pragma once
#include <algorithm>
#include <functional>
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

/// The instances of a class that its static operations walk, in the order in which they joined. Destroyed ones are
/// skipped, so nobody has to leave; inactive ones are not. The list is emptied when the stage is left or a generated
/// floor is rebuilt; then only those stay that have a `StaysWhenFloorIsRebuilt` which says so.
template <class T>
class Instances : SceneMemory {
 public:
  /// Never twice, so what comes from a pool joins at every spawn: a rebuilt floor has emptied the list.
  void Add(T& instance) {
    if (std::find(all.begin(), all.end(), &instance) == all.end()) all.push_back(&instance);
  }
  template <class Call>
  void ForEach(Call call) const {
    for (size_t i = 0; i < all.size(); ++i)  // a call may add some
      if (T* instance = all[i]) std::invoke(call, *instance);
  }
  /// None when no instance meets the condition.
  template <class Condition>
  T* FindFirst(Condition condition) const {
    for (const Ref<T>& instance : all)
      if (instance && condition(*instance)) return instance;
    return nullptr;
  }
  /// The greatest of their volumes, or -1 when none is heard: for `Notices::AddLoopVolume`.
  template <class Volume>
  float FindLoudest(Volume volume) const {
    float loudest = 0;
    ForEach([&](T& instance) { loudest = std::max(loudest, std::invoke(volume, instance)); });
    return loudest > 0 ? loudest : -1;
  }

 private:
  void OnMoment(Moment moment) override {
    if (moment == Moment::LevelUnloaded) return;
    if constexpr (requires(const T& instance) { instance.StaysWhenFloorIsRebuilt(); }) {
      if (moment == Moment::FloorRebuilt) {
        std::erase_if(all, [](const Ref<T>& instance) { return !instance || !instance->StaysWhenFloorIsRebuilt(); });
        return;
      }
    }
    all.clear();
  }

  std::vector<Ref<T>> all;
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
