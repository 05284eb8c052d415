#pragma once
#include <memory>

#include "kit/Platform.h"

namespace Dravon {

class SdkApi;

/// Creates the connection to the games service, and brings its answers and events to the main thread. Its object
/// outlives all scenes.
class SdkProvider : public Component {
 public:
  void Describe(Fields& fields) override;

  /// For the platform, which sends the text of an event to the object of this name.
  void OnDvEvent(std::string eventMessage);

  static bool IsInitialized();
  /// The connection, made at the first call, from whatever thread. Throws where there is no such service.
  static SdkApi& GetSdk();
  /// For tests, while no events are waiting. None: the next call of `GetSdk` makes a new one.
  static void SetSdk(std::unique_ptr<SdkApi> sdk);

 protected:
  void OnCreate() override;
  void OnStep() override;
};

}  // namespace Dravon
