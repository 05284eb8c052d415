#include "stage/CleanLevelLoader.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Templates.h"
#include "engine/sound/SoundClip.h"
#include "engine/text/Fonts.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"
#include "kit/SceneMemory.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"

namespace CleanLevelLoader {

namespace {

constexpr std::string_view emptySceneName = "emptyScene";
constexpr std::string_view stageNamesToLevel[] = {"1-0",
                                                  "1-1",
                                                  "1-2",
                                                  "1-3",
                                                  "1-3B",
                                                  "1-4",
                                                  "1-5",
                                                  "1-6",
                                                  "1-4B",
                                                  "1-7",
                                                  "1-7insectsChallenge",
                                                  "0_beach",
                                                  "0_beach_attractMode",
                                                  "signup",
                                                  "demoEndMessage",
                                                  "normalEnding",
                                                  "goodEndingScene",
                                                  "normalEndingCreditsScene",
                                                  "goodEndingCreditsScene",
                                                  "none",
                                                  "UI_SplashScreen",
                                                  "UI_PreGameMenu"};
static_assert(std::size(stageNamesToLevel) == static_cast<size_t>(StageNames::UI_PreGameMenu) + 1);

struct NextStageToLoadInfo {
  StageNames stage = StageNames::None;
  Color backgroundColor = Color::black;
  StageNames previousStage = StageNames::None;
  bool quitFromPreviousStage = false;
} next;

std::optional<StageNames> currentStage;
StageNames previousStage = StageNames::None;
bool quitFromPreviousStage = false;

StageNames FindStage(std::string_view levelName) {
  auto found = std::find(std::begin(stageNamesToLevel), std::end(stageNamesToLevel), levelName);
  return found == std::end(stageNamesToLevel) ? StageNames::None
                                              : static_cast<StageNames>(found - std::begin(stageNamesToLevel));
}

// A scene for trying things out is no stage.
StageNames& CurrentStage() {
  if (!currentStage) currentStage = FindStage(engine::Scenes::ActiveName());
  return *currentStage;
}

std::string_view LevelOf(StageNames stage) { return stageNamesToLevel[static_cast<int>(stage)]; }

bool CanLoad(StageNames stage) {
  if (next.stage != StageNames::None) {
    Logging::LogError("already asked to load level after cleaning " + engine::NameOf(next.stage));
    return false;
  }
  auto index = static_cast<size_t>(stage);  // perhaps out of a damaged save
  bool isLevel = stage != StageNames::None && index < std::size(stageNamesToLevel);
  if (!isLevel) Logging::LogError("asked to load no level: " + engine::NameOf(stage));
  return isLevel;
}

void SendLevelAboutToUnloadMessages() {
  if (!MainLoop::Instance()) return;  // no gameplay scene is being left
  GameTime::SetTimeScale(1);
  SceneMemory::Forget(SceneMemory::Moment::LevelAboutToUnload);
}

void SendLevelUnloadedMessages() { SceneMemory::Forget(SceneMemory::Moment::LevelUnloaded); }

}  // namespace

StageNames LevelNameToStageName(std::string_view levelName) {
  StageNames found = FindStage(levelName);
  if (found == StageNames::None)
    Logging::LogError("couldn't find level name in list of stage names: " + std::string(levelName));
  return found;
}

bool IsGeneratedLevel() { return MainLoop::Instance() && MainLoop::Instance()->IsGeneratedLevel(); }
StageNames CurrentPlace() {
  return IsGeneratedLevel() ? SaveGame::GetLevelGenerationData().activeBiomeStageName : CurrentStageNameNotOverridden();
}
StageNames CurrentStageNameNotOverridden() { return CurrentStage(); }
StageNames Overridden(StageNames stage) {
  if (stage == StageNames::S1_3B) return StageNames::S1_3;
  return stage == StageNames::S1_4B ? StageNames::S1_4 : stage;
}
StageNames CurrentStageName() { return Overridden(CurrentStage()); }
StageNames CurrentStageOwner() {
  StageNames owner = CurrentStageName();
  return owner == CurrentStage() ? StageNames::None : owner;
}
StageNames PreviousStageNameNotOverridden() { return previousStage; }
bool QuitFromPreviouStage() { return quitFromPreviousStage; }
StageNames NextStageToLoad() { return next.stage; }
Color EmptySceneBackgroundColor() { return next.backgroundColor; }

void LoadLevelAfterCleaning(StageNames stage, Color background, bool loadingSubStage, bool quittingFromStage) {
  if (!CanLoad(stage)) return;
  if (!loadingSubStage) CurrentGameData::Clear();
  next = {stage, background, CurrentStage(), quittingFromStage};
  SendLevelAboutToUnloadMessages();
  engine::Scenes::Load(emptySceneName);
}

engine::LoadOperation LoadLevelFromEmptyScene() {
  SendLevelUnloadedMessages();
  if (next.stage == StageNames::None) {
    Logging::LogError("there's no level to load");
    return {};
  }
  engine::Resources::ReleaseUnused();
  // Reading these only in play would drop frames: pages and hints, sounds, and fonts for the names of languages.
  engine::Templates::In("_prefabs/_ui");
  [[maybe_unused]] static const auto keptSounds = engine::SoundClip::In("_audio");
  engine::Fonts::OpenAll(8);
  previousStage = next.previousStage;
  quitFromPreviousStage = next.quitFromPreviousStage;
  CurrentStage() = next.stage;
  next = {};
  static engine::Owner owner;  // the request outlives every scene
  return engine::Scenes::LoadBeside(LevelOf(CurrentStage()),
                                    {&owner, [] { engine::Scenes::SetActive(LevelOf(CurrentStage())); }});
}

void UnloadEmptyScene() { engine::Scenes::Unload(emptySceneName); }

void LoadLevelSynchronous(StageNames stage) {
  if (!CanLoad(stage)) return;
  CurrentGameData::Clear();
  SendLevelAboutToUnloadMessages();
  MiscMethods::DespawnOrDestroyAllSpawnables();
  for (Object* root : engine::Scenes::Roots(Inactive::Include))
    for (Object* object : std::vector(root->Children()))
      if (!object->GetBelow<engine::Camera>()) object->SetActive(false);
  SendLevelUnloadedMessages();
  CurrentStage() = stage;
  engine::Scenes::Load(LevelOf(stage));
}

void ClearInstances() { SceneMemory::Forget(SceneMemory::Moment::FloorRebuilt); }

void Forget() {
  SendLevelUnloadedMessages();
  CurrentGameData::Clear();
  CurrentGameData::ResetCompletedTrackingTimeSectionsBaselineTimeDuration();
  next = {};
  currentStage.reset();
  previousStage = StageNames::None;
  quitFromPreviousStage = false;
}

}  // namespace CleanLevelLoader
