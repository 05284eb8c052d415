/*
 * Reads controllers from data and works out their values at a given time. `Load` fills the
 * structure through the `Describe` and `Read` methods, which report a bad entry and go on with the
 * rest. `Completion` then links the parts: it numbers the targets, collects parameters, stretches
 * states to their last key or call and drops what leads nowhere. An `Animator` relies on that and
 * looks up states and targets without checking again.
 */
#include "engine/animation/Controller.h"

#include "engine/device/Device.h"

namespace engine {

Sample Mix(const Sample& a, const Sample& b, float share) {
  // Gives exactly `b`, which the sum below might miss by a rounding error.
  if (share == 1) return b;
  return {a.numbers + (b.numbers - a.numbers) * share, share < 0.5f ? a.other : b.other};
}

// The room belongs to the sample: either its own numbers, so the pointer is good only while the
// sample stays where it is, or a new value that `other` keeps alive.
void* Target::MakeRoom(Sample& sample) const {
  if (Mixes()) return &sample.numbers;
  auto made = member.type->make();
  sample.other = made;
  return made.get();
}

// Needs at least one key, and keys in rising order of time, as the search stops at the first later
// one. Before the first key and after the last, their values hold. With keys at 1 and 3, second
// 1.5 gives a share of 0.25, which the later key's easing then bends.
Sample Controller::Track::At(float seconds) const {
  auto next = std::find_if(keys.begin(), keys.end(), [=](const Key& key) { return key.time > seconds; });
  if (next == keys.begin()) return next->sample;
  const Key& last = *(next - 1);
  if (next == keys.end() || !target.Mixes()) return last.sample;
  // Never divides by zero: `next` is later than `seconds`, and `last` is not.
  float share = (seconds - last.time) / (next->time - last.time);
  return Mix(last.sample, next->sample, Easings::Interpolate(share, next->easing));
}

const Controller::State* Controller::Layer::Find(std::string_view state) const {
  // The dot belongs to the prefix, so a state whose name merely starts like the layer's is left
  // whole.
  if (state.starts_with(name + ".")) state.remove_prefix(name.size() + 1);
  auto found = std::find_if(states.begin(), states.end(), [=](const State& known) { return known.name == state; });
  return found == states.end() ? nullptr : &*found;
}

// Reading

void Stance::Describe(Fields& fields) { MEMBERS(fields, position, angle, scale, active); }
void Controller::Describe(Fields& fields) { MEMBERS(fields, parameters, layers); }
void Controller::Layer::Describe(Fields& fields) { MEMBERS(fields, name, weight, states, always); }
void Controller::State::Describe(Fields& fields) { MEMBERS(fields, length, loops, speed, keys, calls, next); }
void Controller::Transition::Describe(Fields& fields) { MEMBERS(fields, to, on, when, atEnd, time); }

void Controller::States::Read(const Reader& reader) {
  for (const std::string& name : reader.Names()) {
    // Read in place at the end of the list. The name comes from the record's key, as
    // `State::Describe` does not list it.
    detail::Read(reader[name], emplace_back());
    back().name = name;
  }
}

void Controller::Speed::Read(const Reader& reader) { reader.IsText() ? reader.Read(parameter) : reader.Read(number); }

void Controller::Numbers::Read(const Reader& reader) {
  for (const std::string& name : reader.Names()) {
    Value value;
    reader[name].Read(value);
    auto number = detail::Convert<float>(value);
    // Anything that can't become a number is reported and left out.
    number ? void((*this)[name] = *number) : reader[name].Report("must be a number, true or false");
  }
}

namespace {

/// Splits "door/icon: Show" into the path of an object below and what is meant there.
std::pair<std::string, std::string> SplitPath(const std::string& text) {
  size_t end = text.find(": ");
  // Without a separator the whole text is what is meant, on the animator's own object: "Show"
  // gives "." and "Show".
  return end == text.npos ? std::pair(std::string("."), text) : std::pair(text.substr(0, end), text.substr(end + 2));
}

std::optional<Target> FindTarget(const std::string& path) {
  auto [object, field] = SplitPath(path);
  // Members of `Stance` come first and need no class name, as in "door: angle". Other fields are
  // written as class, dot and field; without a dot there is no component and so no target.
  if (auto own = FieldsOf<Stance>().Find(field)) return Target{object, nullptr, *own};
  size_t dot = field.find('.');
  const ComponentClass* component = dot == field.npos ? nullptr : ComponentClass::Find(field.substr(0, dot));
  auto member = component ? component->AllFields().Find(field.substr(dot + 1)) : std::nullopt;
  if (!member || member->type->retarget) return {};  // references are not for key frames
  return Target{object, component, *member};
}

}  // namespace

void Controller::Tracks::Read(const Reader& reader) {
  for (const std::string& path : reader.Names()) {
    Reader list = reader[path];
    auto target = FindTarget(path);
    if (!target) {
      list.Report("there is no such thing for key frames");
      continue;
    }
    // The index stays 0 until `Completion` knows all targets.
    Track track{*target, 0, {}};
    for (size_t i = 0; i < list.Size(); ++i) {
      Reader authored = list[i];
      if (!authored.IsList() || authored.Size() < 2) {
        authored.Report("must be [time, value], perhaps with an easing");
        continue;
      }
      Key& key = track.keys.emplace_back();
      authored[0].Read(key.time);
      // The field's own type reads the value, straight into the key's sample.
      target->member.type->read(authored[1], target->MakeRoom(key.sample));
      if (authored.Size() > 2) detail::Read(authored[2], key.easing);
    }
    // A track without a usable key is dropped, because `Track::At` and `Completion` both count on
    // having one.
    if (!track.keys.empty()) push_back(std::move(track));
  }
}

void Controller::Call::Read(const Reader& reader) {
  if (!reader.IsList() || reader.Size() < 2) return reader.Report("must be [time, operation], perhaps with a value");
  reader[0].Read(time);
  reader[1].Read(operation);
  // `operation` holds the whole text up to here and only its last part afterwards.
  std::tie(object, operation) = SplitPath(operation);
  // A record as third entry names an object by its path; anything else is the argument itself.
  if (reader.Size() > 2) reader[2].IsRecord() ? reader[2]["object"].Read(argumentObject) : reader[2].Read(argument);
}

namespace {

/// Fills in what depends on the whole controller: its targets and parameters, and the lengths of states.
class Completion {
 public:
  // Does all its work on construction. Transitions are checked against states that have all been
  // read, so they may lead forwards or backwards in the list.
  explicit Completion(Controller& controller) : controller(controller) {
    for (Controller::Layer& layer : controller.layers) {
      if (layer.states.empty()) Report(layer.name + " has no states");
      for (Controller::State& state : layer.states) {
        Complete(state);
        Complete(state.next, layer);
      }
      Complete(layer.always, layer);
    }
    // An `Animator` begins in the first state of each layer, so a layer has to have one.
    std::erase_if(controller.layers, [](const Controller::Layer& layer) { return layer.states.empty(); });
  }

 private:
  void Complete(Controller::State& state) {
    Know(state.speed.parameter);
    for (Controller::Track& track : state.keys) {
      // A state with length 1 and its last key at 2.5 becomes 2.5 long, so that no key is cut off.
      state.length = std::max(state.length, track.keys.back().time);
      auto known = std::find(controller.targets.begin(), controller.targets.end(), track.target);
      // Taken before `push_back`, which may make `known` invalid. For a new target this is the old
      // size, just where it will lie. Tracks with an equal target share one index, across states
      // and layers.
      track.index = static_cast<size_t>(known - controller.targets.begin());
      if (known == controller.targets.end()) controller.targets.push_back(track.target);
    }
    for (const Controller::Call& call : state.calls) state.length = std::max(state.length, call.time);
  }

  void Complete(std::vector<Controller::Transition>& transitions, const Controller::Layer& layer) {
    for (Controller::Transition& transition : transitions) {
      Know(transition.on);
      for (auto& [parameter, value] : transition.when) Know(parameter);
      // A transition with neither trigger nor condition waits for the end, or it would leave its
      // state at once.
      transition.atEnd |= transition.on.empty() && transition.when.empty();
      if (!layer.Find(transition.to)) Report("there is no state \"" + transition.to + "\"");
    }
    // `Animator::Follow` uses the state it finds without a check, so transitions to unknown states
    // must go.
    std::erase_if(transitions, [&](const auto& transition) { return !layer.Find(transition.to); });
  }

  void Know(const std::string& parameter) {
    // `emplace` leaves a value given in the content as it is; a parameter that is merely mentioned
    // begins at 0.
    if (!parameter.empty()) controller.parameters.emplace(parameter, 0);
  }

  void Report(const std::string& reason) const { Device::Log(LogLevel::Error, controller.name + ": " + reason); }

  Controller& controller;
};

}  // namespace

std::shared_ptr<Controller> AssetLoader<Controller>::Load(std::string_view path) {
  auto controller = std::make_shared<Controller>();
  controller->name = path;
  if (!ReadDataAsset(path, FieldsOf<Controller>(), controller.get())) return nullptr;
  // A temporary is enough, as the constructor does everything.
  Completion{*controller};
  return controller;
}

}  // namespace engine
