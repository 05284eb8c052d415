#pragma once
#include "engine/graphics/ParticleSystem.h"
#include "engine/sprites/Sprite.h"
#include "kit/StageNames.h"

// Effects that come and go around a portal. The portal tells them the time, because its clock may be that of play or
// that of the interface.

/// A value on its way from one to another.
class Ramp {
 public:
  void Start(float now, float seconds, float newFrom, float newTo) {
    start = now;
    duration = seconds;
    from = newFrom;
    to = newTo;
  }
  void Stop() { start = -1; }
  /// The value now; none while nothing changes. The final value comes once.
  std::optional<float> Next(float now);

 private:
  float start = -1, duration = 0, from = 0, to = 0;
};

/// Ornaments at the portal's foot: a child for each place, like "decorationSpikesViolet". Those of the story are
/// violet, those of endless floors grey. Ornaments that a portal doesn't have are not shown.
class Decorations {
 public:
  void Find(const Object& portal);
  void Show(CleanLevelLoader::StageNames stage, bool violet);
  void Fade(CleanLevelLoader::StageNames stage, bool violet, float now, float fadeDuration, float startFadeValue,
            float endFadeValue);
  void HideAll();
  void Update(float now);
  bool IsAnyShowing() const;  // of the grey ones: those of the story are silent

 private:
  struct Set {
    CleanLevelLoader::StageNames stage;
    bool violet;
    Ref<Object> root;
    Ramp fade{};

    void SetAlpha(float alpha) const;
  };
  Set* Find(CleanLevelLoader::StageNames stage, bool violet);

  std::vector<Set> sets;
};

/// Fades the particles of a portal, as many as there are.
class ParticleFader {
 public:
  void SetParticles(engine::ParticleSystem* newParticles) { particles = newParticles; }
  void Fade(bool fadeIn, float now, float fadeLength);
  void ClearFade() { fade.Stop(); }  // they stay as they are now
  void SetAlpha(float alpha);        // at once
  void Update(float now);

 private:
  void Show(float alpha);

  Ref<engine::ParticleSystem> particles;
  Ramp fade;
  float alpha = 1;
};

/// The dark behind the copy of a portal.
class IslandBackground {
 public:
  void SetSprite(engine::Sprite* newSprite);
  void Cover(const Box& bounds);
  void Appear(float now) { fade.Start(now, 0.4f, 0, 1); }
  void Disappear(float now) { fade.Start(now, 0.2f, 1, 0); }
  void Update(float now);

 private:
  Ref<engine::Sprite> sprite;
  Ramp fade;
};
