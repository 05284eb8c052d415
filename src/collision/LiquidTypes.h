#pragma once

/// The liquid that a stream consists of. `WaterWide` is water with a wide picture.
enum class LiquidTypes { None = -1, Water, WaterWide, Lava, CorruptWater };
