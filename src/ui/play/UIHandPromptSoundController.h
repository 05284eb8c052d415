#pragma once
#include "audio/AudioPlayer.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// Plays the sounds of a hand at the events of its clip: drag, release, tap. It only moves while it is seen: not behind
/// an open page, nor before it has appeared.
class UIHandPromptSoundController : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, isOnPage); }

 protected:
  void OnFirstRun() override {
    object().Require<SpriteAnimator>().onFrameEvent.Add(
        {this, [](SpriteAnimator&, const engine::Clip& clip, int frame) {
           Play(clip.frames[static_cast<size_t>(frame)].event);
         }});
  }
  void OnStep() override {
    auto& hand = object().Require<SpriteAnimator>();
    bool isSeen = object().Require<engine::CanvasGroup>().alpha > 0 && (isOnPage || !UIScreen::IsAnyOpen());
    if (hand.IsEnabled() == isSeen) return;
    hand.SetEnabled(isSeen);
    if (!isSeen) AudioPlayer::uiHandDrag.Stop();
  }
  void OnDisabled() override { AudioPlayer::uiHandDrag.Stop(); }

 private:
  static void Play(std::string_view event) {
    if (event == "tap") AudioPlayer::uiHandTap.Play();
    if (event == "drag") AudioPlayer::uiHandDrag.Play();
    if (event != "release") return;
    AudioPlayer::uiHandDrag.Stop();
    AudioPlayer::uiHandRelease.Play();
  }

  bool isOnPage = false;  // it shows how to use an open page
};

}  // namespace VexaUI
