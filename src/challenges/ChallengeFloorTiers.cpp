#include "challenges/ChallengeFloorTiers.h"

#include "effects/FxSprite.h"
#include "kit/Instances.h"
#include "services/SaveGame.h"

using ChallengeFloorChallenges::Tiers;

namespace {

constexpr int lightsOfTier[] = {0, 1, 5, 9, 13};  // where each tier begins

std::optional<size_t> LightOf(int light, Tiers tier) {
  auto number = IndexOf(tier);
  if (!number) return {};
  return static_cast<size_t>(lightsOfTier[*number] + light);
}

}  // namespace

void ChallengeFloorTiers::OnCreate() {
  icon = object().Get<SpriteAnimator>("icon");
  frame = object().Get<SpriteAnimator>("frame");
  while (auto* light = object().Get<SpriteAnimator>("tierLights/light" + std::to_string(lights.size())))
    lights.push_back(light);
}

void ChallengeFloorTiers::OnFirstRun() {
  auto progress = SaveGame::GetChallengeFloorData(SaveGame::GetLevelGenerationData().activeBiomeStageName);
  ShowProgress(false, progress.completedChallengeInChallengeTierCount, progress.unlockedChallengeTier);
}

// For all boards

void ChallengeFloorTiers::SetCompletedChallenge(bool unlockingNewTier, int completedCount, Tiers tier) {
  instancesOf<ChallengeFloorTiers>.ForEach(
      [&](ChallengeFloorTiers& board) { board.ShowProgress(unlockingNewTier, completedCount, tier); });
}

void ChallengeFloorTiers::ShowLightOn(int light, bool stayActive, Tiers tier) {
  if (auto index = LightOf(light, tier))
    instancesOf<ChallengeFloorTiers>.ForEach(
        [&](ChallengeFloorTiers& board) { board.Show(*index, stayActive ? Look::OnStayActive : Look::On); });
}

void ChallengeFloorTiers::TurnOnLight(int completedCount, bool active, Tiers tier) {
  if (auto index = LightOf(completedCount, tier))
    instancesOf<ChallengeFloorTiers>.ForEach(
        [&](ChallengeFloorTiers& board) { board.Show(*index, active ? Look::TurnOnStayActive : Look::On); });
}

// A board

void ChallengeFloorTiers::ShowProgress(bool isUnlocking, int completedCount, Tiers tier) {
  auto next = LightOf(completedCount, tier);
  if (!next) return;
  ShowTier(isUnlocking, tier);
  object().Child("tierLights")->SetActive(tier != Tiers::Tier4);
  for (size_t i = 0; i < lights.size(); ++i)
    Show(i, i < *next ? Look::On : i == *next ? Look::OnStayActive : Look::Off);
}

void ChallengeFloorTiers::ShowTier(bool isUnlocking, Tiers tier) const {
  icon->Play("tier" + std::to_string(*IndexOf(tier)) + (isUnlocking ? "_unlocking" : "_unlocked"));
  frame->Play(tier == Tiers::Tier4 ? "frame_goldCornerStones" : "frame_idle");
  if (isUnlocking && tier == Tiers::Tier4)
    FxSprite::Spawn(object().Position(), FxSprite::Clips::ChallengeFloorEntranceSlotStop, {.order = 3});
}

/// The one that turns on shines over its neighbours.
void ChallengeFloorTiers::Show(size_t light, Look look) const {
  if (light >= lights.size()) return;
  SpriteAnimator& lamp = *lights[light];
  auto* marked = lamp.object().Get<ChallengeFloorTiersLight>();
  std::string name = marked && marked->isCorner ? "cornerLight_" : "light_";
  switch (look) {
    case Look::Off: name += "off"; break;
    case Look::On: name += "on"; break;
    case Look::OnStayActive: name += "onStayActive"; break;
    case Look::TurnOnStayActive: name += "turnOnStayActive"; break;
  }
  lamp.ShownOn().order = look == Look::TurnOnStayActive ? 2 : 1;
  lamp.Play(name);
}
