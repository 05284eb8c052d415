#include "pickups/PearlPile.h"

#include <gtest/gtest.h>

#include "audio/AudioHub.h"
#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "engine/scene/Templates.h"
#include "services/SaveGame.h"
#include "support/Level.h"

static int CountFlags(const PearlPile& pile) {
  const auto& flags = pile.object().Child("bowl/flags")->Children();
  return static_cast<int>(std::count_if(flags.begin(), flags.end(), [](auto* flag) { return flag->IsActive(); }));
}

TEST(PearlPile, FliesAFewFlagsOnceItsRoomIsOpen) {
  Level level({"#####"});
  SaveGame::Clear();
  auto make = [] { return Instantiate(engine::Templates::Find("_prefabs/_hub/pearlPile"), {})->Get<PearlPile>(); };
  PearlPile& treasure = *make();
  treasure.InitializeHub(3'000'000);
  level.Run(0.1f);
  EXPECT_GT(CountFlags(treasure), 3);
  EXPECT_LE(CountFlags(treasure), 20);
  PearlPile& unknown = *make();
  unknown.InitializeEndOfRunSequence(9000, 500);
  level.Run(0.1f);
  EXPECT_EQ(CountFlags(unknown), 0);
}

TEST(PearlPile, IsHeardToGrowWhilePlayIsSilent) {
  Level level({"#####"});
  engine::Scenes::New("sound")->Add<AudioManager>();
  level.Run(0.1f);
  AudioManager::SetVolumeGameplay(0);
  auto& pile = *Instantiate(engine::Templates::Find("_prefabs/_hub/pearlPile"), {})->Get<PearlPile>();
  pile.InitializeEndOfRunSequence(0, 500);
  pile.PlayEndOfRunSequence();
  AudioSourcePool& sounds = AudioHub::Current().pools[static_cast<size_t>(SoundPool::Ui)];
  EXPECT_TRUE(level.RunUntil(3, [&] {
    auto* source = sounds.Find(&AudioPlayer::uiPearlOntoHeap);
    return source && source->Volume() > 0;
  }));
}

// Her next run may be over before the heap of the last one would have come to rest.
TEST(PearlPile, BeginsAnewWhenItsPageWasLeftEarly) {
  Level level({"#####"});
  SaveGame::GetLevelGenerationData().progressionRank = LevelGeneration::ProgressionRanks::End;
  auto& pile = *Instantiate(engine::Templates::Find("_prefabs/_hub/pearlPile"), {})->Get<PearlPile>();
  pile.InitializeEndOfRunSequence(20000, 3000);
  pile.PlayEndOfRunSequence();
  level.Run(0.3f);
  pile.object().SetActive(false);
  level.Run(3);
  pile.object().SetActive(true);
  pile.InitializeEndOfRunSequence(23000, 1);
  pile.PlayEndOfRunSequence();
  level.Run(3);
  const auto& parts = pile.object().Children();
  EXPECT_EQ(std::count_if(parts.begin(), parts.end(), [](auto* part) { return part->IsActive(); }), 1)
      << "the bowl alone: that one pearl has landed";
  level.Run(5);
  EXPECT_EQ(pile.Pearls(), 23001);
  EXPECT_NEAR(pile.BowlPosition().y, 0, 0.01f) << "the bowl has come into view";
}
