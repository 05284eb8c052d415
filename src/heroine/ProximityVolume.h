#pragma once
#include "audio/ProximityVolume.h"  // moved there
