#include <gtest/gtest.h>

#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "kit/MiscMethods.h"
#include "support/Level.h"

using engine::Vector2, engine::Vector3;

namespace {

struct Hazards : testing::Test {
  ~Hazards() override {  // or they come along into the next test
    SpikeBlock::Hide();
    BouncyBubble::Hide();
  }
  Level level{{"..........", "..........", "....1.....", "..........", "##########"}};
};

template <class T>
size_t Count() {
  return engine::Scenes::All<T>().size();
}

float ViewArea() {
  Vector3 view = MiscMethods::CalculateCameraBounds(1, 1, *engine::Camera::Main()).Size();
  return view.x * view.y;
}

}  // namespace

TEST_F(Hazards, BlocksFillTheViewInLanesAndBreakTogether) {
  SpikeBlock::Show();
  level.Run(2 * level.frame);
  EXPECT_EQ(Count<SpikeBlock>(), 1u);
  level.Run(60);
  EXPECT_EQ(Count<SpikeBlock>(), static_cast<size_t>(std::ceil(ViewArea() / 12)));
  engine::Object& view = engine::Camera::Main()->object();
  int leapCount = 0;
  for (int round = 0; round < 10; ++round) {
    view.SetPosition(view.Position() + Vector3(3, -2, 0));  // she runs on
    level.Run(2);
    auto blocks = engine::Scenes::All<SpikeBlock>();
    for (const SpikeBlock* block : blocks) {
      Vector3 place = block->object().Position(), away = glm::abs(place - view.Position());
      if (away.x > 4 || away.y > 9) continue;  // out of sight
      EXPECT_LT(std::abs(std::remainder(place.x, 4.0f)), 0.81f) << "there is room between the lanes";
      for (const SpikeBlock* other : blocks)
        EXPECT_TRUE(other == block || glm::distance(other->object().Position(), place) > 2) << "and between the blocks";
    }
    std::map<const SpikeBlock*, float> lanes;
    for (const SpikeBlock* block : blocks) lanes[block] = block->object().Position().x;
    level.Run(level.frame);
    for (auto [block, x] : lanes) leapCount += block->object().Position().x != x;
  }
  EXPECT_LE(leapCount, 2) << "they stay in their lanes, apart from those that reappear";
  SpikeBlock::Hide();
  EXPECT_TRUE(level.RunUntil(4, [] { return Count<SpikeBlock>() == 0; }));
  level.Run(2);
  EXPECT_EQ(Count<SpikeBlock>(), 0u);
}

TEST_F(Hazards, ABubbleThrowsHerUpAndReappearsElsewhere) {
  BouncyBubble::Show();
  level.Run(15);
  size_t all = Count<BouncyBubble>();
  EXPECT_EQ(all, static_cast<size_t>(std::ceil(ViewArea() / 6)));
  Heroine& heroine = level.AddHeroine('1');
  BouncyBubble& bubble = *engine::Scenes::All<BouncyBubble>().front();
  auto& body = bubble.object().Require<GenericSprite>();
  ASSERT_TRUE(level.RunUntil(5, [&] { return !body.isIgnored; }));
  heroine.MoveToPosition(bubble.object().Position() + Vector3(0, 1.2f, 0));
  ASSERT_TRUE(level.RunUntil(2, [&] { return body.isIgnored; }));
  EXPECT_TRUE(heroine.IsBouncingOffEnemy());
  Vector3 burstAt = bubble.object().Position();
  ASSERT_TRUE(level.RunUntil(3, [&] { return !body.isIgnored; }));
  EXPECT_GT(glm::distance(bubble.object().Position(), burstAt), 1);
  EXPECT_EQ(Count<BouncyBubble>(), all);
  BouncyBubble::Hide();
  EXPECT_TRUE(level.RunUntil(3, [] { return Count<BouncyBubble>() == 0; }));
}

TEST_F(Hazards, ComeAlongWhenSheIsTeleported) {
  SpikeBlock::Show();
  BouncyBubble::Show();
  level.Run(3);
  std::vector<std::pair<engine::Object*, Vector3>> before;
  for (RisingHazard* hazard : engine::Scenes::All<RisingHazard>())
    before.emplace_back(&hazard->object(), hazard->object().Position());
  ASSERT_FALSE(before.empty());
  constexpr Vector2 offset(1, 2);
  engine::Object& view = engine::Camera::Main()->object();
  view.SetPosition(view.Position() + Vector3(offset, 0));
  SpikeBlock::OnMainCharacterTeleported(offset);
  BouncyBubble::OnMainCharacterTeleported(offset);
  level.Run(level.frame);
  for (auto [object, place] : before) EXPECT_LT(glm::distance(object->Position(), place + Vector3(offset, 0)), 0.2f);
}
