#pragma once
#include <vector>

#include "engine/scene/Owner.h"

/// The instances of a class that its static operations walk, in the order in which they joined. Destroyed ones are
/// skipped, so nobody has to leave.
template <class T>
class Instances {
 public:
  void Add(T& instance) { all.push_back(&instance); }
  void Clear() { all.clear(); }
  template <class Condition>
  void ClearIf(Condition condition) {
    std::erase_if(all, [&](const engine::Ref<T>& instance) { return !instance || condition(*instance); });
  }
  template <class Call>
  void ForEach(Call call) const {
    for (size_t i = 0; i < all.size(); ++i)  // a call may add some
      if (T* instance = all[i]) call(*instance);
  }

 private:
  std::vector<engine::Ref<T>> all;
};
