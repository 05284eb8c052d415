#include "ui/results/UIPopupSlateCollected.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "kit/Logging.h"
#include "services/SaveGame.h"
#include "stage/MainLoop.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

namespace Tweens = engine::Tweens;

void UIPopupSlateCollected::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, slateImage, shadowImage, bedImage, light, scoreLabel);
}

void UIPopupSlateCollected::OpenScreen(RedcoinCollectedSlateIds slateId, const Callback<void()>& onClose) {
  if (auto* popup = UIScreenRoot::Only<UIPopupSlateCollected>("slateCollected")) return popup->Show(slateId, onClose);
  onClose();
}

/// It comes out of the dark, sinks to its place in the slate, and floats there.
void UIPopupSlateCollected::Show(RedcoinCollectedSlateIds slateId, const Callback<void()>& onClose) {
  constexpr float above = 20, waitTime = 0.5f, appearTime = 1.5f, floatHeight = 4, floatTime = 2;
  onCloseMethod = onClose;
  bool isEndless = MainLoop::Instance() && MainLoop::Instance()->IsGeneratedLevel();
  auto place =
      isEndless ? SaveGame::GetLevelGenerationData().activeBiomeStageName : CleanLevelLoader::CurrentStageName();
  int found = isEndless ? UIUtils::GetNumOfStorySlatesCollectedInEndlessLevel(place)
                        : UIUtils::GetNumOfStorySlatesCollectedInStoryLevel(place);
  scoreLabel->SetTotal(isEndless ? UIUtils::GetNumOfStorySlatesInEndlessLevel(place)
                                 : UIUtils::GetNumOfStorySlatesInStoryLevel(place));
  scoreLabel->SetScore(std::max(found - 1, 0));

  std::string number = std::to_string(static_cast<int>(slateId)), piece = "piece" + number;
  bedImage->Show("bed" + number);
  for (engine::Image* image : {slateImage.Find(), shadowImage.Find()}) {
    if (!image->Show(piece)) Logging::LogError("there is no picture of slate " + piece);
    image->color.a = 0;
  }
  light->color.a = 0;
  auto& element = slateImage->object().Require<engine::Element>();
  Vector2 rest;
  if (auto* picture = slateImage->Definition()) rest = Vector2(picture->bounds.center) / engine::unitsPerPixel;
  element.anchoredPosition = rest + Vector2(0, above);
  shadowImage->object().Require<engine::Element>().anchoredPosition = rest + Vector2(3, -5);
  idleSequence.Stop();
  appearSequence.Stop();
  appearSequence = engine::Sequence();
  appearSequence.Wait(waitTime)
      .Call({this, [] { AudioPlayer::uiSlateBrowserNewSlateAppear.Play(); }})
      .Append(Tweens::Fade(*slateImage, 1, appearTime))
      .Join(Tweens::To(element, element.anchoredPosition.y, rest.y, appearTime))
      .Join(Tweens::Fade(*shadowImage, 0.5f, appearTime))
      .Join(Tweens::Fade(*light, 1, appearTime))
      .Call({this, [=, this, &element] {
               scoreLabel->SetScore(found);
               Tweens::Punch(scoreLabel->object(), 0.2f, 0.25f);
               idleSequence = engine::Sequence();
               idleSequence.Append(Tweens::To(element, element.anchoredPosition.y, rest.y + floatHeight, floatTime)
                                       .Ease(engine::Easing::SineEaseInOut));
               idleSequence.Loops(0, engine::Wrap::BackAndForth);
             }});
  screen.Take(TakenScreen::Counters);
  AudioPlayer::uiTutorialOpen.Play();
  AudioManager::FadeVolumeGameplay(1, AudioManager::Levels().pauseFadeOutVol, 0.3f, 0.3f);
  UIScreen::OpenScreen();
}

void UIPopupSlateCollected::OnClose() {
  appearSequence.Stop();
  screen.GiveBack();
  AudioPlayer::uiSlateBrowserBackgroundDisappear.Play();
  AudioManager::FadeVolumeGameplay(AudioManager::Levels().pauseFadeOutVol, 1, 0.3f, 0.3f);
  std::exchange(onCloseMethod, {})();
}

}  // namespace VexaUI
