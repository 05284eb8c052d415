#include "hub/portals/LevelPortal.h"

#include "engine/graphics/Graphics.h"
#include "heroine/MainCharacterMove.h"
#include "services/SaveGame.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

// The worlds behind the portals lie as she sees them from the one that she comes out of.
TEST(LevelPortal, WorldsInsideStayWhereTheyAreWhenSheHasComeOut) {
  SaveGame::Clear();
  SaveGame::UpdateLastLevelPortalTriggeredName("levelPortal_s1_2");
  TestScene scene("1-0");
  auto shift = [inside = scene.Get<LevelPortal>("levelPortal_s1_1").object().Get<SpriteAnimator>("portalSeeInside")] {
    return inside->ShownOn().Values().GetFloat(engine::Graphics::ValueId("_Parallax"));
  };
  float before = shift();
  EXPECT_GT(before, 0) << "she stands to its right";
  ASSERT_TRUE(scene.RunUntil(5, [] { return !MainCharacterMove::Instance()->IsExitingPortal(); }));
  scene.Run(0.1f);
  EXPECT_EQ(shift(), before);
}

TEST(LevelPortal, IsSilentOnceItHasFadedAway) {
  using enum CleanLevelLoader::StageNames;
  SaveGame::Clear();
  SaveGame::GetLevelGenerationData().progressionRank = LevelGeneration::ProgressionRanks::End;
  TestScene scene("1-0");
  auto& portal = scene.Get<LevelPortal>(LevelPortal::HubBiomeLevelPortalNameFromStageName(S1_3));
  scene.Heroine().MoveToPosition(portal.object().Position());
  scene.Run(0.5f);
  EXPECT_GT(LevelPortal::FindWaterSoundEmitterLoopVolume(), 0);
  portal.SwitchToDisappearingPortal(true);
  scene.Run(2.5f);
  EXPECT_EQ(LevelPortal::FindWaterSoundEmitterLoopVolume(), -1);
}
