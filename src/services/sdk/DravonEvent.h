#pragma once
#include "services/sdk/DravonSdk.h"

/// What the games service tells by itself. The one receiver hears of it on the main thread, in the order in which it
/// came; what comes before there is one waits for it.
namespace Dravon::Event {

constexpr const char* ON_USER_STATE_CHANGE = "onUserStateChange";
constexpr const char* ON_DRAVON_UI_VISIBLE = "onDravonUiVisible";
constexpr const char* ON_DRAVON_UI_HIDDEN = "onDravonUiHidden";

class DravonEventReceiver {
 public:
  virtual ~DravonEventReceiver() = default;
  virtual void OnDravonUIVisible() = 0;
  virtual void OnDravonUIHidden() = 0;
  virtual void OnUserStateChange(const DravonSdk::DravonSdkState& state) = 0;
};

/// In place of the one before. A component or other `Owner`, which may go whenever it likes.
void RegisterEventReceiver(DravonEventReceiver* receiver);

}  // namespace Dravon::Event
