#include "engine/sprites/SpriteAnimator.h"

#include <gmock/gmock.h>

#include "engine/time/Time.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Clips of 4 frames at 10 a second; each frame's event is its number.
class Animated : public testing::Test {
 protected:
  Animated() {
    Time::StepByHand();
    auto sheet = std::make_shared<SpriteCollection>();
    auto clip = [&](std::string name, bool loops) {
      Clip made{std::move(name), {}, 10, loops};
      for (int i = 0; i < 4; ++i) made.frames.push_back({sheet, i, std::to_string(i)});
      return made;
    };
    library = std::make_shared<SpriteAnimation>("library", std::vector{clip("wave", false), clip("run", true)});
    wave = library->Find("wave");
    run = library->Find("run");

    Object* object = Scenes::New("dancer");
    sprite = &object->Add<Sprite>();
    animator = &object->Add<SpriteAnimator>();
    animator->onFrameEvent.Add({animator, [this](SpriteAnimator&, const Clip& clip, int frame) {
                                  events += clip.frames[static_cast<size_t>(frame)].event;
                                }});
  }
  ~Animated() override { Frames::Quit(); }

  /// Steps of 0.05 s, so that a frame lasts two.
  void Run(int steps) {
    for (int i = 0; i < steps; ++i) Frames::Run(0.05f);
  }

  std::shared_ptr<SpriteAnimation> library;
  ClipRef wave, run;
  Sprite* sprite;
  SpriteAnimator* animator;
  std::string events;
};

TEST_F(Animated, PlayContinuesAndPlayFromRestarts) {
  animator->Play(run);
  EXPECT_EQ(sprite->Id(), 0) << "the frame is there at once";
  Run(5);
  EXPECT_EQ(sprite->Id(), 2);
  animator->Play(run);
  EXPECT_EQ(sprite->Id(), 2);
  animator->PlayFrom(run, 0.1f);
  EXPECT_EQ(sprite->Id(), 1);
  animator->Play(wave);
  EXPECT_EQ(sprite->Id(), 0);
  EXPECT_FALSE(animator->IsPlaying(run));
}

TEST_F(Animated, AClipThatEndsKeepsItsLastFrameAndCompletesOnce) {
  int completed = 0, replaced = 0;
  animator->Play(wave);
  animator->OnCompleteOnce({animator, [&] { ++replaced; }});
  animator->PlayFrom(wave);
  animator->OnCompleteOnce({animator, [&] { ++completed; }});
  Run(8);
  EXPECT_FALSE(animator->IsPlaying());
  EXPECT_EQ(animator->Current(), wave);
  EXPECT_EQ(sprite->Id(), 3);
  EXPECT_NEAR(animator->Seconds(), 0.4f, 0.001f);
  animator->Play(wave);
  Run(10);
  EXPECT_EQ(completed, 1) << "for one play only";
  EXPECT_EQ(replaced, 0) << "another play forgets it";

  animator->PlayFrom(wave, 3 / 10.0f + 0.00001f);
  EXPECT_EQ(sprite->Id(), 3) << "started at its end";
}

TEST_F(Animated, EventsComeFromRunningTimeOnly) {
  animator->PlayFrom(run, 0, 30);  // three frames for two steps
  Run(4);
  EXPECT_EQ(events, "0123012") << "skipped frames too, in their order";

  events.clear();
  animator->Stop();
  animator->ShowFrame(3);
  animator->ShowFrame(wave, 9);
  Run(2);
  EXPECT_EQ(sprite->Id(), 3);
  EXPECT_EQ(events, "");

  animator->onFrameEvent.Add({animator, [&](SpriteAnimator&, const Clip& clip, int frame) {
                                if (clip.name == "run" && frame == 1) animator->Play(wave);
                              }});
  animator->PlayFrom(run, 0, 60);
  Run(1);
  EXPECT_EQ(events, "01") << "a handler may start another clip";
  EXPECT_TRUE(animator->IsPlaying(wave));
}

TEST_F(Animated, RatesChangeWithoutARestart) {
  animator->PlayFrom(run, 0, 20);
  Run(2);
  EXPECT_EQ(sprite->Id(), 2);
  animator->SetRate(0);
  Run(10);
  EXPECT_EQ(sprite->Id(), 2);
  EXPECT_TRUE(animator->IsPlaying(run)) << "standing still";
  animator->ResetRate();
  Run(2);
  EXPECT_EQ(sprite->Id(), 3);
  animator->SetPaused(true);
  Run(4);
  EXPECT_EQ(sprite->Id(), 3);
  EXPECT_TRUE(animator->IsPlaying(run));
}

TEST_F(Animated, AMissingClipPlaysNothing) {
  animator->Play(run);
  Run(2);
  animator->Play(ClipRef());
  Run(2);
  EXPECT_EQ(sprite->Id(), 1);
  EXPECT_FALSE(animator->IsPlaying());
  EXPECT_FALSE(animator->IsPlaying(ClipRef()));
}

}  // namespace
