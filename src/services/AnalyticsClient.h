#pragma once
#include <variant>

#include "engine/tasks/Promise.h"
#include "kit/Platform.h"

/// The connection to the service that collects events of play. Main thread only.
class AnalyticsClient {
 public:
  using Parameter = std::variant<std::string, int, float, bool, Vector2>;
  using Parameters = std::vector<std::pair<std::string, Parameter>>;

  virtual ~AnalyticsClient() = default;
  /// Whether the player must agree before anything is collected.
  virtual engine::Result<bool> IsConsentRequired() = 0;
  virtual void Start(const std::string& userId) = 0;  // empty: nobody in particular
  virtual bool HasStarted() const = 0;
  virtual const std::string& UserId() const = 0;
  virtual void RecordEvent(const std::string& name, const Parameters& parameters) = 0;

  /// The current client. Where there is no such service, it forgets all it is told.
  static AnalyticsClient& Get();
  static void Set(std::unique_ptr<AnalyticsClient> client);  // none: back to that one
};
