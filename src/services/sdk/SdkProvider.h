#pragma once
#include <memory>

#include "kit/Platform.h"

namespace Dravon {

class SdkApi;

/// Makes the way to the games service, and brings its answers and events to the main thread. Its object outlives all
/// scenes.
class SdkProvider : public Component {
 public:
  void Describe(Fields& fields) override;

  /// For the platform, which sends the text of an event to the object of this name.
  void OnDvEvent(std::string eventMessage);

  static bool IsInitialized();
  /// Made by the first who asks, from whatever thread. Throws where there is no such service.
  static SdkApi& GetSdk();
  /// For tests, with no events waiting. None: the next who asks makes a new one.
  static void SetSdk(std::unique_ptr<SdkApi> sdk);

 protected:
  void OnCreate() override;
  void OnStep() override;
};

}  // namespace Dravon
