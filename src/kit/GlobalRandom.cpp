#include "kit/GlobalRandom.h"

#include "engine/time/Time.h"
#include "kit/Logging.h"

std::optional<SeededRandom> GlobalRandom::random;

void GlobalRandom::OnCreate() {
  if (Instance()) return Logging::LogError("already created instance");
  SetInstance(this);
  for (Bag& bag : bags) bag.Reset();
}

SeededRandom* GlobalRandom::Random() {
  if (!Instance()) Logging::LogError("global random not initialized");
  return Instance() && random ? &*random : nullptr;
}

void GlobalRandom::Reset(int seed) {
  random.emplace(seed);
  if (!Instance()) return;
  for (Bag& bag : Instance()->bags) bag.Reset();
}

int GlobalRandom::PullFromBag(BagNames bagName, SeededRandom* with) {
  if (bagName == BagNames::None) {
    Logging::LogError("can't pull from bag None");
    return 0;
  }
  if (!with) with = Random();
  if (!with || !Instance()) return 0;
  size_t index = static_cast<size_t>(bagName) - 1;
  if (index < Instance()->bags.size()) return Instance()->bags[index].Pull(*with);
  Logging::LogError("there is no " + engine::NameOf(bagName));
  return 0;
}

int GlobalRandom::DrawSeed() {
  static auto unplanned = static_cast<uint32_t>(engine::Time::Ticks());
  return Instance() && random ? random->NextInt() : static_cast<int>(++unplanned & INT32_MAX);
}

void GlobalRandom::Bag::Describe(Fields& fields) {
  MEMBERS(fields, name, contents, fillCount, preserveOrder, useForcedContentsValue, forcedContentsValue);
}

void GlobalRandom::Bag::Reset() {
  left.clear();
  for (int i = 0; i < fillCount; ++i) left.insert(left.end(), contents.begin(), contents.end());
}

int GlobalRandom::Bag::Pull(SeededRandom& random) {
  if (useForcedContentsValue) return forcedContentsValue;
  if (left.empty()) Reset();
  if (left.empty()) {
    Logging::LogError("the bag \"" + name + "\" has no contents");
    return 0;
  }
  auto pulled = left.begin() + (preserveOrder ? 0 : random.NextBelow(static_cast<int>(left.size())));
  int value = *pulled;
  left.erase(pulled);
  return value;
}
