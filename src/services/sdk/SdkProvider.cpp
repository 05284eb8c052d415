#include "services/sdk/SdkProvider.h"

#include <atomic>
#include <mutex>

#include "services/sdk/DravonEventSenderImpl.h"
#include "services/sdk/DravonSdkAndroidImpl.h"
#include "services/sdk/DravonSdkDummyImpl.h"
#include "services/sdk/DvLog.h"
#include "services/sdk/ResponseManager.h"

namespace Dravon {

namespace {

std::recursive_mutex initializationLock;  // the crash reporter's set-up may ask for the implementation
std::atomic<SdkApi*> sdkImpl;

/// Keeps nothing, but signs a player in, since the game does not begin without one.
struct WithoutService : DravonSdkDummyImpl {
  const engine::JavaObject dvgSdk = DravonSdkAndroidImpl::NewDvgSdk();
};

std::unique_ptr<SdkApi> NewSdk() {
  for (const std::string& argument : engine::Device::Arguments())
    if (argument == "-without-service") return std::make_unique<WithoutService>();
  return std::make_unique<DravonSdkAndroidImpl>();
}

void InitializeSdkImpl() {
  std::lock_guard lock(initializationLock);
  if (sdkImpl) return;
  sdkImpl = NewSdk().release();  // for as long as the program runs
  sdkImpl.load()->SetupCrashReporter();
}

}  // namespace

void SdkProvider::Describe(Fields& fields) { fields.Operation("OnDvEvent", &SdkProvider::OnDvEvent); }

void SdkProvider::OnCreate() {
  engine::Scenes::Keep(object());
  InitializeSdkImpl();
  DvLog::Log("SdkBridge my gameObject is " + object().name);
}

void SdkProvider::OnStep() {
  ResponseManager::DispatchResponseOnUiThread();
  DravonEventSenderImpl::DispatchEventsToGameApp();
}

void SdkProvider::OnDvEvent(std::string eventMessage) {
  DvLog::Log("SdkBridge OnDvEvent");  // its text may hold an access token
  DravonEventSenderImpl::AddDravonEvent(eventMessage);
}

bool SdkProvider::IsInitialized() { return sdkImpl; }

SdkApi& SdkProvider::GetSdk() {
  if (!sdkImpl) InitializeSdkImpl();
  return *sdkImpl;
}

void SdkProvider::SetSdk(std::unique_ptr<SdkApi> sdk) {
  delete sdkImpl.exchange(sdk.release());
  DravonEventSenderImpl::Clear();
}

}  // namespace Dravon
