#pragma once
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "kit/SceneMemory.h"
#include "kit/StageNames.h"

/// Decides whether a scene is dark and lit by its lamps, or evenly bright, and prepares all materials for it.
///
/// Lamps are sprites on the object layer 9. Only the lighting camera sees them; what it draws, small and soft, is the
/// light that falls on everything whose material is lit.
class Lighting : public Component, public OnlyOne<Lighting> {
 public:
  static bool IsOn() { return Instance() && Instance()->lightingOn; }
  static engine::Camera* LightingCamera() { return lightingCamera; }  // none in an unlit scene

  void Describe(Fields& fields) override;

  // For level designers: a dark scene is bright while it stands still, and dark again when it plays.
  static void OnPaused();
  static void OnStopped() { OnPaused(); }
  static void OnPlayed();

  /// Materials are known by their names: a stage's tiles have "level1-1" in theirs.
  void SetAllMaterialsPropertyValues(CleanLevelLoader::StageNames stage);

 protected:
  void OnCreate() override;

 private:
  void SetMaterialTint(engine::Material& material, CleanLevelLoader::StageNames stage) const;

  static Ref<engine::Camera> lightingCamera;

  bool lightingOn = false;
  // The tints of everything behind water, and of what the cover of a secret place hides.
  Color waterTint{0, 0, 0, 80 / 255.0f}, corruptWaterTint{0, 0, 0, 80 / 255.0f};
  Color secretTint = Color::black, brightSecretTint{190 / 255.0f, 190 / 255.0f, 190 / 255.0f};
};

/// Owns the small picture of all lights.
class LightingCamera : public Component {
 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  static inline int instanceCount = 0;
};
