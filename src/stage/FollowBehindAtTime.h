#pragma once
#include <deque>

#include "kit/Platform.h"

/// Lets other objects follow its own along the same path, each some time behind.
class FollowBehindAtTime : public Component {
 public:
  /// Remembers where it was every `storeNodeInterval` seconds of game time, for the last `nodeCount` times.
  void Initialise(float storeNodeInterval, int nodeCount);
  void AddFollowing(Object& follower, float secondsBehind);
  void AddNode();  // remembers this place, so that a bend is not cut short
  void RemoveAllOldNodes();
  void Clear();

 protected:
  void OnLateStep() override;

 private:
  struct Node {
    Vector2 position;
    float time;
  };
  struct Following {
    Ref<Object> object;
    float secondsBehind;
  };
  Vector2 PositionAt(float time) const;

  float storeNodeInterval = 0, lastStoreNodeTime = -100;
  int nodeCount = 0;
  std::deque<Node> nodes;  // oldest first
  std::vector<Following> following;
};
