#pragma once
#include <mutex>

#include "kit/Logging.h"
#include "kit/Platform.h"

/// Base of a component of which the program has one instance. It is made when it is first asked for, and outlives all
/// scenes. (One for each scene: `OnlyOne`.)
///
///   class Clock : public Singleton<Clock> { ... };
///   Clock::Instance()->Wind();
template <class T>
class Singleton : public Component {
 public:
  /// Returns null once it has been destroyed, at the end of the program.
  static T* Instance() {
    if (isGone) {
      Logging::LogWarning(Name() + " is gone, and will not be made again");
      return nullptr;
    }
    std::lock_guard lock(one);
    if (!instance) instance = FindOrMake();
    return instance;
  }

 protected:
  void OnDestroyed() override { isGone = true; }

 private:
  static std::string Name() { return "(singleton) " + std::string(typeid(T).name()); }
  static T* FindOrMake() {
    std::vector<T*> found = engine::Scenes::All<T>();
    if (found.size() > 1) Logging::LogError("there should never be more than one " + Name());
    Logging::Log(Name() + (found.empty() ? " is made" : " was there already"));
    if (!found.empty()) return found[0];
    Object* made = engine::Scenes::New(Name());
    engine::Scenes::Keep(*made);
    return &made->template Add<T>();
  }

  static inline std::mutex one;
  static inline Ref<T> instance;
  static inline bool isGone = false;
};
