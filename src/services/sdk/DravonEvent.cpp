/*
 * Queues the events that arrive as JSON on any thread and hands them one by one to the registered
 * receiver. AddDravonEvent parses a text and appends it under queueMutex; DispatchEventsToGameApp
 * takes the first event and Deliver picks the receiver's method by eventId. The mutex guards the
 * queue but not the receiver, so registration and dispatch belong on the same thread.
 */
#include "services/sdk/DravonEvent.h"

#include <deque>
#include <mutex>
#include <stdexcept>

#include "engine/files/Document.h"
#include "kit/Platform.h"
#include "services/sdk/DravonEventSenderImpl.h"
#include "services/sdk/DvLog.h"
#include "services/sdk/SdkApi.h"
#include "services/sdk/SdkProvider.h"

namespace Dravon {

namespace DravonSdk {

void Locale::Store(engine::Document& document) { MEMBERS(document, language, country, variant); }

void DravonProfile::Store(engine::Document& document) {
  MEMBERS(document, gamerProfileId, loggingId, dravonAccessToken, locale);
}

void DravonSdkState::Store(engine::Document& document) { MEMBERS(document, currentProfile, previousProfile); }

}  // namespace DravonSdk

namespace {

using Event::DravonEvent;

std::mutex queueMutex;
std::deque<DravonEvent> eventQueue;
Ref<Event::DravonEventReceiver> gameAppEventReceiver;

// Holds the lock just while it moves the event out, so a receiver may add or clear events during
// its delivery without a deadlock.
std::optional<DravonEvent> TakeFirst() {
  std::lock_guard lock(queueMutex);
  if (eventQueue.empty()) return {};
  DravonEvent first = std::move(eventQueue.front());
  eventQueue.pop_front();
  return first;
}

DravonSdk::DravonSdkState ReadState(const std::string& text) {
  auto state = engine::Document::Read<DravonSdk::DravonSdkState>(text);
  if (!state) throw std::runtime_error("the games service sent a broken user state");
  // A profile without an id counts as no profile, so has_value() is enough to tell whether
  // somebody is signed in.
  for (auto* profile : {&state->currentProfile, &state->previousProfile})
    if (*profile && (*profile)->gamerProfileId.empty()) profile->reset();
  return *state;
}

void Deliver(const DravonEvent& event) {
  DvLog::Log("DravonEventSenderImpl " + event.eventId);
  if (event.eventId == Event::ON_DRAVON_UI_VISIBLE) {
    gameAppEventReceiver->OnDravonUIVisible();
  } else if (event.eventId == Event::ON_DRAVON_UI_HIDDEN) {
    gameAppEventReceiver->OnDravonUIHidden();
  } else if (event.eventId == Event::ON_USER_STATE_CHANGE) {
    DravonSdk::DravonSdkState state = ReadState(event.eventMsg);
    // True when just one of the two is there: none to A or A to none. A change from A to B doesn't
    // count.
    bool isSignInOrOut = state.currentProfile.has_value() != state.previousProfile.has_value();
    if (isSignInOrOut) SdkProvider::GetSdk().UpdateCrashReporterConfig();
    gameAppEventReceiver->OnUserStateChange(state);
  } else {
    throw std::runtime_error("the games service sent an unknown event");
  }
}

}  // namespace

void DravonEvent::Store(engine::Document& document) { MEMBERS(document, eventId, eventMsg); }

void Event::RegisterEventReceiver(DravonEventReceiver* receiver) { gameAppEventReceiver = receiver; }

void DravonEventSenderImpl::AddDravonEvent(std::string_view text) {
  if (text.empty()) return;
  auto event = engine::Document::Read<DravonEvent>(text);
  if (!event) return DvLog::Log("DravonEventSenderImpl got a text that is no event");
  std::lock_guard lock(queueMutex);
  eventQueue.push_back(std::move(*event));
}

void DravonEventSenderImpl::DispatchEventsToGameApp() {
  // Checked before each event, because a delivery may destroy or replace the receiver. Without
  // one, the events stay queued.
  while (gameAppEventReceiver) {
    auto event = TakeFirst();
    if (!event) return;
    // The event has left the queue by now, so one that makes Deliver throw isn't tried again.
    Deliver(*event);
  }
}

void DravonEventSenderImpl::Clear() {
  std::lock_guard lock(queueMutex);
  eventQueue.clear();
}

}  // namespace Dravon
