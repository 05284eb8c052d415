#include "pickups/SpawnBehaviour.h"

#include "audio/AudioManager.h"
#include "collision/Sprite.h"
#include "effects/FxSprite.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "pickups/BasePickup.h"
#include "pickups/BaseSpawner.h"
#include "pickups/PickupSnakeTrailDot.h"

namespace {

/// Base of those that give the prize when she has picked up the whole group.
class CountingBehaviour : public SpawnBehaviour {
 public:
  explicit CountingBehaviour(BaseSpawner& spawner)
      : SpawnBehaviour(spawner), spawnCount(spawner.CalculateSpawnCount()) {
    SpawnKinds ahead = spawner.kinds;
    for (int i = spawner.pattern.FirstIndex(); i < spawnCount; ++i)
      if (BasePickup::IsPickup(ahead.Draw(i))) ++pickupRemainingCount;
  }

  void Update() override {
    SpawnMore();
    if (pickupRemainingCount == 0 && spawner.OwesPrize()) spawner.SpawnPrize();
  }

  void OnPickedUp(BasePickup&) override { --pickupRemainingCount; }

 protected:
  virtual void SpawnMore() = 0;
  Spawnable* Spawn(int index) {
    return spawner.Spawn(index,
                         spawner.pattern.PositionOf(index, spawnCount, spawner.SpawnPoint(), spawner.WaveTime()));
  }

  const int spawnCount;
  int pickupRemainingCount = 0;
};

class Instantaneous : public CountingBehaviour {
 public:
  using CountingBehaviour::CountingBehaviour;
  bool HasFinishedSpawning() const override { return hasSpawned; }

 private:
  void SpawnMore() override {
    if (std::exchange(hasSpawned, true)) return;
    for (int i = spawner.pattern.FirstIndex(); i < spawnCount; ++i) Spawn(i);
  }

  bool hasSpawned = false;
};

class Consecutive : public CountingBehaviour {
 public:
  using CountingBehaviour::CountingBehaviour;
  bool HasFinishedSpawning() const override { return spawnedCount >= spawnCount; }

  void OnPickedUp(BasePickup& pickup) override {
    CountingBehaviour::OnPickedUp(pickup);
    if (&pickup == lastSpawned && !HasFinishedSpawning() && spawner.IsSpawningEnabled() &&
        spawner.pattern.spawnNextWhenLastWasPickedUp)
      SpawnNext();
  }

 private:
  void SpawnMore() override {
    if (!HasFinishedSpawning() && GameTime::time - lastSpawnedTime > spawner.pattern.spawnInterval) SpawnNext();
  }

  // A gap in the group takes no time, except between tile centres, where it keeps the beat.
  void SpawnNext() {
    bool isInBeat = spawner.pattern.spawnBehaviour == SpawnPattern::SpawnBehaviours::TileCenters;
    lastSpawnedTime = GameTime::time;
    Spawnable* spawned = nullptr;
    do {
      int index = spawnedCount++;
      if (index < spawner.pattern.FirstIndex()) return;
      spawned = Spawn(index);
    } while (!spawned && !isInBeat && !HasFinishedSpawning());
    if (auto* pickup = spawned ? spawned->Get<BasePickup>() : nullptr) lastSpawned = pickup;
  }

  int spawnedCount = 0;
  float lastSpawnedTime = -100;  // game time
  Ref<BasePickup> lastSpawned;
};

/// A train of pickups. They come in one after another at the beginning of the track, then run along it, lap after lap.
class SnakeAutoAdvance : public CountingBehaviour {
 public:
  using CountingBehaviour::CountingBehaviour;
  bool HasFinishedSpawning() const override { return pickupRemainingCount <= 0; }

  void OnPickedUp(BasePickup& pickup) override {
    CountingBehaviour::OnPickedUp(pickup);
    OnGone(pickup);
  }
  void OnGone(BasePickup& pickup) override {
    std::erase_if(cars, [&](const Car& car) { return car.pickup == &pickup; });
  }

 private:
  struct Car {
    Ref<BasePickup> pickup;
    float start;     // how far the train had come
    Vector3 offset;  // from the track
  };

  void SpawnMore() override {
    const SpawnPattern& pattern = spawner.pattern;
    constexpr float pace = 1.1f;
    if (!pattern.Track()) return;
    for (; spawnedCount < pattern.snakeLength && travelled >= NextStart(); ++spawnedCount) Enter();
    float before = travelled;
    travelled += std::abs(pattern.snakeAutoAdvanceSpeed) / pattern.Track()->Length() * pace * GameTime::deltaTime;
    for (size_t i = 0; i < cars.size();) {
      size_t count = cars.size();
      Move(cars[i], before);
      if (cars.size() == count) ++i;  // else it has gone
    }
  }

  float NextStart() const { return static_cast<float>(spawnedCount) * spawner.pattern.spawnInterval; }

  void Enter() {
    Vector3 offset = spawner.pattern.RandomRadiusDisplacement();
    float start = NextStart();
    Spawnable* spawned = spawner.Spawn(spawnedCount, PositionAfter(travelled - start) + offset);
    if (auto* pickup = spawned ? spawned->Get<BasePickup>() : nullptr) cars.push_back({pickup, start, offset});
  }

  void Move(const Car& car, float before) {
    float laps = travelled - car.start;
    int lapsBeforeDisappear = spawner.pattern.snakeAutoAdvanceLoopsBeforeDisappear;
    if (lapsBeforeDisappear > 0 && laps >= static_cast<float>(lapsBeforeDisappear)) return car.pickup->Disappear();
    Object& object = car.pickup->object();
    Vector3 from = object.Position(), to = PositionAfter(laps) + car.offset;
    object.SetPosition(to);
    if (!spawner.pattern.Track()->IsLooping() && std::floor(laps) != std::floor(before - car.start))
      Jump(object, from, to);
  }

  /// From one end of the track to the other.
  void Jump(const Object& object, Vector3 from, Vector3 to) const {
    if (auto* sprite = object.Get<Sprite>()) sprite->ResetCollisionBoundsAfterMoving();
    if (spawner.appearCloud == BaseSpawner::AppearClouds::None) return;
    FxSprite::Spawn(from, FxSprite::Clips::PickupDisappear, true, -1);
    FxSprite::Spawn(to, FxSprite::Clips::PickupAppearSmall, true, -1);
    AudioManager::PlayPickupSpawnAudioClip();
  }

  Vector3 PositionAfter(float laps) const {
    const SpawnPattern& pattern = spawner.pattern;
    float t = pattern.Track()->IsLooping() ? laps : laps - std::floor(laps);
    return pattern.PositionAlongTrack(pattern.snakeAutoAdvanceSpeed < 0 ? 1 - t : t, spawner.WaveTime());
  }

  float travelled = 0;  // laps of the foremost
  int spawnedCount = 0;
  std::vector<Car> cars;
};

/// Pickups on tile centres, one after another. Where she picks one up, others appear ahead of it, and dots show the
/// way.
class Snake : public SpawnBehaviour {
 public:
  explicit Snake(BaseSpawner& spawner) : SpawnBehaviour(spawner), spawnCount(spawner.CalculateSpawnCount()) {}
  bool HasFinishedSpawning() const override { return missedCount >= spawner.pattern.snakeLength; }

  void Update() override {
    if (grownLength > 0 || !spawner.pattern.Track()) return;
    SpawnAfter(0);
    grownLength = 1;
  }

  void OnPickedUp(BasePickup& pickup) override {
    auto k = static_cast<size_t>(Find(pickup) - segments.begin());
    if (k == segments.size()) return;  // it was the prize
    if (spawner.IsSpawningEnabled() && spawner.pattern.spawnNextWhenLastWasPickedUp) {
      SpawnAfter(k);
      if (grownLength < spawner.pattern.snakeLength) {
        SpawnAfter(k);
        ++grownLength;
      }
    }
    OnGone(pickup);
  }

  void OnGone(BasePickup& pickup) override {
    auto segment = Find(pickup);
    if (segment == segments.end()) return;
    segments.erase(segment);
    ShowTrail();
  }

  void HideTrail() override {
    for (const auto& dot : std::exchange(dots, {}))
      if (dot) dot->DespawnOrDestroy();
  }

 private:
  struct Segment {
    int place;
    Ref<BasePickup> pickup;  // none: a gap in the group
  };

  std::vector<Segment>::iterator Find(const BasePickup& pickup) {
    return std::find_if(segments.begin(), segments.end(),
                        [&](const Segment& segment) { return segment.pickup == &pickup; });
  }

  /// In the next gap behind a segment, or ahead of them all; -1 at the end of the track.
  int FindEmptyPlaceAfter(size_t k) const {
    if (segments.empty()) return 0;
    for (size_t i = k; i + 1 < segments.size(); ++i)
      if (segments[i].place + 1 < segments[i + 1].place) return segments[i].place + 1;
    int next = segments.back().place + 1;
    return next < spawnCount ? next : -1;
  }

  // At the end of the track she has to pick up all that are left to earn the prize.
  void SpawnAfter(size_t k) {
    int place = FindEmptyPlaceAfter(k);
    if (place < 0) {
      if (++missedCount == spawner.pattern.snakeLength && spawner.kinds.IsPrizePrefabNotNone()) spawner.SpawnPrize();
      return;
    }
    Spawnable* spawned = spawner.Spawn(spawnedCount++, PositionOf(place));
    auto* pickup = spawned ? spawned->Get<BasePickup>() : nullptr;
    auto next =
        std::find_if(segments.begin(), segments.end(), [=](const Segment& other) { return other.place >= place; });
    segments.insert(next, {place, pickup});
    ShowTrail();
    if (!pickup) SpawnAfter(static_cast<size_t>(place));
  }

  Vector3 PositionOf(int place) const { return spawner.pattern.PositionOf(place, spawnCount, {}, spawner.WaveTime()); }

  void ShowTrail() {
    constexpr int mostAhead = 5;
    HideTrail();
    if (segments.empty()) return;
    auto show = [&](int from, int to) {
      for (int place = from; place < to; ++place) dots.push_back(PickupSnakeTrailDot::Spawn(PositionOf(place), place));
    };
    for (size_t i = 0; i + 1 < segments.size(); ++i) show(segments[i].place + 1, segments[i + 1].place);
    int ahead = segments.back().place + 1;
    show(ahead, std::min(ahead + dotsAheadCount, spawnCount));
    dotsAheadCount = std::min(mostAhead, dotsAheadCount + 1);
  }

  const int spawnCount;
  int spawnedCount = 0, grownLength = 0, missedCount = 0, dotsAheadCount = 0;
  std::vector<Segment> segments;  // by place
  std::vector<Ref<PickupSnakeTrailDot>> dots;
};

}  // namespace

std::unique_ptr<SpawnBehaviour> SpawnBehaviour::Make(BaseSpawner& spawner) {
  using enum SpawnPattern::SpawnBehaviours;
  const SpawnPattern& pattern = spawner.pattern;
  if (pattern.spawnBehaviour != Normal && !pattern.Track())
    Logging::LogError("spawner expecting a tiletrack doesn't have one: " + spawner.object().name);
  if (pattern.spawnBehaviour == Snake) return std::make_unique<::Snake>(spawner);
  if (pattern.spawnBehaviour == SnakeAutoAdvance) return std::make_unique<::SnakeAutoAdvance>(spawner);
  if (pattern.spawnInterval == 0) return std::make_unique<Instantaneous>(spawner);
  return std::make_unique<Consecutive>(spawner);
}
