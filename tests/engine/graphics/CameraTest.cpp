#include "engine/graphics/Camera.h"

#include <gtest/gtest.h>

#include "engine/graphics/CameraAnchor.h"

using namespace engine;

class CameraTest : public testing::Test {
 protected:
  CameraTest() : object(*Scenes::New("camera", {10, 20, -10})), camera(object.Add<Camera>()) {
    camera.overrides = {{"other", 100, 100, 3, {}}, {"phone", 1080, 2340, 7, {14, 0}}};
  }
  ~CameraTest() override { object.DestroyNow(); }

  Object& object;
  Camera& camera;
};

TEST_F(CameraTest, ShowsTheScreensPixelsByZoomAndOverride) {
  EXPECT_EQ(camera.Override(), nullptr) << "before it is asked to choose";
  EXPECT_NEAR(camera.View().Size().x, 54, 1e-3f);
  camera.UpdateMatrix();
  EXPECT_EQ(camera.Override()->name, "phone");
  EXPECT_NEAR(camera.View().Size().x, 7.714f, 1e-3f);
  EXPECT_NEAR(camera.View().Size().y, 16.714f, 1e-3f);
  EXPECT_NEAR(camera.View().center.x, 9.9f, 1e-3f) << "14 pixels of a seventh of 0.05 units to the left";
  camera.zoom = 2;
  EXPECT_NEAR(camera.View().Size().x, 3.857f, 1e-3f);
  camera.SetHalfHeight(4);
  EXPECT_NEAR(camera.View().Size().y, 8, 1e-4f);
}

TEST_F(CameraTest, ConvertsPixelsToTheWorldAndBack) {
  camera.UpdateMatrix();
  Vector3 world = camera.ToWorld({270, 1755});
  EXPECT_NEAR(camera.ToView(world).x, 0.25f, 1e-4f);
  EXPECT_NEAR(camera.ToView(world).y, 0.75f, 1e-4f);
  auto planes = camera.Planes();
  auto distance = [&](int i) {
    return glm::dot(planes[static_cast<size_t>(i)].normal, world) + planes[static_cast<size_t>(i)].distance;
  };
  EXPECT_NEAR(distance(0) + distance(1), camera.View().Size().x, 1e-3f);
  EXPECT_NEAR(distance(3), camera.View().Size().y * 0.25f, 1e-3f);
}

TEST_F(CameraTest, AnchorsStayAtTheirPointOfTheView) {
  CameraAnchor& anchor = Scenes::New("anchor", {}, &object)->Add<CameraAnchor>();
  anchor.point = Anchor::UpperRight;
  anchor.offset = {-20, 0};
  object.SetPosition({50, 0, -10});
  Frames::Run(0.01f);
  EXPECT_NEAR(anchor.object().Position().x, camera.View().Max().x - 1, 1e-4f);
  EXPECT_NEAR(anchor.object().Position().y, camera.View().Max().y, 1e-4f);
}
