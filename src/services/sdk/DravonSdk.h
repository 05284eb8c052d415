#pragma once
#include <cstdint>
#include <exception>
#include <optional>
#include <string>

namespace engine {
class Document;
}

namespace Dravon {

class Stats;

/// What the codes of the games service mean, whatever was asked. Each answer lists those that it can have.
enum class StatusCode : int32_t {
  Ok = 0,
  ErrorUnknown = 1000,
  ErrorNotFound,
  ErrorSlotLimitExceeded,
  ErrorNetwork,
  ErrorPlatformNotInitialized,
  ErrorUserProfileNotSelected,
  ErrorInterruptedByProfileSwitch,
  ErrorSizeLimitExceeded,
  ErrorIO,
  ErrorInternal,
  ErrorValidation,
  ErrorTimedOut,
  ErrorUnavailable,
  ErrorCustomStart = 2000  // from here on each answer has its own
};

/// The games service around the game: its overlay, the player's profile and language, and what it is told of crashes.
/// Callable from any thread. Saves: DravonCloudSave.h; names of players: DravonPlayerIdentity.h; events that the
/// service sends by itself: DravonEvent.h.
namespace DravonSdk {

struct Locale {
  std::string language, country;
  std::optional<std::string> variant;
  void Store(engine::Document& document);
};

struct DravonProfile {
  std::string gamerProfileId;  // stable: the game's own id of its user
  std::string loggingId;
  std::string dravonAccessToken;  // a secret: never logged, shown or stored
  Locale locale;
  void Store(engine::Document& document);
};

struct DravonSdkState {
  std::optional<DravonProfile> currentProfile, previousProfile;
  void Store(engine::Document& document);
};

// Places of the menu
constexpr int TOP_LEFT = 1, TOP_RIGHT = 2, BOTTOM_LEFT = 3, BOTTOM_RIGHT = 4, CENTER_RIGHT = 5;

bool IsInitialized();
void ShowDravonMenu(int location);
void HideDravonMenu();
void ShowDravonAccessButton();
void HideDravonAccessButton();
void SetLocale(const Locale& locale);
void LogHandledException(const std::exception& exception);
void LeaveBreadcrumb(const std::string& message);
void SendCLEvent(const std::string& clTypeName, const std::string& eventDataJson);
Stats GetDravonStats();

}  // namespace DravonSdk
}  // namespace Dravon
