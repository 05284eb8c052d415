#include "enemies/insects/Dragonfly.h"

#include <gtest/gtest.h>

#include "pickups/TriggerPickup.h"
#include "support/Level.h"

TEST(Dragonfly, LeavesHerTimeToGetAwayWhileItAppears) {
  Level level({"........", "........", "........", ".0......", "########"});
  Heroine& heroine = level.AddHeroine('0');
  Object& group = level.Add(R"({"template": "_prefabs/_enemies/dragonfly", "children": [
      {"name": "appearTrigger", "position": [0, 9]},
      {"name": "dragonfly", "components": [{"type": "Dragonfly", "appearOnTriggered": true, "keepSync": false,
        "nodePositions": [[0.6, 0.8], [2.6, 0.8]], "stateSlots": [["Appearing", 1, 0], ["Moving", 2, 0]]}]}]})",
                            level.At('0'));
  level.Run(0.1f);
  group.Child("appearTrigger")->Require<TriggerPickup>().Pickedup(Side::Left, false);
  EXPECT_FALSE(level.RunUntil(0.9f, [&] { return heroine.IsDying(); }));
  EXPECT_TRUE(level.RunUntil(0.3f, [&] { return heroine.IsDying(); })) << "she stayed";
}
