#pragma once
#include <memory>
#include <string>

#include "engine/graphics/ShaderValues.h"
#include "engine/scene/Assets.h"

namespace engine {

/// The look of something: a shader by name, and its values. A change affects every renderer that shares the material,
/// and outlives the scene.
class Material {
 public:
  Material(std::string name, std::string shader);
  Material(const Material& original);
  Material& operator=(const Material&) = delete;
  ~Material();

  std::string name;
  std::string shader;  // "spriteTileMapLit"; ShaderText.h tells what its words switch on
  ShaderValues values;

  // The part of a texture that is shown, or how often it is repeated.
  void SetScaleAndOffset(int textureId, Vector2 scale, Vector2 offset);
  Vector4 ScaleAndOffset(int textureId) const;  // (1, 1, 0, 0) by default
};

/// content/resources/PATH.json: {"shader": "spriteTileMapLit", "_MainTex": "_Textures/wall", "_AmbientLight":
/// "#808080"}
template <>
struct AssetLoader<Material> {
  static std::shared_ptr<Material> Load(std::string_view path);
};

}  // namespace engine
