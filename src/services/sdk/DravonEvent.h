#pragma once
#include "services/sdk/DravonSdk.h"

/// Events that the games service sends by itself. The one receiver gets them on the main thread, in their order; those
/// that come before there is a receiver wait for it.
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

/// Replaces the previous receiver. It is a component or another `Owner`, which may be destroyed at any time.
void RegisterEventReceiver(DravonEventReceiver* receiver);

}  // namespace Dravon::Event
