#pragma once
#include "engine/sprites/SpriteCollection.h"

namespace engine {

/// Divides a picture into parts without holes and parts with some; empty areas are left out.
std::vector<SpritePart> FindParts(const Picture& sheet, const SpriteCollection::Cut& cut);

}  // namespace engine
