#include "challenges/ChallengeFloorSlots.h"

#include "challenges/ChallengeFloorExit.h"

void ChallengeFloorSlots::Pull(const std::array<Stop, slotCount>&) { UNBUILT(); }
void ChallengeFloorSlots::SetOnStartPullingMethod(Callback<void()>) { UNBUILT(); }
void ChallengeFloorSlots::SetOnFinishPullingSlotMethod(Callback<void(int, bool)>) { UNBUILT(); }
void ChallengeFloorSlots::SetOnFinishPullingMethod(Callback<void()>) { UNBUILT(); }
bool ChallengeFloorSlots::OnPlaceSectionChunks(const SectionPlacement&) { return UNBUILT(), true; }
