#pragma once
#include <array>
#include <cstdint>

/// Random numbers that a floor can be rebuilt from: equal seeds give equal sequences on every machine.
class SeededRandom {
 public:
  explicit SeededRandom(int seed);  // its sign makes no difference

  int NextInt();                      // 0 to 2147483646
  int NextBelow(int n);               // 0 to n - 1
  int NextBetween(int min, int max);  // to max - 1; equal bounds give min and still use up a draw
  double NextUnit();                  // from 0, always less than 1

 private:
  std::array<int32_t, 56> table{};  // the first entry is never read
  size_t first = 0, second = 21;
};
