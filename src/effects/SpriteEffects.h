#pragma once
// Small components that designers put on sprites and texts, to colour, fade, quicken or shift them.
#include "engine/graphics/Unseen.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"

/// Keeps the sprite in a colour that animations may change.
class ActuallyChangeColor : public Component {
 public:
  Color color;
  void ForceUpdate() { object().Require<engine::Sprite>().color = color; }

  void Describe(Fields& fields) override { MEMBERS(fields, color); }

 protected:
  void OnCreate() override { ForceUpdate(); }
  void OnStep() override { ForceUpdate(); }
};

/// Makes the sprite's alpha pulse, in step with all that have the same id.
class ShimmeringScript : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, offset, amplitude, id); }

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  float& Timer() const;
  void Show() const;

  float offset = 0;
  float amplitude = 1;  // a pulse takes this many times 3.14 s
  int id = 0;
};

/// Lets animations change the frame rate of a clip.
class ChangeAnimSpeed : public Component {
 public:
  float speed = 0;
  void Describe(Fields& fields) override { MEMBERS(fields, speed); }

 protected:
  void OnCreate() override { speed = object().Require<SpriteAnimator>().Rate(); }
  void OnStep() override { object().Require<SpriteAnimator>().SetRate(speed); }
};

class ChangeSpriteMaterial : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, newMaterial); }

 protected:
  void OnCreate() override { object().Require<engine::Renderer>().material = newMaterial; }

 private:
  std::shared_ptr<engine::Material> newMaterial;
};

/// Sets the alpha over the time since the sprite appeared.
class SpriteAlphaCurve : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Curve alpha;
  float alphaMultiplier = 1, timeOffsetRandomize = 0;
  double startTime = 0;
};

/// The same for a text. It also restarts the game clock.
class TextMeshAlphaCurve : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, alpha); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Curve alpha;
  double startTime = 0;
};

/// Fades in and out for ever.
class FadeInOut : public Component {
 protected:
  void OnStep() override;
};

/// Fades the sprite when told to. To fade out, the curve runs backwards; then the object is switched off.
class FadeSprite : public Component {
 public:
  enum class FadeTypes { In, Out, None };

  void Describe(Fields& fields) override { MEMBERS(fields, alpha); }
  void StartFading(FadeTypes type, float time);
  Box GetSpriteBounds() const { return object().Require<engine::Sprite>().Bounds(); }

 protected:
  void OnStep() override;

 private:
  Curve alpha;  // over 0 to 1
  FadeTypes fadeType = FadeTypes::None;
  float fadeTime = 0, fadeStartTime = 0;
};

/// Starts the clip some seconds in.
class OffsetAnimation : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, offset); }

 protected:
  void OnFirstRun() override;

 private:
  float offset = 0;
};

/// Lets animations make all sprites of this material gleam and dissolve.
class SpriteDissolveMaterialHandler : public Component {
 public:
  float highlight = 0, dissolve = 0;
  void Describe(Fields& fields) override { MEMBERS(fields, highlight, dissolve); }

 protected:
  void OnStep() override;
};

/// Keeps plants of one kind out of step: each begins anywhere in its clip, a little faster or slower.
class OutOfStepAnimation : public Component {
 protected:
  explicit OutOfStepAnimation(float rateVariation) : rateVariation(rateVariation) {}
  void OnCreate() override;

 private:
  float rateVariation;  // frames a second
};
struct VineSprite : OutOfStepAnimation {
  VineSprite() : OutOfStepAnimation(2) {}
};
struct lilyPad : OutOfStepAnimation {
  lilyPad() : OutOfStepAnimation(0.5f) {}
};

/// Shows level designers how long the animation beside it is.
class ShowAnimData : public Component, public engine::Unseen {
 public:
  void Mark(engine::Marks& marks) const override;
};

/// Puts its object onto the grid of pixels, so that authors need not count exactly.
class PixelAligned : public Component {
 protected:
  void OnCreate() override;
};

/// The same for a grid of its own. It is that of the scene, so leave it out of the pieces of floors.
class GridAligned : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, gridSize); }

 protected:
  void OnCreate() override;

 private:
  float gridSize = 1;  // units
};

/// Shows one tile of its animated picture, which is as large as several tiles.
class TileSprite : public OutOfStepAnimation {
 public:
  TileSprite() : OutOfStepAnimation(2) {}
  void Describe(Fields& fields) override { MEMBERS(fields, iTile); }

 protected:
  void OnCreate() override;

 private:
  Vector2 iTile;  // from the lower left
};
