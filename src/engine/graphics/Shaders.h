#pragma once
#include "engine/graphics/ShaderValues.h"

namespace engine {

class Material;

/// The look of a group of pictures.
struct Look {
  const Material* material = nullptr;    // none: the plain picture
  const ShaderValues* values = nullptr;  // of the renderer, where it has its own
  const Texture* texture = nullptr;
  bool isTinted = false;           // not all of its corners are white
  const Texture* light = nullptr;  // from `ViewMaps`
  const Texture* cover = nullptr;
  Vector4 veil;  // a colour that lies over the whole view, multiplied by its alpha
};

/// What a drawing is for.
enum class Purpose {
  Picture,     // what the camera sees
  Light,       // the light map of `ViewMaps`
  Cover,       // its cover map
  Shrunk,      // a picture that was drawn too large comes to the screen
  ShrunkOver,  // the same, over what is there
};

/// Scale and offset that turn a place in the world into a place in the drawing.
struct FromWorld {
  Vector4 toTarget;
  Vector4 toView;  // 0 to 1 in the light and cover maps
};

/// The values that light depends on. Looks for which they are equal can share it.
using LightValues = std::array<Vector4, 7>;

/// The shader of the game. It is cut to what is needed: ShaderText.h lists the values, and the words in a material's
/// shader name, that switch its parts on.
class Shaders {
 public:
  static constexpr const char* plain = "spriteTileMapUnlit";

  static void Use(const Look& look, const FromWorld& fromWorld, Purpose purpose);
  static void Forget();  // when the graphics processor is closed

  /// Whether anything looks different with this value.
  static bool Matters(int id, Vector4 value);

  /// Whether something behind a picture without holes can still be seen.
  static bool LeavesHoles(const Look& look);

  // For `ViewMaps`
  static bool IsLit(const Look& look);
  static bool Covers(const Look& look);     // tints what is drawn over it
  static bool IsCovered(const Look& look);  // has such tints
  static LightValues LightValuesOf(const Look& look);
};

}  // namespace engine
