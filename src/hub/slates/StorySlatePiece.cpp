#include "hub/slates/StorySlatePiece.h"

#include "audio/AudioPlayer.h"
#include "effects/FxSprite.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Templates.h"
#include "hub/slates/StorySlate.h"
#include "kit/GuiState.h"
#include "kit/Haptics.h"
#include "stage/SmallBehaviours.h"

namespace {

constexpr float droppingHeight = 11, hoverHeight = 4, lightshaftHeight = 8;  // units

constexpr float large = 2;  // factor

/// On for two frames of four, at 60 frames a second.
bool IsBlinkOn() { return std::fmod(GameTime::guiTime * 15, 1.0f) < 0.5f; }

/// The height of pieces that have risen, as a share of that of a drop.
float DroppingHeightMultiplier() { return engine::Screen::Height() > 720 ? 0.1f : 0.05f; }

}  // namespace

struct StorySlatePiece::States : StatesOf<States, StorySlatePiece> {
  explicit States(StorySlatePiece& piece) : StatesOf(piece) { Start<Disappeared>(); }

  using BaseState = GuiState<States>;

  struct Disappeared : BaseState {
    void Begin() override {
      Thing().SetSpriteAlpha(0);
      Thing().SetSpriteScale(1);
    }
  };

  struct Appeared : BaseState {
    void Begin() override {
      Thing().SetSpriteAlpha(1);
      Thing().SetSpriteScale(1);
      Thing().SetSpriteHeight(0, droppingHeight);
    }
  };

  /// Each sinks at a pace of its own, so many come down like leaves.
  struct Hovering : BaseState {
    static constexpr float fadeTime = 0.3f;

    void Begin() override {
      pace = Random::Range(0.75f, 1.8f);
      reach = Random::Range(1.0f, 1.3f);
      length = Thing().appearHoverHeightCurve.Length() / pace;
    }
    float Height() const { return Thing().appearHoverHeightCurve.At(pace * Passed()) * reach; }
    float Faded() const { return Clamp01(Passed() / fadeTime); }
    float pace = 1, reach = 1, length = 0;
  };

  struct AppearingHover : Hovering {
    void Begin() override {
      Hovering::Begin();
      Thing().SetSlateSpriteHighlight(0);
      update(0);
    }
    void update(float) override {
      Thing().SetSpriteHeight(Height(), hoverHeight);
      Thing().SetSpriteAlpha(Faded());
      if (Passed() >= length) SwitchTo<Appeared>();
    }
    bool IsAlmostFinished() const { return Passed() >= 0.4f * length; }
  };

  struct DisappearingHover : Hovering {
    void Begin() override {
      Hovering::Begin();
      startSpriteAlpha = Thing().slateSprite->color.a;
    }
    void update(float) override {
      Thing().SetSpriteHeight(1 - Height(), hoverHeight);
      Thing().SetSpriteAlpha((1 - Faded()) * startSpriteAlpha);
      if (Passed() >= length) SwitchTo<Disappeared>();
    }
    float startSpriteAlpha = 1;
  };

  struct AppearingDropping : BaseState {
    void Begin() override {
      hasBumped = false;
      Thing().SetSlateSpriteHighlight(0);
      update(0);
    }
    void update(float) override {
      constexpr float fadeTime = 0.3f, restTime = 0.1f;
      float length = Thing().appearHeightCurve.Length();
      Thing().SetSpriteHeight(Thing().appearHeightCurve.At(Passed()), droppingHeight);
      Thing().SetSpriteAlpha(Clamp01(Passed() / fadeTime));
      if (Passed() >= length && !std::exchange(hasBumped, true)) {
        AudioPlayer::uiSlateBrowserNewSlateDrop.Play();
        Haptics::Vibrate(HapticsPattern::MediumImpact);
        Thing().Land({0.8f, 1});
      }
      if (Passed() >= length + restTime) SwitchTo<ShowingLightshaft>();
    }
    bool hasBumped = false;
  };

  struct ShowingLightshaft : BaseState {
    static constexpr float shaftTime = 2.3f, sparkleTime = 0.2f;

    void Begin() override { Thing().particleSystem->emitting = true; }
    void update(float) override {
      float share = Clamp01(Passed() / shaftTime);
      if (Passed() > sparkleTime) Thing().particleSystem->emitting = false;
      ParticleSystemSetParticles::Shimmer(*Thing().particleSystem);
      Thing().lightshaftMesh->object().SetActive(true);
      Thing().lightshaftMesh->SetHeight(Thing().appearLightshaftHeightCurve.At(share));
      Thing().lightshaftMesh->SetAlpha(Thing().appearLightshaftAlphaCurve.At(share));
      if (share == 1 && Thing().particleSystem->Count() == 0) SwitchTo<Appeared>();
    }
    void end(StateType) override {
      Thing().particleSystem->emitting = false;
      Thing().lightshaftMesh->object().SetActive(false);
    }
  };

  struct Jumping : BaseState {
    void Begin() override {
      const auto& curves = Thing().jumpHeightCurves;
      curve = curves[static_cast<size_t>(Random::Range(0, static_cast<int>(curves.size())))];
      pace = Random::Range(0.5f, 0.73f);
      reach = Random::Range(2.7f, 3.8f);
    }
    void update(float) override {
      Thing().SetSpriteHeight(curve.At(pace * Passed()) * reach, droppingHeight);
      if (Passed() < curve.Length() / pace) return;
      SwitchTo<Appeared>();
      if (Thing().storySlate->IsFirstToLandAgain()) AudioPlayer::uiSlateBrowserOldSlateThud.Play();
    }
    Curve curve;
    float pace = 1, reach = 1;
  };

  /// It trembles, then floats up on a slow wave and stays there.
  struct RisingToHeight : BaseState {
    void Begin() override {
      delayTime = Random::Range(1.0f, 2.0f);
      speed = Random::Range(0.5f, 1.5f);
      startWaveFrequency = Random::Range(3.0f, 4.0f);
      nextTimeTremble = Random::Range(0.0f, 0.2f);
    }
    void update(float) override {
      constexpr float trembleTime = 0.5f;
      float tremble = 0, wave = 0, passed = Passed();
      if (passed > nextTimeTremble && passed < trembleTime) {
        tremble = Random::Range(0.001f, 0.004f);
        nextTimeTremble = passed + Random::Range(0.01f, 0.02f);
      }
      if (passed > delayTime) {
        float amplitude = Lerp(0.03f, 0.005f, Thing().risingToHeightWaveAmplitude.At(passed)),
              frequency = Lerp(startWaveFrequency, 1, Thing().risingToHeightWaveFrequency.At(passed));
        wave = amplitude * std::sin((passed - InverseLerp(10, 8, passed) * delayTime) * frequency);
      }
      float rise = Thing().riseToHeightCurve.At((passed - delayTime) * 0.5f / speed) * DroppingHeightMultiplier();
      Thing().SetSpriteHeight(tremble + wave + rise, droppingHeight);
    }
    float delayTime = 0, speed = 1, startWaveFrequency = 1, nextTimeTremble = 0;
  };

  struct DroppingAfterHighlighted : BaseState {
    void Begin() override {
      Thing().SetSpriteAlpha(1);
      update(0);
    }
    void update(float) override {
      const Curve& curve = Thing().droppingAfterHighlightedCurve;
      Thing().SetSpriteHeight(curve.At(Passed()) * DroppingHeightMultiplier(), droppingHeight);
      if (Passed() < curve.Length()) return;
      Haptics::Vibrate(HapticsPattern::HeavyImpact);
      Thing().Land({0.78f, 1.04f});
      SwitchTo<Appeared>();
    }
  };

  /// It still glows, and flickers as that fades.
  struct AppearingFromHighlighted : BaseState {
    void Begin() override {
      Thing().SetSpriteAlpha(1);
      update(0);
    }
    void update(float) override {
      constexpr float fadeTime = 0.8f, dim = 0.15f;
      float glow = 1 - Clamp01(Passed() / fadeTime);
      Thing().SetSlateSpriteHighlight(IsBlinkOn() ? glow * dim : glow);
      if (glow == 0) SwitchTo<Appeared>();
    }
    void end(StateType) override { Thing().SetSlateSpriteHighlight(0); }
  };

  struct ShowingMissing : BaseState {
    void Begin() override {
      Thing().SetSpriteHeight(0, 0);
      update(0);
    }
    void update(float) override {
      constexpr float time = 0.35f, alpha = 0.5f;
      Thing().SetSpriteAlpha(IsBlinkOn() ? alpha : 0);
      if (Passed() > time) SwitchTo<Disappeared>();
    }
  };

  struct AppearingBig : BaseState {
    void Begin() override {
      Thing().SetSpriteHeight(0, droppingHeight);
      Thing().SetSpriteAlpha(1);
      Thing().SetSpriteScale(large);
      update(0);
    }
    void update(float) override {
      constexpr float time = 1.5f;
      Thing().SetSlateSpriteAppearFactor(Clamp01(Passed() / time));
      if (Passed() >= time) SwitchTo<AppearedBig>();
    }
    void end(StateType) override { Thing().SetSlateSpriteAppearFactor(1); }
  };

  struct AppearedBig : BaseState {
    void update(float) override {
      constexpr float time = 0.3f, brightest = 0.5f;
      Thing().SetSlateSpriteHighlight(IsBlinkOn() ? (1 - Clamp01(Passed() / time)) * brightest : 0);
    }
    void end(StateType) override { Thing().SetSlateSpriteHighlight(0); }
  };

  struct DisappearingBig : BaseState {
    void update(float) override {
      constexpr float time = 0.33f;
      Thing().SetSpriteAlpha(1 - Clamp01(Passed() / time));
      if (Passed() >= time) SwitchTo<Disappeared>();
    }
  };
};

void StorySlatePiece::Describe(Fields& fields) {
  MEMBERS(fields, slateIndex, pieceIndex, highlightIntensityDelay);
  MEMBERS(fields, appearHoverHeightCurve, appearHeightCurve, droppingAfterHighlightedCurve, jumpHeightCurves);
  MEMBERS(fields, riseToHeightCurve, risingToHeightWaveAmplitude, risingToHeightWaveFrequency);
  MEMBERS(fields, appearLightshaftHeightCurve, appearLightshaftAlphaCurve, highlightSpeedCurve, highlightIntensity);
}

void StorySlatePiece::OnCreate() {
  storySlate = object().GetAbove<StorySlate>();
  startLocalPosition = object().LocalPosition();
  slateSprite = object().Get<engine::Sprite>("slateSprite");
  shadowSprite = object().Get<engine::Sprite>("shadowSprite");
  if (pieceIndex >= 0)
    for (engine::Sprite* sprite : {&*slateSprite, &*shadowSprite})
      sprite->Show("storySlate" + std::to_string(slateIndex) + "Piece" + std::to_string(pieceIndex) + "_idle 0");
  lightshaftMesh = object().Get<ColliderBorderMesh>("spriteLightshaftMesh");
  Box box = slateSprite->LocalBounds();
  lightshaftMesh->Cover(Box::Between(box.Min(), box.Max() + Vector3(0, lightshaftHeight, 0)));
  lightshaftMesh->object().SetActive(false);
  particleSystem = object().Get<engine::ParticleSystem>("lightshaftParticles");
  particleSystem->emitting = false;
  states.Make(*this);
}

void StorySlatePiece::OnStep() {
  states->Update();
  UpdateHighlight();
}

void StorySlatePiece::AppearHover(bool doAnimation) {
  doAnimation ? states->SwitchTo<States::AppearingHover>() : states->SwitchTo<States::Appeared>();
}
void StorySlatePiece::AppearDropped(bool doAnimation) {
  doAnimation ? states->SwitchTo<States::AppearingDropping>() : states->SwitchTo<States::Appeared>();
}
void StorySlatePiece::AppearFromHighlighted(bool doAnimation) {
  doAnimation ? states->SwitchTo<States::AppearingFromHighlighted>() : states->SwitchTo<States::Appeared>();
}
void StorySlatePiece::Disappear(bool doAnimation) {
  if (IsDisappeared()) return;
  doAnimation ? states->SwitchTo<States::DisappearingHover>() : states->SwitchTo<States::Disappeared>();
}
void StorySlatePiece::ShowMissing() { states->SwitchTo<States::ShowingMissing>(); }
void StorySlatePiece::AppearBig() { states->SwitchTo<States::AppearingBig>(); }
void StorySlatePiece::DisappearBig() { states->SwitchTo<States::DisappearingBig>(); }
void StorySlatePiece::Jump() { states->SwitchTo<States::Jumping>(); }
void StorySlatePiece::RiseToHeight() { states->SwitchTo<States::RisingToHeight>(); }
void StorySlatePiece::DropAfterHighlighted() { states->SwitchTo<States::DroppingAfterHighlighted>(); }

bool StorySlatePiece::IsAppeared() const { return states->Is<States::Appeared>(); }
bool StorySlatePiece::IsDisappeared() const { return states->Is<States::Disappeared>(); }
bool StorySlatePiece::IsShowingLightshaft() const { return states->Is<States::ShowingLightshaft>(); }
bool StorySlatePiece::IsAlmostFinishedHoveringDown() const {
  auto* hovering = states->As<States::AppearingHover>();
  return hovering && hovering->IsAlmostFinished();
}

Box StorySlatePiece::Bounds() const { return object().ToWorld(slateSprite->LocalBounds()); }

// Looks

void StorySlatePiece::SetSpriteAlpha(float alpha) {
  constexpr float darkest = 0.35f, highest = 7, lowest = 0.8f;  // units; lying there it throws no shadow
  float height = slateSprite->object().LocalPosition().y;
  float near = height < 0.001f ? 0 : InverseLerp(highest, lowest, height);
  slateSprite->color.a = alpha;
  slateSprite->visible = alpha > 0;
  shadowSprite->color = Color::black.WithAlpha(near * alpha * darkest);
}

void StorySlatePiece::SetSpriteHeight(float share, float scale) {
  slateSprite->object().SetLocalPosition({0, Clamp01(share) * scale, 0});
  float light = Lerp(0.4f, 1, InverseLerp(1, 0.8f, share));
  slateSprite->color = Color(light, light, light, slateSprite->color.a);
  SetSpriteAlpha(slateSprite->color.a);
}

void StorySlatePiece::SetSpriteScale(float scale) {
  constexpr int usualOrder = 1, overOthers = 2;
  bool isLarge = scale > 1;
  object().SetLocalPosition(isLarge ? Vector3() : startLocalPosition);
  slateSprite->scale = Vector3(scale, scale, 1);
  slateSprite->order = isLarge ? overOthers : usualOrder;
}

void StorySlatePiece::SetSlateSpriteValue(const char* name, float value) {
  slateSprite->Apply(engine::Graphics::ValueId(name), value);
}

void StorySlatePiece::StartHighlighting() {
  startedHighlightingTime = GameTime::guiTime;
  highlightingSpeed = Random::Range(0.95f, 1.05f);
}

void StorySlatePiece::StopHighlighting() {
  startedHighlightingTime = -1;
  SetSlateSpriteHighlight(0);
}

/// It flickers faster and faster, and at last blinks.
void StorySlatePiece::UpdateHighlight() {
  constexpr float length = 3, flickers = 100, blinksFrom = 0.9f;
  if (startedHighlightingTime < 0) return;
  float share = Clamp01((GameTime::guiTime - startedHighlightingTime) / length - highlightIntensityDelay);
  float flicker = share < blinksFrom
                      ? std::max(0.0f, std::sin(highlightSpeedCurve.At(share) * flickers * highlightingSpeed))
                      : static_cast<float>(IsBlinkOn());
  SetSlateSpriteHighlight(flicker * highlightIntensity.At(share));
}

// Where it lands

void StorySlatePiece::Land(Vector2 bump) {
  storySlate->object().Require<Bump>().AddBump(bump.x, bump.y);
  storySlate->OnStorySlatePieceDropped(*this);
  SpawnPuffsAlongBounds();
}

void StorySlatePiece::SpawnPuffsAlongBounds() const {
  constexpr float above = 0.45f, between = 2;  // units
  constexpr int most = 15;
  using Clips = FxSprite::Clips;
  Box box = Bounds();
  const Vector2 corners[] = {Flat(box.Min()), {box.Min().x, box.Max().y}, Flat(box.Max()), {box.Max().x, box.Min().y}};
  for (size_t i = 0; i < 4; ++i) {
    Vector2 from = corners[i], edge = corners[(i + 1) % 4] - from;
    for (int count = std::min(most, static_cast<int>(glm::length(edge) / between)); count > 0; --count) {
      Vector2 place = from + edge * Random::Value() + Random::InDisc() * 0.3f + Vector2(0, above);
      auto clip = static_cast<Clips>(static_cast<int>(Clips::StorySlatePiecePuff0) + Random::Range(0, 4));
      Object* puff = Instantiate(engine::Templates::Find("_prefabs/_storySlates/puff"), Vector3(place, 0));
      puff->Require<FxSprite>().PlayClip(clip, Random::Value() > 0.5f, engine::SortingLayer::Background, 7,
                                         Random::Range(0.9f, 1.1f));
    }
  }
}
