#include "objects/sky/PropellerPlatform.h"

#include "support/Level.h"

#include <gtest/gtest.h>

TEST(PropellerPlatform, BeginsItsTimetableWhenItIsMadeUnlessItKeepsStep) {
  Level level({"......", "......", "######"});
  level.Run(1);
  const std::pair<std::string, std::string> clips[] = {
      {R"("keepSync": true)", "idle"},
      {R"("keepSync": false)", "appear"},
      {R"("keepSync": false, "timeOffset": 2.8)", "disappear"},
  };
  for (const auto& [field, clip] : clips) {
    auto& platform = level.Add<PropellerPlatform>(
        R"({"template": "_prefabs/propellerPlatform", "children": [{"name": "platform", "components": [
          {"type": "PropellerPlatform", "stateSlots": [["Appear", 0.6, 0], ["Idle", 2, 0], ["Disappear", 9, 0]], )" +
            field + "}]}]}",
        {});
    level.Run(0.1f);
    EXPECT_TRUE(platform.object().Get<SpriteAnimator>("sprite")->IsPlaying(clip)) << field;
  }
}
