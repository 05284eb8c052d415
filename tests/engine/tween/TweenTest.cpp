#include "engine/tween/Tween.h"

#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "engine/sprites/Sprite.h"
#include "engine/time/Time.h"
#include "support/Logged.h"

using namespace engine;

namespace {

struct Lamp : Component {
  float light = 0, height = 0;
};

struct TweenTest : testing::Test {
  TweenTest() { Time::StepByHand(); }
  ~TweenTest() override { Frames::Quit(); }

  void Run(float seconds) {
    constexpr float frame = 1 / 16.0f;  // sums of it are exact
    for (; seconds > 0; seconds -= frame) Frames::Run(frame);
  }
  Tween Light(float to, float seconds) { return Tweens::To(lamp, lamp.light, to, seconds).Ease(Easing::Linear); }
  Callback<void()> Note(std::string text) {
    return {&lamp, [this, text] { notes += text; }};
  }

  Lamp& lamp = Scenes::New("lamp")->Add<Lamp>();
  std::string notes;
};

TEST_F(TweenTest, MovesAValueFromWhereItIs) {
  Light(2, 1).OnComplete(Note("done"));
  lamp.light = 1;
  Run(0.5f);
  EXPECT_EQ(lamp.light, 1.5f);
  Run(0.5f);
  EXPECT_EQ(lamp.light, 2);
  EXPECT_EQ(notes, "done");

  Light(0, 1).Delay(1);
  Run(0.5f);
  lamp.light = 4;
  Run(1);
  EXPECT_EQ(lamp.light, 2) << "from what it was after the delay";

  Tweens::Stop(lamp);
  Light(7, 0).OnComplete(Note(", at once"));
  Run(0.125f);
  EXPECT_EQ(lamp.light, 7);
  EXPECT_EQ(notes, "done, at once");
}

TEST_F(TweenTest, Loops) {
  struct {
    int count;
    Wrap wrap;
    float after[6];  // each half second
  } cases[] = {
      {2, Wrap::Loop, {0.5f, 0, 0.5f, 1, 1, 1}},
      {2, Wrap::BackAndForth, {0.5f, 1, 0.5f, 0, 0, 0}},
      {0, Wrap::BackAndForth, {0.5f, 1, 0.5f, 0, 0.5f, 1}},
  };
  for (const auto& [count, wrap, after] : cases) {
    lamp.light = 0;
    Tween tween = Light(1, 1).Loops(count, wrap);
    for (float expected : after) {
      Run(0.5f);
      EXPECT_EQ(lamp.light, expected) << count << NameOf(wrap);
    }
    EXPECT_EQ(tween.IsPlaying(), count == 0);
    tween.Stop();
  }
}

TEST_F(TweenTest, AReusableOneWaitsAndBeginsFromTheCurrentValue) {
  Tween tween = Light(1, 1).Reusable().OnComplete(Note("."));
  Run(1);
  EXPECT_EQ(lamp.light, 0);
  tween.Restart();
  Run(0.5f);
  tween.Pause();
  Run(1);
  EXPECT_EQ(lamp.light, 0.5f);
  tween.Play();
  Run(1);
  EXPECT_EQ(lamp.light, 1);

  lamp.light = 3;
  tween.Restart();
  Run(0.5f);
  EXPECT_EQ(lamp.light, 2);
  tween.Complete();
  EXPECT_EQ(lamp.light, 1);
  EXPECT_EQ(notes, "..");

  Tween once = Light(5, 0.5f);
  Run(1);
  once.Restart();
  once.Complete();
  EXPECT_FALSE(once.IsPlaying()) << "is over for good";
}

TEST_F(TweenTest, IsCompletedAndStoppedByItsOwner) {
  Tween waiting = Tweens::To(lamp, lamp.height, 9, 1).Reusable();
  Tween sequence = Sequence().Append(Tweens::To(lamp, lamp.height, 5, 1));
  Light(1, 1).OnComplete({&lamp, [&] { Light(2, 1).OnComplete(Note("second")); }});
  Run(0.25f);
  Tweens::Complete(lamp);
  EXPECT_EQ(lamp.light, 1) << "but not what begins only now";
  EXPECT_LT(lamp.height, 5) << "parts belong to their sequence";
  Run(0.5f);
  Tweens::Stop(lamp);
  Run(1);
  EXPECT_EQ(lamp.light, 1.5f);
  EXPECT_EQ(lamp.height, 5);
  EXPECT_EQ(notes, "");
}

TEST_F(TweenTest, EndsWithItsOwnerAndGoesOnWhileThatIsOff) {
  Object* other = Scenes::New("other");
  Tween move = Tweens::Move(*other, {4, 0, 0}, 1);
  Tween sequence = Sequence().Append(Tweens::Turn(*other, 90, 1)).Loops(0, Wrap::Loop).OnComplete(Note("never"));
  other->SetActive(false);
  Run(0.5f);
  EXPECT_GT(other->Position().x, 0);
  other->Destroy();
  Run(0.25f);
  EXPECT_FALSE(move.IsPlaying());
  move.Complete();
  EXPECT_EQ(notes, "");
}

TEST_F(TweenTest, AFaultEndsOnlyTheTweenThatHasIt) {
  Logged logged;
  Tweens::To(
      lamp, [] { return 0.0f; }, [](float) { throw std::runtime_error("no bulb"); }, 1, 1);
  Light(1, 0.5f);
  Run(1);
  EXPECT_EQ(lamp.light, 1);
  EXPECT_THAT(logged.Lines(), testing::ElementsAre(testing::EndsWith("Lamp: no bulb")));
}

TEST_F(TweenTest, ASequencePlaysItsPartsAndCallsInTheirOrder) {
  Sequence sequence;
  sequence.Append(Light(1, 0.5f)).Join(Tweens::To(lamp, lamp.height, 2, 1).Ease(Easing::Linear)).Call(Note("a"));
  sequence.Wait(0.5f).Append(Light(0, 0.5f).OnComplete(Note("b"))).Insert(1.75f, Note("c"));
  sequence.Loops(2, Wrap::Loop).OnComplete(Note("!"));
  EXPECT_EQ(sequence.Length(), 2);
  Run(1.5f);
  EXPECT_EQ(lamp.light, 1);
  EXPECT_EQ(notes, "a");
  Run(0.75f);
  EXPECT_EQ(lamp.light, 0.5f) << "begins where it began before";
  EXPECT_EQ(lamp.height, 0.5f);
  EXPECT_EQ(notes, "acb");
  Run(2);
  EXPECT_EQ(notes, "acbacb!");
}

TEST_F(TweenTest, ASequenceCanBeMovedAlsoByItsOwnCalls) {
  lamp.light = 1;
  Sequence sequence;
  sequence.Append(Light(2, 1)).Wait(1).Append(Light(0, 1)).Call(Note("end"));
  Run(2.5f);
  EXPECT_EQ(lamp.light, 1);
  sequence.GoTo(1);
  EXPECT_EQ(lamp.light, 2);
  Run(0.5f);
  EXPECT_EQ(lamp.light, 2) << "the pause begins again";
  Run(0.75f);
  EXPECT_EQ(lamp.light, 1.5f);
  sequence.Complete();
  EXPECT_EQ(lamp.light, 0);
  EXPECT_EQ(notes, "") << "jumped over";

  Sequence again;
  int rounds = 0;
  again.Append(Light(1, 0.25f))
      .Call({&lamp, [&] { rounds++ < 2 ? again.Restart() : again.Stop(); }})
      .Call(Note("late"));
  Run(3);
  EXPECT_EQ(rounds, 3);
  EXPECT_EQ(notes, "");
}

TEST_F(TweenTest, PunchAndShakeEndWhereTheyStarted) {
  Object& object = lamp.object();
  object.SetLocalScale({2, 2, 1});
  object.SetLocalPosition({3, 4, 5});
  Tween punch = Tweens::Punch(object, 0.5f, 1).Reusable();
  punch.Restart();
  Tweens::Shake(object, 1, 1);
  float largest = 0, farthest = 0;
  for (int i = 0; i < 6; ++i) {
    Run(0.125f);
    largest = std::max(largest, object.LocalScale().x);
    farthest = std::max(farthest, glm::distance(object.LocalPosition(), {3, 4, 5}));
  }
  EXPECT_GT(largest, 2.2f);
  EXPECT_GT(farthest, 0.3f);
  ASSERT_NE(object.LocalScale().x, 2);
  Tweens::Punch(object, 0.5f, 1);
  Tweens::Shake(object, 1, 1);
  Run(0.25f);
  punch.Restart();
  Run(2);
  EXPECT_EQ(object.LocalScale(), Vector3(2, 2, 1));
  EXPECT_EQ(object.LocalPosition(), Vector3(3, 4, 5));
}

TEST_F(TweenTest, EqualRunsGiveEqualFrames) {
  auto play = [this] {
    Frames::Quit();
    Time::StepByHand();
    Scenes::Load("tweens");
    std::vector<Vector3> seen;
    for (int frame = 0; frame < 240; ++frame) {
      Frames::Run(1 / 60.0f);
      for (Sprite* sprite : Scenes::All<Sprite>()) {
        seen.push_back(sprite->object().Position() + sprite->object().LocalScale());
        seen.push_back({sprite->color.g, sprite->color.a, sprite->object().Angle()});
      }
    }
    return seen;
  };
  auto first = play();
  EXPECT_GT(first.size(), 4000u);
  EXPECT_EQ(first, play());
}

}  // namespace
