#pragma once

/// The bobbing of something that hangs in the air and sinks a little under her weight.
class Buoyancy {
 public:
  /// `bobbing` in units; each bobs at a pace of its own, in radians a second.
  explicit Buoyancy(float sinkDistance, float bobbing = 0.05f, float slowest = 0.9f, float fastest = 1.1f);

  /// Every frame. True when she has stepped on it, or off.
  bool Load(bool isNowLoaded);
  bool IsLoaded() const { return isLoaded; }
  void Clear();          // nobody stands on it, and nobody did
  float Height() const;  // above its place

  float sinkDistance;

 private:
  float Sunk() const;

  float bobbing, timeOffset, timeScale;  // no two bob alike
  bool isLoaded = false;
  float changeTime = -1, sunkBefore = 0;
};
