#pragma once
#include <string>
#include <string_view>

#include "services/sdk/DravonSdk.h"

namespace Dravon {

namespace Event {

/// As the service sends it, in JSON.
struct DravonEvent {
  std::string eventId;   // one of those in DravonEvent.h
  std::string eventMsg;  // with `ON_USER_STATE_CHANGE` a `DravonSdkState`, in JSON again
  void Store(engine::Document& document);
};

}  // namespace Event

/// Brings the games service's events from its threads to the one receiver of DravonEvent.h.
namespace DravonEventSenderImpl {

/// From any thread. What is no event is dropped.
void AddDravonEvent(std::string_view text);
/// On the main thread, once a frame. Throws at an event that nobody knows; those behind it come with the next call.
void DispatchEventsToGameApp();
/// Drops those that wait.
void Clear();

}  // namespace DravonEventSenderImpl
}  // namespace Dravon
