#pragma once
#include <string_view>
#include "kit/Platform.h"

/// Every change of scene goes through here. A stage is loaded behind the loading scene, after all registries have
/// been told that the old one goes.
namespace CleanLevelLoader {

enum class StageNames {
  S1_0,
  S1_1,
  S1_2,
  S1_3,
  S1_3B,
  S1_4,
  S1_5,
  S1_6,
  S1_4B,
  S1_7,
  S1_7insects,
  Beach,
  BeachAttractMode,
  Signup,
  DemoEndMessage,
  NormalEnding,
  AlternativeEnding,
  NormalCredits,
  AlternativeCredits,
  None,
  SplashScreen,
  UI_PreGameMenu
};
inline constexpr int StandardStageCount = 11;
inline constexpr StageNames endlessModeStageName = StageNames::S1_7;

StageNames Overridden(StageNames stage);  // for a sub-stage the stage that it belongs to
StageNames CurrentStageName();            // likewise
StageNames CurrentStageNameNotOverridden();
StageNames CurrentStageOwner();  // None when the current stage is no sub-stage
StageNames PreviousStageNameNotOverridden();
bool QuitFromPreviouStage();
StageNames NextStageToLoad();  // None when no load is pending
Color EmptySceneBackgroundColor();
StageNames LevelNameToStageName(std::string_view levelName);

void LoadLevelAfterCleaning(StageNames stage, Color emptyStageBackgroundColor, bool loadingSubStage,
                            bool quittingFromStage);
inline void LoadLevelAfterCleaning(StageNames stage, bool loadingSubStage = false, bool quittingFromStage = false) {
  LoadLevelAfterCleaning(stage, Color::black, loadingSubStage, quittingFromStage);
}
void LoadLevelSynchronous(StageNames stage);  // without the loading scene

// For the loading scene
engine::LoadOperation LoadLevelFromEmptyScene();
void UnloadEmptyScene();

/// Empties the registries when a generated floor is rebuilt.
void ClearInstances();

void Forget();  // the run and its stages, at the end of the program

}  // namespace CleanLevelLoader
