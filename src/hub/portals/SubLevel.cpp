#include "hub/portals/SubLevel.h"

#include "challenges/rooms/ChallengeRoomEntrance.h"
#include "hub/portals/LevelPortal.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"

void SubLevel::Describe(Fields& fields) {
  MEMBERS(fields, levelPortal, redcoinCollectedSlateId, challengeRoomEntrance);
}

bool SubLevel::IsComplete() const {
  return SaveGame::HasCollectedSlateId(redcoinCollectedSlateId) &&
         SaveGame::IsStageStateCompleted(levelPortal->stageName);
}

bool SubLevel::CameFromThere() const {
  return levelPortal->stageName == CleanLevelLoader::PreviousStageNameNotOverridden() &&
         !CleanLevelLoader::QuitFromPreviouStage();
}

void SubLevel::ShowSign(bool& hasSeenCompleting) const {
  if (!challengeRoomEntrance || !IsComplete()) return;
  bool isNew = !std::exchange(hasSeenCompleting, true);
  if (isNew) GameServices::GameSettings::Save();
  bool isSeenNow = isNew && CameFromThere();
  isSeenNow ? challengeRoomEntrance->CompleteOnTrigger() : challengeRoomEntrance->SetComplete();
}
