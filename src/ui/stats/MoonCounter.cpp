#include "ui/stats/MoonCounter.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Templates.h"
#include "kit/GuiState.h"
#include "kit/MiscMethods.h"
#include "ui/play/UICutsceneBorders.h"

using engine::Graphics::ValueId;

struct MoonCounter::States : StatesOf<States, MoonCounter> {
  explicit States(MoonCounter& counter) : StatesOf(counter) { Start<Invisible>(); }

  using BaseState = GuiState<States>;

  struct Invisible : BaseState {
    void Begin() override { Thing().SetAlpha(0, 0); }
  };

  /// It clears like a picture in water.
  struct Appearing : BaseState {
    void Begin() override { update(0); }
    void update(float) override {
      constexpr float time = 5;
      float share = Clamp01(Passed() / time);
      Thing().Set("_RipplePower", Thing().appearingRipplePower.At(share));
      Thing().SetAlpha(Clamp01(share / 0.5f), InverseLerp(0.25f, 0.85f, share));
      if (share == 1) SwitchTo<Idling>();
    }
    void end(StateType) override {
      Thing().Set("_RipplePower", 0);
      Thing().SetAlpha(1, 1);
    }
  };

  struct Idling : BaseState {
    void Begin() override {
      Thing().mainSpriteAnimator->Play("idle");
      Thing().SetAlpha(1, 1);
    }
  };

  struct Incrementing : BaseState {
    void Begin() override {
      Thing().mainSpriteAnimator->PlayFrom("increment");
      Thing().SetAlpha(1, 1);
      Thing().SetCounter(Thing().count + 1);
    }
    void update(float) override {
      if (!Thing().mainSpriteAnimator->IsPlaying()) SwitchTo<Idling>();
    }
    void end(StateType) override { Thing().mainSpriteAnimator->Play("idle"); }
  };

  struct FlashingCantUnlock : BaseState {
    void update(float) override {
      constexpr float before = 0.1f, shake = 0.15f, speed = 35;
      float share = Clamp01(Passed() - before), wave = engine::pi * share;
      Thing().textMesh->color = Color::white * (std::abs(std::sin(wave)) * 0.5f);
      Thing().textMesh->color.a = 1;
      Thing().Set("_PowerLineOffset", 8 * std::sin(std::min(4 * share, engine::pi / 2)));
      Thing().mainSpriteAnimator->ShownOn().Apply(
          ValueId("_PowerLineColor"),
          Thing().startPowerLineColor.WithAlpha(Thing().startPowerLineColor.a * std::abs(std::sin(2 * wave))));
      float x = shake * (std::cos(speed * Passed()) + 1) * Thing().cantUnlockWaveAmplitude.At(Passed());
      Thing().object().SetPosition(Thing().object().Position() + Vector3(x, 0, 0));
      if (share == 1) SwitchTo<Idling>();
    }
    void end(StateType) override {
      Thing().mainSpriteAnimator->ShownOn().Apply(ValueId("_PowerLineColor"), Color::clear);
    }
  };

  struct FadingOut : BaseState {
    void update(float) override {
      constexpr float time = 0.2f;
      float left = 1 - Clamp01(Passed() / time);
      Thing().SetAlpha(left, left);
      if (left == 0) SwitchTo<Invisible>();
    }
  };
};

MoonCounter* MoonCounter::Instance() {
  static Ref<MoonCounter> instance;
  if (!instance)
    if (Object* original = engine::Templates::Find("_prefabs/_levelEnd/moonCounter"))
      instance = Instantiate(original, {})->Get<MoonCounter>();
  return instance;
}

void MoonCounter::OnCreate() {
  textMesh = object().Get<engine::TextMesh>("text");
  mainSpriteAnimator = object().Get<SpriteAnimator>("sprite");
  const auto& material = mainSpriteAnimator->ShownOn().material;
  if (material) startPowerLineColor = material->values.GetColor(ValueId("_PowerLineColor"));
  mainSpriteAnimator->ShownOn().Apply(ValueId("_PowerLineColor"), Color::clear);
  if (engine::Camera* camera = engine::Camera::Main())
    if (auto* corner = MiscMethods::FindCameraAnchorComponent(engine::Anchor::LowerLeft, camera->object()))
      object().SetParent(&corner->object());
  object().SetLocalPosition(Vector3(localPosition, 0));
  SetCounter(0);
  states.Make(*this);
}

void MoonCounter::OnStep() {
  constexpr float lowest = 32;  // world height
  object().SetLocalPosition(Vector3(localPosition, 0));
  Vector3 place = object().Position();
  if (DisplaceOverBorder && !VexaUI::UICutsceneBorders::IsVisible())
    object().SetPosition({place.x, std::max(place.y, lowest), place.z});
  if (appearAtTime && GameTime::guiTime >= *appearAtTime) Appear(appearAtTimeDoAnimation, 0);
  states->Update();
  engine::Sprite& moon = mainSpriteAnimator->ShownOn();
  if (const engine::SpriteDefinition* picture = moon.Definition())
    moon.Apply(ValueId("_SpriteUvBounds"), engine::Vector4(picture->uv[0], picture->uv[3]));
}

void MoonCounter::SetCounter(int newCount) {
  count = newCount;
  textMesh->text = (count < 10 ? "0" : "") + std::to_string(count);
}

void MoonCounter::Appear(bool doAnimation, float waitBeforeAppear) {
  appearAtTime.reset();
  appearAtTimeDoAnimation = doAnimation;
  if (waitBeforeAppear > 0) {
    appearAtTime = GameTime::guiTime + waitBeforeAppear;
    return;
  }
  doAnimation ? states->SwitchTo<States::Appearing>() : states->SwitchTo<States::Idling>();
}

void MoonCounter::SetRenderersEnabled(bool isEnabled) {
  for (auto* renderer : object().AllBelow<engine::Renderer>(Inactive::Include)) renderer->visible = isEnabled;
}

void MoonCounter::Increment() { states->SwitchTo<States::Incrementing>(); }
void MoonCounter::FlashCantUnlock() { states->SwitchTo<States::FlashingCantUnlock>(); }
void MoonCounter::FadeOut() {
  appearAtTime.reset();
  if (!IsStateInvisible()) states->SwitchTo<States::FadingOut>();
}
bool MoonCounter::IsStateInvisible() const { return states->Is<States::Invisible>(); }

void MoonCounter::SetAlpha(float sprite, float text) {
  mainSpriteAnimator->ShownOn().color.a = sprite;
  textMesh->color = Color::white.WithAlpha(text);
}

void MoonCounter::Set(const char* shaderValue, float value) {
  mainSpriteAnimator->ShownOn().Apply(ValueId(shaderValue), value);
}
