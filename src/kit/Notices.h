#pragma once
#include <algorithm>
#include <vector>

/// An ordered table of functions that many folders fill and one class calls.
/// Each folder's Register.cpp adds its own rows; the row number decides the order of the calls.
template <class... Arguments>
class NoticeTable {
 public:
  using Function = void (*)(Arguments...);

  void Add(int row, Function function) {
    auto after = std::find_if(rows.begin(), rows.end(), [&](const Row& other) { return other.number > row; });
    rows.insert(after, {row, function});
  }

  void Call(Arguments... arguments) const {
    for (const Row& row : rows) row.function(arguments...);
  }

 private:
  struct Row {
    int number;
    Function function;
  };
  std::vector<Row> rows;
};

/// Loops that sound as loud as the nearest thing that wants them.
enum class AmbientLoop {
  Water,
  FireBlock,
  GreenTorch,
  GreenTorchBend,
  Secret,
  Bee,
  ButterflySpawner,
  LavaSinkingPlatform,
  Lava,
  SpikyTurnySpin,
  Fan,
  PropellerPlatform,
  SquashBlockSpawner,
  FireBlockMoving,
  SlipperySquashBlock,
  FreeFlyingPickup,
  Elevator,
  RollingSlot,
  Cricket,
  PortalWater,
  PortalLava,
  Count
};

namespace Notices {

extern NoticeTable<> levelAboutToUnload;      // a scene is about to be left: registries empty themselves
extern NoticeTable<> levelUnloaded;           // scene singletons forget their instance
extern NoticeTable<> clearInstances;          // a generated floor is rebuilt
extern NoticeTable<bool> mainCharacterSpawn;  // a new life or a teleport; true when she must not notice it
extern NoticeTable<> mainCharacterDie;

/// `find` gives the loudest volume that objects of one kind want, or -1.
void AddLoopVolume(AmbientLoop loop, float (*find)());
/// The loudest of all kinds, or -1 when nothing wants the loop.
float FindLoopVolume(AmbientLoop loop);

}  // namespace Notices
