#include "challenges/Challenge.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "pickups/SpawnKinds.h"
#include "services/AnalyticsManager.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "ui/play/UIChallengeFloor.h"

namespace ChallengeFloorChallenges {

using enum PlayerPearlBehaviours;

static int FindTotalCount(const ChallengeCombo& combo, const SectionStats& stats, Tiers tier, DifficultyRanks rank) {
  StageNames biome = SaveGame::GetLevelGenerationData().activeBiomeStageName;
  switch (combo.playerPearlBehaviour) {
    case PickupPearls: return CalculatePickupChallengePearls(stats, tier, biome, combo.modifiers, rank);
    case AvoidPearls: return CalculateAvoidPickupChallengeCount(stats, tier, biome, combo.modifiers, rank);
    case PickupSkulls: return CalculatePickupSkullsChallengeCount(stats, tier, rank);
    case AvoidSkulls: return CalculateAvoidSkullsChallengeCount(stats, tier, combo.modifiers, rank);
    default: return 0;
  }
}

Challenge::Challenge(DifficultyRanks rank, const SectionStats& stats, Tiers tier, const ChallengeTweaks& tweaks,
                     const ChallengeCombo& combo)
    : combo(combo),
      tier(tier),
      start(stats.startWorldPosition),
      end(LevelGeneration::CalculateSectionEndWorldPosition(start, stats.tileLength, stats.goingDown)),
      totalTime(CalculateChallengeTime(tweaks.timeScale, stats, tier, combo.playerPearlBehaviour, combo.modifiers, rank,
                                       true)),
      totalCount(FindTotalCount(combo, stats, tier, rank)) {}

std::array<ChallengeFloorSlots::Stop, ChallengeFloorSlots::slotCount> Challenge::Stops() const {
  using Icons = ChallengeFloorSlotsIcons;
  Icons hourglass = combo.timeChallenge ? Icons::Hourglass : Icons::None;
  Icons modifier = ModifiersToChallengeFloorSlotsIcons(combo.modifiers);
  float last = modifier == Icons::None ? 0 : 1;  // the modifier comes after all else
  if (!Counts()) return {{{.time = 4}, {hourglass, Icons::None, 3}, {modifier, Icons::None, 4 + last}}};
  return {{{CountsPearls() ? Icons::Pearl : Icons::Skull, Avoids() ? Icons::DontGrab : Icons::Grab, 3},
           {hourglass, Icons::None, 4},
           {modifier, Icons::None, (combo.timeChallenge ? 5 : 4) + last}}};
}

// What it counts

bool Challenge::CountsPearls() const { return Has(PickupPearls | AvoidPearls, combo.playerPearlBehaviour); }
bool Challenge::Avoids() const { return Has(AvoidPearls | AvoidSkulls, combo.playerPearlBehaviour); }

int Challenge::CountTaken() const {
  if (CountsPearls()) return CurrentGameData::Pearls();
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  return heroine ? heroine->skullCount : 0;
}

int Challenge::CountLeft() const { return std::max(0, totalCount - (CountTaken() - takenBefore)); }

float Challenge::RunTime() const { return GameTime::time - startTime; }

int Challenge::TimeLeft() const {
  constexpr float firstSecond = 1;  // for the way over the line
  int passed = GameTime::ConvertFloatTimeToInt(RunTime() - firstSecond);
  return std::clamp(totalTime - passed, 0, totalTime);
}

bool Challenge::IsBroken() const {
  return isGivenUp || (combo.timeChallenge && TimeLeft() < 1) || (Avoids() && CountLeft() < 1);
}

// As it goes

void Challenge::Start(Vector2 rescuePlace, bool facingRight) {
  constexpr float musicTime = 5;
  state = States::Running;
  startTime = GameTime::time;
  takenBefore = CountTaken();
  screen.Take(VexaUI::TakenScreen::Counters);
  AudioManager::FadeInMusicLayer(AudioManager::ChallengeLayerName(), musicTime, false, true);
  MainCharacterMove::Instance()->GoInsideBubbleWhenHurt(rescuePlace, facingRight);
  if (Counts() && !CountsPearls())
    SpawnKinds::OverridePrizePrefab(Pooling::Prefab::SkullPhysics, Pooling::Prefab::SkullStatic);
  if (combo.modifiers == Modifiers::SpikeBlocks) SpikeBlock::Show();
  if (combo.modifiers == Modifiers::BouncyBubbles) BouncyBubble::Show();
  UIChallengeFloor::Show(combo, false);
  ShowFigures();
}

void Challenge::Step() {
  if (!IsRunning()) return;
  ShowFigures();  // first: a broken challenge is judged by the figures shown last
  WarnInTime();
  if (IsBroken()) Break();
}

// She may be where nothing can touch her. Then it breaks as soon as she comes out.
void Challenge::Break() {
  state = States::Broken;  // before the bubble, which ends one that runs
  MainCharacterMove& heroine = *MainCharacterMove::Instance();
  heroine.DieOrGoInsideBubble();
  if (!heroine.IsInsideBubble()) {
    state = States::Running;
    return;
  }
  Report();
  Stop();
}

void Challenge::OnHurt() {
  if (!IsRunning()) return;
  state = States::Hurt;
  Stop();
}

void Challenge::Judge() {
  if (!IsRunning()) return;
  bool isFulfilled = !IsBroken() && (Avoids() || !Counts() || CountLeft() == 0);
  state = isFulfilled ? States::Won : States::TooLittle;
  Stop();
}

void Challenge::OnPaid() {
  state = States::Paid;
  Report();
}

void Challenge::Stop() {
  if (!screen.IsHolding()) return;
  screen.GiveBack();
  bool isCarriedOff = state == States::Hurt || state == States::Broken;  // by a bubble, which takes its time
  for (auto layer : {AudioManager::ChallengeLayerName(), AudioManager::ChallengePanicLayerName()})
    AudioManager::FadeOutMusicLayer(layer, isCarriedOff ? 4.5f : 2, true);
  SpawnKinds::ClearOverridePrizePrefab();
  if (MainCharacterMove* heroine = MainCharacterMove::Instance()) heroine->CancelGoInsideBubbleWhenHurt();
  SpikeBlock::Hide();
  BouncyBubble::Hide();
  UIChallengeFloor::ChallengeEnded(state == States::Hurt, state == States::Broken, state == States::TooLittle);
}

void Challenge::Report() const {
  AnalyticsManager::DungeonChallengePlayed(SaveGame::GetLevelGenerationData().activeBiomeStageName,
                                           state == States::Paid, RunTime(), combo.timeChallenge,
                                           combo.playerPearlBehaviour, combo.modifiers, tier);
}

// What the player sees and hears

void Challenge::ShowFigures() const {
  float height = MainCharacterMove::Instance()->object().Position().y;
  UIChallengeFloor::SetProgress(InverseLerp(start, end, height));
  if (combo.timeChallenge) UIChallengeFloor::SetTime(TimeLeft());
  if (Counts()) (CountsPearls() ? UIChallengeFloor::SetPearls : UIChallengeFloor::SetJesters)(CountLeft());
}

void Challenge::WarnInTime() {
  constexpr int lastSeconds = 15, lastPearls = 100, lastSkulls = 1;
  int lastCount = CountsPearls() ? lastPearls : lastSkulls;
  bool isLate = combo.timeChallenge && TimeLeft() <= lastSeconds;
  if (hasWarned || !(isLate || (Avoids() && CountLeft() <= lastCount))) return;
  hasWarned = true;
  bool isSudden = isLate ? totalTime > lastSeconds : totalCount > lastCount;  // not so from the start
  AudioManager::FadeOutMusicLayer(AudioManager::ChallengeLayerName(), -1, true);
  AudioManager::FadeInMusicLayer(AudioManager::ChallengePanicLayerName(), isSudden ? 1.5f : 0, false, true);
  if (isSudden) AudioPlayer::challengeFloorPanicTransition.Play();
}

}  // namespace ChallengeFloorChallenges
