#include "engine/scene/Owner.h"

#include <deque>

namespace engine {

namespace {

uint32_t lastSerial = 0;

struct Lives {
  std::deque<Life> all;
  std::vector<Life*> unused;
};

Lives& GetLives() {
  static auto* lives = new Lives;  // outlives every static reference
  return *lives;
}

Life* TakeLife() {
  Lives& lives = GetLives();
  if (lives.unused.empty()) return &lives.all.emplace_back();
  Life* life = lives.unused.back();
  lives.unused.pop_back();
  return life;
}

}  // namespace

Owner::Owner() : life(TakeLife()), serial(++lastSerial) { *life = {serial, this}; }

Owner::~Owner() {
  life->serial = 0;
  GetLives().unused.push_back(life);
}

void Owner::EndLife() {
  destroyed = true;
  life->serial = 0;
}

}  // namespace engine
