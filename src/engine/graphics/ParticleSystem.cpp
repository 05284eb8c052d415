#include "engine/graphics/ParticleSystem.h"

namespace engine {

void Between::Describe(Fields& fields) { fields("min", min)("max", max); }

void ParticleSystem::Describe(Fields& fields) {
  Renderer::Describe(fields);
  fields("emitting", emitting)("rate", rate)("burst", burst)("duration", duration)("maxCount", maxCount)(
      "shape", shape)("shapeScale", shapeScale)("life", life)("startSpeed", startSpeed)("startSize", startSize)(
      "direction", direction)("speedOverLife", speedOverLife)("gravity", gravity)("startColor", startColor)(
      "colorOverLife", colorOverLife)("sizeOverLife", sizeOverLife)("space", space)("clock", clock);
}

int ParticleSystem::Read(std::span<Particle> copy) const {
  size_t count = std::min(copy.size(), particles.size());
  std::copy_n(particles.begin(), count, copy.begin());
  return static_cast<int>(count);
}

void ParticleSystem::Write(std::span<const Particle> given) { particles.assign(given.begin(), given.end()); }
Matrix ParticleSystem::SpaceToWorld() const { return space == Space::World ? Matrix(1) : object().LocalToWorld(); }

Box ParticleSystem::Bounds() const { return {object().Position(), {}}; }
void ParticleSystem::OnEnabled() { Renderer::OnEnabled(); }
void ParticleSystem::OnLateStep() {}
void ParticleSystem::Draw(Painter& painter) const {}

}  // namespace engine
