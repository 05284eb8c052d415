#include "hub/portals/LevelPortal.h"

#include "audio/AudioManager.h"
#include "engine/scene/Enum.h"
#include "heroine/MainCharacterMove.h"
#include "levelgen/Progression.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/MainLoop.h"

// What it does

struct LevelPortal::States : StatesOf<States, LevelPortal> {
  explicit States(LevelPortal& portal) : StatesOf(portal) { Start<Idling>(); }

  struct Idling : BaseState {};
  struct MainCharacterTeleportingFromLevel : BaseState {};  // until she has left the button

  struct Charging : BaseState {
    void begin() override { Shine(1); }
    void update(float) override {
      constexpr float chargeTime = 1.5f, standingStill = 0.2f;
      const MainCharacterMove& heroine = *MainCharacterMove::Instance();
      Shine(1 + std::min(Passed(), 1.0f));
      if (heroine.IsDying()) return SwitchTo<Idling>();
      if (Passed() > chargeTime && std::abs(heroine.HorizontalVelocity()) < standingStill) SwitchTo<Entering>();
    }
    void end(StateType) override { Shine(1); }

    void Shine(float size) const { Thing().glow->SetLocalScale({size, size, 1}); }
  };

  /// She goes in, and nothing calls her back.
  struct Entering : BaseState {
    void begin() override {
      hasFaded = hasLoaded = false;
      MainCharacterMove::Instance()->SwitchToEnteringPortal(Thing().object().Position());
      MainLoop::Instance()->OnLevelPortalTriggered(Thing());
    }
    void update(float) override {
      constexpr float silentAfter = 2.2f, loadAfter = 3.5f;
      if (Passed() > silentAfter && !std::exchange(hasFaded, true)) AudioManager::FadeVolumeGameplay(1, 0, 0.2f, 0.2f);
      if (Passed() > loadAfter && !std::exchange(hasLoaded, true)) Thing().LoadLevel();
    }
    bool hasFaded = false, hasLoaded = false;
  };
};

void LevelPortal::OnCreate() {
  UNBUILT();  // it rises, is completed, and opens the next one
  glow = object().Child("glow");
  button = object().Get<BaseFloorButton>("button");
  button->SetOnPressedMethod({this, &LevelPortal::OnButtonPressed});
  button->SetOnExitMethod({this, &LevelPortal::OnButtonExit});
  states.Make(*this);
}

void LevelPortal::OnLateStep() { states->Update(); }

void LevelPortal::OnButtonPressed(BaseFloorButton&) {
  if (states->Is<States::Idling>()) states->SwitchTo<States::Charging>();
  button->Press(true);
}

void LevelPortal::OnButtonExit(BaseFloorButton&) {
  if (states->Is<States::Entering>()) return;
  states->SwitchTo<States::Idling>();
  button->Unpress(false);
}

void LevelPortal::StartMainCharacterTeleportingFromLevelSequence() {
  states->SwitchTo<States::MainCharacterTeleportingFromLevel>();
  MainCharacterMove::Instance()->SwitchToExitingPortal(IsStageComplete(),
                                                       object().Child("mainCharacterSpawnPoint")->Position(),
                                                       faceDirection == FaceDirections::Right, true);
}

bool LevelPortal::IsStageComplete() const {
  if (behaviour != Behaviours::MainLevelBiome) return SaveGame::IsStageStateCompleted(stageName);
  return LevelGeneration::IsBiomeComplete(SaveGame::GetLevelGenerationData().progressionRank, stageName);
}

void LevelPortal::LoadLevel() const {
  bool isEndless = behaviour == Behaviours::MainLevelBiome || behaviour == Behaviours::PortalRoom;
  CleanLevelLoader::LoadLevelAfterCleaning(isEndless ? CleanLevelLoader::endlessModeStageName : stageName,
                                           behaviour == Behaviours::SubLevel);
}

// Their names

static std::string PortalName(std::string_view kind, CleanLevelLoader::StageNames stage,
                              CleanLevelLoader::StageNames first) {
  using enum CleanLevelLoader::StageNames;
  for (auto [known, number] : {std::pair(S1_1, "1"), {S1_2, "2"}, {S1_3, "3"}, {S1_4, "4"}, {S1_5, "5"}, {S1_6, "6"}})
    if (stage == known && stage >= first) return std::string(kind) + "_s1_" + number;
  Logging::LogError("unexpected stage name: " + engine::NameOf(stage));
  return {};
}

std::string LevelPortal::HubStoryLevelPortalNameFromStageName(StageNames stage) {
  return PortalName("levelPortal", stage, StageNames::S1_1);
}

std::string LevelPortal::HubBiomeLevelPortalNameFromStageName(StageNames stage) {
  return PortalName("levelPortalDungeon", stage, StageNames::S1_2);
}

LevelPortal* LevelPortal::FindInstanceWithName(std::string_view name) {
  return instancesOf<LevelPortal>.FindFirst([&](const LevelPortal& portal) { return portal.object().name == name; });
}
