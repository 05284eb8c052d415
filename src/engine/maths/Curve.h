#pragma once
#include <vector>

namespace engine {

/// What a curve does outside its keys.
enum class Wrap { Hold, Loop, BackAndForth };

/// An authored curve through keys with tangents. Without keys its value and length are 0.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float in = 0, out = 0;  // slopes on the left and on the right of the key
    bool operator==(const Key&) const = default;
  };

  Curve() = default;
  explicit Curve(std::vector<Key> keys);  // sorted by time
  /// Straight from one value to another.
  static Curve Line(float startTime, float startValue, float endTime, float endValue);

  float At(float time) const;
  float Length() const;  // time of the last key
  int KeyCount() const { return static_cast<int>(keys.size()); }
  const std::vector<Key>& Keys() const { return keys; }

  Wrap before = Wrap::Hold, after = Wrap::Hold;

 private:
  std::vector<Key> keys;
};

}  // namespace engine
