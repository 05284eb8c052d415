#include "challenges/ChallengeFloorExitLights.h"

void ChallengeFloorExitLights::OnFirstRun() {
  LampRow::Lamps lamps;
  for (const Light& each : lights) lamps.push_back(each.light);
  row.emplace(std::move(lamps), LampRow::Lamps(), LampRow::State::Off, 0.0f);
}

void ChallengeFloorExitLights::ChallengeEnded(bool success) {
  constexpr float speed = 90;
  for (const Light& each : lights)
    each.light->Show(std::string(each.isCorner ? "challengeRoomCornerBlockLight_" : "challengeRoomBlockLight_") +
                     (success ? "greenOn/0" : "redOn/0"));
  row->Flash(speed);
}
