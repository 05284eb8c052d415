#include <gtest/gtest.h>

#include "audio/AudioHub.h"
#include "camera/CameraFollow.h"
#include "challenges/ChallengeRules.h"
#include "challenges/ChallengeRun.h"
#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Text.h"
#include "pickups/BasePickup.h"
#include "pickups/Spawner.h"
#include "services/GameSettings.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "support/OpenPage.h"
#include "ui/play/UIChallengeFloor.h"
#include "ui/play/UITutorialPrompt.h"

namespace {

using VexaUI::TakenScreen;
using enum ChallengeFloorChallenges::Tiers;

class Challenges : public ChallengeRun {
 public:
  explicit Challenges(int won, const std::string& rule = "", const std::string& place = "S1_2")
      : ChallengeRun(3, {"-biome=" + place, "-challenge=" + std::to_string(won) + rule}) {}

  void Begin() {
    ChallengeRun::Begin();
    EXPECT_TRUE(TakenScreen::Has(TakenScreen::Counters));
  }
  void Take(int pearls) { CurrentGameData::SetPearls(CurrentGameData::Pearls() + pearls); }
  void ReachEnd() {
    PutAt("aboutToTriggerEntrance");
    PutAt("triggerEntrance");
  }
  void GetHurt() { Heroine().DieOrGoInsideBubble(); }
  void GetRescued() {
    constexpr float longestChallenge = 302, longestFlight = 25;
    EXPECT_TRUE(RunUntil(longestChallenge, [&] { return Heroine().IsInsideBubble(); }));
    EXPECT_TRUE(RunUntil(longestFlight, [&] { return !Heroine().IsInsideBubble(); }));
  }
  void GetRescuedWith(std::string_view value, std::string_view counter) {
    GetRescued();
    std::string path = "counters/" + std::string(counter) + "/value";
    EXPECT_EQ(engine::Scenes::Find("challengeFloor")->Child(path)->Require<engine::Text>().Get(), value);
  }

  /// Leaves through the gate below her feet, which opens when the prize is taken or gone.
  void GoOn() {
    constexpr float untilAChestIsGone = 22;
    PutAt("chestSpawnPointSucceed");
    RunUntil(untilAChestIsGone, [] { return CloseOpenPage(), false; });
    PutAt("triggerExit", {0, 3});
    EXPECT_TRUE(RunUntil(3, [] { return !ChallengeFloorChallenges::IsChallengeActive(); })) << "the gate is shut";
    Run(5);
    ExpectNothingIsLeft();
    NextFloor();
  }
  void DieAndBeginAnew() {
    GetHurt();
    EXPECT_TRUE(Heroine().IsDying());
    GoOnFromResults();
    RunUntil(20, [&] { return Generator().GeneratedSectionInRunCount() == 1 && !Heroine().IsDyingOrAppearing(); });
    Run(3);
    ExpectNothingIsLeft();
  }
  void LeaveByMenu() {
    CleanLevelLoader::LoadLevelAfterCleaning(CleanLevelLoader::StageNames::S1_7);
    Run(5);
    Finish();
    WakeUp();
    ExpectNothingIsLeft();
  }

 private:
  static void ExpectNothingIsLeft() {
    EXPECT_FALSE(ChallengeFloorChallenges::IsChallengeActive());
    for (auto part : {TakenScreen::Borders, TakenScreen::Gear, TakenScreen::Counters, TakenScreen::Steering})
      EXPECT_FALSE(TakenScreen::Has(part)) << part;
    EXPECT_FALSE(UIChallengeFloor::ShouldDisplay());
    EXPECT_FALSE(MainCharacterMove::Instance()->attractPickups);
    EXPECT_TRUE(engine::Scenes::All<SpikeBlock>().empty());
    EXPECT_TRUE(engine::Scenes::All<BouncyBubble>().empty());
    AudioHub& hub = AudioHub::Current();
    for (int layer : {hub.challengeLayer, hub.challengePanicLayer})
      EXPECT_FALSE(hub.musicLayers.at(static_cast<size_t>(layer)).IsFadedInOrFadingIn()) << "music " << layer;
    auto clothes = VolumeFadeGroups::GroupNames::MainCharacterFallClothFlap;
    EXPECT_EQ(hub.volumeFadeGroups[clothes].Volume(), 1) << "she falls without a sound";
  }
};

int CountWonChallenges() {
  auto [biome, tier, count] = SaveGame::GetChallengeFloorData(SaveGame::GetLevelGenerationData().activeBiomeStageName);
  for (auto passed = Tier0; passed != tier; passed = ChallengeFloorChallenges::NextTier(passed))
    count += ChallengeFloorChallenges::GetChallengeCountForTier(passed);
  return count;
}

}  // namespace

TEST(ChallengeOutcomes, LeadOnToACleanFloor) {
  struct {
    const char* name;
    int wonBefore;
    void (*play)(Challenges&);
    void (Challenges::*leave)();
    int wonAfter;
  } outcomes[] = {
      {"in time", 0, [](Challenges& run) { run.Begin(), run.ReachEnd(); }, &Challenges::GoOn, 1},
      {"out of time", 0, [](Challenges& run) { run.Begin(), run.GetRescuedWith("00:00", "time"); }, &Challenges::GoOn,
       0},
      {"enough pearls", 1, [](Challenges& run) { run.Begin(), run.Take(1000), run.ReachEnd(); }, &Challenges::GoOn, 2},
      {"too few pearls", 1, [](Challenges& run) { run.Begin(), run.ReachEnd(); }, &Challenges::GoOn, 1},
      {"too many pearls", 5, [](Challenges& run) { run.Begin(), run.Take(1000), run.GetRescuedWith("0", "objective"); },
       &Challenges::GoOn, 5},
      {"hurt among thorns", 7, [](Challenges& run) { run.Begin(), run.Run(3), run.GetHurt(), run.GetRescued(); },
       &Challenges::GoOn, 7},
      {"without the magnet", 3,
       [](Challenges& run) {
         run.Begin(), MainCharacterMove::Instance()->LosePowerup(true), run.Take(1000), run.ReachEnd();
       },
       &Challenges::GoOn, 4},
      {"refused", 3, [](Challenges& run) { run.PutAt("rejectChallengeTrigger"), run.Run(4); }, &Challenges::GoOn, 3},
      {"refused behind the start line", 1,
       [](Challenges& run) {
         run.Begin(), run.PutAt("rejectChallengeTrigger");
         EXPECT_TRUE(run.RunUntil(3, [&] { return run.Heroine().IsInsideBubble(); })) << "she stays in the well";
         run.GetRescued();
       },
       &Challenges::GoOn, 1},
      {"dead before the start line", 3, [](Challenges&) {}, &Challenges::DieAndBeginAnew, 3},
      {"dead before the prize", 3, [](Challenges& run) { run.Begin(), run.Take(1000), run.ReachEnd(); },
       &Challenges::DieAndBeginAnew, 3},
      {"left by the menu", 7, [](Challenges& run) { run.Begin(), run.Run(3); }, &Challenges::LeaveByMenu, 7},
  };
  for (const auto& [name, wonBefore, play, leave, wonAfter] : outcomes) {
    SCOPED_TRACE(name);
    Challenges run(wonBefore);
    ASSERT_TRUE(run.HearRule());
    play(run);
    (run.*leave)();
    EXPECT_EQ(CountWonChallenges(), wonAfter);

    ASSERT_TRUE(run.HearRule());
    run.GetHurt();
    EXPECT_TRUE(run.Heroine().IsDying()) << "only a challenge that has begun rescues her";
  }
}

TEST(ChallengeOutcomes, LampsAtTheGateTellWhetherSheHasWon) {
  for (bool isWon : {true, false}) {
    SCOPED_TRACE(isWon);
    Challenges run(1);
    ASSERT_TRUE(run.HearRule());
    run.Begin();
    if (isWon) run.Take(1000);
    run.ReachEnd();
    run.Run(3);
    const auto& lamp =
        engine::Scenes::Find("triggerExit")->Parent()->Child("gateLamps/lamp0/light")->Require<engine::Sprite>();
    EXPECT_EQ(lamp.color.a, 1);
    EXPECT_EQ(lamp.Definition()->name,
              std::string("challengeRoomCornerBlockLight_") + (isWon ? "green" : "red") + "On/0");
  }
}

TEST(ChallengeOutcomes, TakingAWholeTrailBringsASkull) {
  for (bool isWanted : {true, false}) {
    SCOPED_TRACE(isWanted);
    Challenges run(14, isWanted ? ",PickupSkulls" : ",AvoidSkulls");
    ASSERT_TRUE(run.HearRule());
    run.Begin();
    auto trails = run.Generator().Chunks()[2]->GetComponentsInChildren<Spawner>();
    auto trail = std::ranges::find_if(trails, [](Spawner* spawner) { return spawner->FindWillSpawnPrize(); });
    ASSERT_NE(trail, trails.end());
    Vector3 place = (*trail)->object().Position();
    run.Heroine().MoveToPosition(place);
    EXPECT_TRUE(run.RunUntil(3, [&] {
      bool isSkullThere = false;
      for (auto* pickup : engine::Scenes::All<BasePickup>()) {
        isSkullThere |= pickup->pickupType == BasePickup::PickupTypes::Skull;
        if (pickup->score > 0 && glm::distance(pickup->object().Position(), place) < 12)
          MainCharacterMove::Instance()->Pickup(*pickup, Side::Left, false);
      }
      return isSkullThere;
    }));
    run.Heroine().MoveToPosition(engine::Scenes::Find("startChallengeTrigger")->Position());
    run.Run(4);
    EXPECT_EQ(MainCharacterMove::Instance()->skullCount, isWanted) << "it follows her only if the rule asks for skulls";
  }
}

TEST(ChallengeOutcomes, TheViewStaysWithHerOnTheFloorsAfterARefusal) {
  Challenges run(0);
  ASSERT_TRUE(run.HearRule());
  run.PutAt("rejectChallengeTrigger");
  run.Run(4);
  run.GoOn();
  CameraFollow& camera = *CameraFollow::Instance();
  camera.RestoreSettings(false);  // as after a flight off a flower
  run.Run(20);
  EXPECT_NEAR(camera.object().Position().y, run.Heroine().object().Position().y, 3);
}

TEST(ChallengeOutcomes, WhoDiesBeforeTheMachineBeginsAnew) {
  for (float time : {1.0f, 6.0f}) {  // while it rolls; when it has just said its rule
    SCOPED_TRACE(time);
    Challenges run(3, ",PickupPearls,PearlMagnet");
    run.PutAt("openEntranceTrigger");
    run.PutAt("pullTriggerFloorButton");
    run.Run(time);
    ASSERT_TRUE(TakenScreen::Has(TakenScreen::Steering));
    run.DieAndBeginAnew();
    EXPECT_NEAR(CameraFollow::Instance()->object().Position().y, run.Heroine().object().Position().y, 3);
  }
}

TEST(ChallengeOutcomes, FloatyBootsAreExplainedOnce) {
  for (bool hasSeen : {false, true}) {
    GameServices::GameSettings::Instance().HasSeenFloatyBootsTutorial = hasSeen;
    Challenges run(0, "", "S1_6");
    ASSERT_TRUE(run.HearRule());
    run.Run(1);
    EXPECT_EQ(engine::Scenes::All<VexaUI::UITutorialPrompt>().empty(), hasSeen);
  }
}
