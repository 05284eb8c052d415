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
  /// Whether Mesa draws by itself, on a computer without a graphics processor.
  static bool IsSoftware();

  /// The target of a drawing: an area of the window from its lower left pixel, or of a texture from its first row.
  struct Target {
    const RenderTexture* texture = nullptr;
    Rect area;
  };

  static void Clear(const Target& target, Color color);
  /// Fills the target with the part `world` of the world; `view` is the part that light and cover maps show.
  static void Draw(std::span<const Painter::Batch> batches, const Target& target, const Rect& world, const Rect& view,
                   Purpose purpose = Purpose::Picture);
  static Picture Read(const Target& target);
  static int DrawCalls();  // of this frame
  static void BeginFrame();

  enum class Sampling { Crisp, Smooth, SmoothRepeated };
  static void Bind(const Texture& texture, int unit, Sampling sampling);
  static void Replace(const Texture& texture, int x, int y, const Picture& part);
  static void Forget(const Texture& texture);

 private:
  static bool Has(const Texture& texture);
  static bool Create(const Texture& texture);  // with its pixels; false when it was there already
  static void Enter(const Target& target);
};

}  // namespace engine
