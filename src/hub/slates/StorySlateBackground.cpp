#include "hub/slates/StorySlateBackground.h"

#include "engine/graphics/Graphics.h"
#include "kit/GuiState.h"

struct StorySlateBackground::States : StatesOf<States, StorySlateBackground> {
  explicit States(StorySlateBackground& background) : StatesOf(background) { Start<Disappeared>(); }

  using BaseState = GuiState<States>;
  static constexpr float fadeTime = 1.7f, faintest = 0.68f;

  struct Disappeared : BaseState {
    void Begin() override { Thing().sprite->object().SetActive(false); }
    void end(StateType) override { Thing().sprite->object().SetActive(true); }
  };

  struct Appearing : BaseState {
    void update(float) override {
      float share = Clamp01(Passed() / fadeTime);
      Thing().SetAppearFactor(Lerp(faintest, 1, share));
      if (share == 1) SwitchTo<Appeared>();
    }
  };

  struct Appeared : BaseState {
    void Begin() override { Thing().SetAppearFactor(1); }
  };

  struct Disappearing : BaseState {
    void update(float) override {
      float share = Clamp01(Passed() / fadeTime);
      Thing().SetAppearFactor(Lerp(1, faintest, share));
      if (share == 1) SwitchTo<Disappeared>();
    }
  };
};

void StorySlateBackground::OnCreate() {
  sprite = object().Get<engine::Sprite>("sprite");
  sprite->Apply(engine::Graphics::ValueId("_WorldPosition"), engine::Vector4(object().Position(), 0));
  states.Make(*this);
}

void StorySlateBackground::OnStep() {
  UpdateSpritePosition();
  states->Update();
}

void StorySlateBackground::Appear(bool doAnimation) {
  doAnimation ? states->SwitchTo<States::Appearing>() : states->SwitchTo<States::Appeared>();
}
void StorySlateBackground::Disappear(bool doAnimation) {
  doAnimation ? states->SwitchTo<States::Disappearing>() : states->SwitchTo<States::Disappeared>();
}
bool StorySlateBackground::IsAppearing() const { return states->Is<States::Appearing>(); }

void StorySlateBackground::SetAppearFactor(float factor) {
  sprite->Apply(engine::Graphics::ValueId("_AppearFactor"), factor);
}

/// Never further than half a picture from its place, so it has no end.
void StorySlateBackground::UpdateSpritePosition() {
  constexpr float speed = 3, sway = 0.7f, swaySpeed = 0.6f;  // units a second, units, radians a second
  float size = sprite->Definition()->bounds.Size().x;
  Vector2 place(-speed * GameTime::guiTime, sway * std::sin(swaySpeed * GameTime::guiTime));
  sprite->object().SetLocalPosition(Vector3(place - size * glm::round(place / size), 0));
}
