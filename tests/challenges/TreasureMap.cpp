#include "challenges/TreasureMap.h"

#include <algorithm>
#include <map>
#include <optional>
#include <queue>

using engine::Vector3;

TreasureMap::TreasureMap(std::vector<Treasure> found) : treasures(std::move(found)) {
  for (size_t i = 0; i < treasures.size(); ++i) {
    if (treasures[i].trail < 0) continue;
    auto number = static_cast<size_t>(treasures[i].trail);
    trails.resize(std::max(trails.size(), number + 1));
    trails[number].treasures.push_back(i);
    trails[number].prize += treasures[i].prize;
  }
}

TreasureMap::Taken TreasureMap::Passed(const std::vector<Vector3>& steps) const {
  constexpr float aside = 0.33f, above = 0.65f;  // as far as her box and a pearl's reach
  Taken passed;
  for (Vector3 step : steps)
    for (size_t i = 0; i < treasures.size(); ++i) {
      Vector3 away = glm::abs(treasures[i].place - step);
      if (away.x < aside && away.y < above) passed.set(i);
    }
  return passed;
}

float TreasureMap::Value(const Taken& taken, const Errand& errand) const {
  constexpr float hope = 0.3f;  // for a trail that is not whole yet
  if (taken.none()) return 0;
  float value = 0;
  for (const Trail& trail : trails) {
    auto found = std::ranges::count_if(trail.treasures, [&](size_t i) { return taken.test(i); });
    float share = static_cast<float>(found) / static_cast<float>(trail.treasures.size());
    if (errand.countsPrizes)
      value += share == 1 ? 1 : hope * share;
    else if (share == 1 && !errand.avoids)
      value += trail.prize;
  }
  for (size_t i = 0; i < treasures.size() && !errand.countsPrizes; ++i) {
    bool goesByItself = errand.avoids && treasures[i].trail >= 0;
    if (taken.test(i) && !goesByItself) value += treasures[i].worth;
  }
  return errand.avoids ? -value : value;
}

namespace {

using Errand = TreasureMap::Errand;
using Taken = TreasureMap::Taken;
using Path = TreasureMap::Path;

constexpr float never = 1e9f;

/// Numbers with their prices, the cheapest first.
using Queue = std::priority_queue<std::pair<float, size_t>, std::vector<std::pair<float, size_t>>, std::greater<>>;

/// Finds one plan. She goes from ledge to ledge and can't come back, so each is dealt with by itself: there she takes
/// one treasure after another, always the best one near, and after each of them she might as well go on.
class Planner {
 public:
  Planner(const TreasureMap& map, const Errand& errand, size_t from, size_t goal)
      : map(map), errand(errand), goal(goal) {
    size_t count = std::max(from, goal) + 1;
    for (const Path& path : map.paths) count = std::max({count, path.from + 1, path.to + 1});
    pathsFrom.resize(count), pathsTo.resize(count);
    for (size_t i = 0; i < map.paths.size(); ++i) {
      if (map.paths[i].isClosed) continue;
      pathsFrom[map.paths[i].from].push_back(i);
      pathsTo[map.paths[i].to].push_back(i);
    }
    FindLedges();
    FindTimes();
  }

  TreasureMap::Plan Run(size_t from, const Taken& taken) const {
    constexpr size_t mostStages = 50000;  // a second's work; beyond that she makes do with what she has found
    float before = map.Value(taken, errand), needed = errand.avoids ? -errand.count : errand.count;
    float more = errand.countsPrizes ? 0.02f : 1;  // worth another plan
    float limit = std::max(errand.seconds, timeToGoal[from] + 0.1f);
    std::vector<float> best(pathsFrom.size(), -never);
    std::map<size_t, std::vector<Tour>> toursFrom;
    std::vector<Stage> stages{{{from}, taken}};
    Queue open;
    open.push({0, 0});
    std::optional<size_t> chosen;
    while (!open.empty() && stages.size() < mostStages) {
      size_t number = open.top().second;
      open.pop();
      const Stage stage = stages[number];
      size_t at = stage.all.at;
      if (best[at] > -never && stage.value < best[at] + more) continue;
      best[at] = stage.value;
      if (at == goal) {
        chosen = number;
        if (stage.value >= needed) break;
        continue;
      }
      auto [tours, isNew] = toursFrom.try_emplace(at);
      if (isNew) tours->second = FindTours(at, stage.taken);
      for (const Tour& tour : tours->second) {
        Stage next{Join(stage.all, tour), stage.taken | tour.passes};
        next.value = map.Value(next.taken, errand) - before;
        if (next.all.seconds + timeToGoal[tour.at] > limit) continue;
        if (best[tour.at] > -never && next.value < best[tour.at] + more) continue;
        open.push({next.all.felt, stages.size()});
        stages.push_back(std::move(next));
      }
    }
    if (!chosen) return {};
    const Stage& last = stages[*chosen];
    return {{last.all.paths.rbegin(), last.all.paths.rend()}, last.all.seconds, last.taken};
  }

 private:
  struct Tour {
    size_t at;
    std::vector<size_t> paths = {};
    float seconds = 0, felt = 0;
    Taken passes = {};
  };
  struct Stage {
    Tour all;
    Taken taken;
    float value = 0;
  };

  static Tour Join(Tour tour, const Tour& next) {
    tour.at = next.at;
    tour.paths.insert(tour.paths.end(), next.paths.begin(), next.paths.end());
    tour.seconds += next.seconds, tour.felt += next.felt;
    tour.passes |= next.passes;
    return tour;
  }

  static float Felt(const Path& path) { return path.seconds + path.fear; }

  /// Joins places into ledges: between those of one ledge she can walk to and fro.
  void FindLedges() {
    auto reach = [&](size_t from, const std::vector<std::vector<size_t>>& next, size_t Path::*end) {
      std::vector<bool> found(next.size());
      std::vector<size_t> open{from};
      found[from] = true;
      while (!open.empty()) {
        size_t at = open.back();
        open.pop_back();
        for (size_t path : next[at])
          if (size_t there = map.paths[path].*end; !found[there]) found[there] = true, open.push_back(there);
      }
      return found;
    };
    constexpr size_t none = SIZE_MAX;
    ledges.resize(pathsFrom.size(), none);
    for (size_t i = 0; i < ledges.size(); ++i) {
      if (ledges[i] != none) continue;
      auto ahead = reach(i, pathsFrom, &Path::to), behind = reach(i, pathsTo, &Path::from);
      for (size_t other = i; other < ledges.size(); ++other)
        if (ahead[other] && behind[other]) ledges[other] = i;
    }
  }

  void FindTimes() {
    timeToGoal.resize(pathsFrom.size(), never);
    timeToGoal[goal] = 0;
    Queue open;
    open.push({0, goal});
    while (!open.empty()) {
      auto [time, at] = open.top();
      open.pop();
      if (time > timeToGoal[at]) continue;
      for (size_t i : pathsTo[at])
        if (const Path& path = map.paths[i]; time + path.seconds < timeToGoal[path.from])
          open.push({timeToGoal[path.from] = time + path.seconds, path.from});
    }
  }

  /// All tours from a place that end as soon as she has left its ledge.
  std::vector<Tour> FindTours(size_t from, const Taken& taken) const {
    constexpr int mostFinds = 60;
    std::vector<Tour> tours;
    for (float care : errand.avoids ? std::vector<float>{0, 0.02f, 0.1f, 0.5f, 3} : std::vector<float>{0}) {
      std::optional<Tour> tour = Tour{from};
      for (int finds = 0; tour && finds < mostFinds; ++finds) tour = GoOn(*tour, care, taken, tours);
    }
    return tours;
  }

  /// Adds the tours that leave the ledge now. Returns the one on to the next treasure, if any is worth it.
  std::optional<Tour> GoOn(const Tour& tour, float care, const Taken& taken, std::vector<Tour>& tours) const {
    constexpr float prizeInPearls = 30, haste = 0.3f;
    Taken had = taken | tour.passes;
    bool takes = !errand.avoids && errand.count > 0;
    float value = takes ? map.Value(had, errand) : 0, bestRate = 0;
    std::optional<size_t> best;
    std::vector<float> prices(pathsFrom.size(), never);
    std::vector<size_t> cameBy(pathsFrom.size()), exits;
    prices[tour.at] = 0;
    Queue open;
    open.push({0, tour.at});
    while (!open.empty()) {
      auto [price, at] = open.top();
      open.pop();
      if (price > prices[at]) continue;
      for (size_t i : pathsFrom[at]) {
        const Path& path = map.paths[i];
        if (ledges[path.to] != ledges[tour.at]) {
          exits.push_back(i);
          continue;
        }
        float sum = price + Felt(path);
        if (care > 0) sum -= care * (errand.countsPrizes ? prizeInPearls : 1) * map.Value(path.passes & ~had, errand);
        if (takes && (path.passes & ~had).any())
          if (float rate = (map.Value(had | path.passes, errand) - value) / (sum + haste); rate > bestRate)
            bestRate = rate, best = i;
        if (sum < prices[path.to]) prices[path.to] = sum, cameBy[path.to] = i, open.push({sum, path.to});
      }
    }
    auto extend = [&](size_t last) {
      std::vector<size_t> steps{last};
      while (map.paths[steps.back()].from != tour.at) steps.push_back(cameBy[map.paths[steps.back()].from]);
      Tour longer = tour;
      for (; !steps.empty(); steps.pop_back()) {
        const Path& path = map.paths[steps.back()];
        longer = Join(std::move(longer), {path.to, {steps.back()}, path.seconds, Felt(path), path.passes});
      }
      return longer;
    };
    for (size_t exit : exits) tours.push_back(extend(exit));
    if (!best) return {};
    return extend(*best);
  }

  const TreasureMap& map;
  const Errand& errand;
  size_t goal;
  std::vector<std::vector<size_t>> pathsFrom, pathsTo;  // by place
  std::vector<size_t> ledges;
  std::vector<float> timeToGoal;
};

}  // namespace

TreasureMap::Plan TreasureMap::FindPlan(size_t from, size_t goal, const Taken& taken, const Errand& errand) const {
  return Planner(*this, errand, from, goal).Run(from, taken);
}
