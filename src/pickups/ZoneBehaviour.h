#pragma once
#include "collision/ZoneBehaviour.h"  // moved there
