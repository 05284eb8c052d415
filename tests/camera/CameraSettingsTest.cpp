#include "camera/CameraSettings.h"

#include <gtest/gtest.h>

#include "engine/sprites/BoxCollider.h"
#include "support/Level.h"
#include "support/TemporaryContent.h"

using namespace engine;

namespace {

constexpr std::string_view zone = R"({"name": "zone", "tag": "pickup", "components": [
  {"type": "BoxCollider", "size": [2, 4]}, "EmptySprite", "TriggerPickup",
  {"type": "CameraSettings", "playerFollowOffsetX": 1, "playerFollowOffsetY": 3, "behaviour": "NormalAndSave",
   "zoom": true, "zoomTo": 3, "zoomToTime": 0.2}]})";

float HeightAboveHer() {
  return CameraFollow::Instance()->object().Position().y - Heroine::Instance()->object().Position().y;
}

}  // namespace

TEST(CameraSettings, ChangeTheViewEachTimeSheEnters) {
  TemporaryContent content;
  content.Write("resources/_prefabs/cameraZone.json", zone);
  Level level({"....................", "....................", "1.........2.........", "####################"});
  Heroine& heroine = level.AddHeroine('1');
  CameraFollow& camera = level.FollowHeroine();
  level.Add("_prefabs/cameraZone", level.At('2'));
  level.Run(0.5f);
  EXPECT_NEAR(HeightAboveHer(), -1.5f, 0.001f);

  for (int visit = 0; visit < 2; ++visit) {
    while (heroine.object().Position().x < level.At('2').x) level.Drag(0.3f, 0.3f);
    level.Run(4);
    EXPECT_NEAR(HeightAboveHer(), 3, 0.001f) << visit;
    EXPECT_EQ(Camera::Main()->zoom, 3);
    heroine.MoveToPosition(level.At('1') + Vector3(0, 0.4f, 0));
    camera.PlayerFollow({}, true);
    level.Run(0.2f);
    EXPECT_NEAR(HeightAboveHer(), -1.5f, 0.001f) << "nothing happens when she leaves";
  }
  camera.RestoreSettings(true);
  EXPECT_NEAR(HeightAboveHer(), 3, 0.001f) << "the zone saved its view";
}

TEST(CameraSettings, ChangeTheViewAgainWhenHerLifeBeganInTheZone) {
  TemporaryContent content;
  content.Write("resources/_prefabs/cameraZone.json", zone);
  Level level({"....................", "....................", "1.........2.........", "####################"});
  Heroine& heroine = level.AddHeroine('2');
  CameraFollow& camera = level.FollowHeroine();
  level.Add("_prefabs/cameraZone", level.At('2'));
  level.Run(0.5f);
  while (heroine.object().Position().x > level.At('1').x + 0.5f) level.Drag(-0.3f, 0.3f);
  camera.PlayerFollow({}, true);
  while (heroine.object().Position().x < level.At('2').x) level.Drag(0.3f, 0.3f);
  level.Run(4);
  EXPECT_NEAR(HeightAboveHer(), 3, 0.001f);
}
