#pragma once
#include "engine/graphics/Painter.h"

namespace engine {

/// Leaves out pictures, or parts of them, that are hidden by others without holes, such as the sky behind the earth.
/// The result looks the same.
void LeaveOutHidden(std::span<Painter::Batch> batches, const Rect& view);

}  // namespace engine
