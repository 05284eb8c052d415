#pragma once
#include "challenges/ChallengeFloorChallenges.h"
#include "heroine/MainCharacterMove.h"
#include "levelgen/Chunk.h"
#include "levelgen/EndlessRun.h"
#include "ui/pages/TakenScreen.h"

/// A run of nothing but challenges, thanks to the switch "-challenge". She is set down where a player would walk to.
class ChallengeRun : public EndlessRun {
 public:
  ChallengeRun(int seed, std::vector<std::string> switches) : EndlessRun(seed, std::move(switches)) { WakeUp(); }

  void PutAt(std::string_view place, engine::Vector2 offset = {}) {
    MainCharacterMove::Instance()->RespawnTo(engine::Scenes::Find(place)->Position() + engine::Vector3(offset, 0),
                                             RespawnTypes::RespawnUnnoticeable, false);
    Run(0.3f);
  }
  bool HearRule() {
    PutAt("openEntranceTrigger");
    PutAt("pullTriggerFloorButton");
    return RunUntil(15, [] { return !VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Steering); });
  }
  void Begin() {
    PutAt("startChallengeTrigger", {0, 2});
    EXPECT_TRUE(RunUntil(2, ChallengeFloorChallenges::IsChallengeRunning));
  }
};
