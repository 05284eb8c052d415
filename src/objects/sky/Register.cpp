#include "kit/Notices.h"

/// All that only the sky has, in `enemies/sky` and `objects/sky`.
void RegisterSky() {}
