#include "hub/portals/LevelPortal.h"

#include "audio/AudioHub.h"
#include "audio/AudioPlayer.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

using enum CleanLevelLoader::StageNames;

// After a run, on its own island: pearls lift the next portal out of the floor, and in the end it opens.
TEST(PearlBar, LiftsThePortalOnTheIslandUntilItOpens) {
  TestScene scene("secrets");
  LevelPortal::ShowIslandInstanceUnlocking({2, 5, 0}, 0.2f, S1_3);
  LevelPortal& island = *LevelPortal::IslandInstance();
  const engine::Object& frame = *island.object().Child("frame");
  float start = frame.LocalPosition().y;

  island.UnlockProgressBetween(200, 600, 1000);
  scene.Run(0.5f);
  EXPECT_EQ(frame.LocalPosition().y, start) << "it waits for the pearls to arrive";
  island.UnlockProgressBetweenAddToTarget(400);
  scene.Run(2);
  EXPECT_TRUE(island.IsStateUnlockedProgressBetween());
  EXPECT_NEAR(frame.LocalPosition().y, start + 0.4f * 5.1f, 0.01f);

  island.UnlockProgressBetween(600, 1000, 1000);
  island.UnlockProgressBetweenAddToTarget(1000);
  EXPECT_TRUE(scene.RunUntil(6, [&] { return island.IsStateIncomplete(); }));
  AudioSourcePool& sounds = AudioHub::Current().pools[static_cast<size_t>(SoundPool::Ui)];
  EXPECT_TRUE(sounds.Find(&AudioPlayer::uiPortalUnlockActivate)) << "it opens without a sound";
  LevelPortal::HideIslandInstance();
  scene.Run(0.3f);
  LevelPortal::DeactivateIslandInstance();
  EXPECT_FALSE(island.object().IsActive());
}

TEST(PearlBar, ParticlesOfTheIslandAreAsLargeAsThePageWantsThem) {
  TestScene scene("secrets");
  engine::Object& page = *engine::Scenes::New("page", {});
  auto sizeOnPage = [&](float scale) {
    LevelPortal::ShowIslandInstanceUnlocking(Vector3(scale), page, 0.2f, S1_3);
    return LevelPortal::IslandInstance()->object().Get<engine::ParticleSystem>("particlesIncomplete")->startSize.max;
  };
  float usual = sizeOnPage(1);
  sizeOnPage(2);
  EXPECT_FLOAT_EQ(sizeOnPage(2), 2 * usual);
}
