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
