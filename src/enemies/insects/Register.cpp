#include "kit/Notices.h"

/// All that only the insects have, in `enemies/insects` and `objects/insects`.
void RegisterInsects() {}
