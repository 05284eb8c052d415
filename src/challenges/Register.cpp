#include "challenges/rooms/ChallengeRoomEntrance.h"
#include "challenges/rooms/ChallengeRoomProgressTracker.h"
#include "challenges/rooms/ChallengeRoomProgressTrackerCorner.h"
#include "challenges/rooms/ChallengeRoom_12.h"
#include "kit/Notices.h"

void RegisterChallenges() {
  constexpr engine::Order parts{.create = 400};  // before their rooms
  UNBUILT();                                     // the machine that names the rule, and the exits
  Register<ChallengeRoomEntrance>(parts);
  Register<ChallengeRoomProgressTracker>(parts);
  Register<ChallengeRoomProgressTrackerCorner>(parts);
  Register<ChallengeRoom_12>();
  Notices::mainCharacterDie.Add(Notices::Death::ChallengeRoom_12, &ChallengeRoom::OnMainCharacterDie);
}
