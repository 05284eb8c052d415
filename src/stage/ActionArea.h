#pragma once
#include "camera/ActionArea.h"  // moved there
