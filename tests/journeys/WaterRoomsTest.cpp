#include <gtest/gtest.h>

#include "audio/AudioManager.h"
#include "enemies/Clayhead.h"
#include "engine/graphics/Camera.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "objects/RisingLiquidStream.h"
#include "pickups/SlatePiece.h"
#include "pickups/StaticPickup.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "support/PatientPlayer.h"
#include "ui/pages/TakenScreen.h"

namespace {

using engine::Flat;
using engine::Vector2;
using VexaUI::TakenScreen;

/// A player in a hall with streams. She goes up with the nearest one, then falls past as many goals as she can reach.
struct Flyer : PatientPlayer {
  Flyer(const std::string& scene, std::string journey, Vector2 corner)
      : PatientPlayer(scene, std::move(journey)), corner(corner) {}

  /// Her goals are pearls, and heads, which she meets from above.
  std::vector<Vector2> Goals() const {
    constexpr float aboveHead = 1.05f;
    std::vector<Vector2> goals;
    auto add = [&](const engine::Object& object, float above) {
      Vector2 place = Flat(object.Position());
      if (object.IsActive() && IsInside(place)) goals.push_back(place + Vector2(0, above));
    };
    instancesOf<StaticPickup>.ForEach([&](StaticPickup& pearl) {
      if (pearl.object().IsActive() && pearl.CanBePickedUp()) add(pearl.object(), 0);
    });
    instancesOf<Clayhead>.ForEach([&](Clayhead& head) {
      if (head.IsIdle()) add(head.object(), aboveHead);
    });
    return goals;
  }
  std::vector<Vector2> Streams() const {  // their tops
    std::vector<Vector2> streams;
    instancesOf<RisingLiquidStream>.ForEach([&](RisingLiquidStream& stream) {
      Vector2 place = Flat(stream.object().Position());
      if (!stream.IsHiding() && !stream.IsDropping() && IsInside(place))
        streams.emplace_back(place.x, stream.BodySprite()->Bounds().Max().y);
    });
    return streams;
  }

  void Towards(float x) {
    float distance = x - Place().x;
    std::abs(distance) < 0.12f ? Wait(1 / 60.0f) : Drag(engine::Clamp(distance * 0.8f, -1, 1));
  }

  void PlayOneFrame() {
    std::vector<Vector2> goals = Goals(), streams = Streams();
    Vector2 place = Flat(Place());
    float speed = (place.y - std::exchange(height, place.y)) * 60;
    auto aside = [&](Vector2 it) { return std::abs(it.x - place.x); };
    auto nearest = [&](const std::vector<Vector2>& from) {
      return *std::min_element(from.begin(), from.end(), [&](Vector2 a, Vector2 b) { return aside(a) < aside(b); });
    };
    if (Heroine::Instance()->IsOnTheFloor()) {
      constexpr float reach = 0.7f;
      std::vector<Vector2> low;
      std::copy_if(goals.begin(), goals.end(), std::back_inserter(low),
                   [&](Vector2 it) { return it.y < place.y + reach; });
      if (!low.empty()) return Towards(nearest(low).x);
      return Towards(streams.empty() ? corner.x + 3.8f : nearest(streams).x);
    }
    for (Vector2 stream : streams) {
      if (aside(stream) > 0.6f || place.y > stream.y + 0.4f) continue;
      bool floatsOnTop = place.y > stream.y - 0.4f && speed < 1;
      if (!floatsOnTop || goals.empty()) return Towards(stream.x);
      float distance = nearest(goals).x - place.x;
      for (int i = 0; i < 25; ++i) Drag(distance > 0 ? 1 : -1);
      return;
    }
    const Vector2* next = FindNext(goals, place, speed);
    next ? Towards(next->x) : Wait(1 / 60.0f);
  }

  /// Takes the streams at the end of the room to its door.
  bool LeavesBonusRoom() {
    constexpr float stream = 88.6f, beforeDoor = 84;
    if (!Wait(12, [&] { return !Streams().empty() && !TakenScreen::Has(TakenScreen::Steering); })) return false;
    for (int i = 0; i < 600 && Place().y < 102.4f; ++i) Towards(stream);
    return WalkTo(beforeDoor, 5) && Place().y > 101.5f;
  }

 private:
  bool IsInside(Vector2 place) const {
    Vector2 offset = place - corner;
    return offset.x > 0 && offset.x < 7.6f && offset.y > -0.2f && offset.y < 15;
  }
  /// The first of the goals that she can reach in this fall.
  static const Vector2* FindNext(const std::vector<Vector2>& goals, Vector2 place, float speed) {
    constexpr float pull = 21, pace = 6.5f, near = 0.35f;
    const Vector2* next = nullptr;
    float soonest = 9;
    for (const Vector2& goal : goals) {
      float root = speed * speed + 2 * pull * (place.y - goal.y);
      if (root < 0) continue;
      for (float sign : {-1.0f, 1.0f}) {
        float time = (speed + sign * std::sqrt(root)) / pull;
        if (time < -0.02f || time > soonest || std::abs(goal.x - place.x) > pace * time + near) continue;
        soonest = time;
        next = &goal;
      }
    }
    return next;
  }

  const Vector2 corner;  // of the hall, the lower left one
  float height = 0;
};

constexpr Vector2 bonusRoom(86.8f, 86.2f), carillon(87.2f, 64.6f);

}  // namespace

// Seven pictures of pearls, the secret stage behind them, and out again by the streams.
TEST(Journey, BonusRoomOfTheThirdStage) {
  SaveGame::Clear();
  Flyer player("1-3", "bonus room of the third stage", bonusRoom);
  MainCharacterMove::Instance()->RespawnTo({81, 102.4f, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  player.Wait(3);
  player.Go(88.8f);
  for (float start = GameTime::time; !TakenScreen::Has(TakenScreen::Borders);) {
    ASSERT_LT(GameTime::time, start + 110) << "not all pictures can be gathered in time";
    bool wasHurried = AudioManager::IsPlayingClock(true);
    player.PlayOneFrame();
    bool isHurried = AudioManager::IsPlayingClock(true);
    EXPECT_TRUE(wasHurried || !isHurried || !player.Goals().empty()) << "there is nothing left to hurry for";
  }
  ASSERT_TRUE(player.Wait(10, [] { return !TakenScreen::Has(TakenScreen::Borders); }));
  player.Go(97);
  ASSERT_TRUE(player.Wait(8, [] { return !TakenScreen::Has(TakenScreen::Steering); })) << "the portal comes up";
  player.Go(98);
  ASSERT_TRUE(player.WakesIn("1-3B"));
  SlatePiece::UpdateGameData(RedcoinCollectedSlateIds::Stage1_3_B);  // which lies there
  Heroine::Instance()->MoveToPosition(engine::Scenes::Find("end")->Position() + engine::Vector3(0, 2.5f, 0));
  ASSERT_TRUE(player.WakesIn("1-3"));
  EXPECT_NEAR(player.Place().x, 98, 0.5f) << "she comes out of it";
  EXPECT_GE(CurrentGameData::Pearls(), 200) << "what she has gathered stays hers";
  EXPECT_TRUE(player.LeavesBonusRoom());
  const auto& star = *engine::Scenes::Find("bonusRoom13")->Get<SpriteAnimator>("sign/icon");
  EXPECT_TRUE(star.Current()->name == "icon_completing") << "the sign over the door sees her pass";

  Heroine::Instance()->DieOrGoInsideBubble();
  ASSERT_TRUE(player.Wait(9, [] { return !Heroine::Instance()->IsDyingOrAppearing(); }));
  EXPECT_TRUE(player.WalkTo(88.6f)) << "she is caught where the portal was";
  EXPECT_TRUE(player.LeavesBonusRoom());
}

TEST(BonusRoom, LetsHerOutWhenSheIsTooSlow) {
  Flyer player("bonusRoom", "bonus room/too slow", bonusRoom);
  player.Go(88.8f);
  player.Go(92);
  constexpr float time = 14;
  auto isBlinking = [](const StaticPickup* pearl) {
    return pearl->CanBePickedUp() && !pearl->object().GetBelow<engine::Sprite>()->visible;
  };
  EXPECT_TRUE(player.Wait(time, [&] { return std::ranges::any_of(engine::Scenes::All<StaticPickup>(), isBlinking); }))
      << "they will be gone soon";
  EXPECT_TRUE(player.Wait(4, [&] { return player.Goals().empty(); })) << "its time is over";
  EXPECT_TRUE(player.LeavesBonusRoom());
}

TEST(BonusRoom, EndsWithALostLife) {
  Flyer player("bonusRoom", "bonus room/lost life", bonusRoom);
  player.Go(88.8f);
  player.Go(92);
  for (const char* life : {"there", "elsewhere"}) {
    Heroine::Instance()->DieOrGoInsideBubble();
    EXPECT_TRUE(player.Wait(9, [&] { return player.Place().y > 101 && Heroine::Instance()->IsOnTheFloor(); })) << life;
    player.Wait(3);
  }
  EXPECT_TRUE(player.Goals().empty());
  EXPECT_TRUE(CurrentGameData::HasStartedCountingTime());
  player.WalkTo(88.8f);
  EXPECT_TRUE(player.LeavesBonusRoom()) << "the streams lead out, whenever she comes back";
}

// The whole set of bells, up to the red coin, and back to its door.
TEST(Journey, CarillonOfTheThirdStage) {
  SaveGame::Clear();
  Flyer player("1-3", "carillon of the third stage", carillon);
  MainCharacterMove::Instance()->RespawnTo({81, 82.8f, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  player.Wait(3);
  for (float x : {85.6f, 90.0f}) player.WalkTo(x);
  auto isOut = [&] { return player.Place().x < 86.4f; };
  for (float start = GameTime::time; !isOut();) {
    ASSERT_LT(GameTime::time, start + 200) << "it never ends";
    player.PlayOneFrame();
  }
  EXPECT_TRUE(SaveGame::HasCollectedSlateId(RedcoinCollectedSlateIds::Stage1_3_C));
  EXPECT_TRUE(player.Wait(8, [] { return CurrentGameData::HasStartedCountingTime(); }));
  EXPECT_FALSE(TakenScreen::Has(TakenScreen::Counters));
  player.Wait(3);
  EXPECT_TRUE(player.WalkTo(81)) << "the way goes on";
  EXPECT_NEAR(engine::Camera::Main()->object().Position().y, player.Place().y, 4);
}

TEST(Carillon, BeginsAnewWithEachLife) {
  Flyer player("carillon", "carillon", carillon);
  auto enter = [&] {
    for (float x : {85.6f, 90.0f}) player.WalkTo(x);
    return player.Wait(3, [&] { return !player.Goals().empty(); });
  };
  ASSERT_TRUE(enter());
  EXPECT_FALSE(CurrentGameData::HasStartedCountingTime());
  Heroine::Instance()->DieOrGoInsideBubble();
  EXPECT_FALSE(CurrentGameData::HasStartedCountingTime()) << "nor do the seconds count in which she lies there";
  ASSERT_TRUE(player.Wait(9, [&] { return player.Place().x < 86 && Heroine::Instance()->IsOnTheFloor(); }));
  EXPECT_TRUE(player.Goals().empty());
  EXPECT_TRUE(CurrentGameData::HasStartedCountingTime());
  ASSERT_TRUE(enter());
  for (float x : {98.2f, 84.0f}) player.WalkTo(x);
  EXPECT_TRUE(player.Goals().empty()) << "walking out means losing, too";
  EXPECT_TRUE(CurrentGameData::HasStartedCountingTime());
}

TEST(Carillon, KeepsItsSmileWhenItIsPlayedAgain) {
  constexpr auto piece = RedcoinCollectedSlateIds::Stage1_3_C;
  SaveGame::Clear();
  Flyer player("carillon", "carillon/again", carillon);
  SaveGame::UpdateStageCollectedSlateIdData(SaveGame::StageNames::S1_3, {&piece, 1});  // as if she had just won
  for (float x : {85.6f, 90.0f}) player.WalkTo(x);
  for (int frame = 0; frame < 10 * 60; ++frame) player.PlayOneFrame();
  const engine::Object& room = *engine::Scenes::Find("carillon");
  EXPECT_GT(room.Get<engine::Sprite>("challengeRoomProgressTracker/highlightSprite")->color.a, 0);
}
