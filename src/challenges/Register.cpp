#include "challenges/ChallengeFloorChallenges.h"
#include "challenges/ChallengeFloorEntrance.h"
#include "challenges/ChallengeFloorEntranceLights.h"
#include "challenges/ChallengeFloorExit.h"
#include "challenges/ChallengeFloorExitLights.h"
#include "challenges/ChallengeFloorSlots.h"
#include "challenges/ChallengeFloorSlotsButton.h"
#include "challenges/ChallengeFloorTiers.h"
#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "challenges/rooms/BonusRoom_13.h"
#include "challenges/rooms/ChallengeRoomEntrance.h"
#include "challenges/rooms/ChallengeRoomProgressTracker.h"
#include "challenges/rooms/ChallengeRoomProgressTrackerCorner.h"
#include "challenges/rooms/ChallengeRoom_12.h"
#include "challenges/rooms/ChallengeRoom_13.h"
#include "challenges/rooms/ChallengeRoom_15.h"
#include "challenges/rooms/ChallengeRoom_16A.h"
#include "challenges/rooms/ChallengeRoom_16B.h"
#include "challenges/rooms/SeamThread.h"
#include "kit/Notices.h"

static void RegisterButtons() {
  constexpr engine::Order buttons{.create = 400};  // before their owners
  Register<ChallengeFloorSlotsButton1_2>(buttons);
  Register<ChallengeFloorSlotsButton1_3>(buttons);
  Register<ChallengeFloorSlotsButton1_4>(buttons);
  Register<ChallengeFloorSlotsButton1_5>(buttons);
  Register<ChallengeFloorSlotsButton1_6>(buttons);
  Register<ChallengeFloorSlotsButton1_7>(buttons);
}

static void RegisterFloors() {
  Register<BouncyBubble>();
  Register<ChallengeFloorSlots>();
  Register<ChallengeFloorEntrance>();
  Register<ChallengeFloorEntranceLights>();
  Register<ChallengeFloorExit>();
  Register<ChallengeFloorExitLights>();
  Register<ChallengeFloorTiersLight>();
  Register<ChallengeFloorTiers>();
  Register<SpikeBlock>();
  Notices::mainCharacterDie.Add(Notices::Death::ChallengeFloor, ChallengeFloorChallenges::ExitActiveChallenge);
  Notices::AddLoopVolume(AmbientLoop::RollingSlot, &ChallengeFloorSlots::FindRollingVolume);
}

static void RegisterRooms() {
  constexpr engine::Order parts{.create = 400};  // before their rooms
  Register<ChallengeRoomEntrance>(parts);
  Register<ChallengeRoomProgressTracker>(parts);
  Register<ChallengeRoomProgressTrackerCorner>(parts);
  Register<SeamThread>(parts);
  Register<ChallengeRoom_12>();
  Register<ChallengeRoom_13>();
  Register<ChallengeRoom_15>();
  Register<ChallengeRoom_16A>();
  Register<ChallengeRoom_16B>();
  Register<BonusRoom_13>();
  Notices::mainCharacterDie.Add(Notices::Death::ChallengeRoom, &ChallengeRoom::OnMainCharacterDie);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::ChallengeRoom_13, &ChallengeRoom_13::OnMainCharacterSpawn);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::ChallengeRoom_16A, &ChallengeRoom_16A::OnMainCharacterSpawn);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BonusRoom_13, &BonusRoom_13::OnMainCharacterSpawn);
}

void RegisterChallenges() {
  RegisterButtons();
  RegisterFloors();
  RegisterRooms();
}
