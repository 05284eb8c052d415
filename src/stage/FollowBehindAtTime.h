#pragma once
#include <deque>

#include "engine/scene/Scene.h"

/// Others follow its object on the same way, each some time behind.
class FollowBehindAtTime : public engine::Component {
 public:
  /// Remembers where it was every so many seconds of game time, so many times back.
  void Initialise(float storeNodeInterval, int nodeCount);
  void AddFollowing(engine::Object& follower, float secondsBehind);
  void AddNode();  // for a place between two intervals that must not be cut
  void Clear();

 protected:
  void OnLateStep() override;

 private:
  struct Node {
    engine::Vector2 position;
    float time;
  };
  struct Following {
    engine::Ref<engine::Object> object;
    float secondsBehind;
  };
  engine::Vector2 PositionAt(float time) const;

  float storeNodeInterval = 0, lastStoreNodeTime = -100;
  int nodeCount = 0;
  std::deque<Node> nodes;  // oldest first
  std::vector<Following> following;
};
