/*
 * Fills materials from JSON and keeps a list of all that are alive. The constructors enter a
 * material there and the destructor takes it out, so the list holds plain pointers and owns
 * nothing.
 */
#include "engine/graphics/Material.h"

#include "engine/graphics/Graphics.h"
#include "engine/graphics/Shaders.h"
#include "engine/scene/Reader.h"

namespace engine {

namespace {

std::vector<Material*>& All() {
  // Never deleted, so that materials destroyed while the program ends can still take themselves
  // out.
  static auto* all = new std::vector<Material*>;
  return *all;
}

}  // namespace

Material::Material(std::string name, std::string shader) : name(std::move(name)), shader(std::move(shader)) {
  All().push_back(this);
}
// Written out because a default copy would not enter itself in the list.
Material::Material(const Material& original) : name(original.name), shader(original.shader), values(original.values) {
  All().push_back(this);
}
Material::~Material() { std::erase(All(), this); }

void Material::SetScaleAndOffset(int textureId, Vector2 scale, Vector2 offset) {
  values.Set(textureId, Vector4(scale, offset));
}

Vector4 Material::ScaleAndOffset(int textureId) const {
  Vector4 found = values.Get(textureId);
  // A scale and offset of all zeros can't be told from none and gives the default too.
  return found == Vector4() ? Vector4(1, 1, 0, 0) : found;
}

namespace {

void ReadValue(const Reader& reader, int id, ShaderValues& values) {
  std::string text;
  if (reader.IsText()) reader.Read(text);
  // Colours are text as well, so they must be told apart first: "#808080" is a colour,
  // "_Textures/wall" the path of a texture.
  if (text.starts_with('#')) {
    Color color;
    reader.Read(color);
    values.Set(id, color);
  } else if (reader.IsText()) {
    values.Set(id, std::shared_ptr<const Texture>(Resources::Load<Texture>(text)));
  } else if (reader.IsList()) {
    Vector4 vector;
    reader.Read(vector);
    values.Set(id, vector);
  } else {
    float number = 0;
    reader.Read(number);
    values.Set(id, number);
  }
}

}  // namespace

std::shared_ptr<Material> AssetLoader<Material>::Load(std::string_view path) {
  // Without a slash `rfind` gives `npos`, which plus 1 is 0, so the whole path becomes the name.
  auto material = std::make_shared<Material>(std::string(path.substr(path.rfind('/') + 1)), Shaders::plain);
  bool isRead = ReadDataAsset(path, [&](const Reader& reader) {
    for (const std::string& name : reader.Names())
      name == "shader" ? reader[name].Read(material->shader)
                       : ReadValue(reader[name], Graphics::ValueId(name), material->values);
  });
  return isRead ? material : nullptr;
}

std::vector<Material*> Graphics::Materials() {
  // Materials of content stay loaded from the first call on, so that a change of one reaches everything that uses it
  // later.
  static const auto loaded = [] {
    std::vector<std::shared_ptr<Material>> materials;
    for (const std::string& path : Resources::In("_materials", ".json"))
      materials.push_back(Resources::Load<Material>(path));
    return materials;
  }();
  return All();
}

}  // namespace engine
