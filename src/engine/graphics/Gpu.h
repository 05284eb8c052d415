#pragma once
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"

namespace engine {

/// The graphics processor, by OpenGL ES 3.0. While it is closed, as in runs without drawing, it does nothing.
class Gpu {
 public:
  static void Open();  // once there is a window
  static void Close();
  static bool IsOpen();

  /// Where pictures go: an area of the window from its lower left pixel, or of a texture from its first row.
  struct Target {
    const RenderTexture* texture = nullptr;
    Rect area;
  };
  enum class Blending { Over, Replace };

  static void Clear(const Target& target, Color color);
  /// Fills the target with the part `world` of the world. `view` is what the camera itself sees.
  static void Draw(std::span<const Painter::Batch> batches, const Target& target, const Rect& world, const Rect& view,
                   Blending blending = Blending::Over);
  static Picture Read(const Target& target);
  static int DrawCalls();  // of this frame
  static void BeginFrame();

  /// For one of the shader's textures: 0 the picture, 1 light, 2 noise. Each has something plain in place of none.
  static void Bind(const Texture* texture, int unit);
  static void Forget(const Texture& texture);

 private:
  static void Create(const Texture& texture);
  static void Enter(const Target& target);
};

}  // namespace engine
