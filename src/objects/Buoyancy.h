#pragma once

/// What hangs in the air bobs, and sinks a little under her weight.
class Buoyancy {
 public:
  explicit Buoyancy(float sinkDistance);

  /// Every frame. True when she has stepped on it, or off.
  bool Load(bool isNowLoaded);
  bool IsLoaded() const { return isLoaded; }
  void Clear();          // nobody stands on it, and nobody did
  float Height() const;  // above its place

  float sinkDistance;

 private:
  float Sunk() const;

  float timeOffset, timeScale;  // no two bob alike
  bool isLoaded = false;
  float changeTime = -1, sunkBefore = 0;
};
