#include <gmock/gmock.h>

#include "engine/scene/Templates.h"
#include "engine/time/Time.h"
#include "kit/GlobalRandom.h"
#include "kit/PseudoRandomSelector.h"
#include "kit/SceneMemory.h"
#include "kit/SequenceGenerator.h"
#include "support/Logged.h"
#include "support/TemporaryContent.h"

using testing::Each;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

TEST(SeededRandom, EqualSeedsGiveEqualSequences) {
  constexpr int largest = 2147483647;
  struct {
    int seed, first, second, thousandth;
  } cases[] = {{0, 1559595546, 1755192844, 1297201354},       {1, 534011718, 237820880, 88617824},
               {100, 2080427802, 341851734, 697932586},       {-100, 2080427802, 341851734, 697932586},
               {largest, 1559595546, 1755192844, 1295831522}, {-largest - 1, 1559595546, 1755192844, 1295831522}};
  for (auto& expected : cases) {
    SeededRandom random(expected.seed);
    EXPECT_EQ(random.NextInt(), expected.first) << expected.seed;
    EXPECT_EQ(random.NextInt(), expected.second) << expected.seed;
    for (int i = 2; i < 999; ++i) random.NextInt();
    EXPECT_EQ(random.NextInt(), expected.thousandth) << expected.seed;
  }
}

TEST(SeededRandom, EveryDrawUsesOneStep) {
  SeededRandom random(100);  // shares of the largest number: 0.969, 0.159, 0.667, 0.902, 0.355
  EXPECT_EQ(random.NextBelow(100), 96);
  EXPECT_EQ(random.NextBetween(5, 5), 5);
  EXPECT_EQ(ExtensionMethods::Range(random, 5, -5), 1) << "from -5 to 4";
  EXPECT_NEAR(ExtensionMethods::Range(random, 3.0f, 1.0f), 1 + 2 * 0.902454, 1e-5);
  EXPECT_NEAR(random.NextUnit(), 0.354607, 1e-6);
}

class GlobalRandomBags : public testing::Test {
 protected:
  GlobalRandomBags() {
    engine::Time::StepByHand();
    content.Write("resources/bags.json", R"({"components": [{"type": "GlobalRandom", "bags": [
        {"contents": [1, 2, 3], "fillCount": 2}, {"contents": [4, 5, 6], "preserveOrder": true},
        {"contents": [7], "useForcedContentsValue": true, "forcedContentsValue": 9}]}]})");
    engine::Instantiate(engine::Templates::Find("bags"), {});
    GlobalRandom::Reset(100);
  }
  ~GlobalRandomBags() override {
    SceneMemory::Forget(SceneMemory::Moment::LevelUnloaded);
    engine::Frames::Quit();
  }

  static std::vector<int> Pull(GlobalRandom::BagNames bag, int count) {
    std::vector<int> pulled;
    while (count-- > 0) pulled.push_back(GlobalRandom::PullFromBag(bag));
    return pulled;
  }

  TemporaryContent content;
};

TEST_F(GlobalRandomBags, GiveAllTheyHoldBeforeTheyAreFilledAgain) {
  using enum GlobalRandom::BagNames;
  std::vector<int> first = Pull(Bag0, 12);
  EXPECT_THAT(std::vector(first.begin(), first.begin() + 6), testing::UnorderedElementsAre(1, 1, 2, 2, 3, 3));
  EXPECT_THAT(std::vector(first.begin() + 6, first.end()), testing::UnorderedElementsAre(1, 1, 2, 2, 3, 3));
  Pull(Bag0, 1);
  GlobalRandom::Reset(100);
  EXPECT_EQ(Pull(Bag0, 12), first) << "a reset fills the bags and begins the sequence again";

  GlobalRandom::Reset(100);
  EXPECT_THAT(Pull(Bag1, 5), ElementsAre(4, 5, 6, 4, 5));
  EXPECT_THAT(Pull(Bag2, 3), Each(9));
  Logged log;
  EXPECT_THAT(Pull(None, 1), ElementsAre(0));
  EXPECT_THAT(Pull(Bag3, 1), ElementsAre(0));
  EXPECT_THAT(log.Lines(), ElementsAre("can't pull from bag None", "there is no Bag3"));
  EXPECT_EQ(GlobalRandom::Random()->NextInt(), 2080427802) << "none of these drew";
}

TEST_F(GlobalRandomBags, EndWithTheLevel) {
  SceneMemory::Forget(SceneMemory::Moment::LevelUnloaded);
  Logged log;
  EXPECT_FALSE(GlobalRandom::IsInitialized());
  EXPECT_EQ(GlobalRandom::Random(), nullptr);
  EXPECT_THAT(Pull(GlobalRandom::BagNames::Bag0, 1), ElementsAre(0));
  EXPECT_THAT(log.Lines(), Each("global random not initialized"));
}

TEST(WeightedChoice, FollowsTheWeights) {
  struct {
    std::vector<float> weights;
    bool canSelectWithZeroPriority;
    std::vector<int> counts;  // of nothing, and of each index, in 1000 draws
  } cases[] = {
      {{}, true, {1000}},
      {{0.25f}, false, {750, 250}},
      {{0}, false, {1000, 0}},
      {{0.25f}, true, {0, 1000}},
      {{1, 0, 3}, false, {0, 250, 0, 750}},
      {{0, 0, 0, 0}, true, {0, 250, 250, 250, 250}},
      {{0, 0}, false, {1000, 0, 0}},
  };
  for (auto& expected : cases) {
    SeededRandom random(7);
    std::vector<int> counts(expected.weights.size() + 1);
    for (int i = 0; i < 1000; ++i)
      ++counts[static_cast<size_t>(
          1 + MiscMethods::SelectRandomizedIndex(expected.weights, random, expected.canSelectWithZeroPriority))];
    for (size_t i = 0; i < counts.size(); ++i)
      EXPECT_NEAR(counts[i], expected.counts[i], expected.counts[i] % 1000 == 0 ? 0 : 50)
          << testing::PrintToString(expected.weights) << " at " << i;
  }
}

enum class Meals { None, Soup = 1, Bread = 2, Cake = 4 };
Meals operator|(Meals a, Meals b) { return static_cast<Meals>(static_cast<int>(a) | static_cast<int>(b)); }

TEST(WeightedChoice, DrawsOneOfTheFlags) {
  SeededRandom random(7);
  auto draw = [&](bool allowNone) {
    std::map<Meals, int> counts;
    for (int i = 0; i < 1000; ++i)
      ++counts[MiscMethods::SelectRandomFromFlagsField(Meals::Soup | Meals::Cake, allowNone, random)];
    return counts;
  };
  using testing::Pair, testing::AllOf, testing::Ge, testing::Le;
  auto half = AllOf(Ge(450), Le(550)), third = AllOf(Ge(283), Le(383));
  EXPECT_THAT(draw(false), ElementsAre(Pair(Meals::Soup, half), Pair(Meals::Cake, half)));
  EXPECT_THAT(draw(true), ElementsAre(Pair(Meals::None, third), Pair(Meals::Soup, third), Pair(Meals::Cake, third)));
}

TEST(WeightedChoice, EverythingMeansAllFlagsThatExist) {
  EXPECT_EQ(MiscMethods::FixEnumFlagsFieldEverythingExtraBits(static_cast<Meals>(-1)),
            Meals::Soup | Meals::Bread | Meals::Cake);
  EXPECT_EQ(MiscMethods::FixEnumFlagsFieldEverythingExtraBits(static_cast<Meals>(~2)), Meals::Soup | Meals::Cake);
  EXPECT_EQ(MiscMethods::FixEnumFlagsFieldEverythingExtraBits(static_cast<Meals>(9)), static_cast<Meals>(9));
}

namespace {

using Letters = SequenceGenerator<char>;
using enum Letters::PartPlacements;

Letters::Part Letter(char letter, Letters::PartPlacements placement = Anywhere) {
  Letters::Part part;
  part.slots = {{{letter}}};
  part.partPlacement = placement;
  return part;
}

std::string Generate(std::vector<Letters::Part> parts, int count, const std::string& invalid = "", int seed = 1) {
  std::vector<Letters::InvalidSequence> invalidSequences;
  if (!invalid.empty()) invalidSequences.push_back({{invalid.begin(), invalid.end()}});
  Letters::GenerationData data;
  SeededRandom random(seed);
  std::vector<char> row = Letters::Generate(parts, invalidSequences, count, data, random);
  EXPECT_EQ(data.symbolGenerationData.size(), row.size());
  EXPECT_FALSE(Letters::ContainsInvalidSequence(row, invalidSequences));
  return {row.begin(), row.end()};
}

}  // namespace

TEST(SequenceGenerator, GivesTheSameRowForTheSameSeed) {
  using Turns = SequenceGenerator<bool>;
  std::vector<Turns::Part> parts(5);
  parts[0].slots = {{{true}}, {{false, true}}, {{true}}};
  parts[1].slots = {{{true}}, {{true, false}}, {{true}}, {{true}}};
  parts[2].slots = {{{false, true}}, {{false, true}}};
  parts[3].slots = {{{true}}, {{false}}, {{true}}};
  parts[4].slots = {{{true, false}}, {{false}}, {{true}}, {{false, true}}, {{true}}};
  Turns::GenerationData data;
  SeededRandom random(100);
  std::string row;
  for (bool turns : Turns::Generate(parts, {{{false, false, false}}}, 40, data, random)) row += turns ? 'T' : 'F';
  EXPECT_EQ(row, "FFTFTFFTFTTTTFTTFTFTTTTTTTTFTFFTTTTFTTTFT");
}

TEST(SequenceGenerator, PlacesPartsOnlyWhereTheyMayStand) {
  auto once = Letter('o');
  once.canUseInSequenceCount = 1;
  auto rare = Letter('r');
  rare.canRepeatAfter = 2;
  auto skipped = Letter('s');
  skipped.slots.push_back({{'x'}, 1});
  struct {
    std::vector<Letters::Part> parts;
    int count;
    const char* invalid;
    const char* expected;  // a regular expression
  } cases[] = {
      {{Letter('b', Beginning), Letter('m', Middle), Letter('e', End)}, 4, "", "bmmme"},
      {{Letter('b', BeginningOrEnd), Letter('m', EndOrMiddle)}, 3, "", "bmm[bm]"},
      {{Letter('b', BeginningOrMiddle)}, 0, "", "b"},
      {{Letter('a'), Letter('e', End)}, 1, "", "[ae]"},
      {{once, Letter('a')}, 9, "", "a*oa*"},
      {{rare, Letter('a')}, 12, "", "a*(raa+)*(ra?)?"},
      {{Letter('a'), Letter('b')}, 20, "aa", "(b|ab)*a?"},
      {{skipped}, 3, "", "sss"},
      {{Letter('m', Middle)}, 3, "", ""},
      {{Letter('a')}, 3, "aaa", ""},
  };
  Logged log;
  for (auto& test : cases)
    for (int seed = 0; seed < 20; ++seed)
      EXPECT_THAT(Generate(test.parts, test.count, test.invalid, seed), testing::MatchesRegex(test.expected));
}

TEST(SequenceGenerator, FindsInvalidSequencesAnywhereInARow) {
  std::vector<Letters::InvalidSequence> invalid = {{{'z'}}, {{'b', 'b', 'a'}}};
  EXPECT_TRUE(Letters::ContainsInvalidSequence({'a', 'b', 'b', 'b', 'a', 'c'}, invalid));
  EXPECT_FALSE(Letters::ContainsInvalidSequence({'b', 'a', 'b', 'b'}, invalid));
}

TEST(SequenceGenerator, FindsPartsThatCouldNeverBePlaced) {
  Letters::Part part;
  part.slots = {{{'a'}}, {{'b', 'c'}}, {{'d'}}, {{'e'}}, {{'f'}, 0.5f}};
  for (auto& [invalid, isCertain] : std::map<std::string, bool>{
           {"a", true}, {"de", true}, {"ab", false}, {"ef", false}, {"ad", false}, {"dea", false}})
    EXPECT_EQ(Letters::PartsContainInvalidSequences({Letter('x'), part}, {{{'z'}}, {{invalid.begin(), invalid.end()}}}),
              isCertain)
        << invalid;
}

TEST(PseudoRandomSelector, RampsFollowTheirSteps) {
  RampUp up(3, 8, 1);
  RampDownSelectOnce once(0, 8, 1);
  RampDownUp downUp(0, 4, 2, 8, 1);
  struct {
    const BaseRamp& ramp;
    int step;
    float likelihood;
    int onSelect, onNoSelect, onReset;
  } cases[] = {
      {up, 2, 0, 0, 3, 0},           {up, 3, 0.0001f, 0, 4, 0},
      {up, 7, 0.50005f, 0, 8, 0},    {up, 20, 1, 0, 21, 0},
      {once, 0, 1, 8, 1, 0},         {once, 4, 0.5f, 8, 5, 0},
      {once, 9, 0, 8, 10, 0},        {downUp, 2, 1.00005f, 3, 2, 2},
      {downUp, 4, 0.0001f, 4, 5, 4}, {downUp, 8, 0.50005f, 4, 9, 4},
  };
  for (auto& test : cases) {
    EXPECT_FLOAT_EQ(test.ramp.Evaluate(test.step), test.likelihood) << test.step;
    EXPECT_EQ(test.ramp.FindStepToOnSelect(test.step), test.onSelect) << test.step;
    EXPECT_EQ(test.ramp.FindStepToOnNoSelect(test.step), test.onNoSelect) << test.step;
    EXPECT_EQ(test.ramp.FindStepToOnReset(test.step), test.onReset) << test.step;
  }
}

namespace {

/// How often each letter comes in 1000 draws that leave the selector as it is.
std::map<char, int> Count(PseudoRandomSelector<char>& selector) {
  SeededRandom random(3);
  std::map<char, int> counts;
  for (int i = 0; i < 1000; ++i) {
    ++counts[*selector.SelectNext(random)];
    selector.Update(false);
  }
  return counts;
}

}  // namespace

TEST(PseudoRandomSelector, ElementsGrowLikelierUntilTheyAreChosen) {
  PseudoRandomSelector<char> selector({{'a', RampUp(0, 4, 1)}, {'b', RampUp(0, 4, 1)}, {'c', RampUp(0, 4, 1)}});
  selector.SimulateSelected('a');
  selector.Update(true);  // b and c at 1
  selector.SimulateSelected('b');
  selector.Update(true);  // a at 1, b at 0, c at 2
  auto counts = Count(selector);
  EXPECT_NEAR(counts['a'], 333, 50);
  EXPECT_EQ(counts['b'], 0);
  EXPECT_NEAR(counts['c'], 667, 50);

  EXPECT_TRUE(selector.ContainsElement('c'));
  EXPECT_FALSE(selector.ContainsElement('d'));
  selector.DisableAll();
  selector.Enable('a');
  EXPECT_EQ(Count(selector)['a'], 1000);
  selector.Enable('c');
  selector.Update(true);
  EXPECT_NEAR(Count(selector)['c'], 667, 50) << "nothing was chosen, so nothing stepped";
}

TEST(PseudoRandomSelector, ScalersBeginWithAStepAndEndInTime) {
  RampUp constant(-1, 0, 0);  // always at its low end
  PseudoRandomSelector<char> selector({{'a', constant}, {'b', constant}});
  auto share = [&] { return static_cast<float>(Count(selector)['a']) / 1000; };
  auto step = [&] {
    selector.SimulateSelected('b');
    selector.Update(true);
  };
  selector.QueuePriorityScaler('a', 3, 1);
  EXPECT_NEAR(share(), 0.5f, 0.05f) << "and a choice that does not count drops it";
  step();
  EXPECT_NEAR(share(), 0.5f, 0.05f);

  selector.QueuePriorityScaler('a', 3, 1);
  for (float expected : {0.75f, 0.75f, 0.5f}) {
    step();
    EXPECT_NEAR(share(), expected, 0.05f);
  }

  selector.QueuePriorityScaler('a', 3, -1);
  step();
  selector.SimulateSelected('a');
  selector.Update(true);
  EXPECT_NEAR(share(), 0.75f, 0.05f) << "only a real choice ends it";
  SeededRandom random(1);
  while (selector.SelectNext(random) != 'a') {
  }
  selector.Update(true);
  EXPECT_NEAR(share(), 0.5f, 0.05f);
}
