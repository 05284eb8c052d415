#include "challenges/ChallengeFloorChallenges.h"
#include "challenges/ChallengeFloorSlots.h"
#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "challenges/rooms/ChallengeRoomEntrance.h"
#include "challenges/rooms/ChallengeRoomProgressTracker.h"
#include "challenges/rooms/ChallengeRoomProgressTrackerCorner.h"
#include "challenges/rooms/ChallengeRoom_12.h"
#include "kit/Notices.h"

static void RegisterFloors() {
  Register<ChallengeFloorSlots>();
  Notices::mainCharacterDie.Add(Notices::Death::ChallengeFloor, ChallengeFloorChallenges::ExitActiveChallenge);
  Notices::AddLoopVolume(AmbientLoop::RollingSlot, &ChallengeFloorSlots::FindRollingVolume);
}

static void RegisterRooms() {
  constexpr engine::Order parts{.create = 400};  // before their rooms
  UNBUILT();                                     // the machine that names the rule, and the exits
  Register<BouncyBubble>();
  Register<SpikeBlock>();
  Register<ChallengeRoomEntrance>(parts);
  Register<ChallengeRoomProgressTracker>(parts);
  Register<ChallengeRoomProgressTrackerCorner>(parts);
  Register<ChallengeRoom_12>();
  Notices::mainCharacterDie.Add(Notices::Death::ChallengeRoom_12, &ChallengeRoom::OnMainCharacterDie);
}

void RegisterChallenges() {
  RegisterFloors();
  RegisterRooms();
}
