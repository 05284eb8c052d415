#include <gtest/gtest.h>

#include "audio/AudioHub.h"
#include "audio/AudioManager.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "heroine/MainCharacterMove.h"
#include "services/SaveGame.h"
#include "support/Checkpoints.h"
#include "support/PatientPlayer.h"
#include "ui/pages/TakenScreen.h"

namespace {

const Approach approaches[] = {
    {"totem at the fall", {4.2f, 171}, 9.8f},
    {"totem between the basins", {26.4f, 159.6f}, 30.6f},
    {"totem at the pool", {43.4f, 145}, 39},
    {"totem in the still room", {15, 126}, 22.4f},
    {"totem over the well", {40, 125}, 45.6f},
    {"totem before the rings", {91, 108}, 85.6f},
    {"totem before the mouths", {51, 91}, 44},
    {"totem between the mouths", {50, 79}, 44},
    {"totem at the jets", {54, 67}, 59},
    {"totem before the shadow", {84, 59.4f}, 80.6f},
    {"totem between the jets", {65.2f, 72}, 69},
    {"totem at the last jet", {71, 77.4f}, 75},
    {"totem on the bank", {61.4f, 53.6f}, 57},
    {"totem at the sluice", {44, 52}, 37},
    {"totem in the drowned room", {32.2f, 87}, 28},
    {"totem between two falls", {3.6f, 76.6f}, 7},
    {"totem at the second fall", {21.4f, 62}, 18},
    {"totem at the third fall", {2.4f, 49.4f}, 5.6f},
    {"totem before the notes", {20, 44}, 28.6f},
    {"totem before the ledges", {50, 36}, 60},
};

const Approach deeperApproaches[] = {
    {"totem 1: the black pool", {3, 152}, 6.4f},  {"totem 2: log to log", {25, 141}, 21},
    {"totem 3: eyes", {2.6f, 118}, 6.4f},         {"totem 4: behind the water", {25, 98}, 20},
    {"totem 5: the school", {2.6f, 88}, 6.4f},    {"totem 6: white water", {25, 72}, 21},
    {"totem 7: the round", {2.6f, 49}, 6.4f},     {"totem 8: foam", {25, 29}, 20},
    {"totem amid the eyes", {10.8f, 113}, 12.2f},
};

/// A player who knows the well: heads that come out of the water, logs that pass, water that one has to wait for.
struct Swimmer : PatientPlayer {
  using PatientPlayer::PatientPlayer;

  static Condition Out(const char* fish) {
    return
        [&body = *engine::Scenes::Find(fish)->GetBelow<Sprite>(engine::Inactive::Include)] { return !body.isIgnored; };
  }
  /// Hops from one back to the next. It is near, so she sets out only at the top of her leap.
  void Hop(float x) {
    float last = Place().y;
    Until([&] { return Place().y < std::exchange(last, Place().y); });
    Bounce(x);
  }
  /// Steps onto the next log that slides past that height.
  void GoOntoLog(float x, float y) {
    GoWhen(
        [area = engine::Box({x, y, 0}, {0.4f, 0.2f, 50})] {
          const auto& near = Sprite::Near(Sprite::solidSprites, area);
          return std::any_of(near.begin(), near.end(), [&](const Sprite* sprite) {
            return sprite->IsUsable() && sprite->Bounds().Overlaps(area);
          });
        },
        x);
    Until([] { return Heroine::Instance()->StandingOnSprite() != nullptr; });
  }
  /// Goes on as soon as the water from a mouth has fallen past her.
  void GoPastMouth(float mouthX, float y, float x) { GoWhen(FreeOf("pushingWater", {mouthX, y}, {0.8f, 3}), x); }
  /// Pulls the pillars down, and takes the photo.
  void RaiseTheSleeper() {
    constexpr int rightPillar = 29;
    EXPECT_TRUE(Wait(14, [] {
      return AudioHub::Current().Source(rightPillar).sound == AudioManager::PlayMermaidRightPillarChime.clip;
    })) << "no chime";
    const auto& glow = *engine::Scenes::Find("fotoshareButton2")->Get<SpriteAnimator>("pillarSprite");
    EXPECT_NEAR(glow.FrameIndex(), 20, 1) << "it is not seen to ring when it is heard";
    for (const char* pillar : {"fotoshareButton0", "fotoshareButton1", "fotoshareButton2"})
      Touch(engine::Camera::Main()->ToView(engine::Scenes::Find(pillar)->Position()), 0.25f);
    Wait(15);
    TakePicture();
    constexpr float longest = 20;  // the way back, and the coin
    EXPECT_TRUE(Wait(longest, [] { return !VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Gear); }));
  }
  /// Lets the water carry her up to that height, then goes to `x`.
  void Rise(float y, float x) {
    RiseAbove(y);
    Go(x);
  }
};

}  // namespace

TEST(ThirdStage, NoCheckpointCanBeMissed) {
  ExpectNoneMissed("1-3", approaches);
  ExpectNoneMissed("1-3B", deeperApproaches);
}

// Down into the well, over it, and down again when its water has gone, in one life.
TEST(Journey, ThirdStageOnFoot) {
  Swimmer player("1-3", "third stage");
  player.Go({44.6f, 50.2f, 24, 4});  // the bath, and the log that lies over a shaft
  player.FallBelow(171);
  player.Go({9.8f, 14.2f, 19, 23.8f, 29.4f, 34.6f, 39.4f, 42.6f, 39.4f});  // the wide fall
  player.GoWhen(Swimmer::Out("golden back 1"), 35.4f);
  for (float x : {35.4f, 31.8f, 28.2f, 24.6f}) player.Bounce(x);
  player.Go({15.8f, 9.8f, 15.8f, 44.2f});
  EXPECT_TRUE(player.Wait(15, [&] { return player.Drag(0.9f), player.Place().x > 89; })) << "over the bubbles";
  player.Go({91, 86.2f, 81.8f, 74.2f, 66.6f, 59, 51.4f, 46.2f});  // from ring to ring
  player.Go(42.6f);
  player.GoPastMouth(40.6f, 90.2f, 40.6f);
  player.Go(50.2f);
  player.GoPastMouth(52.6f, 84.6f, 52.6f);
  player.Go(43);
  player.GoPastMouth(40.6f, 79, 40.6f);
  player.Go({47.8f, 52.6f, 55.4f, 62.4f});
  player.Rise(72.2f, 64);
  player.GoPastMouth(66.2f, 71.4f, 70.4f);
  player.Rise(77, 72.6f);
  player.GoPastMouth(75.8f, 76.6f, 78.4f);
  player.Rise(83, 81);
  player.Go({84.2f, 81.4f, 71.8f, 59, 52.2f, 45.4f, 39.4f, 33.6f});  // the shadow, and the sluice
  player.Rise(58.1f, 35.6f);
  player.Rise(65.3f, 33.6f);
  player.Rise(72.5f, 35.6f);
  player.Rise(79.7f, 33.6f);
  player.Rise(86.3f, 31.4f);
  player.Go({19.8f, 11.8f, 3.8f});
  player.FallBelow(77);  // once past the bubble
  player.Go(6.6f);
  player.GoOntoLog(9.6f, 73.4f);
  player.Go({17.8f, 21, 18.6f});
  player.GoWhen(Swimmer::Out("fish of the second fall 1"), 16.2f);
  player.Bounce(16.2f);
  for (float x : {14.2f, 12.2f, 10.2f}) player.Hop(x);
  player.Go({5.8f, 2.6f, 5.6f});
  player.GoOntoLog(8.4f, 46.2f);
  player.Go({16.6f, 24.2f});
  player.WalkTo(37.4f, 4);  // where she stops by herself
  player.RaiseTheSleeper();
  player.TakePiece(RedcoinCollectedSlateIds::Stage1_3_A);
  player.Go({45.8f, 59.4f, 65.8f, 74.2f, 61.8f, 74.2f, 61.8f});
  EXPECT_EQ(engine::Scenes::Find("sign of the three notes")->Get<SpriteAnimator>("icon")->Current()->name,
            "icon_completing");
  player.WalkTo(72.2f, 6);  // into the last fall
  EXPECT_TRUE(player.LeaveResults("home"));
  EXPECT_EQ(SaveGame::GetStageData(CleanLevelLoader::StageNames::S1_3)->bestPearls, CurrentGameData::Pearls());
  EXPECT_TRUE(player.ArrivesIn("1-0")) << "no end";
}

// Eight storeys of falls, from log to fish, and back into the stage from which she came.
TEST(Journey, DeeperPartOfTheThirdStageOnFoot) {
  Swimmer player("1-3B", "deeper part of the third stage");
  player.Go({24.4f, 22});
  EXPECT_TRUE(AudioHub::Current().musicLayers.at(0).IsFadedInOrFadingIn()) << "the bass doesn't join";
  player.GoOntoLog(19.2f, 136.6f);
  player.Go({16.4f, 14.8f});
  player.GoOntoLog(12, 132.2f);
  player.Go({9.2f, 3.2f, 5.6f});
  player.GoOntoLog(8.4f, 114.2f);
  player.Go({11, 11.8f});
  player.GoWhen(Swimmer::Out("eyes: fish 2"), 13.8f);
  player.Bounce(13.8f);
  for (float x : {15.8f, 17.8f}) player.Hop(x);
  player.Go({21.2f, 24.4f, 3.2f, 5.6f});
  player.GoWhen(Swimmer::Out("the school: fish 2"), 7.8f);
  player.Bounce(7.8f);
  for (float x : {9.8f, 11.8f, 13.8f, 15.8f, 17.8f}) player.Hop(x);
  player.Go({21.2f, 24.4f, 22});
  player.GoOntoLog(19.2f, 67.4f);
  player.Go({16.4f, 15.6f});
  player.GoOntoLog(12.8f, 63);
  player.Go({10, 3.2f, 5.6f});
  player.GoWhen(Swimmer::Out("the round: fish 2"), 7.8f);
  player.Bounce(7.8f);
  for (float x : {9.8f, 11.8f}) player.Hop(x);
  player.Go({15.2f, 15.6f});
  player.GoOntoLog(18.4f, 42.6f);
  player.Go({21.2f, 24.4f, 15});
  player.TakePiece(RedcoinCollectedSlateIds::Stage1_3_B);
  player.WalkTo(11.2f, 6);
  EXPECT_TRUE(player.ArrivesIn("1-3")) << "no way back";
}

TEST(ThirdStage, ABubbleLiftsHerToTheCoin) {
  SaveGame::Clear();
  Player player("1-3", "coin over a bubble", Player::Pictures::No);
  MainCharacterMove::Instance()->RespawnTo({10, 84.2f, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  player.Wait(1);
  player.WalkTo(4);
  EXPECT_TRUE(player.Wait(3, [] { return SaveGame::HasCollectedSlateId(RedcoinCollectedSlateIds::Stage1_3_D); }));
}

TEST(Journey, RandomPlayFindsNoTrapInTheThirdStage) {
  ExpectNoTraps("1-3", approaches);
  ExpectNoTraps("1-3B", deeperApproaches);
}
