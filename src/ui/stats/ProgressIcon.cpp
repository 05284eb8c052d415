#include "ui/stats/ProgressIcon.h"

#include "engine/graphics/Graphics.h"
#include "kit/GuiState.h"

using engine::Graphics::ValueId;

struct ProgressIcon::States : StatesOf<States, ProgressIcon> {
  explicit States(ProgressIcon& icon) : StatesOf(icon) { Start<Hidden>(); }

  static constexpr float moveTime = 0.75f, flashTime = 0.8f;

  struct BaseState : GuiState<States> {
   protected:
    float Share(float time) const { return Clamp01(Passed() / time); }
  };

  struct Hidden : BaseState {
    void Begin() override { Thing().SetHeight(1); }
  };

  struct MovingIn : BaseState {
    void restart() override { begin(); }
    void update(float) override {
      Thing().SetHeight(1 - Thing().movingAnimationCurve.At(Share(moveTime)));
      if (Share(moveTime) == 1) SwitchTo<Flashing>();
    }
  };

  struct Flashing : BaseState {
    void Begin() override { Thing().SetHeight(0); }
    void update(float) override {
      Thing().SetFlash(Thing().flashAnimationCurve.At(Share(flashTime)));
      if (Share(flashTime) == 1) SwitchTo<Idling>();
    }
    void end(StateType) override { Thing().SetFlash(0); }
  };

  struct Idling : BaseState {
    void Begin() override { Thing().SetHeight(0); }
  };

  struct MovingOut : BaseState {
    void restart() override { begin(); }
    void update(float) override {
      Thing().SetHeight(-Thing().movingAnimationCurve.At(Share(moveTime)));
      if (Share(moveTime) == 1) SwitchTo<Hidden>();
    }
  };

  struct DroppingToZero : BaseState {
    void Initialize(float seconds) {
      time = seconds;
      from = Thing().value;
    }
    void update(float) override {
      float left = 1 - Thing().dropValueToZeroAnimationCurve.At(Share(time));
      Thing().SetValue(static_cast<int>(static_cast<float>(from) * left));
      if (Share(time) == 1 || from == 0) SwitchTo<Idling>();
    }
    void end(StateType) override { Thing().SetValue(0); }
    float time = 1;
    int from = 0;
  };
};

void ProgressIcon::OnCreate() {
  number = object().Get<engine::TextMesh>("number");
  icon = object().Get<engine::Sprite>("icon");
  states.Make(*this);
}

void ProgressIcon::OnStep() { states->Update(); }

void ProgressIcon::MoveIn(bool doAnimation, int newValue) {
  doAnimation ? states->SwitchTo<States::MovingIn>() : states->SwitchTo<States::Flashing>();
  SetValue(newValue);  // one that still ran down has just ended at 0
}

void ProgressIcon::MoveOut(bool doAnimation) {
  doAnimation ? states->SwitchTo<States::MovingOut>() : states->SwitchTo<States::Hidden>();
}

void ProgressIcon::DropValueToZero(bool doAnimation, float time) {
  if (doAnimation && time > 0) return states->SwitchTo<States::DroppingToZero>(time);
  SetValue(0);
  states->SwitchTo<States::Idling>();
}

bool ProgressIcon::IsHidden() const { return states->Is<States::Hidden>(); }

void ProgressIcon::SetValue(int newValue) {
  constexpr int longest = 99 * 60 + 59, most = 9999;
  value = std::clamp(newValue, 0, showAsTime ? longest : most);
  char text[8];
  std::snprintf(text, sizeof text, showAsTime ? "%02d:%02d" : "%d", showAsTime ? value / 60 : value, value % 60);
  number->text = text;
}

void ProgressIcon::SetFlash(float flash) {
  for (engine::Renderer* part : {static_cast<engine::Renderer*>(&*number), static_cast<engine::Renderer*>(&*icon)})
    part->Apply(ValueId("_Flash"), flash);
}

/// Hides it when it is above or below the window.
void ProgressIcon::SetHeight(float height) {
  float middle = object().Position().y;
  for (engine::Renderer* part : {static_cast<engine::Renderer*>(&*number), static_cast<engine::Renderer*>(&*icon)}) {
    Vector3 place = part->object().LocalPosition();
    part->object().SetLocalPosition({place.x, height, 0});
    part->visible = std::abs(height) < 1;
    part->Apply(ValueId("_ClipWorldPosY"), engine::Vector4(middle - 0.5f, middle + 0.5f, 0, 0));
  }
}

// One at a time

void ProgressIcons::OnCreate() {
  for (const char* name : {"progressIconPearls", "progressIconTime", "progressIconDeaths"})
    progressIcons.push_back(object().Get<ProgressIcon>(name));
}

void ProgressIcons::ShowIcon(IconNames name, bool doAnimation, int value) {
  ProgressIcon* shown = progressIcons[static_cast<size_t>(name)];
  for (ProgressIcon* other : progressIcons)
    if (other != shown && !other->IsHidden()) other->MoveOut(doAnimation);
  shown->MoveIn(doAnimation, value);
}

void ProgressIcons::DropValueToZero(IconNames name, bool doAnimation, float time) {
  progressIcons[static_cast<size_t>(name)]->DropValueToZero(doAnimation, time);
}

void ProgressIcons::Hide(bool doAnimation) {
  for (ProgressIcon* icon : progressIcons)
    if (!icon->IsHidden()) icon->MoveOut(doAnimation);
}
