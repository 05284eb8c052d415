#include "kit/SeededRandom.h"

#include <limits>

#include "kit/Logging.h"

// Knuth's subtractive generator.
namespace {

constexpr int32_t modulus = std::numeric_limits<int32_t>::max();

int32_t Subtract(int32_t a, int32_t b) {
  auto difference = static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));  // large seeds overflow
  return difference < 0 ? difference + modulus : difference;
}

}  // namespace

SeededRandom::SeededRandom(int seed) {
  int32_t last = 161803398 - (seed == std::numeric_limits<int32_t>::min() ? modulus : std::abs(seed)), next = 1;
  table[55] = last;
  for (size_t i = 1; i < 55; ++i) {
    int32_t& entry = table[21 * i % 55];
    entry = next;
    next = Subtract(last, next);
    last = entry;
  }
  for (int pass = 0; pass < 4; ++pass)
    for (size_t i = 1; i < 56; ++i) table[i] = Subtract(table[i], table[1 + (i + 30) % 55]);
}

int SeededRandom::NextInt() {
  first = first % 55 + 1;
  second = second % 55 + 1;
  int32_t drawn = Subtract(table[first], table[second]);
  return table[first] = drawn == modulus ? modulus - 1 : drawn;
}

double SeededRandom::NextUnit() { return NextInt() * (1.0 / modulus); }

int SeededRandom::NextBelow(int n) { return NextBetween(0, n); }

int SeededRandom::NextBetween(int min, int max) {
  if (min > max) {
    Logging::LogError("the lower bound of a random number lies above the upper one");
    return min;
  }
  int64_t span = static_cast<int64_t>(max) - min;
  if (span <= modulus) return static_cast<int>(NextUnit() * static_cast<double>(span)) + min;
  double large = NextInt();  // one draw is too coarse for such a range
  if (NextInt() % 2 == 0) large = -large;
  return static_cast<int>(static_cast<int64_t>((large + 2147483646.0) / 4294967293.0 * static_cast<double>(span)) +
                          min);
}
