#include <gtest/gtest.h>

#include <random>

#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortal.h"
#include "levelgen/Progression.h"
#include "objects/Elevator.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "support/Player.h"
#include "ui/pages/TakenScreen.h"
#include "ui/play/UICutsceneBorders.h"

using enum CleanLevelLoader::StageNames;
using CleanLevelLoader::StageNames;
using SaveGame::LevelPortalData, SaveGame::StageData;

namespace {

constexpr StageNames stages[] = {S1_1, S1_2, S1_3, S1_4, S1_5, S1_6};

void Finish(StageNames stage) { SaveGame::UpdateStageData(stage, StageData::States::Completed, 100, 60, 1); }
std::string PortalOf(StageNames stage) { return LevelPortal::HubStoryLevelPortalNameFromStageName(stage); }
void SetPortal(StageNames stage, LevelPortalData::States state) {
  SaveGame::UpdateLevelPortalData(PortalOf(stage), state);
}

/// Begins a save in which she has just finished that stage. All stages before it are done and shown.
void BeginAfter(StageNames stage) {
  SaveGame::Clear();
  for (StageNames done : stages) {
    Finish(done);
    if (done == stage) break;
    SetPortal(done, LevelPortalData::States::AlreadyShownCompletingSequence);
  }
  SetPortal(stage, LevelPortalData::States::NotShownCompletingSequence);
  Finish(Beach);
  SaveGame::UpdateLastLevelPortalTriggeredName(PortalOf(stage));
}

/// Gives her a moment to arrive, then waits until she can be steered.
bool WaitUntilSteered(Player& player, float seconds) {
  player.Wait(1);
  return player.Wait(seconds, Player::CanSteer);
}
bool IsLeaving() { return CleanLevelLoader::CurrentStageName() != S1_0; }
bool IsOpen(std::string_view portal) { return LevelPortal::FindInstanceWithName(portal)->IsStateIncomplete(); }

/// A portal that she comes out of, the side that is free beside it, and where it leads.
struct Portal {
  const char* name;
  float aside;
  StageNames stage, biome = None;
};
const Portal portals[] = {
    {"levelPortal_s1_1", 1, S1_1},
    {"levelPortal_s1_2", 1, S1_2},
    {"levelPortalDungeon_s1_2", 1, S1_7, S1_2},
};

/// A portal within a stage, the checkpoint beside it, and what ends the stage behind it.
struct SecretPortal {
  const char *stage, *secret;
  engine::Vector3 checkpoint;
  const char* end;
  RedcoinCollectedSlateIds piece;  // that lies there
  float dragonfly = 0;             // the place of the one that carries her there, if any
};
const SecretPortal secretPortals[] = {
    {"1-4", "1-4B", {80, 81.2f, 0}, "way out", RedcoinCollectedSlateIds::Stage1_4_B, 12},
};

}  // namespace

TEST(Hall, OpensWithAWholeSwipeOnTheTitle) {
  SaveGame::Clear();
  Player player("UI_PreGameMenu", "title");
  player.Wait(3);
  player.Swipe({0.5f, 0.3f}, {0.7f, 0.3f}, 0.2f);  // too short
  player.Swipe({0.5f, 0.2f}, {0.5f, 0.8f}, 0.2f);  // to no side
  player.Wait(2);
  EXPECT_EQ(engine::Scenes::ActiveName(), "UI_PreGameMenu");
  player.Swipe({0.7f, 0.3f}, {0.3f, 0.3f}, 0.2f);
  EXPECT_TRUE(player.ArrivesIn("1-0"));
  EXPECT_TRUE(player.Wait(40, [&] { return player.Place().y < 21; })) << "she finds her way down by herself";
}

// A portal lets her out; she must step off its button, and may then go in again.
TEST(Hall, PortalsLetHerOutAndIn) {
  for (const Portal& portal : portals) {
    SCOPED_TRACE(portal.name);
    SaveGame::Clear();
    SaveGame::UpdateLastLevelPortalTriggeredName(portal.name);
    Player player("1-0", std::string("hall/") + portal.name);
    float x = engine::Scenes::Find(portal.name)->Position().x;
    EXPECT_FALSE(player.Wait(9, IsLeaving)) << "it takes her in at once";
    EXPECT_NEAR(player.Place().x, x, 0.3f);
    EXPECT_TRUE(player.WalkTo(x + 1.8f * portal.aside, 4));
    EXPECT_TRUE(player.WalkTo(x, 4));
    EXPECT_TRUE(player.Wait(8, IsLeaving));
    EXPECT_EQ(CleanLevelLoader::CurrentStageName(), portal.stage);
    EXPECT_EQ(SaveGame::LastLevelPortalTriggeredName(), portal.name);
    EXPECT_EQ(SaveGame::GetLevelGenerationData().activeBiomeStageName, portal.biome == None ? S1_2 : portal.biome);
  }
}

// She goes there and back within one run, so what she has found stays hers.
TEST(Hall, SecretPortalsLeadBackIntoTheRun) {
  for (const SecretPortal& portal : secretPortals) {
    SCOPED_TRACE(portal.secret);
    SaveGame::Clear();
    SaveGame::UpdateStageCollectedSlateIdData(S1_4, std::vector{portal.piece});  // with it the secret is finished
    Player player(portal.stage, "hall/secret of " + std::string(portal.stage));
    MainCharacterMove::Instance()->RespawnTo(portal.checkpoint, RespawnTypes::RespawnOnTheFloorStandingStill, true);
    CurrentGameData::SetPearls(70);
    float x = engine::Scenes::Find("secretPortal")->Position().x;
    player.WalkTo(x, 6);
    ASSERT_TRUE(player.Wait(5, [] { return MainCharacterMove::Instance()->IsEnteringPortal(); }));
    Heroine::Instance()->DieOrGoInsideBubble();  // too late
    ASSERT_TRUE(player.WakesIn(portal.secret));
    if (portal.dragonfly > 0) player.WalkTo(portal.dragonfly, 6), player.Wait(3);
    const engine::Vector3 beside(0, portal.dragonfly > 0 ? -2.6f : 2.5f, 0);  // flies up into it, or falls
    Heroine::Instance()->MoveToPosition(engine::Scenes::Find(portal.end)->Position() + beside);
    player.Tap();
    ASSERT_TRUE(player.WakesIn(portal.stage));
    EXPECT_NEAR(player.Place().x, x, 0.5f) << "she comes out of it";
    EXPECT_EQ(engine::Scenes::Find("secretPortal")->Get<SpriteAnimator>("frame")->Current()->name, "frame_unlocked");
    EXPECT_TRUE(engine::Scenes::Find("secretPortal")->Child("particlesComplete")->IsActive()) << "no sparks";
    EXPECT_GE(CurrentGameData::Pearls(), 70);
    EXPECT_TRUE(player.WalkTo(x - 2.4f, 6)) << "and goes on";
    EXPECT_NE(engine::Scenes::Find("sign of the secret")->Get<SpriteAnimator>("icon")->Current()->name,
              "icon_incomplete");
  }
}

// Death on the endless floors ends the run, and brings her back out of their portal.
TEST(Hall, IsWhereARunOnTheFloorsEnds) {
  SaveGame::Clear();
  SaveGame::UpdateLastLevelPortalTriggeredName("levelPortalDungeon_s1_2");
  Player player("1-0", "hall/after a run");
  CleanLevelLoader::LoadLevelAfterCleaning(S1_7);
  ASSERT_TRUE(player.ArrivesIn("1-7"));
  ASSERT_TRUE(player.Wait(20, [] { return Heroine::Instance()->CanDie() && Heroine::Instance()->IsOnTheFloor(); }));
  Heroine::Instance()->DieOrGoInsideBubble();
  ASSERT_TRUE(player.LeaveResults("home"));
  ASSERT_TRUE(player.ArrivesIn("1-0"));
  player.Wait(6);
  float x = player.Place().x;
  EXPECT_TRUE(player.WalkTo(x + 1.3f, 5)) << "she can move";
}

// However the last run ended, she can walk, and what was open stays open.
TEST(Hall, LetsHerGoOnFromEverySave) {
  using enum LevelPortalData::States;
  struct Save {
    const char* name;
    std::function<void()> make;
    StageNames stage;  // whose portal she comes out of, or stands beside
    StageNames open = None;
  };
  const Save saves[] = {
      {"quit the first stage", [] { SaveGame::UpdateLastLevelPortalTriggeredName(PortalOf(S1_1)); }, S1_1, S1_1},
      {"fell, but never woke on the beach",
       [] {
         BeginAfter(S1_1);
         SetPortal(S1_1, AlreadyShownCompletingSequence);
         SetPortal(S1_2, NotShownCompletingSequence);
         SaveGame::UpdateStageData(Beach, StageData::States::NotCompleted, 0, 0, 0);
         SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::levelPortalName1_beach);
       },
       S1_1, S1_2},
      {"back from the beach",
       [] {
         BeginAfter(S1_1);
         SetPortal(S1_1, AlreadyShownCompletingSequence);
         SetPortal(S1_2, NotShownCompletingSequence);
         SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::levelPortalName1_beach);
       },
       S1_2, S1_2},
      {"from before there was a hall", [] { Finish(S1_1), Finish(S1_2); }, S1_2, S1_3},
      {"a portal that the hall doesn't have", [] { SaveGame::UpdateLastLevelPortalTriggeredName("levelPortal_s1_9"); },
       S1_1},
      {"all done, and gone by the top",
       [] {
         BeginAfter(S1_6);
         SetPortal(S1_6, AlreadyShownCompletingSequence);
       },
       S1_6},
      {"all slates laid down",
       [] {
         BeginAfter(S1_5);
         SetPortal(S1_5, AlreadyShownCompletingSequence);
         SaveGame::UpdateAlternateEnding(LockedContent::Unlocked);
         SaveGame::UpdateHasSeenShrinePowering(true);
       },
       S1_5},
  };
  for (const Save& save : saves) {
    SCOPED_TRACE(save.name);
    SaveGame::Clear();
    save.make();
    Player player("1-0", std::string("hall/") + save.name);
    ASSERT_TRUE(WaitUntilSteered(player, 30));
    float x = engine::Scenes::Find(PortalOf(save.stage))->Position().x;
    EXPECT_NEAR(player.Place().x, x, 2);
    if (save.open != None) {
      EXPECT_TRUE(IsOpen(PortalOf(save.open)));
    }
    EXPECT_TRUE(player.WalkTo(x - 1.3f, 5));
  }
}

// She comes down, the door wakes, its light opens the first portal, and she goes in.
TEST(Journey, FirstVisitOfTheHall) {
  SaveGame::Clear();
  Player player("1-0", "hall/first visit");
  ASSERT_TRUE(player.Wait(25, [&] { return player.Place().y < 21 && Player::CanSteer(); }));
  EXPECT_FALSE(IsOpen(PortalOf(S1_1)));
  player.WalkTo(78.2f, 4);
  ASSERT_TRUE(player.Wait(2, [] { return !Player::CanSteer(); })) << "the door does not wake";
  ASSERT_TRUE(player.Wait(30, Player::CanSteer));
  EXPECT_TRUE(IsOpen(PortalOf(S1_1)));
  player.WalkTo(76.3f, 4);
  EXPECT_TRUE(player.Wait(8, IsLeaving));
}

// A player who swipes in a hurry leaps past the door, and comes back.
TEST(Journey, TheDoorWakesFromBothSides) {
  SaveGame::Clear();
  Player player("1-0", "hall/hurry", Player::Pictures::No);
  ASSERT_TRUE(player.Wait(25, [&] { return player.Place().y < 21 && Player::CanSteer(); }));
  MainCharacterMove::Instance()->MoveToPosition({85, player.Place().y, 0});
  player.WalkTo(78, 2);
  EXPECT_TRUE(player.Wait(2, [] { return VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Steering); }));
}

// Whatever stage she has finished, its light goes on to the next portal, and the save knows it.
TEST(Journey, EachStageGivenBackOpensTheNext) {
  for (StageNames stage : stages) {
    SCOPED_TRACE(PortalOf(stage));
    BeginAfter(stage);
    Player player("1-0", "hall/after " + PortalOf(stage));
    player.Wait(8);
    auto& borders = *VexaUI::UICutsceneBorders::Instance();
    EXPECT_EQ(borders.OnDown({}), stage != S1_1 && stage != S1_6) << "the first and the last are seen at their pace";
    borders.OnUp({});
    ASSERT_TRUE(WaitUntilSteered(player, 25));
    if (stage == S1_6) break;
    StageNames next = LevelPortal::NextLevelPortalStageName(stage);
    EXPECT_TRUE(SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence(PortalOf(stage)));
    EXPECT_TRUE(SaveGame::HasLevelPortalData(PortalOf(next)));
    EXPECT_TRUE(IsOpen(PortalOf(next)));
  }
}

// The same on endless floors, once enough pearls have been gathered there.
TEST(Journey, FinishedFloorsOpenTheNext) {
  BeginAfter(S1_1);
  SetPortal(S1_1, LevelPortalData::States::AlreadyShownCompletingSequence);
  SaveGame::GetLevelGenerationData().progressionRank = LevelGeneration::ProgressionRanks::Biome1Water00;
  SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::firstBiomeLevelPortalName);
  Player player("1-0", "hall/after the first floors");
  ASSERT_TRUE(WaitUntilSteered(player, 25));
  EXPECT_TRUE(IsOpen(LevelPortal::HubBiomeLevelPortalNameFromStageName(S1_3)));
  EXPECT_FALSE(IsOpen(LevelPortal::HubBiomeLevelPortalNameFromStageName(S1_4)));
}

// After the last one the portals are gone, and the one lift that is left takes her up, from wherever she stands.
TEST(Journey, TheLastStageOpensTheWayUp) {
  BeginAfter(S1_6);
  Player player("1-0", "hall/the way up");
  ASSERT_TRUE(WaitUntilSteered(player, 25));
  player.WalkTo(91);  // falls past all lifts, which stand still
  player.Wait(2);
  player.WalkTo(73);
  EXPECT_TRUE(player.Wait(12, [&] { return player.Place().y > 44; }));
  EXPECT_GT(CurrentGameData::Pearls(), 20) << "no trail led there";
  EXPECT_FALSE(SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence(PortalOf(S1_6)));
}

// To every storey by lift, and down again by falling. The treasure is shut off.
TEST(Journey, EveryStoreyOfTheHall) {
  BeginAfter(S1_1);
  SetPortal(S1_1, LevelPortalData::States::AlreadyShownCompletingSequence);
  Player player("1-0", "hall/storeys");
  auto isAt = [&](float height) {
    return [&player, height] { return std::abs(player.Place().y - height) < 1 && Player::CanSteer(); };
  };
  struct Stop {
    float x, floor;  // where she ends up when she goes there and waits
  };
  ASSERT_TRUE(player.Wait(25, isAt(20.6f)));
  for (Stop stop : std::initializer_list<Stop>{{87.6f, 25.6f},
                                               {78.4f, 30.4f},
                                               {83, 30.4f},
                                               {87.6f, 20},
                                               {99.2f, 30.4f},
                                               {120, 30.4f},
                                               {94, 20},
                                               {76, 20}}) {
    EXPECT_TRUE(player.WalkTo(stop.x)) << "stuck at " << player.Place().x << ", " << player.Place().y;
    EXPECT_TRUE(player.Wait(8, isAt(stop.floor + 0.6f))) << stop.x << ": she is at " << player.Place().y;
    if (stop.x == 120) {
      EXPECT_FALSE(player.WalkTo(124, 3));
    }
  }
  EXPECT_EQ(CurrentGameData::Pearls(), 0) << "the trail to the way out lies there too early";
}

// Hands that drag to and fro at any moment, also while light runs and portals rise, lock nobody in.
TEST(Journey, ImpatientHandsInTheHall) {
  constexpr int moments = 40;
  for (StageNames stage : {S1_1, S1_3, S1_6}) {
    SCOPED_TRACE(PortalOf(stage));
    BeginAfter(stage);
    std::mt19937 random(static_cast<unsigned>(stage));
    std::uniform_real_distribution<float> direction(-1, 1);
    std::uniform_int_distribution<int> frames(5, 120);
    Player player("1-0", "hall/impatient after " + PortalOf(stage));
    for (int moment = 0; moment < moments && !IsLeaving(); ++moment) {
      float pull = direction(random);
      for (int left = frames(random); left > 0 && !IsLeaving(); --left) player.Drag(pull);
    }
    EXPECT_TRUE(player.Wait(25, [] { return Player::CanSteer() || IsLeaving(); }));
  }
}

// The pearls of the last floors have filled the block: its light runs to the wall, and behind that she sees the heap.
TEST(Journey, TheLastFloorsOpenTheTreasureRoom) {
  using enum LevelPortalData::States;
  BeginAfter(S1_6);
  SetPortal(S1_6, AlreadyShownCompletingSequence);
  for (StageNames biome : {S1_2, S1_3, S1_4, S1_5})
    SaveGame::UpdateLevelPortalData(LevelPortal::HubBiomeLevelPortalNameFromStageName(biome),
                                    AlreadyShownCompletingSequence);
  SaveGame::GetLevelGenerationData().progressionRank = LevelGeneration::ProgressionRanks::End;
  SaveGame::AddExtraPearlsAccumulated(9000);
  SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::lastBiomeLevelPortalName);
  Player player("1-0", "hall/treasure room");
  ASSERT_TRUE(WaitUntilSteered(player, 30));
  EXPECT_TRUE(SaveGame::HasSeenTreasureRoomUnlockSequence());
  EXPECT_TRUE(player.WalkTo(123.6f, 8));
  EXPECT_TRUE(player.Wait(3, [] { return !Player::CanSteer(); })) << "the camera shows her nothing";
  player.Wait(6);
}
