#pragma once
#include "collision/LiquidTypes.h"  // moved there
