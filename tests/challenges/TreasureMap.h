#pragma once
#include <bitset>
#include <vector>

#include "engine/maths/Vector.h"

/// A map of the treasures on a floor and the paths that pass them. It plans how she takes what she is asked for, or
/// avoids it, in the time that she has.
class TreasureMap {
 public:
  struct Treasure {
    engine::Vector3 place;
    float worth;
    int trail = -1;   // taking all of a trail earns a prize
    float prize = 0;  // of that trail, noted at one of its treasures
  };
  using Taken = std::bitset<1024>;

  struct Errand {
    float count = 0;  // how much to take, or to take at most; 0: she only hurries on
    float seconds = 300;
    bool avoids = false, countsPrizes = false;
  };

  /// A path from one place to another, as she once took it.
  struct Path {
    size_t from, to;
    float seconds;
    Taken passes = {};
    float fear = 0;  // seconds that she would rather walk than go there
    bool isClosed = false;
  };
  struct Plan {
    std::vector<size_t> paths = {};  // in reverse order; empty if she knows none
    float seconds = 0;
    Taken takes = {};
  };

  explicit TreasureMap(std::vector<Treasure> treasures);

  const std::vector<Treasure>& Treasures() const { return treasures; }
  Taken Passed(const std::vector<engine::Vector3>& steps) const;
  float Value(const Taken& taken, const Errand& errand) const;  // negative for treasures that she is to avoid
  /// The quickest plan that fulfils the errand, or else the one that comes nearest.
  Plan FindPlan(size_t from, size_t goal, const Taken& taken, const Errand& errand) const;

  std::vector<Path> paths;

 private:
  struct Trail {
    std::vector<size_t> treasures = {};
    float prize = 0;
  };
  std::vector<Treasure> treasures;
  std::vector<Trail> trails;
};
