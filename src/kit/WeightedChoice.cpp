#include "kit/WeightedChoice.h"

#include <numeric>

#include "kit/Logging.h"

int MiscMethods::SelectRandomizedIndex(const std::vector<float>& priorities, SeededRandom& random,
                                       bool canSelectWithZeroPriority) {
  if (priorities.empty()) return -1;
  if (priorities.size() == 1) {
    float chance = priorities[0], drawn = ExtensionMethods::value(random);
    return canSelectWithZeroPriority || (chance > 0 && drawn <= chance) ? 0 : -1;
  }
  float sum = std::accumulate(priorities.begin(), priorities.end(), 0.0f);
  if (sum < 0 || (sum == 0 && !canSelectWithZeroPriority)) return -1;
  if (sum == 0) return ExtensionMethods::Range(random, 0, static_cast<int>(priorities.size()));
  float drawn = sum * ExtensionMethods::value(random), passed = 0;
  for (size_t i = 0; i < priorities.size(); ++i)
    if ((passed += priorities[i]) > drawn) return static_cast<int>(i);
  Logging::LogError("should never get here");
  return -1;
}
