#include <set>

#include "engine/scene/Living.h"

namespace engine {

namespace {

struct Entry {
  uint64_t key;  // order, then creation
  Component* component;
  bool operator<(const Entry& other) const { return key < other.key; }
};

Entry MakeEntry(int order, Component& component) {
  return {static_cast<uint64_t>(order) << 32 | component.Serial(), &component};
}

struct List {
  std::vector<Entry> entries;  // sorted
  std::vector<Entry> joining;  // until the next pass
};

List steps, lateSteps;
std::set<Entry> dueFirstRuns;
uint32_t pass = 0;  // counts all passes: who joined during one waits for the next
bool hasLeavers = false;

void Merge(List& list) {
  if (list.joining.empty()) return;
  std::sort(list.joining.begin(), list.joining.end());
  auto middle = static_cast<long>(list.entries.size());
  list.entries.insert(list.entries.end(), list.joining.begin(), list.joining.end());
  std::inplace_merge(list.entries.begin(), list.entries.begin() + middle, list.entries.end());
  list.joining.clear();
}

}  // namespace

void Passes::Join(Component& component) {
  const ComponentClass& kind = component.Class();
  component.stepsAfter = pass;
  if (kind.hasFirstRun && !component.hasRunFirst) dueFirstRuns.insert(MakeEntry(kind.order.first, component));
  if (component.isListed) return;
  component.isListed = true;
  if (kind.hasStep) steps.joining.push_back(MakeEntry(kind.order.step, component));
  if (kind.hasLateStep) lateSteps.joining.push_back(MakeEntry(kind.order.late, component));
}

void Passes::Leave(Component& component) {
  component.stepsAfter = Component::never;
  hasLeavers = true;
  if (component.Class().hasFirstRun) dueFirstRuns.erase(MakeEntry(component.Class().order.first, component));
}

void Passes::Clean() {
  if (!std::exchange(hasLeavers, false)) return;
  auto hasLeft = [](const Entry& entry) {
    if (entry.component->stepsAfter != Component::never) return false;
    entry.component->isListed = false;
    return true;
  };
  for (List* list : {&steps, &lateSteps}) {
    std::erase_if(list->entries, hasLeft);
    std::erase_if(list->joining, hasLeft);
  }
}

void Passes::FirstRuns() {
  while (!dueFirstRuns.empty()) {
    Component& component = *dueFirstRuns.extract(dueFirstRuns.begin()).value().component;
    component.hasRunFirst = true;
    Living::Call(component, &Component::OnFirstRun);
  }
}

void Passes::Steps() {
  Clean();
  Merge(steps);
  ++pass;
  for (const Entry& entry : steps.entries)
    if (entry.component->stepsAfter < pass) Living::Call(*entry.component, &Component::OnStep);
}

void Passes::LateSteps() {
  Clean();
  Merge(lateSteps);
  ++pass;
  for (const Entry& entry : lateSteps.entries)
    if (entry.component->stepsAfter < pass) Living::Call(*entry.component, &Component::OnLateStep);
}

}  // namespace engine
