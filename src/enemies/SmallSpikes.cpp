#include "enemies/SmallSpikes.h"

#include "audio/AudioManager.h"
#include "kit/CyclePlace.h"
#include "kit/GameTime.h"

using LevelGeneration::RankFactor;

namespace {
constexpr const char* clips[] = {"hidden", "warn", "appear", "showing", "disappear"};
}

void BaseSmallSpikes::OnCreate() {
  BaseEnemy::OnCreate();
  picture = object().Get<SpriteAnimator>("sprite");
  Enter(Phases::Hidden);
}

void BaseSmallSpikes::OnLateStep() {
  if (Phases next = FindPhase(); next != phase) Enter(next);
  if (phase == Phases::Disappearing && !isSinkingHeard && Passed() >= DisappearSoundDelay()) {
    isSinkingHeard = true;
    if (IsInsideVisibleArea()) AudioManager::PlaySpikesDisappearAudioClip();
  }
  if (!std::exchange(isSettled, true)) Settle();
  if (seat.IsRiding()) object().SetPosition(seat.Place());
  BaseEnemy::OnLateStep();
}

void BaseSmallSpikes::Enter(Phases next) {
  phase = next;
  phaseStart = GameTime::time;
  isIgnored = phase == Phases::Hidden || phase == Phases::Warning;
  isSinkingHeard = false;
  picture->PlayFrom(clips[static_cast<size_t>(phase)]);
  if (phase == Phases::Appearing && IsInsideVisibleArea()) AudioManager::PlaySpikesAppearAudioClip();
}

float BaseSmallSpikes::Passed() const { return GameTime::time - phaseStart; }

float BaseSmallSpikes::ClipLength(Phases of) const {
  engine::ClipRef clip = picture->Find(clips[static_cast<size_t>(of)]);
  return clip ? clip->Length() : 0;
}

void BaseSmallSpikes::Settle() {
  Side down = Side::FromAngle(object().Angle()).Inverted();
  Vector3 place = object().Position();
  if (auto ground = seat.Find(Bounds(), down, place, solidSpritesExceptEnemyAndShot); ground && !ground->sprite)
    object().SetPosition(place + down.ToVector(ground->distance));
}

// By the clock

void SmallSpikes::Describe(Fields& fields) {
  BaseSmallSpikes::Describe(fields);
  MEMBERS(fields, warningTime, showingTime, hiddenTime, timeOffset);
}

void SmallSpikes::OnPlaceChunk(const ChunkPlacement& chunk) {
  BaseSmallSpikes::OnPlaceChunk(chunk);
  warningTime *= RankFactor(chunk.difficultyRank, 3.5f, 1.75f);
  hiddenTime *= RankFactor(chunk.difficultyRank, 2.5f, 1.25f);
}

BaseSmallSpikes::Phases SmallSpikes::FindPhase() const {
  const float lengths[] = {hiddenTime, warningTime, ClipLength(Phases::Appearing), showingTime,
                           ClipLength(Phases::Disappearing)};
  return static_cast<Phases>(CyclePlace::Find(lengths, GameTime::time + timeOffset).phase);
}

// By a zone

void SmallSpikesTrigger::Describe(Fields& fields) {
  BaseSmallSpikes::Describe(fields);
  MEMBERS(fields, afterTriggerWarningTime, afterTriggerShowingTime, afterTriggerHiddenTime, loopAfterTrigger,
          startShowing);
  fields.Operation("ChallengeRoomActivate", &SmallSpikesTrigger::ChallengeRoomActivate);
}

void SmallSpikesTrigger::OnCreate() {
  zone.FindBelow(*this);
  BaseSmallSpikes::OnCreate();
  if (startShowing) Enter(Phases::Showing);
}

void SmallSpikesTrigger::OnLateStep() {
  BaseSmallSpikes::OnLateStep();
  if (zone.IsEntered()) hasTriggered = true;
}

void SmallSpikesTrigger::OnPlaceChunk(const ChunkPlacement& chunk) {
  BaseSmallSpikes::OnPlaceChunk(chunk);
  afterTriggerWarningTime *= RankFactor(chunk.difficultyRank, 3, 1.5f);
}

BaseSmallSpikes::Phases SmallSpikesTrigger::FindPhase() const {
  using enum Phases;
  bool isSetOff = hasTriggered || hasBeenChallengeRoomActivated;
  switch (Phase()) {
    case Hidden: return hasTriggered && loopAfterTrigger && Passed() > afterTriggerHiddenTime ? Warning : Hidden;
    case Warning: return Passed() > afterTriggerWarningTime ? Appearing : Warning;
    case Appearing: return IsClipOver() ? Showing : Appearing;
    case Showing: return isSetOff && Passed() > afterTriggerShowingTime ? Disappearing : Showing;
    case Disappearing: return IsClipOver() ? Hidden : Disappearing;
  }
  return Phase();
}

void SmallSpikesTrigger::Enter(Phases next) {
  BaseSmallSpikes::Enter(next);
  if (next == Phases::Hidden) zone.Arm();
}

void SmallSpikesTrigger::ChallengeRoomActivate() {
  hasBeenChallengeRoomActivated = true;
  if (Phase() != Phases::Warning) Enter(Phases::Warning);
}
