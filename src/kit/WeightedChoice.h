#pragma once
#include "engine/scene/Enum.h"
#include "kit/ExtensionMethods.h"

/// Seeded choices by weight and among flags.
namespace MiscMethods {

/// Draws an index by weight; -1 when nothing is chosen. A single weight is itself the chance, 0 to 1, of being chosen.
/// With `canSelectWithZeroPriority` something is always chosen, and weights that are all 0 count as equal.
int SelectRandomizedIndex(const std::vector<float>& priorities, SeededRandom& random, bool canSelectWithZeroPriority);

/// The same for things with a `Priority()`.
template <class T>
int SelectRandomizedIndex(const std::vector<T>& items, SeededRandom& random, bool canSelectWithZeroPriority) {
  std::vector<float> priorities;
  for (const T& item : items) priorities.push_back(item.Priority());
  return SelectRandomizedIndex(priorities, random, canSelectWithZeroPriority);
}

template <class T>
const T* SelectRandomized(const std::vector<T>& items, SeededRandom& random) {
  int index = SelectRandomizedIndex(items, random, false);
  return index < 0 ? nullptr : &items[static_cast<size_t>(index)];
}

/// Draws one of the flags that are set. With `allowNone`, "none of them" is one more choice.
template <engine::Flags E>
E SelectRandomFromFlagsField(E flags, bool allowNone, SeededRandom& random) {
  if (flags == E{}) return flags;
  std::vector<E> choices;
  for (const engine::Enumerator& known : engine::EnumeratorsOf<E>())
    if (known.value & static_cast<long>(flags)) choices.push_back(static_cast<E>(known.value));
  if (allowNone || choices.empty()) choices.push_back(E{});
  return choices[static_cast<size_t>(ExtensionMethods::Range(random, 0, static_cast<int>(choices.size())))];
}

/// A negative number stands for "everything". This turns it into the flags that exist.
template <engine::Flags E>
E FixEnumFlagsFieldEverythingExtraBits(E flags) {
  if (static_cast<long>(flags) >= 0) return flags;
  E fixed{};
  for (const engine::Enumerator& known : engine::EnumeratorsOf<E>())
    if (known.value > 0 && (known.value & static_cast<long>(flags))) fixed = fixed | static_cast<E>(known.value);
  return fixed;
}

}  // namespace MiscMethods
