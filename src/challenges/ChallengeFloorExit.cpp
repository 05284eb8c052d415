#include "challenges/ChallengeFloorExit.h"

#include "audio/AudioManager.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "levelgen/FloorNumber.h"
#include "pickups/TriggerPickup.h"

bool ChallengeFloorExit::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order0)
    MoveToMarker("aboutToTriggerEntrance", section, "moveAboutEndChallengeTriggerTo");
  return true;
}

void ChallengeFloorExit::OnFirstRun() {
  FallingWall().Expand();
  Part<TriggerPickup>("aboutToTriggerEntrance")
      .SetOnPickedUpMethod(
          {this, [](BasePickup&, Side) { ChallengeFloorChallenges::AboutToReachEndActiveChallenge(); }});
}

void ChallengeFloorExit::OnStep() {
  if (IsFirstEntered("triggerEntrance")) ChallengeFloorChallenges::ReachEndActiveChallenge();
  if (IsFirstEntered("triggerDropToFloor")) ChallengeFloorChallenges::ReachDropToFloorActiveChallenge();
  if (IsFirstEntered("triggerExit")) OnLeave();
}

void ChallengeFloorExit::OnLeave() {
  constexpr float musicTime = 4.5f;
  AudioManager::FadeInCoreMusicLayers(FloorNumber::TriggeredCount(), musicTime, false);
  ChallengeFloorChallenges::ExitActiveChallenge();
}
