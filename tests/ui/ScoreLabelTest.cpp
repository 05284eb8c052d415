#include "ui/results/UIScoreLabel.h"

#include <gtest/gtest.h>

#include "engine/text/Text.h"
#include "support/SteppedByHand.h"

using VexaUI::UIAnimatedScoreLabel;

namespace {

struct ScoreLabel : testing::Test, SteppedByHand {
  using SteppedByHand::Run;

  UIAnimatedScoreLabel& label = Make();
  std::string Shown() const { return label.object().Require<engine::Text>().Get(); }

 private:
  static UIAnimatedScoreLabel& Make() {
    Object* object = engine::Scenes::New("score");
    object->Add<engine::Text>();
    return object->Add<UIAnimatedScoreLabel>();
  }
};

TEST_F(ScoreLabel, WritesNumbersTimesAndUnknownScores) {
  struct {
    int score, total;
    bool isTime;
    const char* text;
  } cases[] = {{12480, 0, false, "12,480"},
               {3, 4, false, "3/4"},
               {75, 120, true, "01:15/02:00"},
               {-1, 0, true, "-"},
               {-2, 0, true, "???"}};
  for (auto& [score, total, isTime, text] : cases) {
    label.SetIsTime(isTime);
    label.SetTotal(total);
    label.SetScore(score);
    EXPECT_EQ(Shown(), text);
  }
}

TEST_F(ScoreLabel, CountsToItsTargetAndArrivesOnlyAtTheEnd) {
  for (auto [from, to] : {std::pair(0, 500), {500, 0}}) {
    label.SetScore(from);
    label.SetScore(to, 1, true);
    Run(0.25f);
    EXPECT_GT(std::abs(label.Score() - from), 250) << "fast at first";
    Run(0.7f);
    EXPECT_NE(label.Score(), to);
    Run(0.1f);
    EXPECT_EQ(label.Score(), to);
  }
}

}  // namespace
