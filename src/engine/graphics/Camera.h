#pragma once
#include <algorithm>
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/scene/Scene.h"

namespace engine {

/// The view for one size of screen.
struct ScreenOverride {
  std::string name;
  int width = 0, height = 0;  // the screen for which it is meant
  float scale = 1;            // screen pixels for one pixel of the game, at zoom 1
  Vector2 offset;             // pixels

  void Describe(Fields& fields);
};

struct Plane {
  Vector3 normal;      // towards the inside
  float distance = 0;  // of the origin, so that normal . p + distance is that of p
};

enum class Clear { Color, Nothing };

/// A view without perspective. It is as large as the screen's pixels x 0.05 / (override scale x zoom) units.
class Camera : public Component {
 public:
  /// The main camera; while several scenes are open, that of the component whose step is running.
  static Camera* Main();

  bool isMain = false;
  float zoom = 1;                                // takes effect at once
  float StartZoom() const { return startZoom; }  // the authored one
  std::vector<ScreenOverride> overrides;

  int order = 0;  // lower ones are drawn first
  Clear clear = Clear::Color;
  Color background = Color::black;
  std::vector<int> layers{0, 8};          // of objects that it sees
  std::shared_ptr<RenderTexture> target;  // none: the screen

  void Describe(Fields& fields) override;

  bool Sees(int layer) const { return std::find(layers.begin(), layers.end(), layer) != layers.end(); }

  /// The override in use, if any.
  const ScreenOverride* Override() const;
  /// Picks the override that is meant for exactly this screen.
  void UpdateMatrix();
  /// Takes over zoom and overrides.
  void CopySettings(const Camera& other);

  Box View() const;  // flat, at z 0
  float HalfHeight() const { return View().extents.y; }
  void SetHalfHeight(float units);        // by its zoom
  std::array<Plane, 6> Planes() const;    // left, right, bottom, top, near, far
  Vector3 ToWorld(Vector2 pixels) const;  // of the screen; z 0
  Vector2 ToView(Vector3 world) const;    // 0 to 1 inside

 protected:
  void OnCreate() override { startZoom = zoom; }
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  int current = -1;  // index of the override in use
  float startZoom = 1;
};

}  // namespace engine
