#include <gtest/gtest.h>

#include "camera/CameraFollow.h"
#include "effects/FxSprite.h"
#include "effects/SpriteEffects.h"
#include "engine/graphics/Camera.h"
#include "scenery/BackgroundCloudSpawner.h"
#include "scenery/LightSprites.h"
#include "support/Level.h"
#include "support/Logged.h"

namespace {

template <class T>
size_t Count() {
  return engine::Scenes::All<T>().size();
}

struct Effects : testing::Test {
  Level level{{".......", ".......", "...a...", ".......", "#######"}};
};

}  // namespace

TEST_F(Effects, AShortEffectReturnsToItsPoolWhenItIsOver) {
  FxSprite::Spawn(level.At('a'), FxSprite::Clips::MainCharacterLand);
  {
    Logged logged;
    FxSprite::Spawn(level.At('a'), FxSprite::Clips::Dummy0);  // shows nothing
    EXPECT_EQ(logged.Lines().size(), 1u);
  }
  EXPECT_EQ(Count<FxSprite>(), 2u);
  level.Run(1 / 30.0f);
  EXPECT_EQ(Count<FxSprite>(), 1u);
  EXPECT_TRUE(level.RunUntil(2, [] { return Count<FxSprite>() == 0; }));
}

TEST_F(Effects, MossSplashesWhereSheEntersAndLeaves) {
  level.Add(R"({"tag": "pickup", "components": [
    {"type": "BoxCollider", "size": [0.6, 0.3]}, "EmptySprite", "TriggerPickup",
    {"type": "MossSplashTrigger", "sideBottomExitTrigger": false}]})",
            level.At('a') + engine::Vector3(0, 0.3f, 0));
  level.Run(0.1f);
  Heroine& heroine = level.AddHeroine('a');
  auto hasSplash = [] {
    for (const FxSprite* effect : engine::Scenes::All<FxSprite>())
      if (effect->object().Angle() != 0) return true;  // it is turned to the side that she touched
    return false;
  };
  heroine.MoveToPosition(level.At('a') + engine::Vector3(0, 1.5f, 0));
  EXPECT_TRUE(level.RunUntil(2, hasSplash));
}

TEST_F(Effects, TheLightFromAboveFadesOutFromItsPresentBrightness) {
  auto* light = TeleportDropLight::Spawn(level.At('a'));
  auto& sprite = *light->object().GetBelow<engine::Sprite>();
  level.Run(0.3f);
  EXPECT_NEAR(sprite.color.a, 0.3f, 0.05f);
  light->FadeOut(true);
  level.Run(0.5f);
  EXPECT_NEAR(sprite.color.a, 0.15f, 0.05f);
  level.Run(0.6f);
  EXPECT_EQ(Count<TeleportDropLight>(), 0u);
}

TEST_F(Effects, AFadedSpriteSwitchesOffAndComesBack) {
  auto& cover = level.Add<FadeSprite>(
      R"({"components": ["Sprite", {"type": "FadeSprite", "alpha": [[0, 0, 1, 1], [1, 1, 1, 1]]}]})", {});
  auto& sprite = cover.object().Require<engine::Sprite>();
  cover.StartFading(FadeSprite::FadeTypes::Out, 1);
  level.Run(0.25f);
  EXPECT_NEAR(sprite.color.a, 0.75f, 0.05f);
  level.Run(1);
  EXPECT_FALSE(cover.object().IsActive());
  cover.StartFading(FadeSprite::FadeTypes::In, 0);  // at once
  level.Run(0.1f);
  EXPECT_EQ(sprite.color.a, 1);
}

TEST_F(Effects, CloudsStayAroundTheCamera) {
  level.Add(R"({"components": [{"type": "BackgroundCloudSpawner", "cloudCount": 4,
    "cloudPrefabs": ["_prefabs/_backgrounds/cloud1"]}]})",
            {});
  engine::Camera& camera = *engine::Camera::Main();
  for (float x : {0.0f, 60.0f, -60.0f}) {
    camera.object().SetPosition({x, 0, -10});
    level.Run(0.1f);
    ASSERT_EQ(Count<BackgroundCloud>(), 4u);
    float reach = camera.View().Size().x * 0.7f + 11;
    for (const BackgroundCloud* cloud : engine::Scenes::All<BackgroundCloud>())
      EXPECT_LT(std::abs(cloud->object().Position().x - x), reach);
  }
}

TEST(CloudsOfALayer, AreInViewAgainWhenSheComesToLifeFarAway) {
  Level level({std::string(80, '.'), "1" + std::string(78, '.') + "2", std::string(80, '#')});
  level.AddHeroine('1');
  CameraFollow& camera = level.FollowHeroine();
  level.Add(R"({"components": [{"type": "Parallax", "moveQuantity": [0.9, 0.9]}], "children": [
    {"name": "clouds", "components": [
      {"type": "BackgroundCloudSpawner", "cloudCount": 4, "cloudPrefabs": ["_prefabs/_backgrounds/cloud1"]}]}]})",
            level.At('1'));
  level.Run(0.1f);
  level.ReviveHeroine(level.At('2') + engine::Vector3(0, 0.4f, 0));
  level.Run(0.1f);
  float reach = engine::Camera::Main()->View().Size().x * 0.7f + 0.1f;
  ASSERT_EQ(Count<BackgroundCloud>(), 4u);
  for (const BackgroundCloud* cloud : engine::Scenes::All<BackgroundCloud>())
    EXPECT_LT(std::abs(cloud->object().Position().x - camera.object().Position().x), reach);
}
