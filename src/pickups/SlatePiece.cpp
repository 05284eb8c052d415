#include "pickups/SlatePiece.h"

#include "kit/Logging.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "ui/pages/UISaveNotification.h"
#include "ui/play/UIChallengeFloor.h"
#include "ui/results/UIPopupSlateCollected.h"

// A scene for trying things out keeps no pieces.
static bool IsInStage() { return CleanLevelLoader::CurrentStageName() != CleanLevelLoader::StageNames::None; }

void SlatePiece::Give(RedcoinCollectedSlateIds newId, bool isSpawned) {
  if (HasPiece()) return Logging::LogError("already initialized");
  id = newId;
  isSpawnedDynamically = isSpawned;
  auto stage = CleanLevelLoader::CurrentStageName();
  isKnown = IsInStage() && SaveGame::HasStageCollectedSlateIdData(stage) &&
            SaveGame::GetStageCollectedSlateIdData(stage)->HasCollectedSlateId(id);
  if (isSpawned && !IsEmpty()) UpdateGameData(id);
}

void SlatePiece::UpdateGameData(RedcoinCollectedSlateIds id) {
  MainLoop* mainLoop = MainLoop::Instance();
  bool isGenerated = mainLoop && mainLoop->IsGeneratedLevel();
  CurrentGameData::AddRedcoinCollectedSlateId(id);
  if (!isGenerated && !IsInStage()) return;
  SaveGame::UpdateStageCollectedSlateIdData(
      isGenerated ? SaveGame::GetLevelGenerationData().activeBiomeStageName : CleanLevelLoader::CurrentStageName(),
      {&id, 1});
  if (!isGenerated) SaveGame::Save();  // floors are saved at the end of the run
  VexaUI::UISaveNotification::Show(UIChallengeFloor::ShouldDisplay() ? 5 : 1, 1);
}

void SlatePiece::OnTaken() {
  using VexaUI::TakenScreen;
  if (!isSpawnedDynamically && !IsEmpty()) UpdateGameData(id);
  screen.Take(TakenScreen::scene | TakenScreen::RunClock);
}

void SlatePiece::OnShown() {
  screen.GiveBack();
  if (!isSpawnedDynamically && !IsEmpty()) ShowCollectionPopup(id, {});
}

void SlatePiece::ShowCollectionPopup(RedcoinCollectedSlateIds id, const Callback<void()>& onClose) {
  VexaUI::UIPopupSlateCollected::OpenScreen(id, onClose);
}

void SlatePiece::Forget() {
  id = RedcoinCollectedSlateIds::None;
  isKnown = isSpawnedDynamically = false;
  screen.GiveBack();
}
