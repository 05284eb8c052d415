#pragma once
#include "challenges/TreasureMap.h"
#include "support/Walker.h"

/// A walker who takes the treasures beside her path, or leaves them, and knows how much time she has. She learns a
/// floor by trying, and then plays others that were built just like it, where everything lies in its place again.
class Gatherer : public Walker {
 public:
  using Errand = TreasureMap::Errand;

  Gatherer(std::function<bool()> isThere, std::vector<TreasureMap::Treasure> treasures, uint32_t seed);

  void Learn(float seconds);
  /// Tries things out where she lost her last life, or near the treasures that she missed.
  void Practise();
  /// Carries her memory of moving things over to the next floor: call the first before a floor goes, the second once
  /// the next is built, with the things of each floor in the same order.
  void NoteThings(const std::vector<Sprite*>& things);
  void RecogniseThings(const std::vector<Sprite*>& things);

  /// Plays one life, from the gate on; true when she reaches the end. `errand` tells what is left to do.
  bool Live(const std::function<Errand()>& errand, const std::function<bool()>& isLost);

 private:
  struct Memory {  // of a path of the map
    Leg leg;
    bool isGreedy;  // she steered onto what lay below her as she fell
    std::vector<std::optional<size_t>> things = {};
  };

  void Step(const Act& act) override;
  void Remember(size_t from, size_t to, const Leg& leg) override;
  int SteerOntoTreasure(int direction) const;
  void SeekMore(float seconds);
  void TryGently(const std::function<void()>& tries);

  TreasureMap::Plan FindPlan(size_t from, const TreasureMap::Taken& taken, const Errand& errand);
  TreasureMap::Taken TakenNow() const;

  void ComeIn();
  void Linger();
  size_t FindFooting();
  void AwaitMoment(size_t path);
  void Fetch();
  bool IsOver() const { return isLost && isLost(); }

  TreasureMap map;
  std::vector<Memory> memories;  // one for each path of the map
  std::map<size_t, int> losses;  // by the place that she set out from
  std::set<size_t> noRest;       // places where she was hurt as she waited
  size_t lostAt = nowhere;
  bool isGreedy = false;
  float lastHeight = 0;

  // This life
  std::function<Errand()> errand;
  std::function<bool()> isLost;
  std::vector<engine::Vector3> steps;
  float lastWait = 0, boldness = 0;  // seconds; so long she goes on without looking
};
