#pragma once
// All of the maths module. `engine::Random` has its own header.
#include "engine/maths/Box.h"
#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Functions.h"
#include "engine/maths/Vector.h"
