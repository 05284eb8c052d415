#include "stage/StageEnd.h"

#include "camera/OverlayFx.h"
#include "effects/FxSprite.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"

void StageEnd::OnEntered(Side) {
  constexpr float fadeAfter = 1.6f, fadeTime = 1.4f;  // seconds
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine->CanDie()) return;
  Vector3 place = heroine->object().Position();
  FxSprite::Spawn(place, FxSprite::Clips::MainCharacterPortalClose, true, 0);
  FxSprite::Spawn(place, FxSprite::Clips::MainCharacterPortalGradientClose, true, 1);
  heroine->DisappearIntoLevelPortal();
  OverlayFx::Instance().QueueFadeInCommand(GameTime::time + fadeAfter, fadeTime, Color::black);
  CallAfter(fadeAfter + fadeTime, [this] { LeadOn(); });
}

void StageEnd::LeadOn() const {
  using namespace CleanLevelLoader;
  LoadLevelAfterCleaning(nextStage == StageNames::None ? CurrentStageNameNotOverridden() : nextStage);
}
