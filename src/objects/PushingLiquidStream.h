#pragma once
#include "collision/PushingLiquidStream.h"  // moved there
