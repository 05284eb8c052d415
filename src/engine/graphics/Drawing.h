#pragma once
#include <vector>

#include "engine/graphics/Gpu.h"

namespace engine {

class Camera;
class Painter;
class Renderer;

/// Draws the frame: what the cameras see, camera by camera.
class Drawing {
 public:
  /// Into the window.
  static void Frame();
  static inline bool isOn = true;  // off, frames run without being drawn
  /// What the window shows, before it is presented.
  static Picture Shown();
  /// The same frame once more, with `screen` in place of the phone's screen.
  static void FrameInto(const Gpu::Target& screen);

  // Those that are on
  static const std::vector<Camera*>& Cameras();
  static void Add(Camera& camera);
  static void Remove(Camera& camera);
  static void Add(Renderer& renderer);
  static void Remove(Renderer& renderer);

  /// Draws one renderer; for components that draw others.
  static void Draw(const Renderer& renderer, Painter& painter);
};

}  // namespace engine
