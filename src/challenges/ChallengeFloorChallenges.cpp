#include "challenges/ChallengeFloorChallenges.h"

#include "camera/ActionArea.h"
#include "camera/CameraFollow.h"
#include "challenges/Challenge.h"
#include "challenges/ChallengeFloorExit.h"
#include "challenges/ChallengePrize.h"
#include "enemies/BaseEnemy.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "services/SaveGame.h"

namespace ChallengeFloorChallenges {

namespace {

/// The challenge floor that she is on.
struct Floor {
  Ref<ChallengeFloorSlots> slots;        // since she came in
  std::unique_ptr<Challenge> challenge;  // since the machine said its rule
  float payTime = -1;                    // game time
  bool hasPrize = false;
  VexaUI::TakenScreen screen;  // until it pays

  const ChallengeFloorExit* Exit() const { return slots ? slots->ChallengeFloorExit() : nullptr; }
};
std::unique_ptr<Floor> here;

const ForgetScene forget([](SceneMemory::Moment) { here.reset(); });

Challenge* Active() { return here ? here->challenge.get() : nullptr; }
bool Runs(PlayerPearlBehaviours behaviour) {
  return IsChallengeRunning() && Active()->Combo().playerPearlBehaviour == behaviour;
}

void GiveConsolation() {
  if (here && here->Exit() && !std::exchange(here->hasPrize, true)) ChallengePrize::GiveConsolation(*here->Exit());
}

void Pay() {
  here->screen.GiveBack();
  here->hasPrize = true;
  Active()->OnPaid();
  ChallengePrize::Pay(*here->Exit());
}

}  // namespace

bool IsChallengeActive() { return Active(); }
bool IsChallengeRunning() { return Active() && Active()->IsRunning(); }
bool IsPearlAvoidanceChallengeActive() { return Runs(PlayerPearlBehaviours::AvoidPearls); }
bool IsSkullAvoidanceChallengeActive() { return Runs(PlayerPearlBehaviours::AvoidSkulls); }
bool IsSkullCollectionChallengeActive() { return Runs(PlayerPearlBehaviours::PickupSkulls); }
bool IsPowerupModifierActive() { return Active() && IsPowerupModifier(Active()->Combo().modifiers); }
bool JustStartedPearlAvoidanceWithAttractMagnetChallenge() {
  return IsPearlAvoidanceChallengeActive() && Active()->Combo().modifiers == Modifiers::PearlMagnet &&
         Active()->RunTime() < 1;
}

void Update() {
  if (!Active()) return;
  Active()->Step();
  if (Active()->State() == Challenge::States::Won && here->payTime >= 0 && GameTime::time >= here->payTime) Pay();
}

// Her progress

void OnEnterChallengeFloorEntrance(ChallengeFloorSlots& slots) {
  here = std::make_unique<Floor>();
  here->slots = &slots;
  BaseEnemy::DisappearAllActiveEnemiesAfterMainCharacterReachedSafeArea();
}

void ActivateChallengeCombo(ChallengeFloorSlots& slots, DifficultyRanks rank, const SectionStats& stats,
                            const ChallengeTweaks& tweaks, const ChallengeCombo& combo) {
  if (!here || here->slots != &slots) OnEnterChallengeFloorEntrance(slots);
  if (here->challenge) return Logging::LogError("challenge already active");
  SaveGame::ChallengeFloorData progress =
      SaveGame::GetChallengeFloorData(SaveGame::GetLevelGenerationData().activeBiomeStageName);
  here->challenge = std::make_unique<Challenge>(rank, stats, progress.unlockedChallengeTier, tweaks, combo);
  slots.Pull(here->challenge->Stops());
}

void RejectActiveChallenge() {
  if (!here || !here->Exit()) return;
  if (IsChallengeRunning()) return Active()->GiveUp();  // nothing else leads out of the well
  here->challenge.reset();
  MainCharacterMove::Instance()->TeleportFalling(here->Exit()->MainCharacterSpawnPointFailPosition(),
                                                 here->slots->MainCharacterTeleportToEndFacingRight());
}

void ActiveChallengeStart() {
  if (!Active() || Active()->State() != Challenge::States::Waiting)
    return Logging::LogError("no challenge waits for her");
  Active()->Start(here->Exit()->MainCharacterSpawnPointFailPosition(),
                  here->slots->MainCharacterTeleportToEndFacingRight());
}

void AboutToReachEndActiveChallenge() {
  BaseEnemy::DisappearAllActiveEnemiesAfterMainCharacterReachedSafeArea();
  if (Active()) Active()->Judge();
}

void ReachEndActiveChallenge() {
  constexpr float wait = 1.5f;
  using VexaUI::TakenScreen;
  if (!Active() || Active()->State() != Challenge::States::Won || here->payTime >= 0) return;
  here->payTime = GameTime::time + wait;
  here->screen.Take(TakenScreen::scene);
}

void ReachDropToFloorActiveChallenge() {
  if (Active() && Active()->IsLost()) GiveConsolation();
}

void ExitActiveChallenge() { here.reset(); }

// What happens to her

void OnMainCharacterGoInsideBubble() {
  if (Active()) Active()->OnHurt();
}

void OnMainCharacterInsideBubbleStartedShowingChallengeFloorExit() {
  constexpr float below = -4;
  Vector3 place = MainCharacterMove::Instance()->object().Position();
  if (CameraFollow* camera = CameraFollow::Instance())
    camera->HeightLock({.y = place.y + below, .adjustYToKeepInViewTop = false}, true);
  if (ActionArea* area = ActionArea::Instance()) area->Refresh(Flat(place));
  BaseEnemy::DisappearAllActiveEnemiesAfterMainCharacterReachedSafeArea();
}

void OnMainCharacterLeaveBubble() {
  if (Active()) GiveConsolation();
}

void OnMainCharacterFallingTeleported() {
  if (!here) return;
  BaseEnemy::DisappearAllActiveEnemiesAfterMainCharacterReachedSafeArea();
  GiveConsolation();
}

}  // namespace ChallengeFloorChallenges
