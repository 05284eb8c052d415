#pragma once
#include <cstdint>
#include <string>

/// Passes on to the games service what the device tells the game.
namespace Dravon::DravonMessaging {

enum class MessagingEventType : int32_t {
  PushNotificationReceived,
  PushNotificationPresented,
  PushNotificationAcknowledged,
  PushNotificationDismissed,
  PushNotificationIgnored,
  LocalNotificationScheduled
};

void OnPushToken(const std::string& pushDeviceToken);
void OnMessagingEvent(MessagingEventType eventType, const std::string& jsonString);
void OnDeeplinkReceived(const std::string& deepLinkURL, bool processedByGame);

}  // namespace Dravon::DravonMessaging
