#include "audio/AudioManager.h"
#include "kit/Haptics.h"
#include "services/AnalyticsClient.h"
#include "services/CharacterWheel.h"
#include "services/DravonManager.h"
#include "services/EnableOrDisableAccordingToSocialIntegration.h"
#include "services/EndingAchievement.h"
#include "services/GameSettings.h"
#include "services/Kiosk.h"
#include "services/PictureSharing.h"
#include "services/SaveGameManager.h"
#include "services/SplashScreenInitialization.h"
#include "services/backend/BackendManager.h"
#include "services/sdk/DesktopService.h"
#include "services/sdk/DravonDeepLinkHandler.h"
#include "services/sdk/SdkProvider.h"

void RegisterServices() {
  Haptics::isEnabled = [] { return GameServices::GameSettings::Instance().IsVibrationsEnabled; };
  AudioManager::chosenVolumes = [] {
    const auto& settings = GameServices::GameSettings::Instance();
    return std::pair(settings.MusicVolume, settings.SfxVolume);
  };
  DesktopService::Open();
  Register<Dravon::SdkProvider>();
  Register<Dravon::DravonDeepLinkHandler>();
  Register<DravonManager>();
  Register<GameServices::BackendManager>();
  Register<EndingAchievement>();
  Register<EnableOrDisableAccordingToSocialIntegration>();
  Register<Kiosk>();
  Register<CharacterWheel>();
  Register<ScreenshotSharing>();
  Register<SocialSharing>();
  Register<GameServices::SplashScreenInitialization>();
  Register<GameServices::LanguageChangerEditor>();
  engine::Frames::At(engine::Phase::Quit, GameServices::SaveGameManager::SignOut);
  engine::Frames::At(engine::Phase::Quit, [] { AnalyticsClient::Set(nullptr); });
}
