#pragma once
#include "engine/graphics/ParticleSystem.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"
#include "scenery/ColliderBorderMesh.h"

class StorySlate;

/// One piece of a story slate, or a whole one, as the viewer shows it. It lies there, or hovers, falls and jumps above
/// its place. All of that uses the interface clock, because play stands still.
class StorySlatePiece : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

  // Without animation at once
  void AppearHover(bool doAnimation);
  void AppearDropped(bool doAnimation);          // it falls, and a shaft of light marks it
  void AppearFromHighlighted(bool doAnimation);  // out of the glow of its slate
  void Disappear(bool doAnimation);

  void ShowMissing();  // for a moment, where it would lie
  void Jump();
  /// Twice as large, in the middle of its slate.
  void AppearBig();
  void DisappearBig();
  /// Its part when the pieces of a slate rise together, flicker, and give way to the whole slate, which falls.
  void RiseToHeight();
  void StartHighlighting();
  void StopHighlighting();
  void DropAfterHighlighted();

  bool IsAppeared() const;
  bool IsDisappeared() const;
  bool IsAlmostFinishedHoveringDown() const;
  bool IsShowingLightshaft() const;
  Box Bounds() const;  // in the world, as it lies there

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void SetSpriteAlpha(float alpha);
  void SetSpriteHeight(float share, float scale);
  void SetSpriteScale(float scale);  // a large one stands in the middle of its slate, over the others
  void SetSlateSpriteValue(const char* name, float value);
  void SetSlateSpriteHighlight(float highlight) { SetSlateSpriteValue("_Highlight", highlight); }
  void SetSlateSpriteAppearFactor(float factor) { SetSlateSpriteValue("_AppearFactor", factor); }
  void UpdateHighlight();
  void SpawnPuffsAlongBounds() const;
  void Land(Vector2 bump);

  int slateIndex = -1, pieceIndex = -1;  // in the names of its clips; -1: it shows the picture that it has
  float highlightIntensityDelay = 0;     // 1: three seconds
  Curve appearHoverHeightCurve, appearHeightCurve, droppingAfterHighlightedCurve;  // heights, 1 down to 0, over seconds
  std::vector<Curve> jumpHeightCurves;
  Curve riseToHeightCurve, risingToHeightWaveAmplitude, risingToHeightWaveFrequency;  // all from 0 to 1
  Curve appearLightshaftHeightCurve, appearLightshaftAlphaCurve;                      // over its time, 0 to 1
  Curve highlightSpeedCurve, highlightIntensity;                                      // likewise

  Ref<StorySlate> storySlate;
  Vector3 startLocalPosition;
  Ref<engine::Sprite> slateSprite, shadowSprite;
  Ref<ColliderBorderMesh> lightshaftMesh;
  Ref<engine::ParticleSystem> particleSystem;
  float startedHighlightingTime = -1, highlightingSpeed = 1;
  Hidden<States> states;
};
