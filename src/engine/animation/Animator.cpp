/*
 * Moves animators forward in `AdvanceAll`: each layer follows at most one transition, moves its
 * time on and runs the calls it has passed; once all layers are done, their values are blended and
 * written. `places` and each layer's `shown` and `from` share one index, that of the controller's
 * targets. `Prepare` builds them on first use, and until then the getters answer with zero or an
 * empty text. Calls and events run other code in the midst of this, which may enter another state
 * or switch the animator off, so the steps check for that.
 */
#include "engine/animation/Animator.h"

#include "engine/device/Device.h"
#include "engine/scene/Content.h"
#include "engine/scene/Living.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

std::vector<Animator*> allThatAreOn;

// A text is logged once while the program runs, since the same mistake in content can turn up
// again in each frame.
void ReportOnce(const std::string& text) {
  static std::set<std::string> reported;
  if (reported.insert(text).second) Device::Log(LogLevel::Warning, text);
}

}  // namespace

void Animator::Describe(Fields& fields) {
  MEMBERS(fields, controller, clock);
  fields.Operation("SetTrigger", &Animator::SetTrigger);
}

// Shows the starting state at once; its calls wait for `Advance`.
void Animator::OnCreate() {
  if (Prepare()) WriteAll();
}
void Animator::OnEnabled() { allThatAreOn.push_back(this); }
void Animator::OnDisabled() { std::erase(allThatAreOn, this); }

/// On first use, which may come before creation. False without a controller.
bool Animator::Prepare() {
  if (!controller || !layers.empty()) return controller != nullptr;
  parameters = controller->parameters;
  for (const Target& target : controller->targets) {
    places.push_back(FindPlace(target));
    // `Read` looks the place up by index, so it has to be in the list by now. The value found here
    // is the base onto which layers are mixed.
    places.back().beneath = Read(places.size() - 1);
  }
  for (const Controller::Layer& layer : controller->layers) {
    // `front` needs at least one state, which `Completion` sees to by dropping layers without any.
    Playing& playing = layers.emplace_back(Playing{&layer, &layer.states.front()});
    playing.weight = playing.lastWeight = layer.weight;
    playing.shown.resize(places.size());
    playing.from.resize(places.size());
  }
  return true;
}

// Called by others

void Animator::Play(std::string_view name, int layer) {
  if (!Prepare() || !Find(layer)) return;
  const Controller::State* state = Find(layer)->layer->Find(name);
  if (!state) return ReportOnce(controller->name + " has no state \"" + std::string(name) + "\"");
  Enter(*Find(layer), *state, 0);
  WriteAll();
}

void Animator::Set(std::string_view name, float value) {
  if (!Prepare()) return;
  auto known = parameters.find(name);
  // The controller's own list of parameters decides which names exist, so a misspelt one is
  // reported and not stored.
  if (known == parameters.end()) return ReportOnce(controller->name + " has no \"" + std::string(name) + "\"");
  known->second = value;
}

float Animator::Get(std::string_view name) const {
  auto known = parameters.find(name);
  return known == parameters.end() ? 0 : known->second;
}

void Animator::SetLayerWeight(int layer, float weight) {
  if (Prepare() && Find(layer)) Find(layer)->weight = weight;
}

Animator::Playing* Animator::Find(int layer) {
  return layer >= 0 && static_cast<size_t>(layer) < layers.size() ? &layers[static_cast<size_t>(layer)] : nullptr;
}

std::string Animator::StateName(int layer) const {
  const Playing* playing = Find(layer);
  return playing ? playing->layer->name + "." + playing->state->name : "";
}

float Animator::StateTime(int layer) const {
  const Playing* playing = Find(layer);
  if (!playing) return 0;
  // Three seconds into a looping state of 2 seconds give 1.5; one that does not loop stays at 1. A
  // state without length counts as finished.
  float rounds = playing->state->length > 0 ? static_cast<float>(playing->time / playing->state->length) : 1;
  return playing->state->loops ? rounds : std::min(rounds, 1.0f);
}

float Animator::TransitionTime(int layer) const {
  const Playing* playing = Find(layer);
  return playing && playing->IsInTransition() ? playing->transition / playing->transitionLength : 0;
}

bool Animator::InTransition(int layer) const { return Find(layer) && Find(layer)->IsInTransition(); }
float Animator::LayerWeight(int layer) const { return Find(layer) ? Find(layer)->weight : 0; }

// States

void Animator::AdvanceAll() {
  // Goes through a copy, because calls may switch animators on or off and so change the list. The
  // check below then skips those that went off on the way.
  for (Animator* animator : std::vector(allThatAreOn))
    if (animator->IsActiveAndEnabled())
      Living::Run(*animator, [&] { animator->Advance(Time::DeltaOf(animator->clock)); });
}

void Animator::Advance(float seconds) {
  if (!Prepare()) return;
  for (Playing& playing : layers) {
    // Transitions of the whole layer go before those of its state, and one at most is taken.
    if (!Follow(playing, playing.layer->always)) Follow(playing, playing.state->next);
    double before = playing.time;
    if (std::exchange(playing.isFresh, false)) {
      before = -1;  // so that the calls of its very start count
    } else {
      const Controller::Speed& speed = playing.state->speed;
      // Speed acts on the time in the state but not on the blend: at speed 2, a tenth of a second
      // adds 0.2 to `time` and 0.1 to `transition`.
      playing.time += seconds * (speed.parameter.empty() ? speed.number : Get(speed.parameter));
      playing.transition += seconds;
    }
    RunCalls(playing, before, playing.time);
    // A call may have switched this animator off; then the frame's values are no longer written.
    if (!IsActiveAndEnabled()) return;
  }
  WriteAll();
}

/// Enters the first state whose conditions hold, if there is one.
bool Animator::Follow(Playing& playing, const std::vector<Controller::Transition>& transitions) {
  for (const Controller::Transition& transition : transitions) {
    bool isAsked = transition.on.empty() || Get(transition.on) != 0;
    // A fresh state has not been shown yet, so even one of length 0 stays for a frame before it
    // can end.
    bool isTime = !transition.atEnd || (!playing.isFresh && playing.time >= playing.state->length);
    bool isSo = std::all_of(transition.when.begin(), transition.when.end(),
                            [&](const auto& wanted) { return Get(wanted.first) == wanted.second; });
    // Without a trigger or an end to wait for, a transition into the current state would hold in
    // each frame and restart it forever. With either of them, a state may restart itself.
    bool isThere = transition.to == playing.state->name && transition.on.empty() && !transition.atEnd;
    if (!isAsked || !isTime || !isSo || isThere) continue;
    // Used up before `Enter`, so that a listener to its events can set the same trigger anew
    // without losing it.
    if (!transition.on.empty()) ResetTrigger(transition.on);
    Enter(playing, *playing.layer->Find(transition.to), transition.time);
    return true;
  }
  return false;
}

// Saves what the new state's targets show now, as the start of the blend. If a transition is cut
// short, `shown` holds its half-mixed value, so nothing jumps. Clearing `written` makes values
// that can't be mixed be written again, even if they are the same as before.
void Animator::Enter(Playing& playing, const Controller::State& state, float transitionLength) {
  for (const Controller::Track& track : state.keys) {
    places[track.index].written = nullptr;
    playing.from[track.index] = playing.shown[track.index] ? playing.shown[track.index] : Read(track.index);
  }
  // Only after `from` has been taken. Targets that the new state has no keys for are no longer
  // shown by this layer.
  std::fill(playing.shown.begin(), playing.shown.end(), std::nullopt);
  playing.time = 0;
  playing.isFresh = true;
  playing.transition = 0;
  playing.transitionLength = transitionLength;
  ++playing.entries;

  // Works only for an element of `layers`, not for a copy.
  int layer = static_cast<int>(&playing - layers.data());
  std::string left = StateName(layer);
  playing.state = &state;
  onStateLeft(*this, left, layer);
  onStateEntered(*this, StateName(layer), layer);
}

// Runs the calls later than `after` and no later than `until`, so that none runs twice at a border
// between frames. With a loop of 2 seconds and a call at 0.5, going from 1.9 to 2.6 finds nothing
// in the round from 0, then runs the call at 2.5 in the round from 2.
void Animator::RunCalls(const Playing& playing, double after, double until) {
  const Controller::State& state = *playing.state;
  // A loop needs a length: with 0, `round` would never grow and the loop below would not end.
  bool loops = state.loops && state.length > 0;
  uint32_t entries = playing.entries;
  double round = loops ? std::floor(std::max(0.0, after) / state.length) * state.length : 0;
  do {
    for (const Controller::Call& call : state.calls) {
      double time = round + call.time;
      if (time <= after || time > until || playing.weight < 0.5f) continue;
      Run(call);
      // `entries` also tells when the call has entered the very same state again, which comparing
      // states would miss.
      if (playing.entries != entries || !IsActiveAndEnabled()) return;  // that call has changed the state
    }
    round += state.length;
  } while (loops && round <= until);
}

void Animator::Run(const Controller::Call& call) {
  Object* target = Content::Find(call.object, object());
  auto takes = [&](Component* component) { return component->Class().FieldsFor(*component).Has(call.operation); };
  if (!target || std::none_of(target->Components().begin(), target->Components().end(), takes))
    return ReportOnce(controller->name + ": " + object().name + " has no " + call.object + " with \"" + call.operation +
                      "\"");
  Value argument = call.argument;
  // A path is looked up for each call, from this animator's object.
  if (!call.argumentObject.empty()) argument = Ref<Object>(Content::Find(call.argumentObject, object()));
  target->Send(call.operation, argument);
}

// What it writes to

Animator::Place Animator::FindPlace(const Target& target) const {
  Object* found = Content::Find(target.object, object());
  if (found && !target.component) return {found, nullptr, {}, {}};
  // Takes the first component of exactly this class; one of a derived class does not count. If
  // none is found, the empty place makes `Write` do nothing.
  if (found)
    for (Component* component : found->Components())
      if (&component->Class() == target.component) return {found, component, {}, {}};
  ReportOnce(controller->name + ": " + object().name + " has no " + target.object +
             (target.component ? " with a " + target.component->name : ""));
  return {};
}

namespace {

Stance StanceOf(const Object& object) {
  return {object.LocalPosition(), object.LocalAngle(), object.LocalScale(), object.IsSelfActive()};
}

}  // namespace

Sample Animator::Read(size_t index) const {
  const Target& target = controller->targets[index];
  const Place& place = places[index];
  Sample sample;
  void* room = target.MakeRoom(sample);
  auto copy = [&](const void* base) {
    target.member.type->assign(room, static_cast<const char*>(base) + target.member.offset);
  };
  if (target.component && place.component) copy(place.component.Find());
  if (!target.component && place.object) {
    Stance stance = StanceOf(*place.object);
    copy(&stance);
  }
  return sample;
}

void Animator::Write(size_t index, const Sample& sample) {
  const Target& target = controller->targets[index];
  Place& place = places[index];
  // `Track::At` hands out the same pointer for as long as a key holds, so this writes once per key
  // and leaves later changes by other code alone.
  if (!target.Mixes() && std::exchange(place.written, sample.other) == sample.other) return;
  const void* value = target.Mixes() ? static_cast<const void*>(&sample.numbers) : sample.other.get();
  auto assign = [&](void* base) { target.member.type->assign(static_cast<char*>(base) + target.member.offset, value); };
  if (target.component && place.component) assign(place.component.Find());
  if (target.component || !place.object) return;
  Object& object = *place.object;
  // Key frames change one member, but the type can only assign into a whole `Stance`. Comparing
  // with the state before finds the one setter to call.
  const Stance before = StanceOf(object);
  Stance stance = before;
  assign(&stance);
  if (stance.position != before.position) object.SetLocalPosition(stance.position);
  if (stance.angle != before.angle) object.SetLocalAngle(stance.angle);
  if (stance.scale != before.scale) object.SetLocalScale(stance.scale);
  if (stance.active != before.active) object.SetActive(stance.active);
}

void Animator::WriteAll() {
  for (Playing& playing : layers)
    for (const Controller::Track& track : playing.state->keys) {
      const Controller::State& state = *playing.state;
      // Past its end, a state that does not loop keeps the value of its last key.
      double time = state.loops && state.length > 0 ? std::fmod(playing.time, state.length) : playing.time;
      Sample sample = track.At(static_cast<float>(time));
      if (playing.IsInTransition())
        sample = Mix(*playing.from[track.index], sample, playing.transition / playing.transitionLength);
      playing.shown[track.index] = sample;
    }
  for (size_t target = 0; target < places.size(); ++target) {
    Sample result = places[target].beneath;
    bool isShown = false;
    for (Playing& playing : layers) {
      // A layer whose weight has just dropped to 0 takes part once more, so that what lies beneath
      // is written back. From the next time on it is skipped.
      if (!playing.shown[target] || (playing.weight == 0 && playing.lastWeight == 0)) continue;
      // With 2 beneath and 10 in a layer of weight 0.25, the result is 4, onto which the next
      // layer is mixed.
      result = Mix(result, *playing.shown[target], playing.weight);
      // Kept for later frames, so that higher layers still have a base when the lowest one no
      // longer shows this target.
      if (&playing == &layers.front()) places[target].beneath = result;
      isShown = true;
    }
    if (isShown) Write(target, result);
  }
  for (Playing& playing : layers) playing.lastWeight = playing.weight;
}

}  // namespace engine
