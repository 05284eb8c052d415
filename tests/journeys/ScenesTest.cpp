#include <gtest/gtest.h>

#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "support/Logged.h"
#include "support/Player.h"
#include "ui/pages/UIScreen.h"
#include "ui/play/UICutsceneBorders.h"
#include "ui/play/UIGearButton.h"

using VexaUI::UIGearButton, VexaUI::UIGearButtonState;

namespace {

struct Moment {
  const char* name;
  float seconds;  // after which the player has her back
  void (*begin)(MainCharacterMove&, engine::Vector3 place);
};

const Moment moments[] = {
    {"death", 8, [](auto& she, auto) { she.DieOrGoInsideBubble(); }},
    {"spikes", 8,
     [](auto& she, auto place) {
       she.MoveToPosition({17.4f, place.y, 0});
     }},
    {"lava", 8,
     [](auto& she, auto place) {
       she.MoveToPosition({26.4f, place.y, 0});
     }},
    {"deep water", 9,
     [](auto& she, auto place) {
       she.MoveToPosition({36, place.y, 0});
     }},
    {"pit", 8, [](auto& she, auto) { she.HitBottomlessPit(); }},
    {"bubble", 16,
     [](auto& she, auto place) {
       she.GoInsideBubble({place.x + 3, place.y + 1}, true);
     }},
    {"power-up", 5, [](auto& she, auto) { she.SwitchToOnTheFloorReceivingPowerup(1, Powerups::FloatyBoots); }},
    {"out of a portal", 7, [](auto& she, auto place) { she.SwitchToExitingPortal(true, place, false, true); }},
    {"smoke", 4, [](auto& she, auto) { she.SwitchToAppearingSmoke(false); }},
    {"teleport", 9,
     [](auto& she, auto place) {
       she.TeleportToPositionAnimatedSequence({place.x + 3, place.y, 0}, false);
     }},
    {"teleport in a fall", 6,
     [](auto& she, auto place) {
       she.TeleportFalling({place.x + 3, place.y}, true);
     }},
    {"beach", 30, [](auto& she, auto) { she.SwitchToLandingOnBeach(); }},
    {"arrival in the hub", 7, [](auto& she, auto) { she.SwitchToWakingUpAfterBeachSequence(); }},
    {"sickness", 8, [](auto& she, auto) { she.SwitchToSick(); }},
    {"dragonfly", 4, [](auto& she, auto) { she.ClimbOnDragonfly(); }},
};

/// Opens the menu between taps, for a moment or only until it is half-way in.
void TapBetweenMenus(Player& player) {
  player.Tap();
  if (UIGearButton::State() != UIGearButtonState::Gear) return;
  player.Press("gearButton/reach");
  player.Wait(player.Place().x > 8 ? 0.1f : 0.6f);
  for (int i = 0; i < 10 && VexaUI::UIScreen::IsAnyOpen(); ++i) {  // it may still be on its way to its place
    player.Press("gearButton/reach");
    player.Wait(0.1f);
  }
}

/// Checks that whatever happens to her, in the end she stands there and can be steered.
void ExpectControlAfterEach(const std::string& journey, void (*meanwhile)(Player&)) {
  for (const Moment& moment : moments) {
    SCOPED_TRACE(moment.name);
    Player player("scenes", journey + "/" + moment.name);
    moment.begin(*MainCharacterMove::Instance(), player.Place());
    player.Wait(0.5f);  // until it has begun
    auto isBack = [] {
      const MainCharacterMove& she = *MainCharacterMove::Instance();
      return she.IsOnTheFloor() && !she.IsFloorLocked() && !she.IsDyingOrAppearing() && !she.IsExitingPortal() &&
             !she.IsOnTheFloorReceivingPowerup();
    };
    bool came = false;
    for (float passed = 0; passed < moment.seconds && !came; passed += 1) {
      came = player.Wait(1, isBack);
      meanwhile(player);
    }
    EXPECT_TRUE(came);
    player.Wait(1);
    EXPECT_FALSE(VexaUI::UIScreen::IsAnyOpen());
    EXPECT_EQ(GameTime::timeScale, 1);
    bool faintsNext = moment.name == std::string_view("sickness");
    EXPECT_EQ(UIGearButton::State(), faintsNext ? UIGearButtonState::Hidden : UIGearButtonState::Gear);
    EXPECT_TRUE(player.Wait(7, [] { return !VexaUI::UICutsceneBorders::IsVisible(); }));
    float x = player.Place().x;
    player.WalkTo(x - 1, 3);
    EXPECT_LT(player.Place().x, x);
  }
}

}  // namespace

TEST(Scenes, GiveControlBack) {
  Logged logged;
  ExpectControlAfterEach("scenes", [](Player& player) { player.Tap(); });
  EXPECT_TRUE(logged.Lines().empty()) << logged.Lines().front();
}

TEST(Journey, TheMenuSpoilsNoScene) { ExpectControlAfterEach("scenes with the menu", TapBetweenMenus); }

TEST(Scenes, SheFaintsAndFallsOutOfTheLevel) {
  Logged logged;  // there is no music for it here
  Player player("scenes", "scenes/fainting");
  engine::Object* level = engine::Scenes::Find("tilemap");
  float height = player.Place().y;
  MainCharacterMove::Instance()->SwitchToFainting();
  player.Wait(5);
  EXPECT_TRUE(level->IsActive());
  EXPECT_EQ(player.Place().y, height);
  player.Wait(20);
  EXPECT_FALSE(level->IsActive());
  EXPECT_LT(player.Place().y, height - 20);
  EXPECT_TRUE(MainCharacterMove::Instance()->IsSickOrFainting());
}
