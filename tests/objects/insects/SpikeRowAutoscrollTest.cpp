#include "objects/insects/SpikeRowAutoscroll.h"

#include <gtest/gtest.h>

#include "camera/CameraFollow.h"
#include "engine/scene/Templates.h"
#include "kit/MiscMethods.h"
#include "support/Level.h"

// The row moves with the view, while its thorns seem to stand still in the world.
TEST(SpikeRowAutoscroll, FollowsTheViewWhileItsThornsStandStill) {
  constexpr float period = 6.4f;
  Level level({60, std::string(100, '.')});
  engine::Camera& camera = *engine::Camera::Main();
  auto* corner = MiscMethods::FindCameraAnchorComponent(engine::Anchor::LowerRight, camera.object());
  engine::Object& holder = *engine::Instantiate(engine::Templates::Find("_prefabs/spikeRowAutoscroll"), {},
                                                engine::unturned, &corner->object());
  holder.SetLocalPosition({});
  auto& row = *holder.GetBelow<SpikeRowAutoscroll>();
  level.Run(1);
  EXPECT_TRUE(row.IsHidden());

  SpikeRowAutoscroll::Appear(SpikeRowAutoscroll::Groups::TopOnly);
  level.Run(0.1f);
  EXPECT_TRUE(row.IsHidden()) << "it is at the bottom";
  SpikeRowAutoscroll::Appear(SpikeRowAutoscroll::Groups::All);
  level.Run(1);
  auto place = [&] { return engine::Repeat(row.object().Position().x, period); };
  float before = place(), view = camera.View().center.x;
  camera.object().SetPosition(camera.object().Position() + Vector3{3, 0, 0});
  level.Run(0.1f);
  EXPECT_GT(camera.View().center.x, view + 2);
  EXPECT_NEAR(place(), before, 0.06f);
  EXPECT_LT(row.Bounds().Min().x, camera.View().Min().x);
  EXPECT_GT(row.Bounds().Max().x, camera.View().Max().x - 0.3f);

  SpikeRowAutoscroll::Appear(SpikeRowAutoscroll::Groups::All);
  level.Run(0.1f);
  EXPECT_LT(row.Bounds().Max().x, camera.View().Max().x - 3) << "it slides in again";
  level.Run(1);
  EXPECT_GT(row.Bounds().Max().x, camera.View().Max().x - 0.3f);

  SpikeRowAutoscroll::Disappear(SpikeRowAutoscroll::Groups::All);
  level.Run(1);
  EXPECT_TRUE(row.IsHidden());
}
