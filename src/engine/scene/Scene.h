#pragma once
// All of the scene module that a component needs.
#include "engine/scene/Fields.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
