#include "hub/slates/StorySlateScreen.h"

#include "engine/input/Input.h"
#include "hub/slates/StorySlateGroup.h"
#include "kit/GameTime.h"

void StorySlateScreen::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, fastForwardCanvas, fastForwardIcon);
}

void StorySlateScreen::OnStep() {
  UIScreen::OnStep();
  bool isHeld = fastForwardCanvas->IsSelfActive() && engine::Input::Held(engine::Input::Button::Primary);
  if (std::exchange(isFast, isHeld) != isHeld)
    isHeld ? OnFastForwardButtonActivated() : OnFastForwardButtonDeactivated();
}

void StorySlateScreen::OnFastForwardButtonActivated() {
  constexpr float fast = 3, dim = 0.5f, time = 1;
  GameTime::guiTimeScale = fast;
  fastForwardIcon->object().SetActive(true);
  fastForwardIcon->color = Color::white;
  pulse = engine::Tweens::Fade(*fastForwardIcon, dim, time).Loops(0, engine::Wrap::BackAndForth);
}

void StorySlateScreen::OnFastForwardButtonDeactivated() {
  GameTime::guiTimeScale = 1;
  pulse.Stop();
  fastForwardIcon->object().SetActive(false);
}

void StorySlateScreen::OnClose() { StorySlateGroup::Instance()->OnOkButtonActivated(); }
