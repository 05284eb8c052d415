#pragma once
#include <algorithm>
#include <functional>

#include "engine/scene/Ready.h"
#include "kit/SceneMemory.h"

/// All components of a class. They join by themselves when they are ready to play, and leave when they are destroyed;
/// inactive ones and those in pools stay.
///
///   instancesOf<Elevator>.ForEach(&Elevator::Stop);
///
/// The list is emptied when the stage is left. A class with a `StaysWhenFloorIsRebuilt` says which of them stay when a
/// generated floor gives way to the next.
template <class T>
class Instances : SceneMemory {
 public:
  Instances() { engine::onReady.push_back(Join); }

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
  /// The greatest of their volumes, or -1 when none is heard.
  template <class Volume>
  float FindLoudest(Volume volume) const {
    float loudest = 0;
    ForEach([&](T& instance) { loudest = std::max(loudest, std::invoke(volume, instance)); });
    return loudest > 0 ? loudest : -1;
  }

 private:
  static void Join(Component& component);

  static bool Stays(const T& instance) {
    if constexpr (requires { instance.StaysWhenFloorIsRebuilt(); }) return instance.StaysWhenFloorIsRebuilt();
    return true;
  }
  void OnMoment(Moment moment) override {
    if (moment == Moment::LevelAboutToUnload) all.clear();
    if (moment == Moment::FloorRebuilt)
      std::erase_if(all, [](const Ref<T>& instance) { return !instance || !Stays(*instance); });
  }

  std::vector<Ref<T>> all;
};

template <class T>
inline Instances<T> instancesOf;

template <class T>
void Instances<T>::Join(Component& component) {
  if (T* instance = engine::detail::CastTo<T>(&component)) instancesOf<T>.all.push_back(instance);
}
