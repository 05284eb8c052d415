#include "ui/results/UIPageStorySlates.h"

#include "audio/AudioPlayer.h"
#include "engine/interface/Element.h"
#include "engine/tween/Tween.h"
#include "kit/Haptics.h"

namespace VexaUI {

namespace Tweens = engine::Tweens;

void UISlate::PlayIdle(bool isFilled) {
  Tweens::Complete(*piece);
  CancelCalls();
  piece->object().SetActive(isFilled);
  piece->color = Color::white;
}

void UISlate::PlayFill() {
  constexpr float height = 30, near = 1.4f, hoverTime = 0.6f, dropTime = 0.2f, glowTime = 0.6f;
  AudioPlayer::uiSlateCollected.Play();
  auto& element = piece->object().Require<engine::Element>();
  piece->object().SetActive(true);
  piece->color.a = 0;
  element.anchoredPosition.y = height;
  piece->object().SetLocalScale({near, near, 1});
  engine::Sequence()
      .Append(Tweens::Fade(*piece, 1, hoverTime))
      .Append(Tweens::To(element, element.anchoredPosition.y, 0, dropTime).Ease(engine::Easing::CubicEaseIn))
      .Join(Tweens::Scale(piece->object(), {1, 1, 1}, dropTime).Ease(engine::Easing::CubicEaseIn))
      .Call({this,
             [this] {
               Haptics::Vibrate(HapticsPattern::HeavyImpact);
               Tweens::Punch(object(), 0.1f, 0.2f);
             }})
      .Append(Tweens::Tint(*piece, Color(1.8f, 1.8f, 1.8f), glowTime / 4))
      .Call({this, [] { Haptics::Vibrate(HapticsPattern::FailureNotification); }})
      .Append(Tweens::Tint(*piece, Color::white, glowTime));
}

void UIPageStorySlates::Init(std::span<const RedcoinCollectedSlateIds> ofStage,
                             const std::optional<SaveGame::StageCollectedSlateIdData>& saved,
                             const std::vector<RedcoinCollectedSlateIds>& ofRun) {
  newlyCollected = ofRun.size();
  alreadyCollected = static_cast<size_t>(std::count_if(ofStage.begin(), ofStage.end(), [&](auto id) {
    return saved && saved->HasCollectedSlateId(id) && std::find(ofRun.begin(), ofRun.end(), id) == ofRun.end();
  }));
  for (size_t i = 0; i < slates.size(); ++i) {
    slates[i]->object().SetActive(i < ofStage.size());
    if (i % 2 == 0) slates[i]->object().Parent()->Parent()->SetActive(i < ofStage.size());  // their shelf
    slates[i]->PlayIdle(i < alreadyCollected);
  }
  bool areInShrine = saved && std::all_of(ofStage.begin(), ofStage.end(), [&](auto id) {
                       const auto& there = saved->depositedSlateIds;
                       return std::find(there.begin(), there.end(), id) != there.end();
                     });
  purpose->SetActive(ofStage.size() <= 2 && !areInShrine);  // a small phone has no room for it below two shelves
  slateNumberDisplay->SetTotal(static_cast<int>(ofStage.size()));
  slateNumberDisplay->SetScore(static_cast<int>(alreadyCollected + newlyCollected));
}

void UIPageStorySlates::OnShown() {
  constexpr float between = 0.5f;
  size_t all = std::min(alreadyCollected + std::exchange(newlyCollected, 0), slates.size());
  for (size_t i = alreadyCollected; i < all; ++i)
    CallAfter(between * static_cast<float>(i), [this, i] { slates[i]->PlayFill(); });
}

}  // namespace VexaUI
