#pragma once
#include <sstream>

#include "engine/device/Device.h"
#include "levelgen/BaseLevelGenerator.h"
#include "stage/MainLoop.h"
#include "support/TestScene.h"

/// An endless run, begun anew.
class EndlessRun : public TestScene {
 public:
  explicit EndlessRun(int seed, std::vector<std::string> switches = {}) : TestScene(Begin(seed, std::move(switches))) {
    Finish();
  }
  ~EndlessRun() { engine::Device::SetArguments({}); }

  BaseLevelGenerator& Generator() const { return *MainLoop::Instance()->BaseLevelGenerator(); }
  void NextFloor() {
    Generator().Generate(BaseLevelGenerator::GenerationResetTypes::OnPlayerCompleteSection, false);
    Finish();
  }
  void Finish() {
    while (Generator().IsGenerating()) Run(frame);
  }

  /// All that makes the floor: its tiles, and where its objects stand.
  std::string Print() const {
    std::ostringstream all;
    for (const engine::TileMap* map : Generator().DestTilemaps())
      for (int layer = 0; layer < map->LayerCount(); ++layer)
        for (int y = 0; y < map->Height(); ++y)
          for (int x = 0; x < map->Width(); ++x)
            if (int raw = map->Raw(x, y, layer); raw >= 0) all << layer << ' ' << x << ' ' << y << ' ' << raw << '\n';
    for (const auto& chunk : Generator().Chunks())
      for (const auto& object : chunk->objectsInChunk) {
        Vector3 place = object->Position();
        all << chunk->Name() << ' ' << object->name << ' ' << place.x << ' ' << place.y << '\n';
      }
    return all.str();
  }

 private:
  static const char* Begin(int seed, std::vector<std::string> switches) {
    switches.push_back("-seed=" + std::to_string(seed));
    engine::Device::SetArguments(std::move(switches));
    return "1-7";
  }
};
