#pragma once
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "levelgen/BaseLevelGenerator.h"
#include "services/SaveGame.h"
#include "stage/MainLoop.h"
#include "support/TestScene.h"

/// A new endless run.
class EndlessRun : public TestScene {
 public:
  explicit EndlessRun(int seed, std::vector<std::string> switches = {}) : TestScene(Begin(seed, std::move(switches))) {
    Finish();
  }
  ~EndlessRun() { engine::Device::SetArguments({}); }
  /// Every place that has pieces, by its stage: "1_2" for the spikes.
  static std::vector<std::string> Places();

  BaseLevelGenerator& Generator() const { return *MainLoop::Instance()->BaseLevelGenerator(); }
  /// Builds the next floor without her fall from one to the other, whose column would stand in the way.
  void NextFloor() {
    Generator().TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(false);
    Generator().Generate(BaseLevelGenerator::GenerationResetTypes::OnPlayerCompleteSection, false);
    Finish();
  }
  void Finish() {
    while (Generator().IsGenerating()) Run(frame);
  }

  /// Wakes her up, so that she can be steered.
  void WakeUp() {
    RunUntil(10, [&] { return Heroine().IsOnTheFloor(); });
    engine::Input::FingerDown(0, {});
    Run(frame);
    engine::Input::FingerUp(0);
    RunUntil(10, [&] { return Generator().GeneratedSectionInRunCount() == 1 && !Generator().IsGenerating(); });
  }
  /// Starts another run from the results of the last one.
  void GoOnFromResults();
  /// Takes her from the end of this floor to the next one.
  void FallToNextFloor();

  /// All that makes the floor: its tiles, its chunks and their objects. These settle where they stand, so their places
  /// say nothing. Compare it with `FirstDifference`.
  std::string Print() const;
  /// The first line in which two floors differ; empty for equal ones.
  static std::string FirstDifference(const std::string& a, const std::string& b);

 private:
  static const char* Begin(int seed, std::vector<std::string> switches) {
    SaveGame::Clear();  // earlier runs have changed it
    switches.push_back("-seed=" + std::to_string(seed));
    engine::Device::SetArguments(std::move(switches));
    return "1-7";
  }
};
