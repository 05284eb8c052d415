#pragma once
#include "kit/Instances.h"
#include "kit/StateMachine.h"
#include "objects/BaseFloorButton.h"
#include "stage/CleanLevelLoader.h"

/// A doorway between scenes. Who stands still on its button goes in. The save remembers portals by the names of their
/// objects: never rename one.
class LevelPortal : public Component {
 public:
  using StageNames = CleanLevelLoader::StageNames;
  enum class Behaviours { MainLevel, SubLevel, ChallengeLevel, OnFloatingIsland, PortalRoom, MainLevelBiome };
  enum class FaceDirections { Left, Right };  // of her, when she comes out
  struct States;

  static constexpr std::string_view levelPortalName1_1 = "levelPortal_s1_1";
  static std::string HubStoryLevelPortalNameFromStageName(StageNames stage);  // empty when it has none
  static std::string HubBiomeLevelPortalNameFromStageName(StageNames stage);  // to its endless floors; likewise
  static LevelPortal* FindInstanceWithName(std::string_view name);

  Behaviours behaviour = Behaviours::MainLevel;
  StageNames stageName = StageNames::None;  // of an endless portal that of its biome

  void Describe(Fields& fields) override { MEMBERS(fields, behaviour, stageName, faceDirection); }

  /// She comes out of it.
  void StartMainCharacterTeleportingFromLevelSequence();

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void OnButtonPressed(BaseFloorButton&);
  void OnButtonExit(BaseFloorButton&);
  bool IsStageComplete() const;
  void LoadLevel() const;


  FaceDirections faceDirection = FaceDirections::Right;
  Ref<BaseFloorButton> button;
  Ref<Object> glow;
  Hidden<States> states;
};
