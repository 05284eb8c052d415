#include "services/AnalyticsClient.h"

namespace {

struct NoAnalytics : AnalyticsClient {
  engine::Result<bool> IsConsentRequired() override { return engine::AnswerLater(false); }
  void Start(const std::string& userId) override { hasStarted = true, user = userId; }
  bool HasStarted() const override { return hasStarted; }
  const std::string& UserId() const override { return user; }
  void RecordEvent(const std::string&, const Parameters&) override {}

  bool hasStarted = false;
  std::string user;
};

std::unique_ptr<AnalyticsClient>& Current() {
  static std::unique_ptr<AnalyticsClient> client = std::make_unique<NoAnalytics>();
  return client;
}

}  // namespace

AnalyticsClient& AnalyticsClient::Get() { return *Current(); }
void AnalyticsClient::Set(std::unique_ptr<AnalyticsClient> client) {
  Current() = client ? std::move(client) : std::make_unique<NoAnalytics>();
}
