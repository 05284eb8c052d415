#pragma once
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// One picture of a collection, kept as a value. In content "_sprites/SHEET/NAME".
struct SpriteRef {
  std::shared_ptr<const SpriteCollection> collection;
  int id = -1;

  explicit operator bool() const { return collection && id >= 0; }
  bool operator==(const SpriteRef&) const = default;
  void Read(const Reader& reader);
};

}  // namespace engine
