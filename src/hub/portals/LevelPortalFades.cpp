#include "hub/portals/LevelPortalFades.h"

#include "engine/graphics/Graphics.h"
#include "kit/Logging.h"

using enum CleanLevelLoader::StageNames;

std::optional<float> Ramp::Next(float now) {
  if (start < 0) return std::nullopt;
  float share = duration > 0 ? std::min((now - start) / duration, 1.0f) : 1;
  if (share == 1) Stop();
  return Lerp(from, to, share);
}

// Ornaments

void Decorations::Find(const Object& portal) {
  constexpr std::pair<CleanLevelLoader::StageNames, const char*> places[] = {
      {S1_1, "Tutorial"}, {S1_2, "Spikes"}, {S1_3, "Water"}, {S1_4, "Insects"}, {S1_5, "Furnace"}, {S1_6, "Sky"}};
  for (auto [stage, name] : places)
    for (bool violet : {false, true})
      if (Object* root = portal.Child(std::string("decoration") + name + (violet ? "Violet" : "Grey"))) {
        root->SetActive(false);
        sets.push_back({stage, violet, root});
      }
}

Decorations::Set* Decorations::Find(CleanLevelLoader::StageNames stage, bool violet) {
  auto found = std::find_if(sets.begin(), sets.end(),
                            [=](const Set& set) { return set.stage == stage && set.violet == violet; });
  return found == sets.end() ? nullptr : &*found;
}

/// Those that have faded away are off, and no longer heard.
void Decorations::Set::SetAlpha(float alpha) const {
  root->SetActive(alpha > 0);
  for (auto* sprite : root->AllBelow<engine::Sprite>(Inactive::Include)) sprite->color.a = alpha;
}

void Decorations::Show(CleanLevelLoader::StageNames stage, bool violet) {
  Set* set = Find(stage, violet);
  if (!set) return;
  set->fade.Stop();
  set->SetAlpha(1);
}

void Decorations::Fade(CleanLevelLoader::StageNames stage, bool violet, float now, float fadeDuration,
                       float startFadeValue, float endFadeValue) {
  Set* set = Find(stage, violet);
  if (!set) return;
  set->fade.Start(now, fadeDuration, startFadeValue, endFadeValue);
  set->SetAlpha(startFadeValue);
}

void Decorations::HideAll() {
  for (Set& set : sets) {
    set.root->SetActive(false);
    set.fade.Stop();
  }
}

void Decorations::Update(float now) {
  for (Set& set : sets)
    if (std::optional<float> alpha = set.fade.Next(now)) set.SetAlpha(*alpha);
}

bool Decorations::IsAnyShowing() const {
  return std::any_of(sets.begin(), sets.end(), [](const Set& set) { return !set.violet && set.root->IsSelfActive(); });
}

// Particles

void ParticleFader::Fade(bool fadeIn, float now, float fadeLength) {
  fade.Start(now, fadeLength, alpha, fadeIn ? 1 : 0);
}

void ParticleFader::SetAlpha(float newAlpha) {
  ClearFade();
  Show(newAlpha);
}

void ParticleFader::Update(float now) {
  if (std::optional<float> next = fade.Next(now)) Show(*next);
}

void ParticleFader::Show(float newAlpha) {
  static const int color = engine::Graphics::ValueId("_Color");
  alpha = newAlpha;
  if (particles) particles->Apply(color, Color::white.WithAlpha(alpha));
}

// The dark

void IslandBackground::SetSprite(engine::Sprite* newSprite) {
  sprite = newSprite;
  if (sprite) sprite->color.a = 0;
}

void IslandBackground::Cover(const Box& bounds) {
  constexpr float margin = 0.1f;
  if (!sprite) return Logging::LogError("no island background found");
  sprite->scale *= Vector3((Flat(bounds.Size()) + 2 * margin) / Flat(sprite->Bounds().Size()), 1);
  sprite->object().SetPosition(Vector3(Flat(bounds.center), 0));
}

void IslandBackground::Update(float now) {
  if (std::optional<float> alpha = fade.Next(now); alpha && sprite) sprite->color.a = *alpha;
}
