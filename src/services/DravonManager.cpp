#include "services/DravonManager.h"

#include <chrono>
#include <thread>

#include "engine/scene/Templates.h"
#include "engine/time/Time.h"
#include "kit/Logging.h"
#include "services/AnalyticsManager.h"
#include "services/GamePlayerPrefs.h"
#include "services/LocaleManager.h"
#include "services/SaveGameManager.h"
#include "services/backend/BackendManager.h"
#include "services/sdk/DravonEventSenderImpl.h"
#include "stage/CleanLevelLoader.h"

using namespace GameServices;
using CleanLevelLoader::StageNames;

bool DravonManager::IsReady() { return UserIsAuthenticated() && SaveGameManager::IsReady() && areBackendServicesReady; }

void DravonManager::Begin(std::string_view firstScene) {
  Instantiate(engine::Templates::Find("_prefabs/services"), {});
  if (firstScene == "UI_SplashScreen") return;
  using Clock = std::chrono::steady_clock;  // real time: a stepped run waits for the service, too
  constexpr int patience = 2;               // seconds
  for (auto start = Clock::now(); !UserIsAuthenticated() && Clock::now() - start < std::chrono::seconds(patience);
       std::this_thread::sleep_for(std::chrono::milliseconds(1))) {
    try {
      Dravon::DravonEventSenderImpl::DispatchEventsToGameApp();
    } catch (const std::exception& error) {
      Logging::LogError(error.what());
    }
  }
  SaveGameManager::WaitForAnswers(patience);
}

void DravonManager::OnCreate() {
  engine::Scenes::Keep(object());
  object().Require<BackendManager>().OnServicesReady.Add({this, [] { areBackendServicesReady = true; }});
  // What could not be saved is tried again.
  engine::Scenes::onLoaded.Add({this, [this](std::string_view scene) {
                                  SaveGameManager::SaveIfRequested();
                                  if (scene == "UI_SplashScreen" && present && !UserIsAuthenticated()) SignIn(*present);
                                }});
  engine::Device::onBackground.Add({this, SaveGameManager::SaveIfRequested});  // perhaps nobody comes back
  Dravon::Event::RegisterEventReceiver(this);
}

void DravonManager::OnDravonUIVisible() { engine::Time::SetScale(0); }

void DravonManager::OnDravonUIHidden() {
  engine::Time::SetScale(1);
  OnUIHidden();
}

void DravonManager::OnUserStateChange(const Dravon::DravonSdk::DravonSdkState& state) {
  present = state.currentProfile;
  std::string profileId = present ? present->gamerProfileId : "";
  if (profileId == currentProfileId) return;
  currentProfileId.empty() ? SignIn(*present) : ClearSessionAndRestartGame();
}

void DravonManager::SignIn(const Dravon::DravonSdk::DravonProfile& profile) {
  Logging::Log("OnUserStateChange: First login");
  currentProfileId = profile.gamerProfileId;
  LocaleManager::SetLocale(profile.locale);
  SaveGameManager::GetSlots(currentProfileId);
  GamePlayerPrefs::BeginRun();
  object().Require<BackendManager>().Authenticate(currentProfileId);
  AnalyticsManager::Start(currentProfileId);
}

void DravonManager::ClearSessionAndRestartGame() {
  Logging::Log("User logged out");
  currentProfileId.clear();
  SaveGameManager::SignOut();
  isRestartDue = true;
}

void DravonManager::SetLocale(const Dravon::DravonSdk::Locale& locale) {
  if (present) present->locale = locale;
  Dravon::DravonSdk::SetLocale(locale);
}

void DravonManager::OnStep() {
  SaveGameManager::AskAgainIfNeeded();
  if (!isRestartDue || CleanLevelLoader::NextStageToLoad() != StageNames::None) return;
  isRestartDue = false;
  CleanLevelLoader::LoadLevelSynchronous(StageNames::SplashScreen);
}

void DravonManager::OnQuit() {
  SaveGameManager::Finish();
  currentProfileId.clear();
  present.reset();
}

void DravonManager::ShowMenu() { Dravon::DravonSdk::ShowDravonAccessButton(); }
void DravonManager::HideMenu() { Dravon::DravonSdk::HideDravonAccessButton(); }
