#include "kit/Notices.h"

/// All that only the furnace has, in `enemies/furnace` and `objects/furnace`.
void RegisterFurnace() {}
