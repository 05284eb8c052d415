#include <gtest/gtest.h>

#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "services/GameSettings.h"
#include "support/Level.h"
#include "ui/pages/UIScreen.h"
#include "ui/play/Hint.h"
#include "ui/play/TutorialHandPoint.h"
#include "ui/play/TutorialHands.h"

TEST(TutorialHandDragPingPong, AppearsAndWaitsBeforeItDragsThereAndBack) {
  Level level({"....."});
  auto& hand = level.Add<TutorialHandDragPingPong>("_prefabs/handThereAndBack", {});
  auto& sprite = *hand.object().Get<engine::Sprite>("sprite");
  const auto& animator = *hand.object().Get<SpriteAnimator>("sprite");
  struct {
    float seconds, alpha;
    const char* clip;
  } moments[] = {{4.9f, 0, "unpress"}, {5.5f, 0.5f, "unpress"}, {6.9f, 1, "unpress"},
                 {7.2f, 1, "press"},   {8.7f, 1, "unpress"},    {9.7f, 1, "press"}};
  float passed = 0;
  for (auto& moment : moments) {
    level.Run(moment.seconds - std::exchange(passed, moment.seconds));
    EXPECT_NEAR(sprite.color.a, moment.alpha, 0.05f) << moment.seconds;
    EXPECT_EQ(animator.Current()->name, moment.clip) << moment.seconds;
  }
  hand.FadeOut();
  level.Run(0.8f);
  EXPECT_EQ(sprite.color.a, 0);
}

TEST(TutorialHandDrag, DoesNotAppearAnyMoreOnceSheHasGoneOn) {
  Level level({"....."});
  auto& hand = level.Add<TutorialHandDrag>("_prefabs/_decorations/dragHint", {});
  level.Run(3.3f);
  hand.FadeOut();  // just before it would have come
  level.Run(0.4f);
  EXPECT_EQ(hand.object().Get<engine::Sprite>("sprite")->color.a, 0);
}

TEST(ShowHandMouse, TakesThePlaceOfTheSystemsPointer) {
  Level level({"....."});
  auto& mouse = level.Add<ShowHandMouse>(R"({"components": [{"type": "Sprite", "sheet": "_sprites/_ui/hands"},
    {"type": "SpriteAnimator", "library": "_sprites/_ui/hands"}, "ShowHandMouse"]})",
                                         {});
  EXPECT_FALSE(engine::Input::IsPointerVisible());
  engine::Input::FingerDown(0, {300, 500});
  level.Run(level.frame);
  EXPECT_TRUE(mouse.object().Require<SpriteAnimator>().IsPlaying("press"));
  EXPECT_EQ(Flat(mouse.object().Position()), Flat(engine::Camera::Main()->ToWorld({300, 500})));
  engine::Input::FingerUp(0);
  mouse.object().Destroy();
  EXPECT_TRUE(engine::Input::IsPointerVisible());
}

// Each request makes it appear anew.
TEST(TutorialHandPoint, IsOneForAllButtons) {
  Level level({"....."});
  using enum TutorialHandPoint::PointToOptions;
  TutorialHandPoint* hand = TutorialHandPoint::GetInstance(5, false, GearButton);
  ASSERT_TRUE(hand);
  level.Run(0.3f);
  EXPECT_TRUE(hand->IsFadedIn());
  EXPECT_EQ(TutorialHandPoint::GetInstance(5, false, SlateButton), hand);
  EXPECT_FALSE(hand->IsFadedIn());
  EXPECT_TRUE(hand->IsFadedInOrFadingIn());
  hand->PointFaster();
  level.Run(0.15f);
  EXPECT_TRUE(hand->IsFadedIn()) << "in half the time";
}

// Else it would be heard there.
TEST(Hint, ItsHandStandsStillWhileItIsNotSeen) {
  Level level({"....."});
  VexaUI::Hint::Show("hintMovement");
  level.Run(0.1f);
  const auto& hand = *engine::Scenes::Find("hintMovement")->Get<SpriteAnimator>("hand");
  EXPECT_FALSE(hand.IsEnabled()) << "it has not appeared yet";
  level.Run(2);
  EXPECT_TRUE(hand.IsEnabled());
  engine::Scenes::New("page")->Add<VexaUI::UIScreen>().OpenScreen();
  level.Run(0.1f);
  EXPECT_FALSE(hand.IsEnabled());
}

TEST(Hint, ItsHandDragsTheWayThatHerControlsAreSet) {
  Level level({"....."});
  bool& areUsual = GameServices::GameSettings::Instance().InvertControls;
  for (auto [name, usual] : {std::pair("hintMovement", 1.0f), {"hintBack", -1.0f}}) {
    VexaUI::Hint::Show(name);
    for (bool isMirrored : {true, false}) {
      areUsual = !isMirrored;
      level.Run(0.1f);
      EXPECT_EQ(engine::Scenes::Find(name)->Child("hand")->LocalScale().x, isMirrored ? -usual : usual) << name;
    }
  }
}

// She may be tapped awake just as the line comes that asks for it.
TEST(Hint, GoesOnFromWhereItIsWhenItHasOnlyHalfCome) {
  Level level({"....."});
  VexaUI::Hint::Show("hintWakeUp");
  level.Run(4);
  const auto& line = engine::Scenes::Find("hintWakeUp")->Child("text")->Require<engine::Element>();
  float height = line.anchoredPosition.y;
  VexaUI::Hint::Hide("hintWakeUp");
  level.Run(level.frame);
  EXPECT_NEAR(line.anchoredPosition.y, height, 1);
}

// Whoever looked around as the hand came saw it beside the pillar.
TEST(Hint, StaysAtItsPlaceInTheWorld) {
  Level level({"....."});
  Object& camera = engine::Camera::Main()->object();
  Vector3 home = camera.Position();
  auto xSeenFrom = [&](Vector3 place) {
    camera.SetPosition(place);
    level.Run(0.1f);
    return engine::Scenes::Find("hintPillar")->Require<engine::Element>().anchoredPosition.x;
  };
  VexaUI::Hint::Show("hintPillar", Flat(home));
  EXPECT_LT(xSeenFrom(home + Vector3(1, 0, 0)), -10);
  EXPECT_NEAR(xSeenFrom(home), 0, 0.1f);
}

TEST(Hint, LeadsToTheMenuUntilThatIsOpen) {
  Level level({"....."});
  VexaUI::Hint::Show("hintMirrored");
  level.Run(2);
  const Object& hint = *engine::Scenes::Find("hintMirrored");
  auto& menu = engine::Scenes::New("page")->Add<VexaUI::UIScreen>();
  menu.OpenScreen();
  level.Run(1.5f);
  menu.CloseScreen();
  level.Run(2);
  EXPECT_FALSE(hint.IsActive());
}
