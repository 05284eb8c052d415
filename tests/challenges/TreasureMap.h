#pragma once
#include <bitset>
#include <vector>

#include "engine/maths/Vector.h"

/// What lies on a floor, and the ways past it: plans how she gets what she is asked for, or leaves it, in her time.
class TreasureMap {
 public:
  struct Treasure {
    engine::Vector3 place;
    float worth;
    int trail = -1;   // who takes all of one gets a prize
    float prize = 0;  // of that trail, noted at one of its treasures
  };
  using Taken = std::bitset<1024>;

  struct Errand {
    float count = 0;  // to take, or that she may take at most; 0: she only hurries on
    float seconds = 300;
    bool avoids = false, countsPrizes = false;
  };

  /// From one place to another, as she once went.
  struct Way {
    size_t from, to;
    float seconds;
    Taken passes = {};
    float fear = 0;  // seconds that she would rather walk than go there
    bool isClosed = false;
  };
  struct Plan {
    std::vector<size_t> ways = {};  // the first one last; none: she knows no way
    float seconds = 0;
    Taken takes = {};
  };

  explicit TreasureMap(std::vector<Treasure> treasures);

  const std::vector<Treasure>& Treasures() const { return treasures; }
  Taken Passed(const std::vector<engine::Vector3>& steps) const;
  float Value(const Taken& taken, const Errand& errand) const;  // less than 0 for what she is to leave
  /// The quickest plan that fulfils the errand, or else the one that comes nearest.
  Plan FindPlan(size_t from, size_t goal, const Taken& taken, const Errand& errand) const;

  std::vector<Way> ways;

 private:
  struct Trail {
    Taken treasures = {};
    float prize = 0;
  };
  std::vector<Treasure> treasures;
  std::vector<Trail> trails;
};
