#pragma once
// The everyday words of the platform, imported for all game code. Everything else keeps its `engine::`.
#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Easings.h"
#include "engine/maths/Random.h"
#include "engine/scene/Scene.h"

namespace engine {
class SpriteAnimator;
}

using engine::Box, engine::Color, engine::Curve, engine::Easing, engine::Quaternion, engine::Vector2, engine::Vector3;
using engine::Callback, engine::Component, engine::Event, engine::Fields, engine::Inactive, engine::Instantiate,
    engine::Object, engine::Ref, engine::Register, engine::Routine, engine::SpriteAnimator, engine::Tag, engine::Value;
using engine::Clamp, engine::Clamp01, engine::Flat, engine::InverseLerp, engine::Lerp, engine::Normalized, engine::Sign;
namespace Random = engine::Random;
