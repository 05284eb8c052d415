#include "stage/SmallBehaviours.h"

#include <gtest/gtest.h>

#include "stage/FollowBehindAtTime.h"
#include "stage/PathMovement.h"
#include "support/Level.h"
#include "support/TemporaryContent.h"

using engine::Scenes::Find;

TEST(FollowBehindAtTime, FollowersTakeTheLeadersPathLater) {
  Level level({"....", "...."});
  engine::Object &leader = *engine::Scenes::New("leader"), &follower = *engine::Scenes::New("follower");
  auto& trail = leader.Add<FollowBehindAtTime>();
  trail.Initialise(0.1f, 10);
  trail.AddFollowing(follower, 0.5f);
  for (int frame = 0; frame < 120; ++frame) {  // right for a second, then up
    leader.SetPosition(frame < 60 ? engine::Vector3(frame / 60.0f, 0, 0) : engine::Vector3(1, (frame - 60) / 60.0f, 0));
    level.Run(1 / 60.0f);
    if (frame < 80) continue;
    engine::Vector3 expected(std::min(1.0f, (frame - 30) / 60.0f), std::max(0.0f, (frame - 90) / 60.0f), 0);
    EXPECT_NEAR(glm::distance(follower.Position(), expected), 0, 0.06f) << frame;
  }
  trail.Clear();
  trail.AddFollowing(follower, 5);
  level.Run(0.5f);
  EXPECT_NEAR(follower.Position().y, 59 / 60.0f, 0.01f) << "waits at the oldest place known";
}

TEST(SmallBehaviours, FindTheirNamedParentsAndPaths) {
  TemporaryContent content;
  content.Write("resources/paths/square.json", R"({"points": [[0, 0], [4, 0], [4, 4]]})");
  content.Write("scenes/behaviours.json", R"({"objects": [
    {"name": "note", "components": ["DestroyOnCreate"]},
    {"name": "lamp", "components": [{"type": "AttachToParentByName", "targetName": "hook"}]},
    {"name": "hook"},
    {"name": "cart", "position": [1, 0], "components": [
      {"type": "PathMovement", "pathName": "paths/square", "isPathStraight": true, "isPathLocal": true,
       "isPathConstantSpeed": true, "velocity": 0.5, "evaluatePath": [[0, 0, 1, 1], [1, 1, 1, 1]],
       "evaluatePathTimeOffset": 0.25}]}]})");
  engine::Scenes::Load("behaviours");
  engine::Frames::Run(0.01f);
  engine::Frames::Run(0.01f);
  EXPECT_EQ(Find("note"), nullptr);
  EXPECT_EQ(Find("lamp")->Parent(), Find("hook"));
  auto& cart = Find("cart")->Require<PathMovement>();
  struct {
    float time;
    engine::Vector3 expected;
  } cases[] = {{0, {3, 0, 0}}, {0.5f, {5, 0, 0}}, {1, {5, 2, 0}}, {1.8f, {2.2f, 0, 0}}};
  for (auto& [time, expected] : cases) EXPECT_NEAR(glm::distance(cart.GetPathPoint(time), expected), 0, 0.01f) << time;
  engine::Frames::Quit();
}
