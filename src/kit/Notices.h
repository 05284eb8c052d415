#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "kit/Instances.h"

/// A table of functions that many folders add and one class calls, in the order of the enumeration.
template <class Order, class... Arguments>
class NoticeTable {
 public:
  /// `function` may leave the arguments out.
  template <class Function>
  void Add(Order order, Function function) {
    auto after = std::find_if(rows.begin(), rows.end(), [&](const Row& other) { return other.order > order; });
    if constexpr (std::is_invocable_v<Function, Arguments...>)
      rows.insert(after, {order, function});
    else
      rows.insert(after, {order, [function](Arguments...) { function(); }});
  }

  /// Calls a member of every T in the scene: `Add(Spawn::SwitchPlatform, &SwitchPlatform::BeginAnew)`.
  template <class T>
  void Add(Order order, void (T::*member)()) {
    Add(order, [member](Arguments...) { instancesOf<T>.ForEach(member); });
  }

  template <class T>
  requires(sizeof...(Arguments) > 0) void Add(Order order, void (T::*member)(Arguments...)) {
    Add(order, [member](Arguments... arguments) {
      instancesOf<T>.ForEach([&](T& instance) { (instance.*member)(arguments...); });
    });
  }

  void Call(Arguments... arguments) const {
    for (const Row& row : rows) row.function(arguments...);
  }

 private:
  struct Row {
    Order order;
    std::function<void(Arguments...)> function;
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
  SpikyBlock,
  Fan,
  Machinery,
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

/// Everything that begins anew when she does, in this order; `BaseEnemyPostSpawn` comes last. A name without a row in a
/// `Register.cpp` is told in another way, or has nothing to begin anew.
enum class Spawn {
  Parallax2,
  UIGameHudStats,
  BaseFallingSpike,
  Rotoball,
  Lizard,
  SpikyTurnyCocoon,
  BaseEnemy,
  RisingLiquidStream,
  BackgroundCloudSpawner,
  SpikeRow,
  SpikeRowAutoscrollSettings,
  SmashBlock32,
  ClayheadSeries,
  ChallengeRoom_13,
  ChallengeRoom_16A,
  ChallengeRoom_16B,
  BonusRoom_13,
  Teleporter,
  Elevator,
  BaseFloorButton,
  FallingWall,
  TriggerPickup,
  WaterfallLog,
  BaseSpawner,
  FireBlock,
  LavaSinkingPlatform,
  BreakableBlock,
  ActivePlatform,
  SquashBlock,
  PropellerPlatform,
  SquashBlockGroup,
  StoneFaceShoot,
  CrumblingPlatform,
  SwitchPlatform,
  SpikeRowAutoscroll,
  BouncyBlockSlot,
  BaseEnemyPostSpawn
};

enum class Death { ChallengeFloor, ChallengeRoom, BaseEnemy, Hoop };

/// Everything that remembers its state when she steps on a checkpoint, to begin anew from there.
enum class Checkpoint { CameraFollow, SpikeRowAutoscroll, Rotoball, Parallax2 };

extern NoticeTable<Spawn, bool> mainCharacterSpawn;  // a new life or a teleport; true when she must not notice it
extern NoticeTable<Death> mainCharacterDie;
extern NoticeTable<Checkpoint, Component&> checkpointUsed;  // that `SaveTotem`

/// `find` gives the loudest volume that objects of one kind want, or -1.
void AddLoopVolume(AmbientLoop loop, std::function<float()> find);
/// The same for all instances of T, by the volume that each of them wants.
template <class T>
void AddLoopVolume(AmbientLoop loop, float (T::*volume)() const) {
  AddLoopVolume(loop, [volume] { return instancesOf<T>.FindLoudest(volume); });
}
/// The loudest of all kinds, or -1 when nothing wants the loop.
float FindLoopVolume(AmbientLoop loop);

}  // namespace Notices
