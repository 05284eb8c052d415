#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Assets.h"

namespace engine {

/// Named values that a shader reads. Ids are looked up once a process, with `Graphics::ValueId`.
class ShaderValues {
 public:
  void Set(int id, float value) { Set(id, Vector4(value, 0, 0, 0)); }
  void Set(int id, Color value) { Set(id, Vector4(value.r, value.g, value.b, value.a)); }
  void Set(int id, Vector4 value);
  void Set(int id, std::shared_ptr<const Texture> texture);

  bool Has(int id) const { return Find(id) != nullptr; }
  Vector4 Get(int id) const;  // 0 where nothing was set
  float GetFloat(int id) const { return Get(id).x; }
  std::shared_ptr<const Texture> GetTexture(int id) const;

  struct Entry {
    int id;
    Vector4 value;
    std::shared_ptr<const Texture> texture;
    bool operator==(const Entry&) const = default;
  };
  std::span<const Entry> Entries() const { return entries; }
  bool operator==(const ShaderValues&) const = default;

 private:
  const Entry* Find(int id) const;
  Entry& FindOrAdd(int id);
  std::vector<Entry> entries;
};

/// How something is drawn: a shader by name, and its values. A change acts on everybody who shares it.
class Material {
 public:
  std::string name;
  std::string shader = "spriteTileMapUnlit";
  ShaderValues values;

  Material() = default;
  explicit Material(std::string name, std::string shader) : name(std::move(name)), shader(std::move(shader)) {}

  void SetScaleAndOffset(int id, Vector2 scale, Vector2 offset) { values.Set(id, Vector4(scale, offset)); }
};

/// resources/PATH.json: {"shader": "...", "names": ["_Level"], "values": [[1, 0, 0, 0]]}
template <>
struct AssetLoader<Material> {
  static std::shared_ptr<Material> Load(std::string_view path);
};

namespace Graphics {

int ValueId(std::string_view name);
const std::string& ValueName(int id);
void SetGlobal(int id, Vector4 value);
void SetGlobal(int id, std::shared_ptr<const Texture> texture);
const ShaderValues& Globals();

/// Every material in use: those of content, and every copy that a renderer made for itself.
std::vector<std::shared_ptr<Material>> Materials();
std::shared_ptr<Material> AddMaterial(Material material);

/// Drawn first to last: "background", "foreground", "gui".
int LayerId(std::string_view name);

}  // namespace Graphics

}  // namespace engine
