#include "support/Walker.h"

#include "collision/Collision.h"
#include "collision/TileMaps.h"
#include "engine/scene/Frames.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "stage/SaveTotem.h"
#include "support/OpenPage.h"

using engine::Vector3;

namespace {

constexpr float frame = 1 / 60.0f, placeSize = 0.4f;

/// Whether something below her feet hurts, even while it is hidden: the stone that spikes come out of looks different,
/// and lizards keep their eyes open.
bool IsWhatHurtsBelow(engine::Box feet) {
  feet.Expand(engine::Vector3(0.5f, 0.2f, 0));
  auto near = Sprite::Near(Sprite::allSprites, feet);
  return std::any_of(near.begin(), near.end(), [&](Sprite* sprite) {
    return (sprite->Info().hurtsTouchTop || sprite->Info().hurtsTouchLeft) && feet.Overlaps(sprite->Bounds());
  });
}

/// The space between two places, with room for whatever may reach her there.
engine::Box CorridorBetween(Vector3 a, Vector3 b) {
  constexpr Vector3 around{3.2f, 1.6f, 50};
  return {(a + b) * 0.5f, glm::abs(a - b) + around};
}

/// The distance across or up, whichever is longer.
float Distance(Vector3 a, Vector3 b) {
  Vector3 offset = glm::abs(a - b);
  return std::max(offset.x, offset.y);
}

}  // namespace

Walker::Walker(std::function<bool()> isThere, uint32_t seed) : isThere(std::move(isThere)), random(seed) {
  places = {{}, {She().object().Position()}};
}

// Her steps

void Walker::Begin(size_t place) {
  She().RespawnTo(places[place].position, RespawnTypes::RespawnOnTheFloorStandingStill, true);
}

size_t Walker::FindPlace() const {
  size_t nearest = nowhere;
  float least = placeSize;
  for (size_t i = start; i < places.size(); ++i)
    if (float distance = Distance(places[i].position, She().object().Position()); places[i].isSafe && distance < least)
      nearest = i, least = distance;
  return nearest;
}

// Firm ground is where she can rest: not on anything that may carry her away, nor where something has hurt her before.
bool Walker::IsOnFirmGround() const {
  Sprite* sprite = She().StandingOnSprite();
  return IsAlive() && She().IsOnTheFloor() && (!sprite || sprite->object().Get<SaveTotem>()) &&
         !IsWhatHurtsBelow(She().MakeBounds()) && !HasDiedNear(She().object().Position());
}

bool Walker::HasDiedNear(Vector3 place) const {
  return std::any_of(deaths.begin(), deaths.end(), [&](Vector3 death) { return Distance(death, place) < placeSize; });
}

bool Walker::HasDiedOn(const engine::Box& corridor) const {
  return std::any_of(deaths.begin(), deaths.end(), [&](Vector3 death) { return corridor.Contains(death); });
}

void Walker::RememberDeath() {
  Vector3 death = She().object().Position();
  deaths.push_back(death);
  for (size_t i = start + 1; i < places.size(); ++i)
    if (Distance(places[i].position, death) < placeSize) places[i].isSafe = false;
}

// What she sees

/// Whether a thing will stand there again as it does now. Pearls and pots don't come back, but a lizard hides again.
static bool IsWorthWaitingFor(const Sprite& sprite) {
  static const engine::Tag pickup = "pickup";
  return sprite.object().tag != pickup && (!sprite.Info().bouncyTop || sprite.Info().hurtsTouchLeft);
}

Walker::View Walker::View::Now() {
  engine::Box seen(She().object().Position(), {7, 7, 50});
  View view;
  for (Sprite* sprite : Sprite::Near(Sprite::allSprites, seen))
    if (seen.Overlaps(sprite->Bounds()) && IsWorthWaitingFor(*sprite))
      view.things.push_back({sprite, sprite->IsUsable(), sprite->Bounds().center});
  return view;
}

/// Whether nothing new hurts in the corridor and everything stands as it did, including what hurts if `alsoWhatHurts`.
/// What comes and goes outside the corridor makes no difference.
bool Walker::View::IsNow(const engine::Box& corridor, bool alsoWhatHurts) const {
  constexpr float near = 0.4f;
  auto wasThere = [&](const Sprite* sprite) {
    return std::any_of(things.begin(), things.end(), [&](const Thing& thing) {
      return thing.sprite == sprite && Distance(sprite->Bounds().center, thing.place) < near;
    });
  };
  auto isNewAndHurts = [&](const Sprite* sprite) {
    return sprite->Info().hurtsTouchLeft && sprite->IsUsable() && corridor.Overlaps(sprite->Bounds()) &&
           !wasThere(sprite);
  };
  auto isAsItWas = [&](const Thing& thing) {
    if (!thing.sprite || (!alsoWhatHurts && thing.sprite->Info().hurtsTouchLeft)) return true;
    bool isThere = thing.sprite->IsUsable();
    if (isThere && thing.isThere) return wasThere(thing.sprite);
    return isThere == thing.isThere || !corridor.Contains(thing.place);
  };
  auto around = Sprite::Near(Sprite::allSprites, corridor);
  return std::none_of(around.begin(), around.end(), isNewAndHurts) &&
         std::all_of(things.begin(), things.end(), isAsItWas);
}

// Trying things out

void Walker::Leg::Add(const Act& act) {
  if (acts.empty() || acts.back().direction != act.direction || acts.back().care != act.care)
    acts.push_back({act.direction, act.care, 0});
  acts.back().seconds += frame;
  steps.push_back(She().object().Position());
  seconds += frame;
}

float Walker::Leg::Trouble() const {
  constexpr float goesBlindly = 10;
  bool isBlind =
      std::any_of(acts.begin(), acts.end(), [](const Act& a) { return a.direction && a.care == Care::None; });
  return static_cast<float>(acts.size()) + seconds + (isBlind ? goesBlindly : 0);
}

float Walker::Share() { return std::uniform_real_distribution<float>(0, 1)(random); }
float Walker::SomeSeconds() { return 0.1f * std::pow(60.0f, Share()); }

Walker::Act Walker::Invent(int heading) {
  float turn = Share(), care = Share();
  return {turn < 0.65f  ? heading
          : turn < 0.8f ? 0
                        : -heading,
          care < 0.4f    ? Care::NotOntoWhatHurts
          : care < 0.5f  ? Care::NotDown
          : care < 0.68f ? Care::Leaps
          : care < 0.85f ? Care::Rides
                         : Care::None,
          SomeSeconds()};
}

void Walker::Try(size_t at) {
  constexpr Care looks[] = {Care::NotOntoWhatHurts, Care::Leaps, Care::Rides};  // first to the right, then to the left
  constexpr float patience = 8, longest = 60;                                   // without anything new, and in all
  constexpr float atWallLong = 1;                                               // there is nothing to wait for
  constexpr float stays = 0.25f;                                                // share of what she steps onto
  size_t tries = places[at].tries++;
  bool looksAround = tries < 2 * std::size(looks);
  int heading = tries % 2 ? -1 : 1;
  Act act = looksAround ? Act{heading, looks[tries / 2], longest} : Invent(heading);
  Begin(at);
  Leg leg{View::Now()};
  Vector3 last;
  const Sprite* lastThing = nullptr;
  float atWall = 0, idle = 0;
  for (float end = time + longest; time < end && idle < patience; act.seconds -= frame) {
    const Sprite* thing = She().IsOnTheFloor() ? She().StandingOnSprite() : nullptr;
    bool isOnNewThing = thing && thing != std::exchange(lastThing, thing);
    idle = isOnNewThing || IsCarried() ? 0 : idle + frame;
    if (atWall > atWallLong) act = Invent(heading = -heading);
    if (isOnNewThing && !looksAround && Share() < stays)
      act = {0, Care::Leaps, SomeSeconds()};
    else if (act.seconds <= 0 && (!HasAim() || !act.direction))
      act = Invent(heading);
    if (act.direction) heading = act.direction;
    Step(act);
    leg.Add(act);
    Vector3 now = She().object().Position();
    atWall = act.direction && !IsHesitating() && now == std::exchange(last, now) ? atWall + frame : 0;
    bool hasArrived = isThere();
    if (!hasArrived && !IsAlive()) return RememberDeath();
    if (!hasArrived && !IsOnFirmGround()) continue;
    size_t found = hasArrived ? goal : FindPlace();
    if (found == at) continue;
    if (found == nowhere) {
      found = places.size(), idle = 0;
      places.push_back({She().object().Position()});
    }
    if (!hasArrived && !places[at].legs.contains(found)) LookBelow(leg);
    Remember(at, found, leg);
    if (hasArrived) return;
    at = found;
    leg = {View::Now()};
  }
}

/// Notes the ground that she passed over: she may have missed a gap that is hardly wider than she is.
void Walker::LookBelow(const Leg& leg) {
  constexpr float deep = 8, apart = 0.2f;
  constexpr int looks = 3;                 // from one frame to the next
  constexpr Vector3 standing{0, 0.1f, 0};  // above the ground
  Collision::ObstacleSearch search = Collision::SearchForSolid(Side::Bottom, deep);
  search.considerNonSolidFxTilesToBeSolid = true;  // water, too
  engine::Box body = She().MakeBounds();
  Vector3 middle = body.center - She().object().Position() + standing;
  for (size_t i = 1; i < leg.steps.size(); ++i)
    for (int look = 0; look < looks; ++look) {
      Vector3 step = glm::mix(leg.steps[i - 1], leg.steps[i], static_cast<float>(look) / looks);
      body.center = step + middle;
      Collision::Obstacle earth;
      if (!Collision::FindObstacle(body, search, earth) || !earth.tileObstacle || !earth.tileColliderInfo.solidTop ||
          earth.tileColliderInfo.IsSideHurtsTouch(Side::Top))
        continue;
      Vector3 ground = step + 2.0f * standing - Vector3(0, earth.distance, 0);
      if (std::none_of(below.begin(), below.end(), [&](Vector3 known) { return Distance(known, ground) < apart; }))
        below.push_back(ground);
    }
}

void Walker::Remember(size_t from, size_t to, const Leg& leg) {
  Leg& known = places[from].legs.try_emplace(to, leg).first->second;
  if (known.failures == 0 && leg.Trouble() >= known.Trouble()) return;
  int failures = known.failures / 2;
  known = leg;
  known.failures = failures;
}

std::vector<Walker::Route> Walker::FindRoutes() const {
  constexpr float priceOfFailure = 20;  // seconds
  std::vector<Route> routes(places.size(), {nowhere, 1e9f});
  routes[goal] = {goal, 0};
  for (bool changes = true; changes;) {
    changes = false;
    for (size_t i = places.size(); i-- > start;)
      for (const auto& [to, leg] : places[i].legs) {
        if (!places[i].isSafe || !places[to].isSafe) continue;
        float seconds = routes[to].seconds + leg.seconds + priceOfFailure * static_cast<float>(leg.failures);
        if (seconds >= routes[i].seconds) continue;
        routes[i] = {to, seconds};
        changes = true;
      }
  }
  return routes;
}

// Chooses the place tried least, with a preference for new ones. Once she knows a route from the start, only places
// without one are left to try.
size_t Walker::ChoosePlaceToTry() const {
  constexpr int enough = 40;       // tries to get on from there
  constexpr float newness = 0.1f;  // ten places newer is worth one try
  std::vector<Route> routes = FindRoutes();
  bool knowsARoute = routes[start].next != nowhere;
  size_t chosen = nowhere;
  float least = 1e9f;
  for (size_t i = start; i < places.size(); ++i) {
    float score = static_cast<float>(places[i].tries) - newness * static_cast<float>(i);
    if (!places[i].isSafe || score > least || routes[i].next != nowhere || (knowsARoute && places[i].tries >= enough))
      continue;
    chosen = i, least = score;
  }
  return chosen;
}

bool Walker::Explore(float seconds) {
  for (float end = time + seconds; time < end;) {
    size_t place = ChoosePlaceToTry();
    if (place == nowhere) break;
    Try(place);
  }
  return FindRoutes()[start].next != nowhere;
}

void Walker::SearchFrom(size_t lost, float seconds) {
  for (float end = time + seconds; time < end && FindRoutes()[lost].next == nowhere;) {
    size_t place = ChoosePlaceToTry();
    Try(place == nowhere ? lost : place);
  }
}

// Whole runs

void Walker::WaitFor(const View& view, float x, const engine::Box& corridor, bool alsoWhatHurts) {
  bool isLike = true, wasLike = true;
  for (float end = time + patience; time < end && IsAlive() && (!isLike || wasLike);) {
    float far = x - She().object().Position().x;
    Step({std::abs(far) < 0.08f ? 0 : far > 0 ? 1 : -1, Care::None, 0});
    wasLike = std::exchange(isLike, view.IsNow(corridor, alsoWhatHurts));
  }
}

/// Repeats what she did then. Returns the next place where she stands, or none if she has died or got stuck.
size_t Walker::Follow(const Leg& leg, size_t from) {
  constexpr float patience = 30;
  for (float end = time + patience; time < end;)
    for (const Act& act : leg.acts)
      for (float actEnd = time + act.seconds; time < actEnd;) {
        Step(act);
        if (isThere()) return goal;
        if (!IsAlive()) return nowhere;
        size_t place = IsOnFirmGround() ? FindPlace() : nowhere;
        if (place != nowhere && place != from) return place;
      }
  return nowhere;
}

bool Walker::PlayOnce(Runs& runs) {
  constexpr float longest = 600;  // seconds
  constexpr float hurry = 5;      // with less patience she looks only where she has failed
  constexpr int practice = 10;    // tries
  constexpr float searchTime = 3000;
  std::vector<Route> routes = FindRoutes();
  float began = time, longestStop = 0;
  for (size_t at = start; at != goal;) {
    if (routes[at].next == nowhere) return SearchFrom(at, searchTime), false;
    float arrived = time;
    Leg& leg = places[at].legs.at(routes[at].next);
    engine::Box corridor = CorridorBetween(places[at].position, places[routes[at].next].position);
    bool alsoWhatHurts = leg.failures % 2 == 0;  // where one look fails, she tries the other
    if (leg.failures > 0 || (patience > hurry && HasDiedOn(corridor)))
      WaitFor(leg.view, places[at].position.x, corridor, alsoWhatHurts);
    size_t found = Follow(leg, at);
    if (found == nowhere || time - began > longest) {
      ++leg.failures;
      runs.failures.push_back(places[at].position);
      if (!IsAlive()) RememberDeath();
      for (int tries = 0; tries < practice; ++tries) Try(at);
      return false;
    }
    longestStop = std::max(longestStop, time - arrived);
    if (routes[found].seconds >= routes[at].seconds) {  // led astray
      ++leg.failures;
      routes = FindRoutes();
    }
    at = found;
  }
  runs.fastest = runs.passed++ ? std::min(runs.fastest, time - began) : time - began;
  runs.longestStop = std::max(runs.longestStop, longestStop);
  return true;
}

Walker::Runs Walker::Play(int count) {
  constexpr float later = 0.37f;  // seconds
  Runs runs;
  for (int i = 0; i < count; ++i) {
    Begin(start);
    for (float end = time + later * static_cast<float>(i); time < end;) Step({0, Care::None, 0});
    PlayOnce(runs);
  }
  Begin(start);
  return runs;
}

bool Walker::Passes() {
  constexpr int longest = 10, lives = 30;
  constexpr float minute = 60;
  bool knowsARoute = false, hasPassed = false;
  for (int i = 0; i < longest && !knowsARoute; ++i) knowsARoute = Explore(minute);
  for (int life = 0; life < lives && !hasPassed; ++life) hasPassed = Play(1).passed > 0;
  return hasPassed;
}

std::vector<Vector3> Walker::FindTraps() {
  constexpr float longest = 6000;
  for (Vector3 ground : below) {
    auto isNear = [&](const Place& place) {  // and no step away, as the bottom of a hole may be
      return Distance(place.position, ground) < placeSize && std::abs(place.position.y - ground.y) < placeSize / 2;
    };
    if (std::none_of(places.begin() + start, places.end(), isNear)) places.push_back({ground});
  }
  Explore(longest);
  Begin(start);
  std::vector<Vector3> traps;
  std::vector<Route> routes = FindRoutes();
  for (size_t i = start; i < places.size(); ++i)
    if (places[i].isSafe && routes[i].next == nowhere) traps.push_back(places[i].position);
  return traps;
}

std::string Walker::Map() const {
  std::string text;
  for (const auto& map : TileMaps::AllTileMaps())
    for (int y = map->Height() - 1; y >= 0; --y, text += '\n')
      for (int x = 0; x < map->Width(); ++x) {
        auto find = [&](int up) { return TileCollision::FindInfo({x, y + up}, *map); };
        auto isSolid = [&](int up) { return find(up) && find(up)->HasAtLeastOneSolidSide(); };
        Vector3 stands = map->CellPosition(x, y) + Vector3(0.2f, 0.6f, 0);
        bool wasHere = std::any_of(places.begin() + start, places.end(),
                                   [&](const Place& place) { return Distance(place.position, stands) < placeSize; });
        bool isFloor =
            isSolid(-1) && !isSolid(0) && !isSolid(1) && !isSolid(2) && !find(-1)->HasAtLeaseOneHurtsTouchSide();
        const auto* info = find(0);
        text += !info                                 ? (wasHere   ? '*'
                                                         : isFloor ? '?'
                                                                   : ' ')
                : info->HasAtLeaseOneHurtsTouchSide() ? '^'
                : info->isSlope                       ? '/'
                : isSolid(0)                          ? '#'
                                                      : '~';
      }
  return text;
}
