#include "hub/slates/StorySlateScreen.h"

#include "hub/slates/StorySlateGroup.h"
#include "ui/play/UIGearButton.h"

void StorySlateScreen::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, previousArrow, nextArrow);
  fields.Operation("OnPreviousPressed", &StorySlateScreen::OnPreviousPressed);
  fields.Operation("OnNextPressed", &StorySlateScreen::OnNextPressed);
}

void StorySlateScreen::OnPreviousPressed() { StorySlateGroup::Instance()->ShowNeighbour(-1); }
void StorySlateScreen::OnNextPressed() { StorySlateGroup::Instance()->ShowNeighbour(1); }

void StorySlateScreen::ShowSideArrows(bool previous, bool next) {
  previous ? previousArrow->Appear() : previousArrow->Disappear();
  next ? nextArrow->Appear() : nextArrow->Disappear();
}

bool StorySlateScreen::IsAnyPressed() const {
  auto* stone = VexaUI::UIGearButton::Instance();
  return previousArrow->IsPressed() || nextArrow->IsPressed() ||
         (stone && stone->object().Require<engine::Button>().IsPressed());
}

void StorySlateScreen::OnClose() { StorySlateGroup::Instance()->Close(); }
