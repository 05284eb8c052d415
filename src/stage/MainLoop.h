#pragma once
#include "engine/graphics/Camera.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"
#include "stage/CleanLevelLoader.h"

class BaseLevelGenerator;
class LevelPortal;
namespace engine {
class Sprite;
}

/// The root of every gameplay scene. It sets the scene up in the order that the others rely on, and drives the parts
/// of a frame that must run in a fixed order.
class MainLoop : public Component, public OnlyOne<MainLoop> {
 public:
  enum class Behaviours { Default, HubLevel, StartSleeping, GeneratedLevel };
  class LevelGeneration;  // levelgen/MainLoopLevelGeneration.h
  class HubLevel;         // hub/MainLoopHubLevel.h
  class BeachLevel;       // hub/tale/MainLoopBeachLevel.h

  /// The templates that endless scenes are built with. (The progress there is `SaveGame::LevelGenerationData`.)
  struct LevelGenerationData {
    std::string levelGeneration1_2PrefabPath, levelGeneration1_2BackgroundPrefabPath;
    std::string levelGeneration1_3PrefabPath;
    std::string levelGeneration1_4PrefabPath, levelGeneration1_4SpikeRowAutoscrollPrefabPath;
    std::string levelGeneration1_5PrefabPath;
    std::string levelGeneration1_6PrefabPath, levelGeneration1_6BackgroundPrefabPath;
    CleanLevelLoader::StageNames overrideActiveBiome = CleanLevelLoader::StageNames::None;
    int forcedSeed = -1;
    bool forceSeed = false;
    void Describe(Fields& fields);
  };

  MainLoop();
  ~MainLoop() override;

  void Describe(Fields& fields) override;

  Behaviours behaviour = Behaviours::Default;
  bool IsGeneratedLevel() const { return behaviour == Behaviours::GeneratedLevel; }
  engine::Camera* MainCamera() const { return mainCamera; }
  ::BaseLevelGenerator* BaseLevelGenerator() const;  // null except in endless scenes

  // What the save says about how the game may begin
  static bool DisplayGameModeSelectScreenFromLandingScreen();  // to choose the story or endless floors
  static bool StartHubWhenNotDisplayingGameModeSelectScreenFromLandingScreen();
  static bool HubLevelIsEndlessModeElevatorEnabled();

  // Covers that hide the hub while she falls out of it; there are none elsewhere
  void HubLevelShowFallSequenceBackground() const;
  engine::Sprite* HubLevelFallSequenceBackgroundLight() const;
  engine::Sprite* HubLevelFallSequenceBackgroundBackground() const;

  /// She goes into a portal of the hub, and the save remembers which one.
  void OnLevelPortalTriggered(const LevelPortal& portal) const;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  bool HasPassedClockGate();
  void TellOfStart() const;
  void Arrive();

  bool defaultBehaviourStartFacingRight = true;
  float hubLevelBehaviourDisableMainCharacterDustAbove = 0;  // on the stairs above the hub
  LevelGenerationData levelGenerationData;
  std::unique_ptr<LevelGeneration> levelGeneration;
  std::unique_ptr<HubLevel> hubLevel;
  std::unique_ptr<BeachLevel> beachLevel;
  Ref<engine::Camera> mainCamera;
  int startFrameCount = 0;
  bool hasArrived = false, hasRestartedTime = false;
};
