#include "challenges/ChallengeFloorSlots.h"

#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "camera/Bump.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "challenges/ChallengeFloorExit.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"
#include "levelgen/Chunk.h"
#include "stage/MainLoop.h"

// Its place

void ChallengeFloorSlots::OnCreate() {
  auto part = [this](const char* name, int i) { return object().Get<SpriteAnimator>(name + std::to_string(i)); };
  for (int i = 0; i < slotCount; ++i) {
    Slot& slot = slots[static_cast<size_t>(i)];
    slot.picture = part("slot", i);
    slot.overlay = part("slotOverlayA", i);
    slot.door = part("slotDoor", i);
  }
  pullTriggerFloorButton = object().Get<BaseFloorButton>("pullTriggerFloorButton");
  pullTriggerFloorButton->SetOnPressedMethod({this, [this](BaseFloorButton&) { OnButtonPressed(); }});
}

bool ChallengeFloorSlots::OnPlaceSectionChunks(const SectionPlacement& section) {
  using enum NotifiedOnPlaceChunkOrder;
  if (section.order == Order2) {  // these last as long as the call
    sectionStats = *section.sectionStats;
    challengeTweaks = *section.challengeTweaks;
    challengeCombo = *section.challengeCombo;
  }
  if (section.order != Order0 || !section.isChallenge) return true;
  for (const LevelGeneration::ChunkInstanceInfo* chunk : *section.sectionChunkInstanceInfos)
    for (auto* found : chunk->GetComponentsInChildren<::ChallengeFloorExit>()) {
      challengeFloorExit = found;
      challengeFloorExitFacingRight = chunk->EndMovingRight();
    }
  if (!challengeFloorExit) Logging::LogError("this challenge floor has no ChallengeFloorExit");
  return challengeFloorExit;
}

// When the game is closed in the middle of a challenge, that ends here, while all that it has taken is still there.
void ChallengeFloorSlots::OnQuit() { ChallengeFloorChallenges::ExitActiveChallenge(); }

// For the entrance

/// The first owner stays.
template <class Method>
static void SetOnce(Method& kept, Method method) {
  if (kept) return Logging::LogError("method already set");
  kept = std::move(method);
}

void ChallengeFloorSlots::SetOnStartPullingMethod(Callback<void()> method) {
  SetOnce(onStartPullingMethod, std::move(method));
}
void ChallengeFloorSlots::SetOnFinishPullingSlotMethod(Callback<void(int, bool)> method) {
  SetOnce(onFinishPullingSlotMethod, std::move(method));
}
void ChallengeFloorSlots::SetOnFinishPullingMethod(Callback<void()> method) {
  SetOnce(onFinishPullingMethod, std::move(method));
}

// Its blocks

void ChallengeFloorSlots::OnButtonPressed() {
  onStartPullingMethod();
  pullTriggerFloorButton->Press(true);
  ChallengeFloorChallenges::ActivateChallengeCombo(*this, difficultyRank, sectionStats, challengeTweaks,
                                                   challengeCombo);
}

void ChallengeFloorSlots::Pull(const std::array<Stop, slotCount>& stops) {
  constexpr float lastFrame = 0.01f;
  for (size_t i = 0; i < slots.size(); ++i) {
    Slot& slot = slots[i];
    slot.stop = stops[i];
    slot.selectTime = GameTime::time + slot.stop.time;
    slot.hasStopped = false;
    slot.overlay->object().SetActive(false);
    slot.picture->PlayFrom("slot_rolling",
                           Random::Range(0.0f, slot.picture->Find("slot_rolling")->Length() - lastFrame));
    slot.door->PlayFrom("slotDoor_opening");
  }
  isRolling = true;
  AudioPlayer::slotMachineStart.Play();
}

bool ChallengeFloorSlots::HaveAllStopped() const {
  return std::ranges::all_of(slots, [](const Slot& slot) { return slot.hasStopped; });
}

void ChallengeFloorSlots::OnStep() {
  constexpr float lidTime = 0.27f;
  for (int i = 0; i < slotCount; ++i) {
    Slot& slot = slots[static_cast<size_t>(i)];
    if (slot.selectTime > 0 && GameTime::time >= slot.selectTime) StopSlot(i);
    if (slot.closedTime > 0 && GameTime::time >= slot.closedTime + lidTime) {
      slot.closedTime = 0;
      BumpCamera();
    }
  }
  if (isRolling && HaveAllStopped()) Finish();
}

static std::string_view ClipOf(ChallengeFloorSlotsIcons icon) {
  constexpr std::string_view clips[] = {{},
                                        "slot_grab",
                                        "slot_dontGrab",
                                        "slot_pearl",
                                        "slot_skull",
                                        "slot_hourglass",
                                        "slot_magnet",
                                        "slot_spikeBlock",
                                        "slot_bouncyBubble",
                                        "slot_bootsBouncy",
                                        "slot_bootsFloaty"};
  return clips[static_cast<size_t>(icon)];
}

void ChallengeFloorSlots::StopSlot(int index) {
  Slot& slot = slots[static_cast<size_t>(index)];
  bool isDoorClosed = slot.stop.icon == Icons::None;
  if (isDoorClosed) {
    slot.door->PlayFrom("slotDoor_closing");
    slot.closedTime = GameTime::time;
  } else {
    FxSprite::Spawn(slot.picture->object().Position(), FxSprite::Clips::ChallengeFloorEntranceSlotStop, true, 3);
    slot.picture->PlayFrom(ClipOf(slot.stop.icon));
  }
  if (slot.stop.overlay != Icons::None) {
    slot.overlay->object().SetActive(true);
    slot.overlay->PlayFrom(ClipOf(slot.stop.overlay));
  }
  slot.selectTime = 0;
  slot.hasStopped = true;
  onFinishPullingSlotMethod(index, isDoorClosed);
  if (!HaveAllStopped()) AudioPlayer::slotMachineResult.Play();  // the last one has a chord of its own
}

void ChallengeFloorSlots::BumpCamera() const {
  constexpr float seen = 3;
  const engine::Camera* view = MainLoop::Instance()->MainCamera();
  Bump* camera = Bump::OfMainCamera();
  if (camera && view && MiscMethods::IsVisible({object().Position(), {seen, seen, Sprite::boundsDepth}}, *view))
    camera->AddBump(0, 0.5f);
}

void ChallengeFloorSlots::Finish() {
  isRolling = false;
  AudioPlayer::slotMachineEndResult.Play();
  if (Object* block = ExtensionMethods::FindInHierarchy(object(), "solidBlockEmptySprite"))
    block->Require<Sprite>().isIgnored = true;
  onFinishPullingMethod();
}

float ChallengeFloorSlots::FindRollingVolume() const {
  constexpr float heard = 5, outerDistance = 2, loudest = 0.5f;
  if (!isRolling) return -1;
  return loudest * ProximityVolume(Box(object().Position(), {heard, heard, Sprite::boundsDepth}), 0, outerDistance);
}
