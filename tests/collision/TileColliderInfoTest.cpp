#include "collision/TileColliderInfo.h"

#include "support/Logged.h"

#include <gmock/gmock.h>

using namespace TileCollision;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(TileColliderInfo, ReadsKeysInAnyOrderAndCase) {
  Logged log;
  auto block = TileColliderInfo::Read("ledge SolidTop:2 stepsound:gravel SOLIDSIDES:1 solidBottom:0 slope0:8", 0);
  EXPECT_TRUE(block.isValid && block.solidTop && block.solidSides && block.isEnemyWalkable && block.showLandingDust);
  EXPECT_FALSE(block.solidBottom || block.isSlope || block.HasAtLeaseOneHurtsTouchSide());
  EXPECT_EQ(block.stepSound, Collision::StepSounds::Stone);
  EXPECT_EQ(block.receiveFloorShadowOption, Collision::ReceiveFloorShadowOptions::FromEverything);
  EXPECT_EQ(block.floorShadowType, Collision::FloorShadowTypes::Standard);
  EXPECT_EQ(block.trackType, TileTrackTypes::NoTrack);

  auto slope = TileColliderInfo::Read("slope1:0 slope0:8 enemyWalkable:0 fxName:waterfall hurtsTouchLeft:1", 0);
  EXPECT_TRUE(slope.isSlope && slope.IsSideHurtsTouch(Side::Left));
  EXPECT_FALSE(slope.isEnemyWalkable || slope.IsSideHurtsTouch(Side::Right));
  EXPECT_NEAR(slope.slopeNormal.x, -0.707f, 0.001f);
  EXPECT_NEAR(slope.slopeNormal.y, 0.707f, 0.001f);
  EXPECT_EQ(slope.tileFxName, TileFxNames::Waterfall);
  EXPECT_THAT(slope.ToString(), testing::EndsWith("isSlope: true slope0: 8 slope1: 0 trackType: NoTrack"));
  EXPECT_THAT(log.Lines(), IsEmpty());
}

TEST(TileColliderInfo, AMistakeInTheTextCostsOneValueOnly) {
  Logged log;
  auto info = TileColliderInfo::Read("solidtop:yes slope0: slope1:0 enemywalkable:no stunbottom:1 solidsides:1", 12);
  EXPECT_FALSE(info.solidTop || info.isSlope);
  EXPECT_TRUE(info.isEnemyWalkable && info.solidSides && info.stunBottom);
  EXPECT_THAT(log.Lines(), ElementsAre("tile 12: \"solidtop:\" needs a number", "tile 12: \"slope0:\" needs a number",
                                       "tile 12: \"enemywalkable:\" needs a number",
                                       "it's not possible to have a stunBottom without a solidBottom"));
}

TEST(TileColliderInfo, FindsTheArcOfARailInsideTheTile) {
  struct {
    int centerX, centerY;
    float start;  // in quarters of the circle
  } corners[] = {{16, 24, 0}, {24, 24, 1}, {24, 32, 2}, {16, 32, -1}};
  for (auto& corner : corners) {
    std::string text = "trackType:curved curvedTrackRadius:4 curvedTrackCenterX:" + std::to_string(corner.centerX) +
                       " curvedTrackCenterY:" + std::to_string(corner.centerY);
    auto info = TileColliderInfo::Read(text, 0, {16, 24});
    constexpr float quarter = engine::pi / 2;
    EXPECT_NEAR(info.curvedTrackArcAngleStart, corner.start * quarter, 1e-5f) << text;
    EXPECT_NEAR(info.curvedTrackArcAngleEnd, (corner.start + 1) * quarter, 1e-5f) << text;
    EXPECT_FLOAT_EQ(info.curvedTrackRadius, 0.2f);
  }
}
