#include "kit/Notices.h"

/// All that only the water has, in `enemies/water` and `objects/water`.
void RegisterWater() {}
