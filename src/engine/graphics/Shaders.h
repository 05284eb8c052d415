#pragma once
#include "engine/graphics/ShaderValues.h"

namespace engine {

class Material;

/// How a group of pictures looks.
struct Look {
  const Material* material = nullptr;    // none: the plain picture
  const ShaderValues* values = nullptr;  // of the renderer, where it has its own
  const Texture* texture = nullptr;
  bool isTinted = false;  // not all of its corners are white
};

/// What a program is told for every drawing.
struct ShaderView {
  Vector4 toTarget;  // from the world: scale and offset
  Vector4 toView;    // the same, to 0 to 1 in the camera's view
};

/// The shader of the game. It is cut to what is needed: Shaders.cpp lists the values, and the words in a material's
/// shader name, that switch its parts on.
class Shaders {
 public:
  static constexpr const char* plain = "spriteTileMapUnlit";

  static void Use(const Look& look, const ShaderView& view);
  /// Whether anything looks different with this value.
  static bool Matters(int id, Vector4 value);
  static void Forget();  // when the graphics processor is closed
};

}  // namespace engine
