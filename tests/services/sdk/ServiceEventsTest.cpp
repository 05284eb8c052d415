#include <gmock/gmock.h>

#include <thread>

#include "engine/files/Document.h"
#include "services/sdk/DravonEvent.h"
#include "services/sdk/DravonEventSenderImpl.h"
#include "services/sdk/DravonSdkDummyImpl.h"
#include "services/sdk/ResponseManager.h"
#include "services/sdk/SdkProvider.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"

using Dravon::SdkProvider;
namespace DravonSdk = Dravon::DravonSdk;
namespace DravonEventSenderImpl = Dravon::DravonEventSenderImpl;

namespace {

std::vector<std::string> heard;

struct Receiver : Dravon::Event::DravonEventReceiver, engine::Owner {
  void OnDravonUIVisible() override { heard.push_back("visible"); }
  void OnDravonUIHidden() override { heard.push_back("hidden"); }
  void OnUserStateChange(const DravonSdk::DravonSdkState& state) override {
    auto name = [](auto& profile) { return profile ? profile->gamerProfileId : "nobody"; };
    heard.push_back(name(state.previousProfile) + " to " + name(state.currentProfile));
  }
};

struct Service : Dravon::DravonSdkDummyImpl {
  void UpdateCrashReporterConfig() override { heard.push_back("reports"); }
};

struct ServiceEvents : testing::Test, SteppedByHand {
  ServiceEvents() {
    heard.clear();
    SdkProvider::SetSdk(std::make_unique<Service>());
    engine::Scenes::New("services")->Add<SdkProvider>();
  }
  ~ServiceEvents() override { SdkProvider::SetSdk(nullptr); }

  static void Send(const std::string& id, const std::string& message = "") {
    DravonEventSenderImpl::AddDravonEvent(engine::Document::Write(Dravon::Event::DravonEvent{id, message}));
  }
  std::vector<std::string> HeardInAFrame() {
    heard.clear();
    engine::Frames::Run(frame);
    return heard;
  }
};

}  // namespace

TEST_F(ServiceEvents, ArriveInTheirOrderOnceSomebodyListens) {
  using testing::ElementsAre, testing::IsEmpty;
  Send("onDravonUiVisible", "what stands here is nobody's business");
  Send("onDravonUiHidden");
  EXPECT_THAT(HeardInAFrame(), IsEmpty());
  Receiver receiver;
  Dravon::Event::RegisterEventReceiver(&receiver);
  EXPECT_THAT(HeardInAFrame(), ElementsAre("visible", "hidden"));

  Logged log;
  for (std::string_view broken : {"", "{", "[]", "null"}) DravonEventSenderImpl::AddDravonEvent(broken);
  EXPECT_THAT(HeardInAFrame(), IsEmpty());
  for (auto [id, message] : {std::pair("onDravonUIVisible", ""), {"", ""}, {"onUserStateChange", "no state"}}) {
    Send(id, message);
    Send("onDravonUiHidden");
    EXPECT_THAT(HeardInAFrame(), IsEmpty()) << id;
    EXPECT_THAT(HeardInAFrame(), ElementsAre("hidden")) << id;
  }
}

TEST_F(ServiceEvents, AnswersComeOnTheMainThread) {
  struct Answer : Dravon::ResponseDispatcher {
    void DispatchResponse() override {
      heard.push_back(std::this_thread::get_id() == mainThread ? "here" : "elsewhere");
    }
    std::thread::id mainThread = std::this_thread::get_id();
  };
  std::thread([answer = std::make_unique<Answer>()]() mutable {
    Dravon::ResponseManager::AddNewResponseFromAnyThread(std::move(answer));
  }).join();
  EXPECT_THAT(HeardInAFrame(), testing::ElementsAre("here"));
}

TEST_F(ServiceEvents, TellWhoIsPlayingButNoSecrets) {
  Receiver receiver;
  Dravon::Event::RegisterEventReceiver(&receiver);
  const std::string ann = R"({"gamerProfileId": "ann", "dravonAccessToken": "open sesame", "locale": null})";
  const std::string bob = R"({"gamerProfileId": "bob", "dravonAccessToken": "open sesame", "age": 7})";
  struct Case {
    std::string message;
    std::vector<std::string> heard;
  };
  const Case cases[] = {
      {"{\"currentProfile\": " + ann + "}", {"reports", "nobody to ann"}},
      {"{\"currentProfile\": " + bob + ", \"previousProfile\": " + ann + "}", {"ann to bob"}},
      {R"({"currentProfile": {"gamerProfileId": ""}, "previousProfile": )" + bob + "}", {"reports", "bob to nobody"}},
      {"{}", {"nobody to nobody"}},
  };
  Logged log;
  for (const Case& one : cases) {
    engine::Scenes::Find("services")
        ->Send("OnDvEvent",
               engine::Document::Write(Dravon::Event::DravonEvent{Dravon::Event::ON_USER_STATE_CHANGE, one.message}));
    EXPECT_EQ(HeardInAFrame(), one.heard) << one.message;
  }
  EXPECT_THAT(log.Lines(), testing::Each(testing::Not(testing::HasSubstr("sesame"))));
}
