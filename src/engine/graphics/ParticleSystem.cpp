#include "engine/graphics/ParticleSystem.h"

#include "engine/graphics/Graphics.h"
#include "engine/graphics/Painter.h"
#include "engine/maths/Random.h"
#include "engine/time/Time.h"

namespace engine {

void Between::Describe(Fields& fields) { MEMBERS(fields, min, max); }

void ParticleSystem::Describe(Fields& fields) {
  Renderer::Describe(fields);
  MEMBERS(fields, emitting, rate, burst, maxCount);
  MEMBERS(fields, shape, shapeScale, life, direction);
  MEMBERS(fields, startSpeed, startSize, startColor);
  MEMBERS(fields, space, gravity, speedOverLife);
  MEMBERS(fields, colorOverLife, sizeOverLife, clock);
}

void ParticleSystem::OnEnabled() {
  Renderer::OnEnabled();
  particles.clear();
  due = 0;
  if (emitting) Emit(burst);
}

void ParticleSystem::OnLateStep() {
  float seconds = Time::DeltaOf(clock);
  for (Particle& particle : particles) {
    particle.velocity.y -= gravity * seconds;
    particle.position += particle.velocity * (speedOverLife.At(particle.chance) * seconds);
    particle.life -= seconds;
  }
  std::erase_if(particles, [](const Particle& particle) { return particle.life < 0; });
  if (!emitting) return;
  due += rate * seconds;
  Emit(static_cast<int>(due));
  due -= std::floor(due);
}

void ParticleSystem::Emit(int count) {
  Matrix place = space == Space::World ? object().LocalToWorld() : Matrix(1);
  for (count = std::min(count, maxCount - Count()); count > 0; --count) {
    Particle particle;
    Vector3 start = Vector3(Random::Value(), Random::Value(), Random::Value()) - 0.5f;
    float angle = direction.At(Random::Value()) * toRadians;
    particle.position = Vector3(place * Vector4(start * shape * shapeScale, 1));
    particle.velocity =
        object().Rotation() * Vector3(std::cos(angle), std::sin(angle), 0) * startSpeed.At(Random::Value());
    particle.life = particle.startLife = life.At(Random::Value());
    particle.size = startSize.At(Random::Value());
    particle.chance = Random::Value();
    particle.startColor = startColor.ToBytes();
    particles.push_back(particle);
  }
}

int ParticleSystem::Read(std::span<Particle> copy) const {
  size_t count = std::min(copy.size(), particles.size());
  std::copy_n(particles.begin(), count, copy.begin());
  return static_cast<int>(count);
}

void ParticleSystem::Write(std::span<const Particle> given) {
  particles.assign(given.begin(), given.end());
  std::erase_if(particles, [](const Particle& particle) { return particle.life < 0; });
}

Matrix ParticleSystem::SpaceToWorld() const { return space == Space::World ? Matrix(1) : object().LocalToWorld(); }

Box ParticleSystem::Bounds() const {
  if (particles.empty()) return {object().Position(), {}};
  Matrix place = SpaceToWorld();
  auto inWorld = [&](const Particle& particle) { return Vector3(place * Vector4(particle.position, 1)); };
  Box bounds{inWorld(particles[0]), {}};
  for (const Particle& particle : particles) bounds.Enclose(inWorld(particle));
  return bounds;
}

Color ParticleSystem::ColorOf(const Particle& particle) const {
  if (colorOverLife.empty()) return particle.startColor;
  float age = 1 - particle.life / particle.startLife;
  float place = Clamp01(age) * static_cast<float>(colorOverLife.size() - 1);
  auto before = static_cast<size_t>(place);
  const Color& next = colorOverLife[std::min(before + 1, colorOverLife.size() - 1)];
  return Color(particle.startColor) * Lerp(colorOverLife[before], next, place - std::floor(place));
}

void ParticleSystem::Draw(Painter& painter) const {
  static const int mainTexture = Graphics::ValueId("_MainTex");
  auto texture = material ? material->values.GetTexture(mainTexture) : nullptr;
  float widthToHeight = texture ? static_cast<float>(texture->Width()) / static_cast<float>(texture->Height()) : 1;
  Matrix place = SpaceToWorld();
  for (const Particle& particle : particles) {
    float size = particle.size;
    if (sizeOverLife.KeyCount() > 0) size *= sizeOverLife.At(1 - particle.life / particle.startLife);
    Vector2 center = Flat(Vector3(place * Vector4(particle.position, 1)));
    Vector2 half = Vector2(size * widthToHeight, size) * 0.5f;
    ByteColor color = ColorOf(particle).ToBytes();
    painter.Quad(nullptr, {{center - half, {0, 1}, color},
                           {center + Vector2(half.x, -half.y), {1, 1}, color},
                           {center + Vector2(-half.x, half.y), {0, 0}, color},
                           {center + half, {1, 0}, color}});
  }
}

}  // namespace engine
