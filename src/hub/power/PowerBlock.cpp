#include "hub/power/PowerBlock.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "hub/power/EnergyCableConnector.h"
#include "levelgen/Progression.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"

using enum CleanLevelLoader::StageNames;

struct PowerBlock::States : StatesOf<States, PowerBlock> {
  explicit States(PowerBlock& block) : StatesOf(block) {
    SaveGame::UnlockedTreasureRoom()    ? Start<Unlocked>()
    : SaveGame::UnlockingTreasureRoom() ? Start<IdleActive>()
                                        : Start<Disabled>();
  }

  void ShowLight(int frame) const {
    mainObject.lightAnimator->object().SetActive(true);
    mainObject.lightAnimator->Stop();
    mainObject.lightAnimator->ShowFrame(mainObject.lightAnimator->Find("light_charging"), frame);
  }

  struct Disabled : BaseState {
    void begin() override {
      Thing().blockAnimator->PlayFrom("block_disabled");
      Thing().ShowWall(false);
    }
  };

  struct IdleActive : BaseState {
    void begin() override {
      Thing().blockAnimator->PlayFrom("block_idleActive");
      Thing().ShowWall(false);
      int pearls = Thing().accumulatedPearls;
      if (pearls > 0) Machine().ShowLight(Thing().GetLightingProgressFrame(static_cast<float>(pearls)));
    }
  };

  struct Activate : BaseState {
    void begin() override {
      Thing().blockAnimator->PlayFrom("block_activate");
      AudioPlayer::powerBlockIdleActive.Play();
    }
    void update(float) override {
      if (!Thing().blockAnimator->IsPlaying()) SwitchTo<Charging>();
    }
  };

  /// Pearl light rises under the glass, the faster the more pearls there are.
  struct Charging : BaseState {
    void begin() override {
      Thing().blockAnimator->PlayFrom("block_idleActive");
      int before = Thing().accumulatedPearls;
      startFrame = Thing().GetLightingProgressFrame(static_cast<float>(before));
      targetFrame = Thing().GetLightingProgressFrame(static_cast<float>(before + Thing().pearlsCollected));
      Machine().ShowLight(startFrame);
      isRising = false;
      filledTime.reset();
      hasRung = false;
    }

    void update(float) override {
      constexpr float pause = 0.1f, rest = 0.5f;
      if (!isRising && Passed() > pause) Rise();
      const SpriteAnimator& light = *Thing().lightAnimator;
      if (isRising && !filledTime && (light.FrameIndex() >= targetFrame || !light.IsPlaying())) {
        Machine().ShowLight(targetFrame);
        filledTime = GameTime::time;
      }
      if (filledTime && GameTime::time - *filledTime > rest && !std::exchange(hasRung, true)) End();
    }

   private:
    void Rise() {
      constexpr float slowest = 5, fastest = 40;  // frames a second
      const PowerBlock& block = Thing();
      isRising = true;
      int counted = std::min(block.pearlsCollected, block.totalPearlsNeeded - block.accumulatedPearls);
      float rate = Lerp(slowest, fastest,
                        InverseLerp(0, static_cast<float>(block.totalPearlsNeeded), static_cast<float>(counted)));
      block.lightAnimator->PlayFrom("light_charging", static_cast<float>(startFrame) / rate, rate);
      if (block.pearlsCollected > 0) block.StartCountingScore(static_cast<float>(targetFrame - startFrame) / rate);
    }

    void End() const {
      const PowerBlock& block = Thing();
      if (block.accumulatedPearls + block.pearlsCollected >= block.totalPearlsNeeded) return SwitchTo<Unlocking>();
      block.blockAnimator->PlayFrom("block_finishChargingIncrement");
      block.blockAnimator->OnCompleteOnce(block.sequenceEndCallback);
      AudioPlayer::powerBlockFinishChargingIncrement.Play();
    }

    int startFrame = 0, targetFrame = 0;
    bool isRising = false, hasRung = false;
    std::optional<float> filledTime;
  };

  struct Unlocking : BaseState {
    void begin() override {
      Thing().blockAnimator->PlayFrom("block_completelyCharged");
      AudioPlayer::powerBlockCompletelyCharged.Play();
    }
    void update(float) override {
      if (!Thing().blockAnimator->IsPlaying()) SwitchTo<Unlocked>();
    }
  };

  struct Unlocked : BaseState {
    void begin() override {
      Thing().blockAnimator->PlayFrom("block_disabled");
      Machine().ShowLight(Thing().GetLightingProgressFrame(static_cast<float>(Thing().totalPearlsNeeded)));
      bool hasBeenSeen = SaveGame::HasSeenTreasureRoomUnlockSequence();
      Thing().ShowWall(hasBeenSeen);
      if (!Thing().isHub) return Thing().sequenceEndCallback();
      constexpr int allMoons = 6;
      EnergyCableConnector* connector = EnergyCableConnector::GetInstance(false);
      if (hasBeenSeen && connector) connector->SwitchToTurnedOn(allMoons);
    }
  };
};

static Ref<PowerBlock> instance;

PowerBlock* PowerBlock::Instance() { return instance; }

void PowerBlock::Describe(Fields& fields) { MEMBERS(fields, blockAnimator, lightAnimator, fallingWall, fakeWall); }

void PowerBlock::OnCreate() {
  instance = this;
  isHub = CleanLevelLoader::CurrentStageName() == S1_0;
  lightAnimator->object().SetActive(false);
  if (fakeWall) fakeWall->object().SetActive(false);
}

void PowerBlock::OnFirstRun() {
  if (!isHub) return;
  accumulatedPearls = SaveGame::GetLevelGenerationData().unlockingBiomeAccumulatedPearlScore;
  totalPearlsNeeded = LevelGeneration::GetBiomePearlScoreToCompleteBiome(S1_6);
  states.Make(*this);
}

void PowerBlock::OnStep() {
  if (states) states->Update();
}

void PowerBlock::InitializeForEndOfRun(int newPearlsCollected, int newAccumulatedPearls, int newTotalPearlsNeeded,
                                       const Callback<void()>& sequenceEnd) {
  pearlsCollected = newPearlsCollected;
  accumulatedPearls = newAccumulatedPearls;
  totalPearlsNeeded = newTotalPearlsNeeded;
  sequenceEndCallback = sequenceEnd;
  activatePowerBlock = SaveGame::ActivatePowerBlock();
  if (fakeWall) fakeWall->object().SetActive(true);
  states.Make(*this);
}

void PowerBlock::StartEndOfRunSequence() {
  activatePowerBlock ? states->SwitchTo<States::Activate>() : states->SwitchTo<States::Charging>();
}

void PowerBlock::StartHubUnlockSequence() {
  ShowWall(true);
  blockAnimator->PlayFrom("block_completelyCharged");
  AudioPlayer::slotMachineEndResult.Play();
}

Vector3 PowerBlock::FallingWallPosition() const {
  return fallingWall ? fallingWall->object().Position() : object().Position();
}

int PowerBlock::GetLightingProgressFrame(float pearls) const {
  engine::ClipRef clip = lightAnimator->Find("light_charging");
  auto last = static_cast<float>(clip ? clip->frames.size() : 1) - 1;
  return static_cast<int>(std::ceil(Lerp(1, last, InverseLerp(0, static_cast<float>(totalPearlsNeeded), pearls))));
}

void PowerBlock::ShowWall(bool isOpen) const {
  if (isHub && fallingWall) isOpen ? fallingWall->Contract() : fallingWall->Expand();
}
