#include "camera/ActionArea.h"

#include "engine/sprites/BoxCollider.h"
#include "support/Level.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(ActionArea, SwitchesOffObjectsFarFromTheCamera) {
  Level level({"#"});
  Object& camera = *Scenes::Find("camera");
  Object* rock = Scenes::New("rock");
  rock->Add<BoxCollider>();
  auto& element = rock->Add<ActionAreaElement>();
  Scenes::New("action area")->Add<ActionArea>();
  bool wasOnWhenNotified = false;
  element.SetOnLeftActiveAreaMethod({rock, [&](ActionAreaElement&) { wasOnWhenNotified = rock->IsActive(); }});
  constexpr float halfWidth = 38.4f / 2, halfBox = 0.9f;  // with its margin

  struct {
    float cameraX;
    bool isOn;
  } steps[] = {{halfWidth + halfBox - 0.1f, true}, {halfWidth + halfBox + 0.1f, false}, {-10, true}};
  for (auto [x, isOn] : steps) {
    camera.SetPosition({x, 0, -10});
    level.Run(9 / 60.0f);  // each element is checked every eighth frame
    EXPECT_EQ(rock->IsActive(), isOn) << x;
  }
  EXPECT_TRUE(wasOnWhenNotified);
}

TEST(ActionArea, AuthoredBoxesTurnWithTheirObjects) {
  constexpr std::string_view beam = R"({"children": [{"name": "beam", "angle": 90, "components": [
    {"type": "ActionAreaElement", "bounds": [[5, 0], [10, 1]]}]}]})";
  Level level({"#"});
  Box box = level.Add<ActionAreaElement>(beam, {}).Bounds();
  EXPECT_NEAR(box.Max().y, 10, 0.01f);
  EXPECT_NEAR(box.Size().x, 1, 0.01f);
}

TEST(ActionArea, MeasuredBoxesLieRoundTheirThingsInMirroredPiecesToo) {
  Level level({"#"});
  Object* row = Scenes::New("row");
  Scenes::New("head", {-5, 0, 0}, row)->Add<BoxCollider>();  // already mirrored
  auto& element = row->Add<ActionAreaElement>();
  constexpr bool flip = true;
  element.OnPlaceChunk({flip, {}});
  EXPECT_NEAR(element.Bounds().center.x, -5, 0.01f);
}
