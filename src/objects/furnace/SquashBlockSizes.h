#pragma once
#include "engine/scene/Enum.h"
#include "kit/Pooling.h"

/// Width and height in tiles. The slippery one has a look of its own, and is heard as it glides.
enum class SquashBlockSizes {
  Size2x2,
  Size2x4,
  Size2x8,
  Size4x2,
  Size4x4,
  Size4x6,
  Size4x8,
  Size8x2,
  Size8x4,
  Size8x8,
  Size6x4,
  Size6x6,
  Size6x6Slippery
};

/// Clips begin with the size, as in "4x6_idle".
inline std::string SquashBlockClip(SquashBlockSizes size, std::string_view clip) {
  return engine::NameOf(size).substr(std::string_view("Size").size()) + "_" + std::string(clip);
}

inline Pooling::Prefab SquashBlockPrefab(SquashBlockSizes size) {
  return static_cast<Pooling::Prefab>(static_cast<int>(Pooling::Prefab::SquashBlock2x2Pooled) + static_cast<int>(size));
}
