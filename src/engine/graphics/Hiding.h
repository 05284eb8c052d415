#pragma once
#include "engine/graphics/Painter.h"

namespace engine {

/// Leaves out pictures, or parts of them, that lie behind others without holes: the sky behind the earth. What is
/// seen stays the same.
void LeaveOutHidden(std::span<Painter::Batch> batches, const Rect& view);

}  // namespace engine
