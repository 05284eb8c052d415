#include "camera/CameraSettings.h"

#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/sprites/BoxCollider.h"
#include "support/Level.h"

using namespace engine;

namespace {

constexpr std::string_view zone = R"({"name": "zone", "tag": "pickup", "components": [
  {"type": "BoxCollider", "size": [2, 4]}, "EmptySprite", "TriggerPickup",
  {"type": "CameraSettings", "playerFollowOffsetX": 1, "playerFollowOffsetY": 3, "behaviour": "NormalAndSave",
   "zoom": true, "zoomTo": 3, "zoomToTime": 0.2}]})";

/// A zone at the mark 2, and a heroine who begins her life at a mark.
struct Zone : Level {
  explicit Zone(char start)
      : Level({"....................", "....................", "1.........2.........", "####################"}),
        heroine(AddHeroine(start)) {
    Add(zone, At('2'));
    Run(0.5f);
  }
  float HeightAboveHer() const { return camera.object().Position().y - heroine.object().Position().y; }

  Heroine& heroine;
  CameraFollow& camera = FollowHeroine();
};

}  // namespace

TEST(CameraSettings, ChangeTheViewEachTimeSheEnters) {
  Zone level('1');
  EXPECT_NEAR(level.HeightAboveHer(), -1.5f, 0.001f);

  for (int visit = 0; visit < 2; ++visit) {
    while (level.heroine.object().Position().x < level.At('2').x) level.Drag(0.3f, 0.3f);
    level.Run(4);
    EXPECT_NEAR(level.HeightAboveHer(), 3, 0.001f) << visit;
    EXPECT_EQ(Camera::Main()->zoom, 3);
    level.heroine.MoveToPosition(level.At('1') + Vector3(0, 0.4f, 0));
    level.camera.PlayerFollow({}, true);
    level.Run(0.2f);
    EXPECT_NEAR(level.HeightAboveHer(), -1.5f, 0.001f) << "nothing happens when she leaves";
  }
  level.camera.RestoreSettings(true);
  EXPECT_NEAR(level.HeightAboveHer(), 3, 0.001f) << "the zone saved its view";
}

TEST(CameraSettings, LookAheadOnNarrowScreensOnly) {
  for (auto [kind, lead] : {std::pair(Device::Kind::Phone, 1), {Device::Kind::Editor, 1}, {Device::Kind::Desktop, 0}}) {
    Device::SetPlatform(kind);
    Zone level('2');
    EXPECT_NEAR(level.camera.WantToSeparateFromMainCharacter().x, lead, 0.001f) << static_cast<int>(kind);
  }
  Device::SetPlatform(Device::Kind::Phone);
}

TEST(CameraSettings, ChangeTheViewAgainWhenHerLifeBeganInTheZone) {
  Zone level('2');
  while (level.heroine.object().Position().x > level.At('1').x + 0.5f) level.Drag(-0.3f, 0.3f);
  level.camera.PlayerFollow({}, true);
  while (level.heroine.object().Position().x < level.At('2').x) level.Drag(0.3f, 0.3f);
  level.Run(4);
  EXPECT_NEAR(level.HeightAboveHer(), 3, 0.001f);
}
