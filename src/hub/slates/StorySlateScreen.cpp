#include "hub/slates/StorySlateScreen.h"

#include "hub/slates/StorySlateGroup.h"
#include "kit/GameTime.h"

void StorySlateScreen::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, fastForwardCanvas, fastForwardIcon);
  fields.Operation("OnFastForwardButtonActivated", &StorySlateScreen::OnFastForwardButtonActivated);
  fields.Operation("OnFastForwardButtonDeactivated", &StorySlateScreen::OnFastForwardButtonDeactivated);
}

void StorySlateScreen::ShowFastForwardButton() { fastForwardCanvas->SetActive(true); }

/// Also when it is held: it won't hear of the finger any more.
void StorySlateScreen::HideFastForwardButton() {
  OnFastForwardButtonDeactivated();
  fastForwardCanvas->SetActive(false);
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
