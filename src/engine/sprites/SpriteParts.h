#pragma once
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// Divides a picture into parts that are full, and others that are not; what is empty is left out.
std::vector<SpritePart> FindParts(const Picture& sheet, const SpriteCollection::Cut& cut);

}  // namespace engine
