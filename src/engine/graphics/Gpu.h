#pragma once
#include "engine/graphics/Texture.h"

namespace engine {

/// The drawing itself: what the cameras see, through OpenGL ES. Without an open window it does nothing.
class Gpu {
 public:
  /// Draws every camera. Runs in each frame's drawing phase.
  static void DrawFrame();
  /// The finished frame, as large as the phone's screen appears in the window.
  static Picture Capture();
  static int DrawCalls();  // of the last frame

  static void Forget(Texture& texture);
  static void Forget(RenderTexture& texture);

 private:
  static void Bind(const Texture& texture, int unit);
  static void Target(RenderTexture& texture);
  static void DrawCamera(const class Camera& camera);
  static void DrawBatches(const class Painter& painter);
};

}  // namespace engine
