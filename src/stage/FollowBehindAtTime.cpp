#include "stage/FollowBehindAtTime.h"

#include "kit/GameTime.h"

void FollowBehindAtTime::Initialise(float interval, int count) {
  storeNodeInterval = interval;
  nodeCount = count;
  lastStoreNodeTime = -100;
  Clear();
}

void FollowBehindAtTime::AddFollowing(Object& follower, float secondsBehind) {
  following.push_back({&follower, secondsBehind});
}

void FollowBehindAtTime::AddNode() {
  lastStoreNodeTime = GameTime::time;
  nodes.push_back({Flat(object().Position()), lastStoreNodeTime});
  RemoveAllOldNodes();
}

void FollowBehindAtTime::RemoveAllOldNodes() {
  float kept = storeNodeInterval * static_cast<float>(nodeCount);
  while (!nodes.empty() && GameTime::time - nodes.front().time > kept) nodes.pop_front();
}

void FollowBehindAtTime::Clear() {
  nodes.clear();
  following.clear();
}

void FollowBehindAtTime::OnLateStep() {
  if (GameTime::time - lastStoreNodeTime >= storeNodeInterval) AddNode();
  for (const Following& follower : following)
    if (follower.object) follower.object->SetPosition(Vector3(PositionAt(GameTime::time - follower.secondsBehind), 0));
}

Vector2 FollowBehindAtTime::PositionAt(float time) const {
  if (nodes.empty()) return {};
  auto after = std::find_if(nodes.begin(), nodes.end(), [=](const Node& node) { return node.time >= time; });
  if (after == nodes.begin()) return after->position;
  auto before = after - 1;
  if (after == nodes.end()) return before->position;
  return Lerp(before->position, after->position, InverseLerp(before->time, after->time, time));
}
