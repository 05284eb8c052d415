#pragma once
#include <bitset>
#include <set>

#include "support/Walker.h"

/// A walker who takes what lies beside her way, or leaves it, and knows how much time she has. She learns a floor by
/// trying, and then lives on others that were built alike, where all lies there again.
class Gatherer : public Walker {
 public:
  struct Treasure {
    engine::Vector3 place;
    float pearls, skulls = 0;
  };
  struct Errand {
    float count = 0;  // to take, or that she may take at most; 0: she only hurries on
    float seconds = 300;
    bool avoids = false, countsSkulls = false;
  };

  Gatherer(std::function<bool()> isThere, std::vector<Treasure> treasures);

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
  using Taken = std::bitset<1024>;  // by treasure
  struct Path {                     // as she once went
    size_t from, to;
    Leg leg;
    Taken passes;
    std::vector<std::optional<size_t>> things = {};
    float price = 0;  // seconds
  };
  struct Route {
    float price = 1e9f;
    size_t path = nowhere;  // the last one
  };

  void Remember(size_t from, size_t to, const Leg& leg) override;
  void SeekMore(float seconds);
  void TryGently(const std::function<void()>& tries);

  Taken Passed(const std::vector<engine::Vector3>& steps) const;
  Taken TakenNow() const;
  std::vector<Route> FindRoutes(size_t root, size_t Path::*near, size_t Path::*far) const;
  size_t ChoosePath(size_t at, const Errand& now);

  void ComeIn();
  size_t FindFooting();
  void AwaitMoment(const Path& way);
  void Fetch();
  bool IsOver() const { return isLost && isLost(); }

  std::vector<Treasure> treasures;
  std::vector<Path> paths;
  std::map<size_t, int> losses;  // by the place that she set out from
  std::set<size_t> noRest;       // places where she was hurt as she waited
  size_t lostAt = nowhere;

  // This life
  std::function<Errand()> errand;
  std::function<bool()> isLost;
  std::vector<engine::Vector3> steps;
  float lastWait = 0, boldness = 0;  // seconds; so long she goes on without looking
};
