#include "pickups/Redcoin.h"

#include <gtest/gtest.h>

#include "camera/CameraFollow.h"
#include "engine/scene/Templates.h"
#include "pickups/RedcoinPrize.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "support/Level.h"

using engine::Vector3;

namespace {

struct Program : SteppedByHand {
  void BeginStage() {
    CleanLevelLoader::LoadLevelSynchronous(CleanLevelLoader::StageNames::Signup);
    PassClockGate();
  }
};

}  // namespace

TEST(Redcoin, IsRecordedOnceAndShownOnTheScreen) {
  constexpr auto piece = RedcoinCollectedSlateIds::Stage1_1;
  Program program;
  for (bool isKnown : {false, true}) {
    program.BeginStage();
    Heroine& heroine = *Heroine::Instance();
    ASSERT_TRUE(program.RunUntil(6, [&] { return !heroine.IsDyingOrAppearing() && heroine.IsOnTheFloor(); }));
    if (heroine.IsFloorLocked()) heroine.UnlockFloorPosition();
    const engine::Object* original = engine::Templates::Find("_prefabs/_pickups/redcoinStatic");
    engine::Ref<RedcoinStaticPickup> coin =
        engine::Instantiate(original, heroine.object().Position())->Get<RedcoinStaticPickup>();
    coin->Initialize(piece);
    EXPECT_EQ(coin->IsEmpty(), isKnown);
    EXPECT_TRUE(SaveGame::HasCollectedSlateId(piece));
    program.Run(0.1f);
    ASSERT_TRUE(coin->HasBeenPickedUp());
    EXPECT_TRUE(heroine.IsFloorLocked());

    program.Run(3);
    Vector3 onScreen = coin->object().LocalPosition();
    CameraFollow::Instance()->object().SetPosition({100, 100, -10});  // wherever the camera goes
    program.Run(0.1f);
    EXPECT_NEAR(glm::distance(coin->object().LocalPosition(), onScreen), 0, 0.001f);
    EXPECT_TRUE(program.RunUntil(6, [&] { return !coin; }));
    EXPECT_FALSE(heroine.IsFloorLocked());
  }
}

TEST(Redcoin, GoesOnHoppingWhereSheHasWonIt) {
  Level level({"...", "...", ".1.", "###"});
  RedcoinPrize::Spawn(
      {.slate = RedcoinCollectedSlateIds::Stage1_5_A, .place = level.At('1'), .autojumpScale = {0, 0.6f}}, {}, {});
  const engine::Object& coin = engine::Scenes::All<RedcoinPhysicsPickup>()[0]->object();
  level.Run(5);
  float height = coin.Position().y;
  EXPECT_TRUE(level.RunUntil(1, [&] { return std::abs(coin.Position().y - height) > 0.1f; }));
}
