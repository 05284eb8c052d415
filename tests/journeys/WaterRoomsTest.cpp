#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "objects/RisingLiquidStream.h"
#include "pickups/StaticPickup.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "support/PatientPlayer.h"
#include "ui/pages/TakenScreen.h"

namespace {

using engine::Vector2;
using VexaUI::TakenScreen;

/// Gathers what hangs in a room: up with the nearest stream, then down along the pearls.
struct Gatherer : PatientPlayer {
  using PatientPlayer::PatientPlayer;

  static bool IsInRoom(Vector2 place) { return place.x > 86.8f && place.x < 94.4f && place.y > 86 && place.y < 101; }
  static std::vector<Vector2> Pearls() {
    std::vector<Vector2> left;
    instancesOf<StaticPickup>.ForEach([&](StaticPickup& pearl) {
      Vector2 place = engine::Flat(pearl.object().Position());
      if (pearl.object().IsActive() && pearl.CanBePickedUp() && IsInRoom(place)) left.push_back(place);
    });
    return left;
  }
  static std::vector<Vector2> Streams() {  // their tops
    std::vector<Vector2> up;
    instancesOf<RisingLiquidStream>.ForEach([&](RisingLiquidStream& stream) {
      if (stream.IsExpandingUsingCurve() && IsInRoom(engine::Flat(stream.object().Position())))
        up.emplace_back(stream.object().Position().x, stream.BodySprite()->Bounds().Max().y);
    });
    return up;
  }

  void Towards(float x) {
    float way = x - Place().x;
    std::abs(way) < 0.12f ? Wait(1 / 60.0f) : Drag(engine::Clamp(way * 0.8f, -1, 1));
  }

  /// One frame of it.
  void Gather() {
    constexpr float reach = 1.3f;
    std::vector<Vector2> pearls = Pearls(), streams = Streams();
    Vector2 place = engine::Flat(Place());
    auto nearest = [&](const std::vector<Vector2>& from, auto cost) {
      return *std::min_element(from.begin(), from.end(), [&](Vector2 a, Vector2 b) { return cost(a) < cost(b); });
    };
    auto aside = [&](Vector2 it) { return std::abs(it.x - place.x); };
    float floor = 86.2f;
    if (pearls.empty()) return Towards(90.4f);
    if (Heroine::Instance()->IsOnTheFloor()) {
      std::vector<Vector2> low;
      for (Vector2 pearl : pearls)
        if (pearl.y < floor + reach) low.push_back(pearl);
      if (!low.empty()) return Towards(nearest(low, aside).x);
      return streams.empty() ? Wait(1 / 60.0f) : Towards(nearest(streams, aside).x);
    }
    float speed = place.y - std::exchange(height, place.y);
    for (Vector2 stream : streams) {
      if (aside(stream) > 0.6f || place.y > stream.y + 0.4f) continue;
      bool isAtLip = place.y > stream.y - 0.4f && speed < 0.02f;
      if (!isAtLip) return Towards(stream.x);
      float way = nearest(pearls, aside).x - place.x;
      for (int i = 0; i < 25; ++i) Drag(way > 0 ? 1 : -1);
      return;
    }
    // Of those that she can reach in this fall, the one that comes first
    constexpr float pull = 21, pace = 6.5f, near = 0.35f;
    const Vector2* next = nullptr;
    float soonest = 9;
    for (const Vector2& pearl : pearls) {
      float v = speed * 60, root = v * v + 2 * pull * (place.y - pearl.y);
      if (root < 0) continue;
      for (float sign : {-1.0f, 1.0f}) {
        float time = (v + sign * std::sqrt(root)) / pull;
        if (time < -0.02f || time > soonest || aside(pearl) > pace * time + near) continue;
        soonest = time;
        next = &pearl;
      }
    }
    next ? Towards(next->x) : Wait(1 / 60.0f);
  }

  /// By the streams at the end of the room, to its door.
  bool Leaves() {
    constexpr float stream = 88.6f, door = 85;
    if (!Wait(12, [] { return !Streams().empty() && !TakenScreen::Has(TakenScreen::Steering); })) return false;
    for (int i = 0; i < 600 && Place().y < 102.4f; ++i) Towards(stream);
    return WalkTo(door, 5) && Place().y > 101.5f;
  }
  bool ArrivesIn(std::string_view scene) {
    auto isThere = [&] {
      return engine::Scenes::ActiveName() == scene && Heroine::Instance() && Heroine::Instance()->IsOnTheFloor() &&
             !TakenScreen::Has(TakenScreen::Steering);
    };
    Wait(20, [&] { return engine::Scenes::ActiveName() == scene; });
    Wait(4);
    Tap();  // which wakes her
    return Wait(20, isThere);
  }

 private:
  float height = 0;
};

}  // namespace

// Seven pictures of pearls, the secret stage behind them, and out again by the streams.
TEST(Journey, BonusRoomOfTheThirdStage) {
  SaveGame::Clear();
  Gatherer player("1-3", "bonus room of the third stage");
  MainCharacterMove::Instance()->RespawnTo({81, 102.4f, 0}, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  player.Wait(3);
  player.Go(88.8f);
  for (float start = GameTime::time; !TakenScreen::Has(TakenScreen::Borders);) {
    ASSERT_LT(GameTime::time, start + 110) << "not all pictures can be gathered in time";
    player.Gather();
  }
  ASSERT_TRUE(player.Wait(10, [] { return !TakenScreen::Has(TakenScreen::Borders); }));
  player.Go(97);
  ASSERT_TRUE(player.Wait(8, [] { return !TakenScreen::Has(TakenScreen::Steering); })) << "the portal comes up";
  player.Go(98);
  ASSERT_TRUE(player.ArrivesIn("1-3B"));
  Heroine::Instance()->MoveToPosition(engine::Scenes::Find("end")->Position() + engine::Vector3(0, 2.5f, 0));
  ASSERT_TRUE(player.ArrivesIn("1-3"));
  EXPECT_NEAR(player.Place().x, 98, 0.5f) << "she comes out of it";
  EXPECT_GE(CurrentGameData::Pearls(), 200) << "what she has gathered stays hers";
  EXPECT_TRUE(player.Leaves());
}

TEST(BonusRoom, LetsOutWhoIsTooSlow) {
  Gatherer player("bonusRoom", "bonus room/too slow");
  player.Go(88.8f);
  player.Go(92);
  constexpr float time = 14;
  EXPECT_TRUE(player.Wait(time + 3, [&] { return Gatherer::Pearls().empty(); })) << "its time is over";
  EXPECT_TRUE(player.Leaves());
}

TEST(BonusRoom, IsOverWithALostLife) {
  Gatherer player("bonusRoom", "bonus room/lost life");
  player.Go(88.8f);
  player.Go(92);
  Heroine::Instance()->DieOrGoInsideBubble();
  EXPECT_TRUE(player.Wait(9, [&] { return player.Place().y > 101 && Heroine::Instance()->IsOnTheFloor(); }));
  EXPECT_TRUE(Gatherer::Pearls().empty());
  EXPECT_TRUE(CurrentGameData::HasStartedCountingTime());
  player.WalkTo(88.8f);
  EXPECT_TRUE(player.Leaves()) << "the streams lead out, whenever she comes back";
}
