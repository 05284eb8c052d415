#include "ui/tale/CreditsController.h"

#include "audio/CutsceneAudio.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/maths/Random.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "stage/EmptyScene.h"
#include "ui/UILabel.h"
#include "ui/tale/UICredits.h"

namespace Tweens = engine::Tweens;
using engine::Random::Range;

void CreditsController::Describe(Fields& fields) {
  MEMBERS(fields, fade, uiCreditsController, thanksLabel, cutsceneAudio);
  MEMBERS(fields, totalScrollingTime, fadeTime, thanksTime, fadeColor, nextStage);
}

/// The names come from below the screen, and leave above it.
void CreditsController::OnFirstRun() {
  constexpr float margin = 50;
  engine::ScrollView& list = uiCreditsController->List();
  auto& room = list.content->object().Require<engine::LayoutGroup>().padding;
  room.top = room.bottom = engine::Canvas::Of(list.object())->ViewSize().y + margin;
  list.onChanged.Add({this, &CreditsController::OnCreditsScrollValueChanged});
  uiCreditsController->SetScrollingTime(totalScrollingTime);
  fade->color = fadeColor;
  thanksLabel->Text().color.a = 0;
  StartRoutine(Begin());
}

Routine CreditsController::Begin() {
  while (EmptyScene::IsVisible()) co_yield {};
  sequence = engine::Sequence();
  sequence.Append(Tweens::Fade(*fade, 0, fadeTime));
  sequence.Call({this, [this] { uiCreditsController->StartScrolling(true, 0); }});
}

void CreditsController::OnCreditsScrollValueChanged(Vector2 position) {
  constexpr float end = 0.01f;
  if (position.y <= end && !std::exchange(hasStartedEndingSequence, true)) End();
}

void CreditsController::End() {
  uiCreditsController->List().SetEnabled(false);
  uiCreditsController->interactive = false;
  uiCreditsController->StopScrolling(false);
  sequence.Stop();
  fade->color = Color(0, 0, 0, 0);
  engine::Text& thanks = thanksLabel->Text();
  sequence = engine::Sequence();
  sequence.Append(Tweens::Fade(thanks, 1, fadeTime));
  sequence.Wait(thanksTime);
  if (cutsceneAudio) sequence.Call({this, [this] { cutsceneAudio->FadeOut(2 * fadeTime); }});
  sequence.Append(Tweens::Fade(*fade, 1, fadeTime));
  sequence.Append(Tweens::Fade(thanks, 0, fadeTime));
  sequence.Call({this, [this] { CleanLevelLoader::LoadLevelAfterCleaning(nextStage); }});
}

void CreditsShootingStar::Describe(Fields& fields) {
  MEMBERS(fields, minX, minY, maxX, maxY, clipTime, minAwayTime, maxAwayTime, speed);
}

Routine CreditsShootingStar::Streak() {
  constexpr Vector3 away(-1000, -1000, 0);
  auto& animator = object().Require<SpriteAnimator>();
  while (true) {
    for (float passed = 0; passed < clipTime; passed += engine::Time::Delta()) {
      object().SetPosition(object().Position() + speed * engine::Time::Delta());
      co_yield {};
    }
    object().SetPosition(away);
    animator.Stop();
    animator.ShowFrame(0);
    co_yield engine::Seconds(Range(minAwayTime, maxAwayTime));
    object().SetPosition({Range(minX, maxX), Range(minY, maxY), 0});
    animator.PlayFrom(animator.defaultClip);
  }
}
