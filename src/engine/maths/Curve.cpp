#include "engine/maths/Curve.h"

#include "engine/maths/Functions.h"

namespace engine {

Curve::Curve(std::vector<Key> sortedKeys) : keys(std::move(sortedKeys)) {
  std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

Curve Curve::Line(float startTime, float startValue, float endTime, float endValue) {
  float slope = endTime == startTime ? 0 : (endValue - startValue) / (endTime - startTime);
  return Curve({{startTime, startValue, slope, slope}, {endTime, endValue, slope, slope}});
}

float Curve::Length() const { return keys.empty() ? 0 : keys.back().time; }

float Curve::At(float time) const {
  if (keys.empty()) return 0;
  float start = keys.front().time, span = keys.back().time - start;
  Wrap wrap = time < start ? before : after;
  if (time < start || time > start + span) {
    if (span <= 0 || wrap == Wrap::Hold) return time < start ? keys.front().value : keys.back().value;
    time = start + (wrap == Wrap::Loop ? Repeat(time - start, span) : PingPong(time - start, span));
  }
  auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
  if (next == keys.begin()) return keys.front().value;
  if (next == keys.end()) return keys.back().value;
  const Key &a = *(next - 1), &b = *next;
  float length = b.time - a.time;
  return Smooth(a.value, a.out * length, b.value, b.in * length, (time - a.time) / length);
}

}  // namespace engine
