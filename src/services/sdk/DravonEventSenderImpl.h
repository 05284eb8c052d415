#pragma once
#include <string>
#include <string_view>

#include "services/sdk/DravonSdk.h"

namespace Dravon {

namespace Event {

/// An event as the service sends it, in JSON.
struct DravonEvent {
  std::string eventId;   // one of those in DravonEvent.h
  std::string eventMsg;  // with `ON_USER_STATE_CHANGE` a `DravonSdkState`, in JSON again
  void Store(engine::Document& document);
};

}  // namespace Event

/// Brings the games service's events from its threads to the one receiver of DravonEvent.h.
namespace DravonEventSenderImpl {

/// May be called from any thread. A text that is no event is dropped.
void AddDravonEvent(std::string_view text);
/// Call it on the main thread, once a frame. Throws at an unknown event; those after it come with the next call.
void DispatchEventsToGameApp();
/// Drops all waiting events.
void Clear();

}  // namespace DravonEventSenderImpl
}  // namespace Dravon
