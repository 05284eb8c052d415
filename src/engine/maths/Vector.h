#pragma once
#include <glm/ext/matrix_float4x4.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/ext/quaternion_geometric.hpp>
#include <glm/ext/vector_float2.hpp>
#include <glm/ext/vector_float3.hpp>
#include <glm/ext/vector_float4.hpp>
#include <glm/geometric.hpp>

namespace engine {

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Quaternion = glm::quat;
using Matrix = glm::mat4;

inline constexpr Quaternion unturned{1, 0, 0, 0};

inline Vector2 Flat(Vector3 v) { return {v.x, v.y}; }

/// The vector with length 1; near-zero vectors give zero.
Vector2 Normalized(Vector2 v);
Vector3 Normalized(Vector3 v);
Vector3 Reflect(Vector3 v, Vector3 normal);
/// Turns `from` towards `to` by at most `maxRadians` and changes its length by at most `maxChange`.
Vector3 RotateTowards(Vector3 from, Vector3 to, float maxRadians, float maxChange);

/// A turn about the z axis.
Quaternion Turned(float degrees);

}  // namespace engine
