#include "engine/graphics/Material.h"

#include <nlohmann/json.hpp>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Reader.h"

namespace engine {

namespace {

std::vector<Material*>& All() {
  static auto* all = new std::vector<Material*>;
  return *all;
}

}  // namespace

Material::Material(std::string name, std::string shader) : name(std::move(name)), shader(std::move(shader)) {
  All().push_back(this);
}
Material::Material(const Material& original) : name(original.name), shader(original.shader), values(original.values) {
  All().push_back(this);
}
Material::~Material() { std::erase(All(), this); }

void Material::SetScaleAndOffset(int textureId, Vector2 scale, Vector2 offset) {
  values.Set(textureId, Vector4(scale, offset));
}

Vector4 Material::ScaleAndOffset(int textureId) const {
  Vector4 found = values.Get(textureId);
  return found == Vector4() ? Vector4(1, 1, 0, 0) : found;
}

std::shared_ptr<Material> AssetLoader<Material>::Load(std::string_view path) { return nullptr; }

std::vector<Material*> Graphics::Materials() { return All(); }

}  // namespace engine
