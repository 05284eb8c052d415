#pragma once
#include "kit/Platform.h"
#include "services/DravonManager.h"
#include "stage/CleanLevelLoader.h"

namespace GameServices {

/// Leads from a splash screen without a title straight into the hall, when everything is ready.
class SplashScreenInitialization : public Component {
 protected:
  void OnStep() override {
    if (!DravonManager::IsReady()) return;
    SetEnabled(false);
    static bool isFirstLoad = true;
    if (std::exchange(isFirstLoad, false))
      engine::Scenes::Load("1-0");  // there is nothing to clean yet
    else
      CleanLevelLoader::LoadLevelAfterCleaning(CleanLevelLoader::StageNames::S1_0);
  }
};

/// Marks a scene for trying out languages. It does nothing.
class LanguageChangerEditor : public Component {};

}  // namespace GameServices
