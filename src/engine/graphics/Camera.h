#pragma once
#include <array>

#include "engine/graphics/Texture.h"
#include "engine/scene/Scene.h"

namespace engine {

struct Plane {
  Vector3 normal;  // towards the inside
  float distance;  // normal . p + distance = 0 on the plane
};

/// The view for one size of screen.
struct ScreenOverride {
  std::string name;
  int width = 0, height = 0;
  float scale = 1;
  Vector2 offset;  // pixels
  void Describe(Fields& fields) { fields("name", name)("width", width)("height", height)("scale", scale)("offset", offset); }
};

/// The nine points of a view, row by row from the lower left.
enum class Anchor {
  LowerLeft, LowerCenter, LowerRight, MiddleLeft, MiddleCenter, MiddleRight, UpperLeft, UpperCenter, UpperRight
};
/// Where an anchor lies in a rectangle, 0 to 1.
inline Vector2 Share(Anchor anchor) {
  int index = static_cast<int>(anchor);
  return {static_cast<float>(index % 3) * 0.5f, static_cast<float>(index / 3) * 0.5f};
}

/// Looks straight at the scene. It shows the screen's pixels x 0.05 / (override scale x zoom) units.
class Camera : public Component {
 public:
  enum class Clear { ToColor, DepthOnly };

  /// The main camera of the scene of the component whose step is running.
  static Camera* Main();
  static const std::vector<Camera*>& All();  // those that are on, in drawing order

  bool isMain = false;
  float zoom = 1;
  std::vector<ScreenOverride> overrides;
  Color background = Color::black;
  Clear clear = Clear::ToColor;
  int order = 0;
  int layers = ~(1 << 9);  // a bit for each object layer that it sees; layer 9 holds the light sprites
  std::shared_ptr<RenderTexture> target;  // none: the screen

  void Describe(Fields& fields) override;

  const ScreenOverride* Override() const;  // none until `UpdateMatrix` found one for this screen
  void UpdateMatrix();
  void CopySettings(const Camera& other);  // zoom and overrides only

  Vector2 Size() const;  // of the view, in units
  Box View() const;      // flat, at depth 0
  std::array<Plane, 6> Planes() const;  // left, right, bottom, top, near, far
  float HalfHeight() const { return Size().y * 0.5f; }
  void SetHalfHeight(float units);
  Vector3 ToWorld(Vector2 pixels) const;
  Vector2 ToView(Vector3 world) const;  // 0 to 1 inside

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  int current = -1;
};

/// Keeps its object at one of the nine points of the camera above it.
class CameraAnchor : public Component {
 public:
  Anchor point = Anchor::MiddleCenter;
  Vector2 offset;  // pixels

  void Describe(Fields& fields) override { fields("point", point)("offset", offset); }
  void Place();

 protected:
  void OnCreate() override { Place(); }
  void OnLateStep() override { Place(); }
};

}  // namespace engine
