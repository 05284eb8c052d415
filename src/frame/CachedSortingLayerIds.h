#pragma once
#include <string_view>

/// The sorting layers of the game, drawn in this order.
enum class SortingLayers { Background, Foreground, Gui };
inline int SortingLayerId(SortingLayers layer) { return static_cast<int>(layer); }
