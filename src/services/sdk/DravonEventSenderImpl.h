#pragma once
#include <string>
#include <string_view>

#include "services/sdk/DravonSdk.h"

/// Brings the games service's events from its threads to the one receiver of DravonEvent.h.
namespace Dravon::DravonEventSenderImpl {

/// From any thread, as JSON: {"eventId": "onUserStateChange", "eventMsg": "..."}. What is no such text is dropped.
void AddDravonEvent(std::string_view text);
/// On the main thread, once a frame. Throws at an event that nobody knows; those behind it come with the next call.
void DispatchEventsToGameApp();

}  // namespace Dravon::DravonEventSenderImpl
