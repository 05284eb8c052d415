#pragma once
#include "challenges/TreasureMap.h"
#include "support/Walker.h"

/// A walker who takes what lies beside her way, or leaves it, and knows how much time she has. She learns a floor by
/// trying, and then lives on others that were built alike, where all lies there again.
class Gatherer : public Walker {
 public:
  using Errand = TreasureMap::Errand;

  Gatherer(std::function<bool()> isThere, std::vector<TreasureMap::Treasure> treasures);

  void Learn(float seconds);
  /// Where she was lost last, or what she missed.
  void Practise();
  /// What stands on the floor, in an order that is the same on all of them: before one goes, and when the next is
  /// built.
  void NoteThings(const std::vector<Sprite*>& things);
  void RecogniseThings(const std::vector<Sprite*>& things);

  /// One life, from the gate on. True when she came to the end. The errand is what is left of it.
  bool Live(const std::function<Errand()>& errand, const std::function<bool()>& isLost);

 private:
  struct Memory {  // of a way of the map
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
  void AwaitMoment(size_t way);
  void Fetch();
  bool IsOver() const { return isLost && isLost(); }

  TreasureMap map;
  std::vector<Memory> memories;  // one for each way of the map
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
