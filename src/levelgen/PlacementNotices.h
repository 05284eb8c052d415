#pragma once
#include "collision/PlacementNotices.h"  // moved there
