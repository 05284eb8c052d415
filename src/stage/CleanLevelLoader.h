#pragma once
#include <string_view>
#include "kit/Platform.h"
#include "kit/StageNames.h"

/// Changes the scene; every change goes through here. A stage is loaded behind the loading scene, after all registries
/// have been told that the old one is being left.
namespace CleanLevelLoader {

StageNames Overridden(StageNames stage);  // for a sub-stage the stage that it belongs to
StageNames CurrentStageName();            // likewise
StageNames CurrentStageOwner();           // None when the current stage is not a sub-stage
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
