#include <gtest/gtest.h>

#include <deque>
#include <sstream>

#include "camera/ActionArea.h"
#include "challenges/ChallengeFloorSlots.h"
#include "challenges/ChallengeRules.h"
#include "challenges/ChallengeRun.h"
#include "challenges/Gatherer.h"
#include "enemies/BaseEnemy.h"
#include "engine/text/Text.h"
#include "kit/GameTime.h"
#include "pickups/PhysicsPickup.h"
#include "pickups/Spawner.h"
#include "pickups/StaticPickup.h"
#include "stage/CurrentGameData.h"

namespace {

using namespace ChallengeFloorChallenges;
using enum PlayerPearlBehaviours;
using Treasure = TreasureMap::Treasure;

/// Goes through all T in the pieces between the first rooms and the last.
template <class T, class Act>
void ForEachBetweenRooms(const EndlessRun& run, Act act) {
  const auto& chunks = run.Generator().Chunks();
  for (size_t i = 2; i + 2 < chunks.size(); ++i)
    for (T* found : chunks[i]->GetComponentsInChildren<T>()) act(*found);
}

/// Lets all spawners put out what they have, one after the other. The floor is of no use any more.
std::vector<Treasure> FindTreasures(EndlessRun& run) {
  constexpr float ofAChest = 0.8f, ofAPot = 0.5f;  // the rest rolls away
  constexpr int mostOfAPot = 30;                   // anything worth more is no pot
  std::vector<Treasure> treasures;
  auto add = [&](Vector3 place, int worth, float share = 1) {
    if (worth > 0) treasures.push_back({place, share * static_cast<float>(worth)});
  };
  ForEachBetweenRooms<StaticPickup>(run, [&](auto& pickup) { add(pickup.object().Position(), pickup.score); });
  ForEachBetweenRooms<BaseEnemy>(run, [&](auto& enemy) {
    int worth = enemy.CalculatePearlTotalValue();
    if (enemy.Info().bouncyTop && worth <= mostOfAPot)
      add(enemy.object().Position() + Vector3(0, 0.8f, 0), worth, ofAPot);
  });

  ActionArea::Instance()->Clear();
  ForEachBetweenRooms<BaseSpawner>(run, [](auto& spawner) { spawner.SetSpawningEnabled(false); });
  std::set<const BasePickup*> known;
  for (auto* pickup : engine::Scenes::All<BasePickup>()) known.insert(pickup);
  int trail = 0;
  ForEachBetweenRooms<BaseSpawner>(run, [&](BaseSpawner& spawner) {
    int worth = spawner.CalculatePearlTotalValue();
    if (spawner.object().Get<BasePickup>()) return add(spawner.object().Position(), worth, ofAChest);
    bool hasPrize = spawner.FindWillSpawnPrize();
    for (Object* object = &spawner.object(); object; object = object->Parent()) object->SetActive(true);
    spawner.SetSpawningEnabled(true);
    run.Run(0.1f);
    for (auto* pickup : engine::Scenes::All<BasePickup>()) {
      if (!known.insert(pickup).second || pickup->score <= 0) continue;
      add(pickup->object().Position(), pickup->score);
      worth -= pickup->score;
      if (hasPrize) treasures.back().trail = trail;
    }
    if (hasPrize) treasures.back().prize = static_cast<float>(worth), ++trail;
  });
  return treasures;
}

/// The number on a counter, as the player reads it.
int ReadCounter(const std::string& name) {
  std::string text =
      engine::Scenes::Find("challengeFloor")->Child("counters/" + name + "/value")->Require<engine::Text>().Get();
  std::erase_if(text, [](char c) { return !std::isdigit(c) && c != ':'; });
  size_t colon = text.find(':');
  return colon == text.npos ? std::stoi(text) : std::stoi(text) * 60 + std::stoi(text.substr(colon + 1));
}

/// Whether her prize is there: a chest or a piece of a slate, not the consolation.
bool IsPaid() {
  return std::ranges::any_of(engine::Scenes::All<PhysicsPickup>(), [](const PhysicsPickup* pickup) {
    constexpr std::string_view chest = "treasureChestBigPhysicsChallengeFloorPrize";
    const std::string& name = pickup->object().name;
    return name.starts_with("redcoin") || (name.starts_with(chest) && name[chest.size()] != '5');
  });
}

struct Kind {
  std::string place, name;
  std::vector<std::string> rules;
};

/// A floor, and a player who has learnt it and plays it under one rule after another.
class KnownFloor {
 public:
  KnownFloor(Kind kind, int difficulty, int seed, int wonBefore, uint32_t playerSeed)
      : kind(std::move(kind)), difficulty(difficulty), seed(seed), wonBefore(wonBefore) {
    constexpr float learningTime = 3000;
    auto treasures = FindTreasures(*Begin("Ignore"));
    auto run = Begin("Ignore");
    const auto& chunks = run->Generator().Chunks();
    end = chunks[chunks.size() - 2]->StartSocketWorldPosition(*run->Generator().DestTilemaps()[0]).y;
    DropIntoFirst(*run);
    player.emplace([this] { return Here().y < end; }, std::move(treasures), playerSeed);
    player->Learn(learningTime);
    player->NoteThings(Things(*run));
  }

  /// Whether she wins within so many lives.
  bool IsWon(const std::string& rule, int mostLives) {
    for (int life = 0; life < mostLives; ++life) {
      if (LiveOnce(rule)) return true;
      Practise(rule);
    }
    return false;
  }

 private:
  static Vector3 Here() { return MainCharacterMove::Instance()->object().Position(); }
  std::unique_ptr<ChallengeRun> Begin(const std::string& rule) const {
    return std::make_unique<ChallengeRun>(
        seed, std::vector<std::string>{"-biome=S" + kind.place, "-kind=" + kind.name,
                                       "-difficulty=" + std::to_string(difficulty),
                                       "-challenge=" + std::to_string(wonBefore) + "," + rule});
  }
  static void DropIntoFirst(EndlessRun& run) {
    run.DropHeroine(run.Generator().Chunks()[2]->StartSocketWorldPosition(*run.Generator().DestTilemaps()[0]));
    run.RunUntil(5, [&] { return run.Heroine().IsOnTheFloor(); });
  }
  static std::vector<Sprite*> Things(const EndlessRun& run) {
    std::vector<Sprite*> things;
    ForEachBetweenRooms<Sprite>(run, [&](Sprite& sprite) { things.push_back(&sprite); });
    return things;
  }

  bool LiveOnce(const std::string& rule) {
    constexpr float longest = 300, lastSecond = 1, untilPaid = 6;
    auto run = Begin(rule);
    player->RecogniseThings(Things(*run));
    EXPECT_TRUE(run->HearRule());
    run->Begin();
    const ChallengeCombo& combo = engine::Scenes::All<ChallengeFloorSlots>().at(0)->ChallengeCombo();
    auto behaviour = combo.playerPearlBehaviour;
    bool countsSkulls = Has(PickupSkulls | AvoidSkulls, behaviour);
    int asked = behaviour == Ignore ? 0 : ReadCounter("objective");
    float seconds = combo.timeChallenge ? static_cast<float>(ReadCounter("time")) - lastSecond : longest;

    MainCharacterMove& she = *MainCharacterMove::Instance();
    auto count = [&] { return countsSkulls ? she.skullCount : CurrentGameData::Pearls(); };
    int countBefore = count();
    float end = GameTime::time + seconds;
    auto errand = [&]() -> Gatherer::Errand {
      float secondsLeft = end - GameTime::time;
      if (behaviour == Ignore) return {.seconds = secondsLeft};
      return {static_cast<float>(asked + countBefore - count()), secondsLeft, Has(AvoidPearls | AvoidSkulls, behaviour),
              countsSkulls};
    };
    bool hasLost = false;
    auto isLost = [&] {
      return hasLost = hasLost || she.IsInsideBubble() || she.IsDying() || GameTime::time > end + lastSecond;
    };
    return player->Live(errand, isLost) && run->RunUntil(untilPaid, IsPaid);
  }

  void Practise(const std::string& rule) {
    auto run = Begin(rule);
    player->RecogniseThings(Things(*run));
    DropIntoFirst(*run);
    player->Practise();
    player->NoteThings(Things(*run));
  }

  Kind kind;
  int difficulty, seed, wonBefore;
  float end;
  std::optional<Gatherer> player;
};

}  // namespace

static const std::vector<std::string> allRules{"Ignore", "PickupPearls", "PickupSkulls", "AvoidSkulls", "AvoidPearls"};

class JourneyUnderRules : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(, JourneyUnderRules, testing::ValuesIn(EndlessRun::Places()),
                         [](const auto& place) { return place.param; });

// A player who does what the rule asks gets from the start line to the prize.
TEST_P(JourneyUnderRules, LeadsToThePrize) {
  constexpr int middle = 1, highest = 2, first = 1, last = 14, mostLives = 8;
  constexpr size_t mostPlayers = 32;  // some learn a slow way, and keep to it
  struct {
    Kind kind;
    int seed, wonBefore;
  } const floors[] = {{{"1_2", "towers", allRules}, 1, last},
                      {{"1_3", "lighthouse", allRules}, 1, last},
                      {{"1_4", "comb", {"Ignore", "PickupSkulls", "AvoidSkulls"}}, 1, last},
                      {{"1_4", "comb", {"PickupPearls"}}, 1, first},
                      {{"1_4", "meadow", {"AvoidPearls"}}, 1, last},
                      {{"1_5", "chimneys", allRules}, 2, last},
                      {{"1_6", "islands", {"Ignore", "PickupSkulls", "AvoidSkulls"}}, 1, last},
                      {{"1_6", "windworks", {"PickupPearls"}}, 2, last}};
  for (const auto& [kind, seed, wonBefore] : floors) {
    if (kind.place != GetParam()) continue;
    for (int difficulty : {middle, highest}) {
      std::deque<KnownFloor> players;
      auto isWon = [&](const std::string& rule) {
        for (size_t i = 0; i < mostPlayers; ++i) {
          if (i == players.size()) players.emplace_back(kind, difficulty, seed, wonBefore, i);
          if (players[i].IsWon(rule, mostLives)) return true;
        }
        return false;
      };
      for (const std::string& rule : kind.rules)
        EXPECT_TRUE(isWon(rule)) << kind.name << ", " << rule << ", difficulty " << difficulty;
    }
  }
}
