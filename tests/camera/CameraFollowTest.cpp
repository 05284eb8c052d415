#include "camera/CameraFollow.h"

#include <gmock/gmock.h>

#include "camera/CameraFitting.h"
#include "camera/CameraFollowPath.h"
#include "engine/input/Input.h"
#include "heroine/MainCharacterMove.h"
#include "support/Level.h"
#include "support/Logged.h"

using namespace engine;

namespace {

constexpr float frame = 1 / 60.0f;

Vector2 Place() { return Flat(CameraFollow::Instance()->object().Position()); }
Vector2 FromHer() { return Place() - Flat(Heroine::Instance()->object().Position()); }

/// She stands on a wide floor, and the camera has come to rest.
struct CameraFollowTest : testing::Test {
  Level level{{"................", "................", "........1.......", "################", "################"}};
  MainCharacterMove& heroine = level.AddHeroine<MainCharacterMove>('1');
  CameraFollow& camera = level.FollowHeroine();

  CameraFollowTest() { level.Run(1); }
};

}  // namespace

TEST(CameraFollow, KeepsHerSteadyInViewWhileSheWalksAndFalls) {
  Level level({"1.................................", "..................................",
               "#######...........................", "#######\\..........................",
               "########\\.........................", "##########........................",
               "##########........................", "##########.........../############",
               "##################################"});
  Heroine& heroine = level.AddHeroine('1');
  CameraFollow& camera = level.FollowHeroine();
  level.Run(0.5f);
  camera.PlayerFollow({.yOffset = 1, .xOffset = 2}, false);

  float lowest = heroine.object().Position().y, fastest = 0;
  Vector2 last = FromHer();
  for (int drag = 0; drag < 3; ++drag) {
    float x = heroine.object().Position().x;
    Input::FingerDown(0, {300, 500});
    for (int i = 0; i < 60; ++i) {
      if (i < 30) Input::FingerMove(0, {300 + 15 * i, 500});
      if (i == 30) Input::FingerUp(0);
      level.Run(frame);
      fastest = std::max(fastest, glm::distance(FromHer(), last) / frame);
      last = FromHer();
      lowest = std::min(lowest, heroine.object().Position().y);
    }
    if (heroine.object().Position().x == x) break;
  }
  EXPECT_LT(lowest, level.At('1').y - 1.5f) << "she has been down the hill and the drop";
  EXPECT_LT(fastest, 4.5f) << "units a second";
  level.Run(2);
  EXPECT_NEAR(FromHer().x, 2, 0.01f);
  EXPECT_NEAR(FromHer().y, 1, 0.01f);
}

TEST_F(CameraFollowTest, LocksItsHeightWithoutLosingSightOfHer) {
  float height = Place().y, halfView = heroine.CameraBounds().y / 2;
  camera.HeightLock({.y = height + 3}, false);
  level.Run(frame);
  EXPECT_LT(Place().y, height + 0.2f) << "on its way";
  level.Run(2);
  EXPECT_NEAR(Place().y, height + 3, 0.001f);
  camera.HeightLock({.y = height + 20}, true);
  level.Run(frame);
  EXPECT_NEAR(FromHer().y, halfView - 2, 0.2f) << "she stays 2 units above the lower edge";
}

TEST_F(CameraFollowTest, KeepsTheHeightOfHerLastLanding) {
  camera.PlatformLock();
  heroine.MoveToPosition(heroine.object().Position() + Vector3(0, 2, 0));
  level.Run(10);
  EXPECT_NEAR(FromHer().y, 3, 0.01f);
  camera.SaveSettings();
  camera.HeightLock({.y = 50}, true);
  camera.RestoreSettings(true);
  EXPECT_NEAR(FromHer().y, 3, 0.01f);
}

TEST_F(CameraFollowTest, ForgetsItsOrdersWhenCleared) {
  float zoom = engine::Camera::Main()->zoom;
  camera.PlayerFollow({.yOffset = 2, .xOffset = 1}, true);
  camera.ScaleZoomTo(zoom + 1, 0);
  camera.SaveSettings();
  camera.Clear();
  camera.RestoreSettings(true);
  EXPECT_NEAR(FromHer().y, -1.5f, 0.001f);
  EXPECT_EQ(engine::Camera::Main()->zoom, zoom);
}

TEST_F(CameraFollowTest, AMinimumHeightRisesWithHerAndHoldsTheViewUp) {
  camera.PlayerFollow({.minimumPositionValueOption = CameraFollow::MinimumPositionValueOptions::Enable}, true);
  float floor = heroine.object().Position().y;
  heroine.MoveToPosition(heroine.object().Position() + Vector3(0, 10, 0));
  level.Run(frame);
  float lowestEdge = camera.FollowPlayerCalculateMinimumHeight();
  heroine.MoveToPosition({heroine.object().Position().x, floor, 0});
  level.Run(frame);
  EXPECT_GT(Place().y, floor);
  EXPECT_GE(Place().y - heroine.CameraBounds().y / 2, lowestEdge - 0.001f);
}

TEST_F(CameraFollowTest, ANewLifeRestoresTheViewOfTheCheckpoint) {
  engine::Camera& view = *engine::Camera::Main();
  camera.PlayerFollow({.yOffset = 2, .xOffset = 1}, true);
  camera.ScaleZoomTo(3, 0);
  camera.SaveSettings();
  camera.HeightLock({.y = 50}, true);
  camera.ScaleZoomTo(5, 4);
  camera.StopMoving();
  heroine.RespawnTo(heroine.object().Position(), RespawnTypes::RespawnToOnTheFloorAppearing, true);
  level.Run(1);
  EXPECT_NEAR(FromHer().x, 1, 0.001f);
  EXPECT_NEAR(FromHer().y, 2, 0.001f);
  EXPECT_EQ(view.zoom, 3) << "the change that was under way has ended";
}

TEST_F(CameraFollowTest, ShowsAPointAndReturns) {
  Vector2 before = Place();
  Vector3 point = heroine.object().Position() + Vector3(5, 5, 0);
  camera.ShowRawPoint(point, 0.5f, Easing::SineEaseInOut, false);
  level.Run(0.25f);
  EXPECT_NEAR(Place().x, (before.x + point.x) / 2, 0.2f);
  EXPECT_FALSE(camera.HasReachedShowPoint());
  level.Run(0.3f);
  EXPECT_TRUE(camera.HasReachedShowPoint());
  EXPECT_NEAR(glm::distance(Place(), Flat(point)), 0, 0.001f);

  Logged log;
  camera.HeightLock({.y = 50}, true);
  EXPECT_THAT(log.Lines(), testing::Contains(testing::HasSubstr("ignoring because we're showing a point or group")));
  camera.StopShowingPoint();
  level.Run(frame);
  EXPECT_NEAR(glm::distance(Place(), before), 0, 0.001f);
}

TEST(CameraFollow, ShowsAPointWithoutHer) {
  Level level({"..1..2.."});
  CameraFollow& camera = *CameraFollow::Instance();
  camera.SetEnabled(true);
  camera.ShowRawPoint(level.At('2'), 0.5f, true, false);
  EXPECT_TRUE(level.RunUntil(1, [&] { return camera.HasReachedShowPoint(); }));
  EXPECT_NEAR(glm::distance(Place(), Flat(level.At('2'))), 0, 0.001f);
}

TEST_F(CameraFollowTest, VisitsThePointsOfAPath) {
  Vector3 start = heroine.object().Position();
  CameraFollowPath path({{start + Vector3(2, 0, 0), 0.2f}, {start + Vector3(2, 3, 0), 0.2f}}), nowhere({});
  nowhere.Start();
  EXPECT_TRUE(nowhere.MoveToNextPointAndCheckIfIsLast());
  path.Start();
  EXPECT_TRUE(level.RunUntil(1, [&] { return path.MoveToNextPointAndCheckIfIsLast(); }));
  EXPECT_NEAR(glm::distance(Place(), Flat(start) + Vector2(2, 3)), 0, 0.001f);
}

TEST_F(CameraFollowTest, FollowsAPointOnceItLeavesTheMiddleAndTravelsHome) {
  Vector2 home = Place();
  camera.StartFollowingPoint(home + Vector2(0, 3), false, {});
  level.Run(1);
  EXPECT_EQ(Place(), home) << "in the middle of the window nothing moves";
  camera.SetFollowingPoint({home.x + 20, home.y + 3, 0});
  level.Run(frame);
  EXPECT_NEAR(Place().x, home.x + 20 - (heroine.CameraBounds().x / 2 - 0.85f), 0.001f);
  camera.MoveToMainCharacterPosition(1);
  EXPECT_TRUE(level.RunUntil(2, [&] { return !camera.IsMovingToMainCharacterPosition(); }));
  EXPECT_NEAR(glm::distance(Place(), home), 0, 0.001f);

  camera.StartFollowingPoint(home, false, {});
  camera.MoveToMainCharacterPosition(1);  // where it is already
  level.Run(frame);
  EXPECT_NEAR(glm::distance(Place(), home), 0, 0.001f);
}

TEST_F(CameraFollowTest, ComesBackFromAShowWithoutAJump) {
  float x = heroine.object().Position().x;
  camera.HeightLock({.y = heroine.object().Position().y + 9}, false);  // she would leave the picture
  camera.KeepInRoom(Vector2(x - 1, x + 11));
  camera.ShowRawPoint(heroine.object().Position() + Vector3(2, 4, 0), 0.1f, true, false);
  level.Run(3);
  camera.ShowWayBack(0.5f, false);
  heroine.MoveToPosition(heroine.object().Position() + Vector3(3, 0, 0));  // she is carried on
  EXPECT_TRUE(level.RunUntil(1, [&] { return camera.HasReachedShowPoint(); }));
  Vector2 last = Place();
  camera.StopShowingPoint();
  level.Run(frame);
  EXPECT_NEAR(glm::distance(Place(), last), 0, 0.05f);
}

TEST_F(CameraFollowTest, LooksAheadWhenSheIsPushedAgainstAWall) {
  for (int i = 0; i < 3; ++i) camera.AddToHorizontalPush(0.5f);
  EXPECT_EQ(camera.HorizontalPush(), 0) << "only collected";
  for (int i = 0; i < 20; ++i) camera.AddToHorizontalPush(0.5f);
  EXPECT_GT(camera.HorizontalPush(), 0.9f);
  EXPECT_LE(camera.HorizontalPush(), 1.12f);
  level.Run(frame);
  EXPECT_GT(FromHer().x, 0.8f);
  level.Run(1);
  EXPECT_NEAR(FromHer().x, 0, 0.02f);
}

TEST_F(CameraFollowTest, KeepsHerInThePictureAtTheWallOfARoomAsWideAsTheView) {
  float width = heroine.CameraBounds().x, x = heroine.object().Position().x;
  camera.KeepInRoom(Vector2(x - width + 0.2f, x + 0.1f));
  level.Run(3);
  EXPECT_NEAR(FromHer().x, 0.9f - width / 2, 0.05f);
}

TEST(CameraFollow, StandsInARoomAsSoonAsHerLifeBeginsThere) {
  Level level({"..............................", "..1...........................", "##############################"});
  MainCharacterMove& heroine = level.AddHeroine<MainCharacterMove>('1');
  level.FollowHeroine();
  level.Add(R"({"name": "room", "tag": "pickup", "components": [
    {"type": "BoxCollider", "size": [11, 3]}, "EmptySprite", "TriggerPickup", "CameraRoom"]})",
            level.At('1') + Vector3(5, 0, 0));
  level.Run(3);
  float ahead = FromHer().x;
  EXPECT_GT(ahead, 1) << "it shows little of the wall behind her";
  heroine.RespawnTo(heroine.object().Position(), RespawnTypes::RespawnToOnTheFloorAppearing, true);
  level.Run(frame);
  EXPECT_NEAR(FromHer().x, ahead, 0.01f);

  CameraFollow& camera = *CameraFollow::Instance();
  camera.ShowRawPoint(heroine.object().Position(), 0.1f, true, false);
  level.Run(2);
  camera.ShowWayBack(0.1f, false);
  EXPECT_TRUE(level.RunUntil(1, [&] { return camera.HasReachedShowPoint(); }));
  EXPECT_NEAR(FromHer().x, ahead, 0.01f) << "a show leads back there";
}

TEST(CameraFollow, FollowsATrackUntilHerNextLife) {
  Level level({"......................", "..1...................", "######################", "..oooooooo............"});
  Heroine& heroine = level.AddHeroine('1');
  CameraFollow& camera = level.FollowHeroine();
  TileTrackPath track;
  track.tileTrackTileMap = &level.Map();
  track.tileTrackLayer = 1;
  track.iTileTrack = {2, 0};
  track.displacement = {0, 40};
  camera.PlayerFollow({.yOffset = 0, .track = track, .pathTraversalCurve = Curve::Line(0, 0, 2, 3)}, true);
  heroine.MoveToPosition(heroine.object().Position() + Vector3(0, 3, 0));
  level.Run(frame);
  EXPECT_NEAR(Place().y, level.CellCenter(2, 0).y + 2, 0.01f);
  camera.OnMainCharacterSpawn(-1);
  EXPECT_NEAR(FromHer().y, -1.5f, 0.01f);
}

TEST(StayWithinCameraBounds, MovesAPointIntoTheView) {
  auto& camera = Scenes::New("camera")->Add<engine::Camera>();
  auto& anchor = Scenes::New("anchor")->Add<CameraAnchor>();
  camera.zoom = 8;  // shows 12.05 x 8.4
  anchor.offset = {20, 0};
  for (auto [place, expected] : {std::pair(Vector3(2, 3, 1), Vector3(2, 3, 1)),
                                 {Vector3(9, 5, 1), Vector3(7.025f, 4.2f, 1)},
                                 {Vector3(-9, -5, 1), Vector3(-5.025f, -4.2f, 1)}})
    EXPECT_NEAR(glm::distance(StayWithinCameraBounds::ClampWithinCameraBounds(place, anchor, camera), expected), 0,
                1e-4f);
  Frames::Quit();
}
