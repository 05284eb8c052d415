#pragma once
#include <algorithm>
#include <functional>
#include <vector>
#include "kit/Platform.h"

/// The instances of a class that its static operations walk, in the order in which they joined. Destroyed ones are
/// skipped, so nobody has to leave; inactive ones are not.
template <class T>
class Instances {
 public:
  /// Never twice, so what comes from a pool joins at every spawn: a rebuilt floor has emptied the list.
  void Add(T& instance) {
    if (std::find(all.begin(), all.end(), &instance) == all.end()) all.push_back(&instance);
  }
  void Clear() { all.clear(); }
  template <class Condition>
  void ClearIf(Condition condition) {
    std::erase_if(all, [&](const Ref<T>& instance) { return !instance || condition(*instance); });
  }
  template <class Call>
  void ForEach(Call call) const {
    for (size_t i = 0; i < all.size(); ++i)  // a call may add some
      if (T* instance = all[i]) call(*instance);
  }
  /// The greatest of their volumes, or -1 when none is heard: for `Notices::AddLoopVolume`.
  template <class Volume>
  float FindLoudest(Volume volume) const {
    float loudest = 0;
    ForEach([&](T& instance) { loudest = std::max(loudest, std::invoke(volume, instance)); });
    return loudest > 0 ? loudest : -1;
  }

 private:
  std::vector<Ref<T>> all;
};
