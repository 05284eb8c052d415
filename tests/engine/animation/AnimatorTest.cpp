#include "engine/animation/Animator.h"

#include <gmock/gmock.h>

#include "engine/time/Time.h"
#include "support/Logged.h"
#include "support/TemporaryContent.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

struct AnimatedDoor : Component {
  float gap = 0;
  Color color;
  std::string sign = "none";
  std::string heard;

  void Describe(Fields& fields) override {
    MEMBERS(fields, gap, color, sign);
    fields.Operation("Knock", &AnimatedDoor::Knock).Operation("Ring", &AnimatedDoor::Ring);
  }
  void Knock(int times) { heard += std::to_string(times); }
  void Ring() { heard += "!"; }
};

namespace {

struct AnimatorTest : testing::Test {
  AnimatorTest() {
    Time::StepByHand();
    Register<AnimatedDoor>();
  }
  ~AnimatorTest() override { Frames::Quit(); }

  /// Makes a door with a handle below it, and a controller of these layers.
  Animator& Play(const std::string& layers) {
    static int count = 0;
    std::string path = "controller" + std::to_string(++count);
    content.Write("resources/" + path + ".json", "{\"parameters\": {\"pace\": 1}, \"layers\": [" + layers + "]}");
    Object* object = Scenes::New("door");
    door = &object->Add<AnimatedDoor>();
    handle = Scenes::New("handle", {}, object);
    object->SetActive(false);
    auto& animator = object->Add<Animator>();
    animator.controller = Resources::Load<Controller>(path);
    object->SetActive(true);
    Frames::Run(0);  // the first moment of the first state
    return animator;
  }
  static void Run(float seconds) {
    constexpr float frame = 1 / 16.0f;  // sums of it are exact
    for (; seconds > 0; seconds -= frame) Frames::Run(frame);
  }

  TemporaryContent content;
  AnimatedDoor* door;
  Object* handle;
};

TEST_F(AnimatorTest, AnimatesFieldsAndPlaces) {
  Animator& animator = Play(R"({"states": {"opening": {"length": 2, "keys": {
    "AnimatedDoor.gap": [[0, 1], [1, 3, "Linear"]],
    "AnimatedDoor.color.a": [[0, 0], [2, 1, "Linear"]],
    "AnimatedDoor.sign": [[0, "closed"], [1, "open"]],
    "handle: position.y": [[0.5, 4], [1, 8, "Linear"]],
    "handle: active": [[0, true], [1.5, false]]}}}})");
  EXPECT_EQ(door->gap, 1);
  EXPECT_EQ(door->sign, "closed");
  Run(0.75f);
  EXPECT_EQ(door->gap, 2.5f);
  EXPECT_EQ(door->color, Color(1, 1, 1, 0.375f));
  EXPECT_EQ(handle->LocalPosition(), Vector3(0, 6, 0));
  EXPECT_EQ(animator.StateTime(), 0.375f);
  Run(2);
  EXPECT_EQ(door->gap, 3);
  EXPECT_EQ(door->sign, "open");
  EXPECT_FALSE(handle->IsSelfActive());
  EXPECT_EQ(animator.StateTime(), 1);
  EXPECT_EQ(animator.StateName(), "Base Layer.opening");
}

TEST_F(AnimatorTest, FollowsTriggersValuesAndTheEnd) {
  Animator& animator = Play(R"({
    "states": {
      "closed": {"next": [{"to": "ajar", "on": "Push"}, {"to": "open", "when": {"Is On?": true, "Color": 2}}]},
      "ajar": {"length": 0.5, "next": [{"to": "open"}]},
      "open": {}},
    "always": [{"to": "closed", "on": "Close"}]})");
  std::string passed;
  animator.onStateEntered.Add({&animator, [&](Animator&, std::string_view state, int) { passed += state.substr(11); }});
  animator.SetTrigger("Push");
  animator.ResetTrigger("Push");
  Run(0.25f);
  EXPECT_EQ(passed, "");
  animator.SetTrigger("Push");
  Run(0.25f);
  EXPECT_EQ(passed, "ajar");
  Run(0.5f);
  EXPECT_EQ(passed, "ajaropen");
  animator.SetTrigger("Push");
  animator.SetTrigger("Close");
  Run(0.125f);
  EXPECT_EQ(passed, "ajaropenclosedajar") << "a trigger waits until it is used";
  animator.SetTrigger("Close");
  animator.Set("Is On?", true);
  Run(0.25f);
  EXPECT_EQ(animator.StateName(), "Base Layer.closed");
  animator.Set("Color", 2);
  Run(0.25f);
  EXPECT_EQ(animator.StateName(), "Base Layer.open");
}

TEST_F(AnimatorTest, BlendsFromWhateverIsShown) {
  Animator& animator = Play(R"({"states": {
    "closed": {"keys": {"AnimatedDoor.gap": [[0, 0]]}, "next": [{"to": "open", "on": "Open", "time": 1}]},
    "open": {"keys": {"AnimatedDoor.gap": [[0, 4]]}, "next": [{"to": "closed", "on": "Close", "time": 1}]}}})");
  animator.SetTrigger("Open");
  Run(0.5f);
  EXPECT_TRUE(animator.InTransition());
  EXPECT_EQ(animator.TransitionTime(), 0.4375f) << "it began with the first frame";
  EXPECT_EQ(door->gap, 1.75f);
  animator.SetTrigger("Close");
  Run(0.0625f);
  EXPECT_EQ(door->gap, 1.75f);
  Run(1);
  EXPECT_FALSE(animator.InTransition());
  EXPECT_EQ(door->gap, 0);
  animator.Play("Base Layer.open");
  EXPECT_EQ(door->gap, 4) << "at once";
}

TEST_F(AnimatorTest, CallsOperationsInEveryRound) {
  Animator& animator = Play(R"({"states": {
    "waiting": {"loops": true, "length": 0.5, "speed": "pace", "calls": [[0, "Knock", 1], [0.25, "Knock", 2]]},
    "over": {"calls": [[0, "Ring"]], "next": [{"to": "waiting"}]}}})");
  EXPECT_EQ(door->heard, "1");
  Run(1);
  EXPECT_EQ(door->heard, "12121");
  animator.Set("pace", 2.0f);
  Run(0.5f);
  EXPECT_EQ(door->heard, "121212121");
  door->heard = "";
  animator.Play("over");
  EXPECT_EQ(door->heard, "") << "with the next frame";
  Run(0.125f);
  EXPECT_EQ(door->heard, "!1");
}

TEST_F(AnimatorTest, HigherLayersCoverByTheirWeight) {
  Animator& animator = Play(R"(
    {"states": {"a": {"keys": {"AnimatedDoor.gap": [[0, 2]], "AnimatedDoor.sign": [[0, "low"]]}}}},
    {"weight": 0, "states": {"b": {"keys": {
      "AnimatedDoor.gap": [[0, 6]], "AnimatedDoor.sign": [[0, "high"]], "scale.x": [[0, 3]]}}}})");
  struct {
    float weight, gap;
    const char* sign;
    float scale;
  } cases[] = {{0, 2, "low", 1}, {0.25f, 3, "low", 1.5f}, {0.5f, 4, "high", 2}, {1, 6, "high", 3}, {0, 2, "low", 1}};
  for (const auto& [weight, gap, sign, scale] : cases) {
    animator.SetLayerWeight(1, weight);
    Run(0.125f);
    EXPECT_EQ(door->gap, gap);
    EXPECT_EQ(door->sign, sign);
    EXPECT_EQ(door->object().LocalScale().x, scale);
  }
}

TEST_F(AnimatorTest, StandsStillWhileItIsOff) {
  Animator& animator = Play(R"({"states": {"a": {"keys": {"AnimatedDoor.gap": [[0, 0], [2, 2, "Linear"]]}}}})");
  Run(0.5f);
  animator.SetEnabled(false);
  Run(1);
  door->object().SetActive(false);
  animator.SetEnabled(true);
  Run(1);
  door->object().SetActive(true);
  Run(0.5f);
  EXPECT_EQ(door->gap, 1);
}

TEST_F(AnimatorTest, FaultsAreReportedOnce) {
  Logged logged;
  Animator& animator = Play(R"({"states": {
    "a": {"lenght": 1, "keys": {"Nothing.x": [[0, 1]], "AnimatedDoor.gap": [[0, "wide"]], "knob: angle": [[0, 1]]},
          "calls": [[0, "Sing"]], "next": [{"to": "b"}]}}})");
  animator.SetTrigger("Opne");
  animator.SetTrigger("Opne");
  animator.Play("c");
  animator.Play("a");
  Run(1);
  EXPECT_THAT(logged.Lines(),
              ElementsAre(HasSubstr(".json: layers[0].states.a.lenght: there is no such field"),
                          HasSubstr(".states.a.keys.Nothing.x: there is no such thing for key frames"),
                          HasSubstr(".keys.AnimatedDoor.gap[0][1]: must be a number"),
                          HasSubstr("there is no state \"b\""), HasSubstr("door has no knob"), HasSubstr("\"Sing\""),
                          HasSubstr("has no \"Opne\""), HasSubstr("has no state \"c\"")));
}

}  // namespace
