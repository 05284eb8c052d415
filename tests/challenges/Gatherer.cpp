#include "challenges/Gatherer.h"

#include "heroine/MainCharacterMove.h"
#include "pickups/PhysicsPickup.h"
#include "pickups/StaticPickup.h"

using engine::Vector3;

static Vector3 Here() { return MainCharacterMove::Instance()->object().Position(); }

Gatherer::Gatherer(std::function<bool()> isThere, std::vector<TreasureMap::Treasure> treasures, uint32_t seed)
    : Walker(
          [this, isThere = std::move(isThere)] {
            if (isLost) steps.push_back(Here());
            return isThere() || IsOver();
          },
          seed),
      map(std::move(treasures)) {
  isBold = true;
}

// Her steps

void Gatherer::Step(const Act& act) {
  Act steered = act;
  if (isGreedy && !MainCharacterMove::Instance()->IsOnTheFloor()) {
    steered.direction = SteerOntoTreasure(act.direction);
    if (steered.direction != act.direction) steered.care = Care::None;
  }
  lastHeight = Here().y;
  Walker::Step(steered);
}

/// The direction of the next treasure below that she can still reach.
int Gatherer::SteerOntoTreasure(int direction) const {
  constexpr float speed = 4, deepest = 6, reach = 0.3f, middle = 0.08f, leastFall = 4;
  float fall = std::max(leastFall, (lastHeight - Here().y) * 60), least = deepest, aside = 0;
  for (const auto& treasure : map.Treasures()) {
    Vector3 away = treasure.place - Here();
    if (away.y < -0.2f && -away.y < least && std::abs(away.x) < speed * -away.y / fall + reach)
      least = -away.y, aside = away.x;
  }
  if (least == deepest) return direction;
  return std::abs(aside) < middle ? 0 : aside > 0 ? 1 : -1;
}

// What she learns

void Gatherer::Remember(size_t from, size_t to, const Leg& leg) {
  Walker::Remember(from, to, leg);
  TreasureMap::Path path{from, to, leg.seconds, map.Passed(leg.steps)};
  Memory memory{leg, isGreedy};
  memory.leg.steps.clear();
  for (size_t i = 0; i < map.paths.size(); ++i) {
    if (map.paths[i].from != from || map.paths[i].to != to || map.paths[i].passes != path.passes) continue;
    int failures = memories[i].leg.failures;
    if (failures == 0 && leg.Trouble() >= memories[i].leg.Trouble()) return;
    memory.leg.failures = failures / 2;
    map.paths[i] = path, memories[i] = memory;
    return;
  }
  map.paths.push_back(path);
  memories.push_back(memory);
}

/// Whatever hurts her in these tries is no reason to avoid the place for ever.
void Gatherer::TryGently(const std::function<void()>& tries) {
  std::vector<bool> wasSafe;
  for (const Place& place : places) wasSafe.push_back(place.isSafe);
  size_t deathCount = deaths.size();
  tries();
  for (size_t i = 0; i < wasSafe.size(); ++i) places[i].isSafe = wasSafe[i];
  deaths.resize(deathCount);
  isGreedy = false;
}

void Gatherer::Learn(float seconds) {
  Explore(seconds);
  SeekMore(seconds);
}

/// Tries things out near the treasures that her best plan still misses.
void Gatherer::SeekMore(float seconds) {
  constexpr int triesBetweenPlans = 10;
  constexpr float everything = 1e6f, aside = 6, above = 3, below = 8;
  TryGently([&] {
    std::vector<size_t> near;
    for (float end = time + seconds; time < end;) {
      near.clear();
      Errand errand{.count = everything, .countsPrizes = random() % 2 == 0};
      auto planned = FindPlan(start, {}, errand).takes;
      for (size_t i = start; i < places.size(); ++i)
        for (size_t j = 0; j < map.Treasures().size(); ++j) {
          Vector3 away = map.Treasures()[j].place - places[i].position;
          if (!places[i].isSafe || planned.test(j) || std::abs(away.x) > aside || away.y > above || away.y < -below)
            continue;
          near.push_back(i);
          break;
        }
      if (near.empty()) return;
      for (int i = 0; i < triesBetweenPlans; ++i) {
        size_t place = near[random() % near.size()];
        if (random() % 2) places[place].tries = static_cast<int>(random() % 2);  // she looks around once more
        isGreedy = random() % 2;
        Try(place);
      }
    }
  });
}

void Gatherer::Practise() {
  constexpr int tries = 12;
  constexpr float seekTime = 300;
  isLost = {};
  if (lostAt == nowhere) return SeekMore(seekTime);
  TryGently([&] {
    for (int i = 0; i < tries; ++i) {
      isGreedy = i % 2;
      Try(lostAt);
    }
  });
}

void Gatherer::NoteThings(const std::vector<Sprite*>& things) {
  std::map<const Sprite*, size_t> numbers;
  for (size_t i = 0; i < things.size(); ++i) numbers[things[i]] = i;
  for (Memory& memory : memories) {
    memory.things.clear();
    for (const auto& thing : memory.leg.view.things) {
      auto found = thing.sprite ? numbers.find(thing.sprite.Find()) : numbers.end();
      memory.things.push_back(found == numbers.end() ? std::nullopt : std::optional(found->second));
    }
  }
}

void Gatherer::RecogniseThings(const std::vector<Sprite*>& things) {
  for (Memory& memory : memories)
    for (size_t i = 0; i < memory.things.size(); ++i) {
      auto number = memory.things[i];
      memory.leg.view.things[i].sprite = number && *number < things.size() ? things[*number] : nullptr;
    }
}

// What she plans

TreasureMap::Plan Gatherer::FindPlan(size_t from, const TreasureMap::Taken& taken, const Errand& wanted) {
  constexpr float priceOfFailure = 6;  // seconds
  for (size_t i = 0; i < map.paths.size(); ++i) {
    map.paths[i].fear = priceOfFailure * static_cast<float>(memories[i].leg.failures);
    map.paths[i].isClosed = !places[map.paths[i].to].isSafe;
  }
  return map.FindPlan(from, goal, taken, wanted);
}

/// The treasures that she has passed, apart from those that still lie there.
TreasureMap::Taken Gatherer::TakenNow() const {
  constexpr float near = 0.25f;
  auto taken = map.Passed(steps);
  for (const auto* pickup : engine::Scenes::All<StaticPickup>()) {
    if (pickup->HasBeenPickedUp() || pickup->HasDisappeared()) continue;
    for (size_t i = 0; i < map.Treasures().size(); ++i)
      if (taken.test(i) && glm::distance(map.Treasures()[i].place, pickup->object().Position()) < near) taken.reset(i);
  }
  return taken;
}

// What she does

void Gatherer::ComeIn() {
  constexpr float patience = 5;
  for (float end = time + patience; time < end && Here().y > places[start].position.y + 1;)
    Step({places[start].position.x > Here().x ? 1 : -1, Care::None, 0});
}

/// Waits a moment, so that whatever hurt her last time is elsewhere.
void Gatherer::Linger() {
  constexpr float longest = 2;
  for (float end = time + longest * Share(); time < end && !IsOver();) Step({0, Care::None, 0});
}

/// Goes to the nearest place that she knows.
size_t Gatherer::FindFooting() {
  constexpr float patience = 5, careful = 1.5f, priceOfHeight = 10;
  auto far = [&](const Place& place) {
    Vector3 away = glm::abs(place.position - Here());
    return place.isSafe ? away.x + priceOfHeight * away.y : 1e9f;
  };
  for (float begin = time; time < begin + patience && !isThere();) {
    if (size_t place = IsOnFirmGround() ? FindPlace() : nowhere; place != nowhere) return place;
    auto nearest = std::min_element(places.begin() + start, places.end(),
                                    [&](const Place& a, const Place& b) { return far(a) < far(b); });
    Step({nearest->position.x > Here().x ? 1 : -1, time < begin + careful ? Care::NotDown : Care::NotOntoWhatHurts, 0});
  }
  return isThere() && !IsOver() ? goal : nowhere;
}

/// Waits for a good moment where something has hurt her before. After that she goes on for a while without looking.
void Gatherer::AwaitMoment(size_t number) {
  const TreasureMap::Path& path = map.paths[number];
  Vector3 from = places[path.from].position, to = places[path.to].position;
  constexpr Vector3 around{1.6f, 1.6f, 50};
  engine::Box box((from + to) * 0.5f, glm::abs(from - to) + around);
  int lossesHere = losses[path.from];
  bool isDangerous = lossesHere > 0 || memories[number].leg.failures > 0 || HasDiedOn(box);
  if (!isDangerous || time < lastWait + boldness || noRest.contains(path.from)) return;
  WaitFor(memories[number].leg.view, from.x, box);
  if (lossesHere > 1)  // another moment may be luckier
    for (float end = time + std::uniform_real_distribution<float>(0, patience)(random); time < end && !IsOver();)
      Step({0, Care::None, 0});
  lastWait = time;
  if (IsOver()) noRest.insert(path.from);
}

/// Picks up prizes, and whatever has fallen out of pots.
void Gatherer::Fetch() {
  constexpr float farthest = 6, storey = 1.5f, longest = 4, middle = 0.1f;
  Errand now = errand();
  if (now.avoids || now.count <= 0) return;
  for (float end = time + longest; time < end && !IsOver();) {
    auto pickups = engine::Scenes::All<PhysicsPickup>();
    auto near = std::ranges::find_if(pickups, [&](const PhysicsPickup* pickup) {
      Vector3 away = glm::abs(pickup->object().Position() - Here());
      bool isWanted = now.countsPrizes ? pickup->pickupType == BasePickup::PickupTypes::Skull : pickup->score > 0;
      return isWanted && !pickup->HasBeenPickedUp() && away.x < farthest && away.y < storey;
    });
    if (near == pickups.end()) return;
    float distance = (*near)->object().Position().x - Here().x;
    Step({std::abs(distance) < middle ? 0 : distance > 0 ? 1 : -1, Care::NotDown, 0});
    steps.push_back(Here());
  }
}

bool Gatherer::Live(const std::function<Errand()>& wanted, const std::function<bool()>& isLifeLost) {
  constexpr float isFall = 0.3f;  // seconds
  constexpr int mostVisits = 100;
  errand = wanted, isLost = isLifeLost;
  steps.clear();
  lostAt = nowhere, lastWait = -1e9f;
  boldness = std::array{0.0f, 0.4f, 2.0f}[random() % 3];
  ComeIn();
  if (!losses.empty()) Linger();
  TreasureMap::Plan plan;
  std::optional<size_t> last;
  std::map<size_t, int> visits;
  for (bool isNew = false;;) {
    size_t at = FindFooting();
    if (at == goal) return lostAt = nowhere, true;
    if (at == nowhere) {
      if (last) ++memories[*last].leg.failures, ++losses[map.paths[*last].from];
      return false;
    }
    lostAt = at;
    if (++visits[at] > mostVisits) return false;  // she only walks to and fro
    bool leavesLedge = !plan.paths.empty() && map.paths[plan.paths.back()].seconds > isFall;
    if (plan.paths.empty() || map.paths[plan.paths.back()].from != at || (leavesLedge && !isNew)) {
      constexpr float reserve = 1.2f, caution = 0.6f;
      Errand now = errand();
      now.count *= now.avoids ? caution : reserve;
      plan = FindPlan(at, TakenNow(), now);
      isNew = true;
      if (plan.paths.empty()) return false;
    }
    size_t path = plan.paths.back();
    plan.paths.pop_back();
    last = path;

    constexpr float leastPatience = 1.5f, mostPatience = 6;
    patience = std::clamp((errand().seconds - plan.seconds) / 4, leastPatience, mostPatience);
    AwaitMoment(path);
    float began = time;
    isGreedy = memories[path].isGreedy;
    size_t found = Follow(memories[path].leg, at);
    isGreedy = false;
    if (found == goal && !IsOver()) return lostAt = nowhere, true;
    if (found != map.paths[path].to) ++memories[path].leg.failures;
    if (IsOver()) {
      ++losses[at];
      return false;
    }
    if (found == nowhere) {  // stuck: she thinks again
      plan = {};
      continue;
    }
    map.paths[path].seconds = (map.paths[path].seconds + time - began) / 2;
    if (map.paths[path].passes.any()) map.paths[path].passes &= TakenNow();  // she may have missed some
    isNew = false;
    Fetch();
  }
}
