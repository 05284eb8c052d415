#include "hub/tale/FoxHubPortal.h"

#include "audio/AudioPlayer.h"
#include "services/SaveGame.h"

void FoxHubPortal::OnFirstRun() {
  constexpr auto first = CleanLevelLoader::StageNames::S1_1;
  spriteAnimator = object().GetBelow<SpriteAnimator>();
  if (SaveGame::LastStoryStageEnteredName() == first || SaveGame::IsStageStateCompleted(first))
    object().SetActive(false);
}

void FoxHubPortal::EnterPortal() {
  constexpr float soundAfter = 0.3f, wakesAfter = 0.6f, leapsAfter = 3.1f;  // the last since he wakes
  spriteAnimator->PlayFrom("Wake Up Portal");
  spriteAnimator->SetPaused(true);
  CallAfter(soundAfter, [] { AudioPlayer::foxWakeUp.Play(); });
  CallAfter(wakesAfter, [this] {
    spriteAnimator->SetPaused(false);
    spriteAnimator->OnCompleteOnce({this, [this] { object().SetActive(false); }});
  });
  CallAfter(wakesAfter + leapsAfter, [] { AudioPlayer::foxPortalJump.Play(); });
}
