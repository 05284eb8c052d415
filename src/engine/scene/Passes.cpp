#include <set>

#include "engine/scene/Living.h"
#include "engine/scene/Ready.h"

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

}  // namespace

struct PassList {
  std::vector<Entry> entries;  // sorted
  std::vector<Entry> joining;  // until the next pass
};

namespace {

PassList steps, lateSteps;
std::set<Entry> dueFirstRuns;
uint32_t pass = 0;  // counts all passes: a component that joins during one waits for the next
bool hasLeavers = false;

void Merge(PassList& list) {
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
  for (PassList* list : {&steps, &lateSteps}) {
    std::erase_if(list->entries, hasLeft);
    std::erase_if(list->joining, hasLeft);
  }
}

void Passes::FirstRuns() {
  while (!dueFirstRuns.empty()) {
    Component& component = *dueFirstRuns.extract(dueFirstRuns.begin()).value().component;
    component.hasRunFirst = true;
    if (!Living::Call(component, &Component::OnFirstRun)) {
      component.SetEnabled(false);
      continue;
    }
    for (auto* tell : onReady) tell(component);
  }
}

// An error ends one step only; the loop goes on with the next.
template <class Step>
void Passes::Visit(PassList& list, Step step) {
  Clean();
  Merge(list);
  ++pass;
  const std::vector<Entry>& entries = list.entries;
  for (size_t i = 0; i < entries.size(); ++i) {
    try {
      for (; i < entries.size(); ++i)
        if (Component* component = entries[i].component; component->stepsAfter < pass) {
          Living::running = component;
          step(*component);
        }
    } catch (const std::exception& error) {
      ReportFailure(entries[i].component, error.what());
    }
  }
  Living::running = nullptr;
}

void Passes::Steps() {
  Visit(steps, [](Component& component) { component.OnStep(); });
}

void Passes::LateSteps() {
  Visit(lateSteps, [](Component& component) { component.OnLateStep(); });
}

}  // namespace engine
