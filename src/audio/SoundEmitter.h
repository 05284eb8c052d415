#pragma once
#include "engine/graphics/Unseen.h"
#include "kit/Notices.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"

/// An invisible box of the level where an ambient loop belongs. It plays nothing itself: the sound hub plays the loop
/// as loud as the nearest box of its kind is close to the view.
class SoundEmitter : public Component, public engine::Unseen {
 public:
  void Describe(Fields& fields) override;

  void Mark(engine::Marks& marks) const override { marks.Area(Bounds()); }
  const Box& Bounds() const { return area->bounds; }

  /// The loudest of one kind, or -1.
  template <AmbientLoop loop>
  static float FindLoopVolume() {
    return FindLoopVolume(loop);
  }

 protected:
  explicit SoundEmitter(AmbientLoop loop) : area(std::make_shared<Area>(loop)) {}
  void OnCreate() override;

  struct Area {
    explicit Area(AmbientLoop loop) : loop(loop) {}
    AmbientLoop loop;
    Box bounds;
    float volume = 1;
  };
  const std::shared_ptr<Area> area;  // keeps sounding after the emitter is destroyed, until the level is left
  float volume = 1;

 private:
  static float FindLoopVolume(AmbientLoop loop);
  static std::vector<std::shared_ptr<Area>> areas;
  static const ForgetScene forget;

  Vector2 padding{1, 1};  // size of the box
  Vector2 offset;         // of its centre
};

struct OutsideWaterSoundEmitter : SoundEmitter {
  OutsideWaterSoundEmitter() : SoundEmitter(AmbientLoop::Water) {}
};
struct CricketSoundEmitter : SoundEmitter {
  CricketSoundEmitter() : SoundEmitter(AmbientLoop::Cricket) {}
};
struct LavaSoundEmitter : SoundEmitter {
  LavaSoundEmitter() : SoundEmitter(AmbientLoop::Lava) {}
};
struct FanSoundEmitter : SoundEmitter {
  FanSoundEmitter() : SoundEmitter(AmbientLoop::Fan) {}
};
struct MachinerySoundEmitter : SoundEmitter {
  MachinerySoundEmitter() : SoundEmitter(AmbientLoop::Machinery) {}
};

/// The emitter of a spawner of squash blocks, which knows the box that they sweep.
class SquashBlockSpawnerSoundEmitter : public SoundEmitter {
 public:
  SquashBlockSpawnerSoundEmitter() : SoundEmitter(AmbientLoop::SquashBlockSpawner) {}
  void Describe(Fields& fields) override;

  void OverrideBounds(const Box& bounds) { area->bounds = bounds; }
  void SetVolumeScale(float scale);

 protected:
  void OnCreate() override;

 private:
  float volumeOverride = -1;  // 0 or more: in place of volume and scale
  float volumeScale = 1;
};
