#include "objects/FallingWall.h"

#include "engine/scene/Templates.h"
#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(FallingWall, ClosesBehindHerAndOpensWhenAskedTo) {
  Level level(
      {"##########", "..........", "...1......", "..........", "..........", "..........", ".......2..", "##########"});
  auto& wall = level.Add<FallingWall>("_prefabs/fallingWall", level.At('1'));
  float open = wall.Bounds().Size().y, ceiling = wall.Bounds().Max().y;
  EXPECT_NEAR(ceiling, level.CellCenter(0, 7).y - 0.2f, 0.01f);
  level.Run(1);
  EXPECT_EQ(wall.Bounds().Size().y, open);

  Heroine& heroine = level.AddHeroine('2');
  heroine.MoveToPosition(heroine.object().Position() - Vector3(1, 0, 0));
  level.Drag(0.15f, 0.3f);  // into its zone
  level.Run(0.1f);
  EXPECT_NEAR(wall.Bounds().Size().y, 2.4f, 0.01f) << "at once, though it is still falling";
  level.Run(1);
  level.Drag(-0.9f, 0.5f);
  level.Run(0.5f);
  EXPECT_GT(heroine.object().Position().x, wall.Bounds().Max().x) << "she can't go back";

  heroine.MoveToPosition(heroine.object().Position() + Vector3(1.5f, 0, 0));
  wall.Contract();
  level.Run(2);
  EXPECT_NEAR(wall.Bounds().Size().y, open, 0.01f);
  EXPECT_NEAR(wall.Bounds().Max().y, ceiling, 0.01f);
}

TEST(FallingWall, ReachesAcrossTheRoomFromAnyWall) {
  Level level({"#......#", "#..1...#", "#......#", "########"});
  for (auto [angle, length] : {std::pair{90.0f, 2.4f}, {270.0f, 2.4f}, {180.0f, 10.0f}}) {
    engine::Object* object =
        Instantiate(engine::Templates::Find("_prefabs/fallingWall"), level.At('1'), engine::Turned(angle));
    auto& wall = *object->Get<FallingWall>();
    wall.Expand();
    level.Run(1);
    Vector3 size = wall.Bounds().Size();
    EXPECT_NEAR(std::max(size.x, size.y), length, 0.01f) << angle;
    object->Destroy();
  }
}
