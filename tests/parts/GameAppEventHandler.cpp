#include "TextByName.h"
#include "services/sdk/DesktopService.h"
#include "services/sdk/DravonEvent.h"

using Dravon::DravonSdk::DravonProfile, Dravon::DravonSdk::DravonSdkState;

/// A receiver that shows the events of the games service: `./play service`.
class GameAppEventHandler : public Component, public Dravon::Event::DravonEventReceiver {
 public:
  void OnDravonUIVisible() override { ShowText("event", "event=OnDravonUIVisible"); }
  void OnDravonUIHidden() override { ShowText("event", "event=OnDravonUIHidden"); }
  void OnUserStateChange(const DravonSdkState& state) override {
    ShowText("event", "event=OnUserStateChange currentProfile = " + profileToString(state.currentProfile) +
                          ", previousProfile = " + profileToString(state.previousProfile));
  }

 protected:
  void OnFirstRun() override {
    Dravon::Event::RegisterEventReceiver(this);
    DesktopService::SignIn("tester");  // whose saves nobody will miss
  }

 private:
  static std::string showFirstNChars(const std::string& text) {
    constexpr size_t shown = 16;
    return text.size() <= shown ? text : text.substr(0, shown) + "...(" + std::to_string(text.size()) + ")";
  }
  static std::string profileToString(const std::optional<DravonProfile>& profile) {
    if (!profile) return "null";
    auto& [language, country, variant] = profile->locale;
    return ", locale=" + language + "-" + country + "-" + variant.value_or("") +
           ", loggingId=" + showFirstNChars(profile->loggingId) +
           ", gamerProfileId=" + showFirstNChars(profile->gamerProfileId) + " }";
  }
};

static const bool isKnown = (Register<GameAppEventHandler>(), true);
