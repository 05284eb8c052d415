#include "hub/portals/LevelPortal.h"

void RegisterHub() { Register<LevelPortal>(); }
