#include <gtest/gtest.h>

#include "engine/text/Text.h"
#include "support/Player.h"
#include "ui/pages/TakenScreen.h"
#include "ui/play/UIChallengeFloor.h"

using enum ChallengeFloorChallenges::PlayerPearlBehaviours;
using enum ChallengeFloorChallenges::Modifiers;

namespace {

engine::Object& Part(const char* path) { return *engine::Scenes::Find("challengeFloor")->Child(path); }
float Alpha() { return Part("counters").Require<engine::CanvasGroup>().alpha; }
const engine::Text& Text(const char* path) { return Part(path).Require<engine::Text>(); }

}  // namespace

TEST(ChallengeCounters, JudgeEachRule) {
  struct {
    ChallengeFloorChallenges::ChallengeCombo rule;
    int count, time;
    bool isWon;
  } cases[] = {{{true, PickupPearls, None}, 0, 9, true}, {{false, PickupPearls, None}, 2, 9, false},
               {{false, AvoidSkulls, None}, 1, 9, true}, {{false, AvoidSkulls, None}, 0, 9, false},
               {{true, Ignore, None}, 0, 9, true},       {{true, Ignore, None}, 0, 0, false}};
  Player player("1-1", "challengeCounters", Player::Pictures::No);
  for (const auto& [rule, count, time, isWon] : cases) {
    UIChallengeFloor::Show(rule, false);
    UIChallengeFloor::SetPearls(12);
    UIChallengeFloor::SetPearls(count);
    UIChallengeFloor::SetTime(time);
    player.Wait(0.5f);
    EXPECT_EQ(Alpha(), 1);
    UIChallengeFloor::ChallengeEnded(false, false, !isWon);
    ASSERT_TRUE(player.Wait(6, [] { return Part("result").IsActive(); }));
    const char* judged = rule.playerPearlBehaviour == Ignore ? "counters/time/value" : "counters/objective/value";
    EXPECT_EQ(Text(judged).color.g > Text(judged).color.r, isWon) << Text(judged).Get();
    ASSERT_TRUE(player.Wait(3, [] { return !UIChallengeFloor::ShouldDisplay(); }));
  }
}

TEST(ChallengeCounters, GiveWayToScenesUntilTheyAreJudged) {
  Player player("1-1", "challengeCounters", Player::Pictures::No);
  UIChallengeFloor::Show({true, PickupPearls, PearlMagnet}, false);
  player.Wait(0.5f);
  VexaUI::TakenScreen scene;
  scene.Take(VexaUI::TakenScreen::Borders);
  player.Wait(1);
  EXPECT_EQ(Alpha(), 0);
  UIChallengeFloor::ChallengeEnded(false, false, false);
  player.Wait(0.5f);
  EXPECT_EQ(Alpha(), 1);
}

TEST(ChallengeCounters, ShowHowFarSheCameWhileABubbleCarriesHerOff) {
  Player player("1-1", "challengeCounters", Player::Pictures::No);
  for (bool isLost : {false, true}) {
    UIChallengeFloor::Show({true, Ignore, None}, false);
    player.Wait(0.5f);
    UIChallengeFloor::ChallengeEnded(isLost, false, false);
    player.Wait(4);
    EXPECT_EQ(Part("way").Require<engine::CanvasGroup>().alpha, isLost ? 1 : 0);
    ASSERT_TRUE(player.Wait(6, [] { return !UIChallengeFloor::ShouldDisplay(); }));
    EXPECT_EQ(Part("way").Require<engine::CanvasGroup>().alpha, 0);
  }
}
