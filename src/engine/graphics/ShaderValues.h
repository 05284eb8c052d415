#pragma once
#include <memory>
#include <vector>

#include "engine/maths/Maths.h"

namespace engine {

class Texture;

/// Values that shaders read, by id. `Graphics::ValueId` gives the id of a name; look it up once.
class ShaderValues {
 public:
  void Set(int id, float value) { Set(id, Vector4(value, 0, 0, 0)); }
  void Set(int id, Color value) { Set(id, Vector4(value.r, value.g, value.b, value.a)); }
  void Set(int id, Vector4 value);
  void Set(int id, std::shared_ptr<const Texture> texture);

  bool Has(int id) const { return Find(id) != nullptr; }
  // Zero, or none, where nothing was set.
  Vector4 Get(int id) const;
  float GetFloat(int id) const { return Get(id).x; }
  Color GetColor(int id) const;
  std::shared_ptr<const Texture> GetTexture(int id) const;

  struct Entry {
    int id;
    Vector4 value;
    std::shared_ptr<const Texture> texture;
    bool operator==(const Entry&) const = default;
  };
  const std::vector<Entry>& All() const { return entries; }  // by rising id
  bool operator==(const ShaderValues&) const = default;

 private:
  const Entry* Find(int id) const;
  Entry& Add(int id);

  std::vector<Entry> entries;
};

}  // namespace engine
