#include "challenges/Gatherer.h"

#include "heroine/MainCharacterMove.h"
#include "pickups/PhysicsPickup.h"
#include "pickups/StaticPickup.h"

using engine::Vector3;

static Vector3 Here() { return MainCharacterMove::Instance()->object().Position(); }

Gatherer::Gatherer(std::function<bool()> isThere, std::vector<Treasure> treasures)
    : Walker([this, isThere = std::move(isThere)] {
        if (isLost) steps.push_back(Here());
        return isThere() || IsOver();
      }),
      treasures(std::move(treasures)) {
  isBold = true, patience = 3;
}

// What she learns

void Gatherer::Remember(size_t from, size_t to, const Leg& leg) {
  Walker::Remember(from, to, leg);
  Path path{from, to, leg, Passed(leg.steps)};
  path.leg.steps.clear();
  auto known = std::ranges::find_if(
      paths, [&](const Path& other) { return other.from == from && other.to == to && other.passes == path.passes; });
  if (known == paths.end())
    paths.push_back(path);
  else if (known->leg.failures > 0 || leg.Trouble() < known->leg.Trouble()) {
    path.leg.failures = known->leg.failures / 2;
    *known = path;
  }
}

/// What hurts her then is no reason to keep away from there for ever.
void Gatherer::TryGently(const std::function<void()>& tries) {
  std::vector<bool> wasSafe;
  for (const Place& place : places) wasSafe.push_back(place.isSafe);
  size_t deathCount = deaths.size();
  tries();
  for (size_t i = 0; i < wasSafe.size(); ++i) places[i].isSafe = wasSafe[i];
  deaths.resize(deathCount);
}

void Gatherer::Learn(float seconds) {
  Explore(seconds);
  SeekMore(seconds);
}

/// Other ways, past other treasures.
void Gatherer::SeekMore(float seconds) {
  TryGently([&] {
    for (float end = time + seconds; time < end;)
      if (size_t place = start + random() % (places.size() - start); places[place].isSafe) Try(place);
  });
}

void Gatherer::Practise() {
  constexpr int tries = 12;
  constexpr float seekTime = 300;
  isLost = {};
  if (lostAt == nowhere) return SeekMore(seekTime);
  TryGently([&] {
    for (int i = 0; i < tries; ++i) Try(lostAt);
  });
}

void Gatherer::NoteThings(const std::vector<Sprite*>& things) {
  std::map<const Sprite*, size_t> numbers;
  for (size_t i = 0; i < things.size(); ++i) numbers[things[i]] = i;
  for (Path& path : paths) {
    path.things.clear();
    for (const auto& thing : path.leg.view.things) {
      auto found = thing.sprite ? numbers.find(thing.sprite.Find()) : numbers.end();
      path.things.push_back(found == numbers.end() ? std::nullopt : std::optional(found->second));
    }
  }
}

void Gatherer::RecogniseThings(const std::vector<Sprite*>& things) {
  for (Path& path : paths)
    for (size_t i = 0; i < path.things.size(); ++i) {
      auto number = path.things[i];
      path.leg.view.things[i].sprite = number && *number < things.size() ? things[*number] : nullptr;
    }
}

// What she plans

Gatherer::Taken Gatherer::Passed(const std::vector<Vector3>& steps) const {
  constexpr float aside = 0.33f, above = 0.65f;  // as far as her box and a pearl's reach
  Taken passed;
  for (Vector3 step : steps)
    for (size_t i = 0; i < treasures.size(); ++i) {
      Vector3 away = glm::abs(treasures[i].place - step);
      if (away.x < aside && away.y < above) passed.set(i);
    }
  return passed;
}

/// The cheapest ones from one place to all others, or the other way round.
std::vector<Gatherer::Route> Gatherer::FindRoutes(size_t root, size_t Path::*near, size_t Path::*far) const {
  std::vector<Route> routes(places.size());
  routes[root].price = 0;
  for (bool changes = true; changes;) {
    changes = false;
    for (size_t i = 0; i < paths.size(); ++i) {
      float price = routes[paths[i].*near].price + paths[i].price;
      if (!places[paths[i].to].isSafe || price >= routes[paths[i].*far].price) continue;
      routes[paths[i].*far] = {price, i};
      changes = true;
    }
  }
  return routes;
}

/// Towards what pays best for the time it takes, as long as she can still reach the goal.
size_t Gatherer::ChoosePath(size_t at, const Errand& now) {
  constexpr float priceOfFailure = 6, priceOfPearl = 0.5f, priceOfSkull = 15, haste = 0.3f;  // seconds
  Taken taken = TakenNow();
  auto worth = [&](const Path& path) {
    float sum = 0;
    Taken found = path.passes & ~taken;
    for (size_t i = 0; found.any() && i < treasures.size(); ++i)
      if (found.test(i)) sum += now.countsSkulls ? treasures[i].skulls : treasures[i].pearls;
    return sum;
  };
  for (Path& path : paths) {
    path.price = path.leg.seconds + priceOfFailure * static_cast<float>(path.leg.failures);
    if (now.avoids) path.price += (now.countsSkulls ? priceOfSkull : priceOfPearl) * worth(path);
  }
  auto routes = FindRoutes(at, &Path::from, &Path::to);
  size_t chosen = routes[goal].path;
  if (!now.avoids && now.count > 0) {
    auto onwards = FindRoutes(goal, &Path::to, &Path::from);
    auto back = FindRoutes(at, &Path::to, &Path::from);
    constexpr float stay = 1000;  // first she takes what lies where she can come back from
    float best = 0;
    for (size_t i = 0; i < paths.size(); ++i) {
      float price = routes[paths[i].from].price + paths[i].price;
      if (!places[paths[i].to].isSafe || price + onwards[paths[i].to].price > now.seconds) continue;
      bool canReturn = back[paths[i].to].price < Route().price;
      float rate = worth(paths[i]) / (price + haste) * (canReturn ? stay : 1);
      if (rate > best) best = rate, chosen = i;
    }
  }
  while (chosen != nowhere && paths[chosen].from != at) chosen = routes[paths[chosen].from].path;
  return chosen;
}

/// Where she was, but for what still lies there.
Gatherer::Taken Gatherer::TakenNow() const {
  constexpr float near = 0.25f;
  auto taken = Passed(steps);
  for (const auto* pickup : engine::Scenes::All<StaticPickup>()) {
    if (pickup->HasBeenPickedUp() || pickup->HasDisappeared()) continue;
    for (size_t i = 0; i < treasures.size(); ++i)
      if (taken.test(i) && glm::distance(treasures[i].place, pickup->object().Position()) < near) taken.reset(i);
  }
  return taken;
}

// What she does

void Gatherer::ComeIn() {
  constexpr float patience = 5;
  for (float end = time + patience; time < end && Here().y > places[start].position.y + 1;)
    Step({places[start].position.x > Here().x ? 1 : -1, Care::None, 0});
}

/// Goes to a place that she knows.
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

/// Where something has hurt her before she looks first, and then goes on without a stop.
void Gatherer::AwaitMoment(const Path& way) {
  Vector3 from = places[way.from].position, to = places[way.to].position;
  constexpr Vector3 around{1.6f, 1.6f, 50};
  engine::Box box((from + to) * 0.5f, glm::abs(from - to) + around);
  int lossesHere = losses[way.from];
  bool isDangerous = lossesHere > 0 || way.leg.failures > 0 || HasDiedOn(box);
  if (!isDangerous || time < lastWait + boldness || noRest.contains(way.from)) return;
  WaitFor(way.leg.view, from.x, box);
  if (lossesHere > 1)  // another moment may be luckier
    for (float end = time + std::uniform_real_distribution<float>(0, patience)(random); time < end && !IsOver();)
      Step({0, Care::None, 0});
  lastWait = time;
  if (IsOver()) noRest.insert(way.from);
}

/// Prizes, and what has fallen out of pots.
void Gatherer::Fetch() {
  constexpr float farthest = 6, storey = 1.5f, longest = 4, middle = 0.1f;
  Errand now = errand();
  if (now.avoids || now.count <= 0) return;
  for (float end = time + longest; time < end && !IsOver();) {
    auto pickups = engine::Scenes::All<PhysicsPickup>();
    auto near = std::ranges::find_if(pickups, [&](const PhysicsPickup* pickup) {
      Vector3 away = glm::abs(pickup->object().Position() - Here());
      bool isWanted = now.countsSkulls ? pickup->pickupType == BasePickup::PickupTypes::Skull : pickup->score > 0;
      return isWanted && !pickup->HasBeenPickedUp() && away.x < farthest && away.y < storey;
    });
    if (near == pickups.end()) return;
    float way = (*near)->object().Position().x - Here().x;
    Step({std::abs(way) < middle ? 0 : way > 0 ? 1 : -1, Care::NotDown, 0});
    steps.push_back(Here());
  }
}

bool Gatherer::Live(const std::function<Errand()>& wanted, const std::function<bool()>& isLifeLost) {
  errand = wanted, isLost = isLifeLost;
  steps.clear();
  lostAt = nowhere, lastWait = -1e9f;
  boldness = std::array{0.0f, 0.4f, 2.0f}[random() % 3];
  ComeIn();
  for (size_t last = nowhere;;) {
    size_t at = FindFooting();
    if (at == goal) return lostAt = nowhere, true;
    if (at == nowhere) {
      if (last != nowhere) ++paths[last].leg.failures, ++losses[paths[last].from];
      return false;
    }
    lostAt = at;
    last = ChoosePath(at, errand());
    if (last == nowhere || errand().seconds < 0) return false;

    Path& way = paths[last];
    AwaitMoment(way);
    float began = time;
    size_t found = Follow(way.leg, at);
    if (found == goal && !IsOver()) return lostAt = nowhere, true;
    if (found != way.to) ++way.leg.failures;
    if (IsOver() || found == nowhere) {
      ++losses[at];
      return false;
    }
    way.leg.seconds = (way.leg.seconds + time - began) / 2;
    if (way.passes.any()) way.passes &= TakenNow();  // she may have missed some
    Fetch();
  }
}
