#include "scenery/Parallax.h"

#include "engine/graphics/Camera.h"
#include "support/Level.h"

#include <gtest/gtest.h>

TEST(Parallax, FollowsTheCameraAtAShareOfItsSpeed) {
  using engine::Vector2;
  struct {
    std::string name, quantity;
    Vector2 place;  // when the camera has gone from (0, 0) to (10, 4)
  } cases[] = {{"still", "[0, 0]", {2, 1}}, {"with the view", "[1, 1]", {10, 4}}, {"far", "[0.5, 0.25]", {6, 1.75f}}};
  for (const auto& [name, quantity, expected] : cases) {
    Level level({"...", "###"});
    engine::Object& camera = engine::Camera::Main()->object();
    camera.SetPosition({0, 0, -10});
    engine::Object& layer =
        level.Add(R"({"components": [{"type": "Parallax", "moveQuantity": )" + quantity + "}]}", {2, 1, 0});
    level.Run(0.1f);
    camera.SetPosition({10, 4, -10});
    level.Run(0.1f);
    EXPECT_NEAR(layer.Position().x, expected.x, 1e-4f) << name;
    EXPECT_NEAR(layer.Position().y, expected.y, 1e-4f) << name;

    // When the world is shifted with the camera, the player sees nothing of it.
    Parallax::OnMainCharacterTeleported(-8, 3);
    camera.SetPosition({2, 7, -10});
    level.Run(0.1f);
    EXPECT_NEAR(layer.Position().x, expected.x - 8, 1e-4f) << name;
    EXPECT_NEAR(layer.Position().y, expected.y + 3, 1e-4f) << name;
  }
}
